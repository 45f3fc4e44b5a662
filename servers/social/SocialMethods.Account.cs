/*
 * Answers the calls that create an account, connect it and move it to another device, and those
 * for the push option. Creating an account uses up OneTimeKey and sets the new player up. For a
 * move, the old device gets an inherit code that is stored with its player; the new device sends
 * this code, a search over the players finds the account, and the answer brings NextAuthCode for
 * the log-in.
 */
using System.Security.Cryptography;
using proto;
using Servers.Login;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    /// <summary>
    /// Leaves out I, O, 0 and 1, which are easily mistaken for each other. There are only capitals,
    /// so a typed code can be compared once it is in upper case.
    /// </summary>
    private const string InheritLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    private HandsShakeInfo HandShake => new() { userid = player.Id, inviteid = InviteId(player.Id), supportid = $"BW-{player.Id:D8}" };

    public CreateAccountReceiveData Answer(CreateAccountSendData request)
    {
        // A key that is still there marks an account not yet set up. Clearing it makes sure that
        // the starting money and presents are given once.
        if (player.OneTimeKey.Length == 0) throw new Refusal(SvErr.AccountCreateCacheGet, "This account exists already.");
        player.OneTimeKey = "";
        SetUpNewPlayer();
        return new() { hand_shake = HandShake };
    }

    public ConnectReceiveData Answer(ConnectSendData request)
    {
        foreach (var model in player.Models) model.is_new = 0; // "New" stands over them until the next log-in
        return new() { hand_shake = HandShake, do_create_user = (sbyte)(player.User.name.Length == 0 ? 1 : 0) };
    }

    public void Answer(GetOnceDiffResultAllSendData request) { }

    public InheritCodePublishReceiveData Answer(InheritCodePublishSendData request)
    {
        // A code that is still valid is shown again, so asking twice does not spoil the one
        // already written down. A new code also drops the NextAuthCode handed out for the former
        // one.
        if (player.InheritCode.Length == 0 || player.InheritCodeEnd <= world.Now)
        {
            player.InheritCode = RandomNumberGenerator.GetString(InheritLetters, 10);
            player.InheritCodeEnd = world.Now.AddDays(1);
            player.NextAuthCode = "";
        }
        string end = World.Text(player.InheritCodeEnd);
        return new() { inherit_code = player.InheritCode, expire_time = end, next_publish_time = end };
    }

    // The account moves only when the new device logs in with the code that it gets here. Until then the old device keeps it.
    public InheritCodeEnter2ReceiveData Answer(InheritCodeEnter2SendData request)
    {
        string code = (request.inherit_code ?? "").Trim().ToUpperInvariant(); // as it was issued, however the player types it
        // The token is checked against the code as typed, while the search uses the tidied one. An
        // empty code must stop here, because players without a code have an empty InheritCode and
        // would match.
        if (code == "" || request.token != Tokens.GetAccountInheritToken(request.uuid, request.inherit_code))
            throw new Refusal(SvErr.InheritFailed, "The code could not be checked.");
        foreach (var known in world.Players.All)
        {
            if (known.InheritCode != code) continue;
            if (known.InheritCodeEnd <= world.Now) throw new Refusal(SvErr.InheritCodeExpired, "This code has expired\n\nYour other device can show you a new one.");
            if (known.Devices.Contains(request.uuid)) throw new Refusal(SvErr.InheritSelfInherit, "You are there already\n\nThis device has the account that the code belongs to.");
            var moving = world.Players[known.Id];
            // An auth code that is already waiting is reused, so entering the code twice does not
            // spoil the first answer.
            if (moving.NextAuthCode.Length == 0) moving.NextAuthCode = LoginServer.NewCode();
            return new() { auth_code = moving.NextAuthCode };
        }
        throw new Refusal(SvErr.InheritCodeNotExist, "There is no such code here\n\n"
            + "A code works only in the hosted game that it comes from.\nTo take your own game along, copy your player's folder.");
    }

    public void Answer(UpdPushOptionSendData request) => player.Device.push_enable_flag = request.option.enable_flag;

    public ShowPushOptionReceiveData Answer(ShowPushOptionSendData request) => new() { option = { enable_flag = player.Device.push_enable_flag } };

    private void SetUpNewPlayer()
    {
        var user = player.User;
        (user.name, user.comment) = ("", "");
        (user.level, user.money) = (1, 1000);
        player.Points.free_point = 10;
        user.modelid = CharModelContainer.instance.GetTop().container_key;
        player.GiveModel(user.modelid);
        // Relies on the list having been empty, so that the first entry is the character just
        // given.
        player.Models[0].is_new = 0;
        AddPresent("Welcome to the island", new() { type = RewardType.Money, num = 500 }, days: 30);
        AddPresent("For your first days", new() { type = RewardType.Paypoint, num = 5 }, days: 30);
    }
}
