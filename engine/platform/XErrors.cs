using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Errors that the X server of Linux reports, for example when the window opens and the driver doesn't fit the graphics card. The library of
/// the server would end the process on the spot, and the player would never read why.
/// </summary>
internal static unsafe class XErrors
{
    /// <summary>Turned on, an error becomes a line in the log, and the call that caused it fails.</summary>
    public static void Survive(bool on)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetHandler(on ? &Tell : null);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without that library there are no such errors.
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Report
    {
        public int Type;
        public nint Display;
        public nuint Thing, Serial;
        public byte Error, Request, Part;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Tell(nint display, Report* report)
    {
        Log.Warning($"The X server refuses request {report->Request}.{report->Part} with error {report->Error}.");
        return 0;
    }

    [DllImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static extern nint SetHandler(delegate* unmanaged[Cdecl]<nint, Report*, int> handler);
}
