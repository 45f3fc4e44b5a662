/*
 * Turns away a failed answer, otherwise splits it at its first brace and gives the hooks both
 * pieces before the caller gets the record.
 */
namespace proto;

/// <summary>Calls to the login server, whose answers are one record and nothing else.</summary>
[CallsOf(typeof(LoginMethodAttribute))]
public abstract partial class LoginsvProtoGen : ProtoGen<LoginsvProtoGen.LOGINSV_PROTO_METHOD_DEF>
{
    private static void RecvCall<T>(long http_status_code, string response_text, RecvSuccessCallback<T> recv_success_cb,
        RecvWarningCallback recv_warning_cb, LOGINSV_PROTO_METHOD_DEF id, bool need_serialize) where T : class
    {
        ReadOnlySpan<char> seen = response_text;
        try
        {
            if (RecvErrorCheck(http_status_code, response_text, recv_warning_cb)) return;
            int head = HeadLength(response_text);
            // With "ab{}" the head is "ab" and the rest "{}"; without a brace, nothing is cut.
            seen = seen[head..];
            onSuccessRecvCall?.Invoke(response_text[..head], seen, id);
            MethodRecvCall(seen, recv_success_cb, need_serialize);
        }
        finally
        {
            // Reached also after a refusal, then with the uncut text, and when a callback throws.
            onRecvCall?.Invoke(http_status_code, seen, id);
        }
    }
}
