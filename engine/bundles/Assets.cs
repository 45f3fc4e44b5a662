namespace Engine;

/// <summary>All loaded assets together.</summary>
public static class Assets
{
    /// <summary>
    /// Frees every loaded asset that nothing refers to any more, neither a live object nor the game's code. Takes a noticeable
    /// moment.
    /// </summary>
    public static AsyncOperation UnloadUnused()
    {
        Bundle.DropUnused();
        var operation = new AsyncOperation();
        operation.Finish();
        return operation;
    }
}
