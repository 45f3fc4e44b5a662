using System.Text.Json;
using HttpClient = Kyv.HttpClient;

namespace proto;

public delegate void RecvSuccessCallback<T>(T record);

/// <summary>The server has refused. True means: deliver the answer's record all the same.</summary>
public delegate bool RecvWarningCallback(long error_code, string error_string);

/// <summary>
/// Turns a call to a server from a record into a text, and the answer back into a record. The transport is the function in
/// <see cref="onSendCall"/>; nothing here knows addresses, keys or queues. Hooks are called in the order in which they
/// were added, and a hook with a result answers as its last handler does.
/// </summary>
public abstract class ProtoGen<TMethod> where TMethod : struct, Enum
{
    public delegate int SendHook(string json, TMethod id, HttpClient.RecvFunc done);
    public delegate void RecvHook(long status, ReadOnlySpan<char> text, TMethod id);
    public delegate void SuccessHook(string head, ReadOnlySpan<char> rest, TMethod id);

    public static SendHook onSendCall;

    /// <summary>Called after every answer, good or bad. Also called, with the status 0, if no answer will come.</summary>
    public static RecvHook onRecvCall;

    /// <summary>Called with every good answer: the text before its first brace, and the rest.</summary>
    public static SuccessHook onSuccessRecvCall;

    public static Action<long, string> onErrorRecvCall;
    public static Action<long, string> onWarningRecvCall;

    internal static void ClearHooks()
    {
        onSendCall = null;
        onRecvCall = null;
        onSuccessRecvCall = null;
        onErrorRecvCall = onWarningRecvCall = null;
    }

    /// <summary>How a family of calls reads its answers.</summary>
    protected delegate void Reader<T>(
        long http_status_code, string response_text, RecvSuccessCallback<T> recv_success_cb, RecvWarningCallback recv_warning_cb, TMethod id, bool need_serialize);

    protected static int Send<TSend, TReceive>(TMethod id, TSend data, bool need_deserialize, RecvSuccessCallback<TReceive> recv_success_cb,
        RecvWarningCallback recv_warning_cb, bool need_serialize, Reader<TReceive> read)
        where TSend : class where TReceive : class
    {
        return SendCall(data, id, Done, need_deserialize);

        void Done(long code, string text) => read(code, text, recv_success_cb, recv_warning_cb, id, need_serialize);
    }

    protected static RecvWarningCallback Refused(Action refused) => (_, _) =>
    {
        refused?.Invoke();
        return false;
    };

    /// <summary>-1 when nothing was sent, else what the last hook says.</summary>
    protected static int SendCall<T>(T data, TMethod id, HttpClient.RecvFunc done, bool need_deserialize) where T : class
    {
        if (need_deserialize && data is null) return -1;
        int result = onSendCall?.Invoke(need_deserialize ? Json.Write(data) : "", id, done) ?? 0;
        if (result < 0) onRecvCall?.Invoke(0, default, id); // no answer will come, and nobody must go on waiting for it
        return result;
    }

    /// <summary>Whether the answer ends here, because it is none or a refusal.</summary>
    protected static bool RecvErrorCheck(long http_status_code, string response_text, RecvWarningCallback recv_warning_cb)
    {
        bool isEmpty = string.IsNullOrEmpty(response_text);
        if (http_status_code == 200 && !isEmpty) return false;

        if (http_status_code == 200) RecvErrorCall(-2, "Response empty.");
        else if (http_status_code is not (403 or 405) || isEmpty) RecvErrorCall(http_status_code, response_text);
        else if (SafeFromJson<ErrorResultReceiveData>(response_text) is { } error)
        {
            if (http_status_code == 403) RecvWarningCall(error.err_no, error.err_str, recv_warning_cb);
            else RecvErrorCall(error.err_no, error.err_str);
        }
        return true;
    }

    protected static void RecvErrorCall(long err_code, string err_text) => onErrorRecvCall?.Invoke(err_code, err_text);

    protected static bool RecvWarningCall(long err_code, string err_text, RecvWarningCallback recv_warning_cb)
    {
        onWarningRecvCall?.Invoke(err_code, err_text);
        return recv_warning_cb?.Invoke(err_code, err_text) ?? false;
    }

    protected static void MethodRecvCall<T>(ReadOnlySpan<char> jsonstr, RecvSuccessCallback<T> recv_success_cb, bool need_serialize) where T : class
    {
        if (recv_success_cb is null) return;
        T record = null;
        if (need_serialize && (record = SafeFromJson<T>(jsonstr)) is null) return;
        recv_success_cb(record);
    }

    /// <summary>Null if the text can't be read. The error hooks have been called then.</summary>
    protected static T SafeFromJson<T>(ReadOnlySpan<char> jsonstr) where T : class
    {
        try
        {
            return Json.Read<T>(jsonstr);
        }
        catch (JsonException failure)
        {
            RecvErrorCall(-1, failure.Message);
            return null;
        }
    }

    /// <summary>Position of the first brace. The head of the answer ends there.</summary>
    protected static int HeadLength(string response_text) => int.Max(response_text.IndexOf('{'), 0);
}
