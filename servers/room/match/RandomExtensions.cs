/*
 * Draws one array element with equal chance; an empty array throws.
 */
namespace Servers.Matches;

internal static class RandomExtensions
{
    public static T Pick<T>(this Random random, T[] from) => from[random.Next(from.Length)];
}
