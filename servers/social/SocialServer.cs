using System.Linq;
using System.Reflection;
using proto;
using Servers.Login;
using Servers.Players;

namespace Servers.Social;

/// <summary>
/// Takes the calls of logged-in players. Each answer brings the key that the next request has to begin with, so that
/// requests are taken once and in order; the latest one may be repeated, in case its answer was lost.
/// </summary>
public sealed class SocialServer(World world)
{
    private static readonly Dictionary<string, MethodInfo> handlers = FindHandlers();

    // Of all methods: one record of each bears its number.
    private static readonly HashSet<string> names = [.. typeof(MethodAttribute).Assembly.GetTypes()
        .Where(static record => record.IsDefined(typeof(MethodAttribute)))
        .Select(static record => record.Name.Replace("SendData", "").Replace("ReceiveData", ""))];

    // Each session stands here twice: by the key of its next request, and by that of its last one.
    private readonly Dictionary<string, Session> sessions = [];

    private sealed class Session(int playerId)
    {
        public readonly int PlayerId = playerId;
        public readonly Changes Changes = new();
        public string Key = "", LastKey = "", LastRequest = "", LastAnswer = "";

        /// <summary>True if the client keeps the player's data and must be told about changes.</summary>
        public bool HasStore;
    }

    /// <summary>Begins a session, which ends any other of the player, and gives its first key.</summary>
    public string Open(Player player)
    {
        foreach (var (key, old) in sessions)
            if (old.PlayerId == player.Id) sessions.Remove(key);
        var session = new Session(player.Id);
        RenewKey(session);
        return session.Key;
    }

    /// <summary>The status and text for a request; 404 for a method that does not exist.</summary>
    public (int Status, string Text) Answer(string method, string body, Caller caller)
    {
        int head = body.IndexOf('{');
        string key = head < 0 ? body : body[..head], json = head < 0 ? "{}" : body[head..];
        if (!names.Contains(method)) return (404, "There is no such method.");

        // These two come from players without a session.
        if (method == "InheritCodeEnter2" && key == "") return (200, Answer(null, method, json, caller));
        if (method == "CreateAccount" && key == "" && FindNew(json) is { } player) key = Open(player);

        if (!sessions.TryGetValue(key, out var session)) return Error(405, SvErr.SessionTimeout, "Your session has ended.");
        string request = method + json;
        if (key == session.LastKey)
            return request == session.LastRequest ? (200, session.LastAnswer) : Error(403, SvErr.RetryResponseErr, "This request came too late.");

        string answer = Answer(session, method, json, caller);
        world.Players.Commit(); // before the answer can be repeated
        (session.LastRequest, session.LastAnswer) = (request, RenewKey(session) + answer);
        return (200, session.LastAnswer);
    }

    private string Answer(Session? session, string method, string json, Caller caller)
    {
        var common = new CommonResultReceiveData { res_str = "", patch_version = world.PatchVersion };
        string record = "", changes = "";
        try
        {
            var player = session is null ? null : world.Players[session.PlayerId];
            if (player != null) world.See(player.Id);
            var methods = new SocialMethods(world, player!, caller);
            record = Call(methods, method, json);
            if (method == "GetOnceDiffResultAll") session!.HasStore = true;
            if (session is { HasStore: true } && session.Changes.Find(player!, World.Constants, methods.OfferedAds()) is { } diff) changes = Json.Write(diff);
        }
        catch (Refusal refusal)
        {
            world.Players.Rollback();
            (common.res_code, common.res_str) = ((int)refusal.Code, refusal.Message);
        }
        return $"{Json.Write(common)}\n{record}\n{changes}";
    }

    private static (int, string) Error(int status, SvErr code, string text) =>
        (status, Json.Write(new ErrorResultReceiveData { err_no = (int)code, err_str = text }));

    private static string Call(SocialMethods methods, string method, string json)
    {
        var answerType = RecordOf(method, "ReceiveData");
        object? answer = null;
        // Methods that the game never calls get an empty answer.
        if (handlers.TryGetValue(method, out var handler))
        {
            methods.CatchUp();
            object request = Json.Read(json, RecordOf(method, "SendData"));
            answer = handler.Invoke(methods, BindingFlags.DoNotWrapExceptions, null, [request], null);
        }
        return answerType.GetFields().Length == 0 ? "" : Json.Write(answer ?? Activator.CreateInstance(answerType));
    }

    private Player? FindNew(string json)
    {
        string oneTimeKey = Json.Read<CreateAccountSendData>(json).auth_code_one_time_key;
        if (string.IsNullOrEmpty(oneTimeKey)) return null;
        foreach (var player in world.Players.All)
            if (player.OneTimeKey == oneTimeKey) return player;
        return null;
    }

    /// <summary>Gives the key that the next request has to begin with.</summary>
    private string RenewKey(Session session)
    {
        sessions.Remove(session.LastKey);
        session.LastKey = session.Key;
        session.Key = LoginServer.NewCode();
        sessions[session.Key] = session;
        return session.Key;
    }

    private static Type RecordOf(string method, string part) => typeof(Json).Assembly.GetType($"proto.{method}{part}", throwOnError: true)!;

    private static Dictionary<string, MethodInfo> FindHandlers()
    {
        var found = new Dictionary<string, MethodInfo>();
        foreach (var handler in typeof(SocialMethods).GetMethods())
            if (handler.Name == "Answer") found[handler.GetParameters()[0].ParameterType.Name[..^"SendData".Length]] = handler;
        return found;
    }
}
