using System.Linq;
using System.Net;
using System.Security.Cryptography;
using proto;
using Servers.Players;
using Servers.Social;

namespace Servers.Login;

/// <summary>Tells clients where the servers are, and finds or makes the account behind a device.</summary>
public sealed class LoginServer(World world, SocialServer social)
{
    // Else a guest could send the host thousands of friend requests, each from a new player.
    private readonly CallerLimits newcomers = new(atOnce: 10, perSecond: 0.01);

    // Devices that have been told why their player isn't found. The next log-in gives them a new one.
    private readonly HashSet<string> told = [];

    /// <summary>Set to a text for the players while the servers are closed.</summary>
    public string? Maintenance;

    /// <summary>The game's version, by the date of its last commit.</summary>
    public string Date = Invitation.OwnDate;

    /// <summary>The JSON answer to a method, or null when there is none of the name.</summary>
    public string? Answer(string method, string body, Caller caller) => method switch
    {
        "gatein" => Json.Write(Gatein(Json.Read<GateinSendData>(body), caller)),
        "login" => Json.Write(Login(Json.Read<LoginSendData>(body), caller)),
        "register" => Json.Write(new RegisterReceiveData { register_one_time_key = "" }),
        _ => null,
    };

    public static string NewCode() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    private GateinReceiveData Gatein(GateinSendData request, Caller caller) => new()
    {
        res_code = (int)(Maintenance is not null ? SvErr.Maintenance : IsOther(request.cl_ver) ? SvErr.LoginClVer : 0),
        res_str = Maintenance ?? "",
        login_url = caller.Reach(world.LoginUrl),
        api_url = caller.Reach(world.ApiUrl),
        resource_url = caller.Reach(world.ResourceUrl),
        // A player who was cut off from a match wants to return, and not to read.
        web_url = world.Lobby.IsInMatch(caller.Address) ? "" : caller.Reach(world.WebUrl + "news"),
        patch_version = world.PatchVersion,
        is_mainte = (sbyte)(Maintenance is null ? 0 : 1),
    };

    // A friend's program that stays open while the host takes another game logs in there without a new invitation.
    private bool IsOther(string? version) => Date != "" && version?.Split('+') is [_, var date] && date != Date;

    private LoginReceiveData Login(LoginSendData request, Caller caller)
    {
        if (Maintenance is not null) return new() { res_code = (int)SvErr.Maintenance, res_str = Maintenance };
        if (string.IsNullOrEmpty(request.uuid) || request.hash_token != Tokens.GetHashToken(request.uuid))
            return new() { res_code = (int)SvErr.Login400Hash, res_str = "This device could not be checked." };

        var player = Find(request);
        if (player is null && caller.Address is { } from && !IPAddress.IsLoopback(from) && !newcomers.Take(from, world.Seconds))
            return new() { res_code = (int)SvErr.Login400NotCreateAccount, res_str = "Too many new players." };
        if (player is null && !string.IsNullOrEmpty(request.auth_code) && told.Add(request.uuid)) return Lost(request.uuid);
        player ??= Create();
        if (player.Devices.IndexOf(request.uuid) < 0) player.Devices.Add(request.uuid);
        // A new account stays new until the social server has it: the client decides by its latest login.
        bool isNew = player.OneTimeKey.Length > 0;
        return new()
        {
            res_code = isNew ? (int)SvErr.LoginNewAccount : 0,
            res_str = "",
            sess_key = isNew ? "" : social.Open(player),
            api_url = caller.Reach(world.ApiUrl),
            resource_url = caller.Reach(world.ResourceUrl),
            web_url = caller.Reach(world.WebUrl + "news"),
            patch_version = world.PatchVersion,
            auth_code = player.AuthCode,
            auth_code_one_time_key = player.OneTimeKey,
        };
    }

    private Player? Find(LoginSendData request)
    {
        foreach (var known in world.Players.All)
        {
            if (string.IsNullOrEmpty(request.auth_code)) break;
            if (known.AuthCode == request.auth_code) return world.Players[known.Id];
            if (known.NextAuthCode != request.auth_code) continue;

            // The account has arrived on its new device; the old one has to start as a new player.
            var moved = world.Players[known.Id];
            moved.AuthCode = moved.NextAuthCode;
            moved.NextAuthCode = moved.InheritCode = "";
            moved.FormerDevices.AddRange(moved.Devices);
            moved.Devices.Clear();
            return moved;
        }
        foreach (var known in world.Players.All)
            if (known.Devices.Contains(request.uuid)) return world.Players[known.Id];
        return null;
    }

    // For a device that sends the code of a player whom nobody here has.
    private LoginReceiveData Lost(string device) => world.Players.All.Any(known => known.FormerDevices.Contains(device))
        ? new() { res_code = (int)SvErr.LoginDeviceChange, res_str = "The account is on another device now." }
        : new() { res_code = (int)SvErr.Login500Account, res_str = "There is no file of this player." };

    private Player Create()
    {
        var player = world.Players.Add();
        player.AuthCode = NewCode();
        player.OneTimeKey = NewCode();
        return player;
    }
}
