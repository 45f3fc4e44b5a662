/*
 * Checks that each public extension method of the kit's assembly can be reached from
 * KitSheet.Build. Follow reads the compiled code of a method, resolves the methods it names and
 * descends into them, gathering all in one shared set; what is missing from the set is listed by
 * name in the failure.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Game.Content;

namespace ClientTests.Pages;

public sealed class KitSheetTests
{
    [Fact]
    public void TheSheetsShowEverythingThatTheKitCanDraw()
    {
        var drawn = new HashSet<MethodBase>();
        Follow(typeof(KitSheet).GetMethod(nameof(KitSheet.Build)), drawn);
        var missing = typeof(KitSheet).Assembly.GetExportedTypes().SelectMany(static type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
            .Where(method => method.IsDefined(typeof(ExtensionAttribute)) && !drawn.Contains(method));
        Assert.Equal("", string.Join(", ", missing.Select(static method => $"{method.DeclaringType.Name}.{method.Name}")));
    }

    /// <summary>Collects a method of the content, those that it calls, those that they call, and so on.</summary>
    private static void Follow(MethodBase method, HashSet<MethodBase> found)
    {
        // A method already in the set ends the descent, which also stops methods that call each
        // other from recursing forever.
        if (method.Module != typeof(KitSheet).Module || !found.Add(method) || method.GetMethodBody() is not { } body) return;
        byte[] code = body.GetILAsByteArray();
        for (int i = 0; i + 4 < code.Length; i++)
        {
            // 0x28 is call and 0xFE 0x06 is ldftn, each followed by a four-byte token. Operands
            // are scanned like opcodes, so a match may be false.
            bool isCall = code[i] == 0x28, isDelegate = code[i] == 0x06 && i > 0 && code[i - 1] == 0xFE;
            if ((isCall || isDelegate) && Resolve(BitConverter.ToInt32(code, i + 1)) is { } named) Follow(named, found);
        }

        MethodBase Resolve(int token)
        {
            try
            {
                var named = method.Module.ResolveMethod(token, method.DeclaringType.GetGenericArguments(), method.GetGenericArguments());
                // Reflection lists generic methods as definitions, so a constructed one would not
                // be found in the set.
                return named is MethodInfo { IsGenericMethod: true } generic ? generic.GetGenericMethodDefinition() : named;
            }
            catch (ArgumentException)
            {
                return null; // the bytes belong to another instruction
            }
        }
    }
}
