namespace proto;

/// <summary>
/// What the servers keep about the player, as of the latest answer. Every social answer brings the changes; the first
/// call brings everything.
/// </summary>
[StoreOf(typeof(DiffResultReceiveData))]
public partial class DiffResultDataManagerGen
{
    private bool _getOnceExecuted;

    public DiffResultDataManagerGen()
    {
        AddReceivers();
        CreateLists();
    }

    /// <summary>Stops receiving changes. The data stays.</summary>
    public void Dispose() => RemoveReceivers();

    /// <summary>Asks for everything, once.</summary>
    public void SendGetOnceDiffResultAll(RecvSuccessCallback<GetOnceDiffResultAllReceiveData> success, RecvWarningCallback warning)
    {
        if (_getOnceExecuted)
        {
            warning?.Invoke(-1, "get once executed!");
            return;
        }
        _getOnceExecuted = true;
        SocialsvProtoGen.Send(new GetOnceDiffResultAllSendData(), success, warning);
    }
}
