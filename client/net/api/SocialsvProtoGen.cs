namespace proto;

/// <summary>
/// Calls to the social server. An answer is the next session key, directly followed by up to three lines: the common
/// result, the method's own record, and how the player's data changed.
/// </summary>
[CallsOf(typeof(MethodAttribute))]
public abstract partial class SocialsvProtoGen : ProtoGen<SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF>
{
    public delegate void DiffResultDelegate<T>(T diff);

    /// <summary>Asked about the common result. True passes the method's record on.</summary>
    public static Func<CommonResultReceiveData, bool> onCommonResultRecvCall;

    public static readonly CommonResultReceiveData EmptyCommonResult = new();

    // An entry stays when its last receiver leaves.
    private static System.Collections.Generic.Dictionary<Type, Delegate> diffResultDelegates = [];

    public static void AddDiffResultReceiver<T>(DiffResultDelegate<T> func)
    {
        diffResultDelegates.TryGetValue(typeof(T), out var receivers);
        diffResultDelegates[typeof(T)] = Delegate.Combine(receivers, func);
    }

    public static void RemoveDiffResultReceiver<T>(DiffResultDelegate<T> func)
    {
        if (diffResultDelegates.TryGetValue(typeof(T), out var receivers)) diffResultDelegates[typeof(T)] = Delegate.Remove(receivers, func);
    }

    private static void RecvCall<T>(long http_status_code, string response_text, RecvSuccessCallback<T> recv_success_cb,
        RecvWarningCallback recv_warning_cb, SOCIALSV_PROTO_METHOD_DEF id, bool need_serialize) where T : class
    {
        // Nothing is copied: the first answer brings all that a player owns.
        ReadOnlySpan<char> seen = response_text;
        try
        {
            if (RecvErrorCheck(http_status_code, response_text, recv_warning_cb)) return;
            int head = HeadLength(response_text);
            var rest = seen[head..];
            // Before the result is judged: the key moves on after a refusal too.
            onSuccessRecvCall?.Invoke(response_text[..head], rest, id);

            seen = NextLine(ref rest);
            bool isGood = CommonResultRecvCall(seen, recv_warning_cb);
            var method = NextLine(ref rest);
            DiffResultRecvCall(NextLine(ref rest));
            if (!isGood) return;
            seen = method;
            MethodRecvCall(seen, recv_success_cb, need_serialize);
        }
        finally
        {
            onRecvCall?.Invoke(http_status_code, seen, id);
        }
    }

    private static bool CommonResultRecvCall(ReadOnlySpan<char> jsonstr, RecvWarningCallback recv_warning_cb)
    {
        if (onCommonResultRecvCall is null) return true;
        var result = jsonstr.Length == 0 ? EmptyCommonResult : SafeFromJson<CommonResultReceiveData>(jsonstr);
        if (result is null) return false;
        return onCommonResultRecvCall(result) || RecvWarningCall(result.res_code, result.res_str, recv_warning_cb);
    }

    private static void DiffResultRecvCall(ReadOnlySpan<char> jsonstr)
    {
        if (diffResultDelegates.Count == 0 || jsonstr.Length == 0) return;
        if (SafeFromJson<DiffResultReceiveData>(jsonstr) is { } diff) onDiffResultRecvCall(diff);
    }

    // Only the first element counts.
    private static void Deliver<T>(T[] category)
    {
        if (category is [{ } diff, ..] && diffResultDelegates.TryGetValue(typeof(T), out var receivers))
            ((DiffResultDelegate<T>)receivers)?.Invoke(diff);
    }

    // Empty when there is none.
    private static ReadOnlySpan<char> NextLine(scoped ref ReadOnlySpan<char> rest)
    {
        int end = rest.IndexOf('\n');
        var line = end < 0 ? rest : rest[..end];
        rest = end < 0 ? default : rest[(end + 1)..];
        return line;
    }
}
