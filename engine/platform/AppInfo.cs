namespace Engine;

/// <summary>What the program is called. The program itself says so before anything else runs.</summary>
public static partial class AppInfo
{
    /// <summary>Names the folder of its private files. "" for a program that keeps none, such as a test.</summary>
    public static string Name { get; set; } = "";

    /// <summary>Of the form "1.2.3"; the same at every start of one build.</summary>
    public static string Version { get; set; } = "1.0.0";

    /// <summary>What shops and services know the program by, as in "org.example.game".</summary>
    public static string PackageId { get; set; } = "";
}
