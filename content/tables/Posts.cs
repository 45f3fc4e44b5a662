/*
 * Holds the only row of the post table: key 2, type Sns.
 */
namespace Game.Content;

internal static class Posts
{
    public static readonly PostContainer.Row[] Rows =
    [
        new(2, PostType.Sns),
    ];
}
