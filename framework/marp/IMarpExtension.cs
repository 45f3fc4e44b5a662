namespace Quoll;

/// <summary>
/// The host of a script: everything that a script can reach outside of itself. Names of functions are parts of the source, which
/// <see cref="Marp.IsEqual"/> compares.
/// </summary>
public interface IMarpExtension
{
    void ResetMarp(ref Marp marp);
    void OnMarpInitialize(ref Marp marp);

    /// <summary>A run has reached the end of the script.</summary>
    void OnMarpFinished(ref Marp marp);

    void SetMarpFlagVariable(ref Marp marp, int index, bool value);
    bool GetMarpFlagVariable(ref Marp marp, int index);
    void SetMarpNumberVariable(ref Marp marp, int index, Fp value);
    Fp GetMarpNumberVariable(ref Marp marp, int index);
    void SetMarpValueVariable(ref Marp marp, int index, ref MarpValue value);
    void GetMarpValueVariable(ref Marp marp, int index, out MarpValue value);

    /// <summary>False when there is no such function. Arguments are read with <see cref="Marp.GetArgument"/>.</summary>
    bool DoMarpFunction(ref Marp marp, int name_start, int name_end, ref MarpValue return_value);

    /// <summary>The same for a function of <paramref name="value"/>.</summary>
    bool DoMarpMethod(ref Marp marp, int name_start, int name_end, ref MarpValue value, ref MarpValue return_value);

    /// <summary>Hears of the first error of a run, and may change the value that stands for it.</summary>
    bool OnMarpError(ref Marp marp, int error_code, ref MarpValue return_value);
}
