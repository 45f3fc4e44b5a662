/*
 * Gathers facts about the machine once, when the class is first used; only the graphics device is
 * filled in later.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Facts about the machine. Unknown ones are "", never null.</summary>
public static partial class DeviceInfo
{
    public static string Model { get; } = FindModel();
    public static string Name { get; } = Environment.MachineName;
    public static string OperatingSystem { get; } = RuntimeInformation.OSDescription;

    /// <summary>Known once the window is open.</summary>
    [SurvivesReset] public static string GraphicsDevice { get; internal set; } = "";

    /// <summary>
    /// Shifting by 20 turns bytes into megabytes, so 8 GiB gives 8192; the limit comes before the
    /// cast, which could otherwise overflow.
    /// </summary>
    public static int MemoryMegabytes { get; } = (int)Math.Min(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20, int.MaxValue);

    private static string FindModel()
    {
        const string board = "/sys/class/dmi/id/product_name";
        // A missing, unreadable or blank file ends as "", which selects the fallback, such as "PC
        // X64".
        string model = Files.Exists(board) ? Files.ReadText(board)?.Trim() ?? "" : "";
        return model != "" ? model : $"PC {RuntimeInformation.OSArchitecture}";
    }
}
