/*
 * Passes reads and writes of variables and calls of functions and methods to the host. Each call
 * stands between Enter and Leave, which put its number into the context's error code and take it
 * out again. What Enter returns must reach Leave unchanged, since it tells whether this call wrote
 * the code.
 */
namespace Quoll;

// Calls of the host. While one runs, the error code tells which. Without a host variables read as 0 and no function is known.
public partial struct Marp
{
    internal void SetFlagVariable(int index, bool value)
    {
        int before = Enter(1005);
        extension?.SetMarpFlagVariable(ref this, index, value);
        Leave(before, 1005);
    }

    internal bool GetFlagVariable(int index)
    {
        int before = Enter(1007);
        bool value = extension is not null && extension.GetMarpFlagVariable(ref this, index);
        Leave(before, 1007);
        return value;
    }

    internal void SetNumberVariable(int index, Fp value)
    {
        int before = Enter(1006);
        extension?.SetMarpNumberVariable(ref this, index, value);
        Leave(before, 1006);
    }

    internal Fp GetNumberVariable(int index)
    {
        int before = Enter(1008);
        var value = extension is null ? Fp.Zero : extension.GetMarpNumberVariable(ref this, index);
        Leave(before, 1008);
        return value;
    }

    internal void SetValueVariable(int index, ref MarpValue value)
    {
        int before = Enter(1010);
        extension?.SetMarpValueVariable(ref this, index, ref value);
        Leave(before, 1010);
    }

    internal void GetValueVariable(int index, out MarpValue value)
    {
        // Set first, because without a host the call is skipped and nothing else would fill the
        // value.
        value = default;
        int before = Enter(1011);
        extension?.GetMarpValueVariable(ref this, index, out value);
        Leave(before, 1011);
    }

    private bool DoFunction(int name_start, int name_end, ref MarpValue return_value)
    {
        int before = Enter(1003);
        // False without a host as well as for an unknown name; CallFunction turns either into
        // error -51.
        bool isKnown = extension is not null && extension.DoMarpFunction(ref this, name_start, name_end, ref return_value);
        Leave(before, 1003);
        return isKnown;
    }

    private bool DoMethod(int name_start, int name_end, ref MarpValue value, ref MarpValue return_value)
    {
        int before = Enter(1004);
        bool isKnown = extension is not null && extension.DoMarpMethod(ref this, name_start, name_end, ref value, ref return_value);
        Leave(before, 1004);
        return isKnown;
    }

    private int Enter(int operation)
    {
        int before = context.errorCode;
        // A code already there stays: when function 1003 reads a flag as its argument, Enter(1007)
        // returns 1003 and writes nothing, so its Leave clears nothing.
        if (before == 0) context.errorCode = operation;
        return before;
    }

    private void Leave(int before, int operation)
    {
        // Clears only the call's own number; a different code set while the host ran stays.
        if (before == 0 && context.errorCode == operation) context.errorCode = 0;
    }
}
