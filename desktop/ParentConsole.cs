using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Windows gives a program with windows no console, not even that of the terminal in which it was started.</summary>
internal static partial class ParentConsole
{
    private const int Parent = -1;

    /// <summary>Lets the program write there, if there is one.</summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(Parent);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int processId);
}
