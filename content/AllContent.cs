using System.Runtime.CompilerServices;

namespace Game.Content;

/// <summary>All content of the game, and what of it comes with the program.</summary>
public static class AllContent
{
    // Assets of the first screens, shown before the download. Their references come along.
    private static readonly string[] shipped =
    [
        "xor/all/resident",
        "off/one/stage/stg_title",
        "xor/one/ui_prefab/uitweenmanager",
        "xor/one/ui_prefab/sending",
        "xor/one/ui_prefab/titletop",
        "xor/one/ui_prefab/startup",
        "xor/one/ui_prefab/createuser",
        "xor/one/ui_prefab/accountinherit",
        "xor/one/ui_prefab/together",
        "xor/one/ui_prefab/systemmessage",
        "xor/one/ui_prefab/systemyesno",
        "xor/one/ui_prefab/systemconfirm",
        "xor/one/ui_prefab/webview",
        "xor/one/ui_prefab/noticewebview",
        "xor/one/container/string",
        "xor/one/container/sound",
        "xor/one/setting/outgamesetting",
        "xor/one/ui_prefab/kitsheet", // these two are for the gallery
        "xor/one/ui_prefab/kitwindows",
        "xor/dir/sound/se_common",
        "xor/dir/sound/bgm_title",
        "xor/one/ef_prefab/ef_10000000",
    ];

    /// <summary>The folder ".built" of the repository.</summary>
    public static string DefaultFolder => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(SourcePath()), "..", ".built"));

    /// <summary>One of each part of the content, always in the same order.</summary>
    public static IEnumerable<ContentPart> Parts() => typeof(ContentPart).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ContentPart)) && !type.IsAbstract)
        .OrderBy(type => type.FullName, StringComparer.Ordinal)
        .Select(type => (ContentPart)Activator.CreateInstance(type));

    public static bool IsShipped(string bundle) => shipped.Contains(bundle);

    private static string SourcePath([CallerFilePath] string path = "") => path;
}
