using System.Net;
using System.Text.RegularExpressions;
using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    // Words in names that would make a player look like staff. Other words may contain them, as in Stafford.
    [GeneratedRegex(@"(?<!\p{L})(admin|staff|support)(?!\p{L})", RegexOptions.IgnoreCase)]
    private static partial Regex StaffWords { get; }

    // The home screen explains capsules to a player who has one, and characters to a player who has several.
    private const uint Tips = (uint)(UserTutorialTypeMask.CapsuleTips | UserTutorialTypeMask.AvatarTips), FirstDraw = (uint)UserTutorialTypeMask.Gacha;

    public void Answer(CreateUserSendData request)
    {
        if (player.User.name.Length > 0) throw new Refusal(SvErr.UserCreateAlreadyExist, "You have a name already.");
        player.User.name = CheckName(request.name);
        // A player who comes by an invitation knows from his own game how it goes.
        if (caller.Address is { } from && !IPAddress.IsLoopback(from)) Answer(new EndTutorialSendData { type = UserTutorialType.IngamePlay });
    }

    public void Answer(ChangeUserNameSendData request)
    {
        int stat = World.Constants.user_stat_change_name;
        player.User.name = CheckName(request.name);
        player.SetStat(stat, 1, World.Text(world.Now));
    }

    public void Answer(GetUserSendData request) { }

    public void Answer(ConfirmNoticeLostPointSendData request) { }

    public void Answer(UpdateCommentSendData request) =>
        player.User.comment = Cut(Line(request.comment), Limits.UserComment);

    public void Answer(SetUserModelSendData request)
    {
        if (request.modelid == 0)
        {
            player.GiveBackLentModel();
            return;
        }
        var own = player.Models.Find(model => model.modelid == request.modelid) ?? throw new Refusal(SvErr.UserModelNotHave, "You don't have this character.");
        own.is_new = 0;
        player.ModelBeforeLent = 0; // choosing another gives the lent one back
        player.User.modelid = request.modelid;
    }

    public void Answer(SetTitleSendData request)
    {
        if (request.titleid != 0 && !player.Titles.Exists(title => title.titleid == request.titleid)) throw new Refusal(SvErr.Generic, "You don't have this title.");
        player.User.titleid = request.titleid;
        // A player who has seen his titles and wants none isn't reminded of them again.
        if (request.titleid == 0 && player.Titles.Count > 0) EndStep((uint)UserTutorialTypeMask.UserTitleSet);
    }

    public void Answer(SwapCapsuleSendData request)
    {
        var user = player.User;
        int[] now = [user.capsuleid1, user.capsuleid2, user.capsuleid3, user.capsuleid4], wanted = [.. request.capsuleids ?? []];
        Array.Resize(ref wanted, now.Length);
        int[] sorted = [.. wanted];
        Array.Sort(sorted);
        Array.Sort(now);
        if (!sorted.AsSpan().SequenceEqual(now)) throw new Refusal(SvErr.ItemDontHave, "You don't have these capsules.");
        for (int slot = 0; slot < wanted.Length; slot++) player.Capsule(slot) = wanted[slot];
    }

    public RemoveCapsuleReceiveData Answer(RemoveCapsuleSendData request)
    {
        if (world.Lobby.IsInMatch(player.Id)) throw new Refusal(SvErr.Generic, "Not now\n\nYour match is still on.\nYou can sell capsules when it is over.");
        if (request.slot is < 0 or > Rewards.CapsuleSlots || player.Capsule(request.slot) == 0) throw new Refusal(SvErr.ItemDontHave, "This slot is empty.");
        player.Capsule(request.slot) = 0;
        var price = new RewardCommon { type = RewardType.Money, num = World.Constants.gacha_alt_money_item_full };
        player.Give(price, world.UnixNow);
        return new() { rewards = [price] };
    }

    public EndTutorialReceiveData Answer(EndTutorialSendData request)
    {
        // This step counts when the result of the match comes. A player who loses the connection in his first match must find
        // the rooms again.
        if (request.type == UserTutorialType.FirstBattleRun) return new() { rewards = [] };
        uint step = 1u << (int)request.type & (uint)UserTutorialTypeMask.AllFlag;
        bool isFirstPlay = request.type == UserTutorialType.IngamePlay && (player.User.tutorial_flg & step) == 0;
        EndStep(step);
        if ((step & Tips) != 0) PutOff(Tips);
        if (!isFirstPlay) return new() { rewards = [] };
        var reward = new RewardCommon { type = RewardType.Money, num = 300 };
        player.Give(reward, world.UnixNow);
        return new() { rewards = [reward] };
    }

    // As long as the player has this entry, his game lets him choose no other name.
    private void CatchUpNameLock() => player.Stats.RemoveAll(stat =>
        stat.statid == World.Constants.user_stat_change_name && world.HasPassed(Limits.NameChangeLock, World.Read(stat.start_tm)));

    private void EndStep(uint step)
    {
        player.User.tutorial_flg |= step;
        player.TipsPutOff &= ~step;
    }

    private void PutOff(uint steps)
    {
        player.TipsPutOff |= steps & ~player.User.tutorial_flg;
        player.User.tutorial_flg |= steps;
    }

    private void Allow(uint steps)
    {
        player.User.tutorial_flg &= ~(player.TipsPutOff & steps);
        player.TipsPutOff &= ~steps;
    }

    private static string CheckName(string name)
    {
        name = Line(name);
        if (Limits.IsBlank(name)) throw new Refusal(SvErr.UserCreateNoName, "Please enter a name.");
        if (name.Length > Limits.UserName) throw new Refusal(SvErr.UserCreateNameLenOver, $"A name has at most {Limits.UserName} letters.");
        CheckWords(name, SvErr.UserNameNgString);
        return name;
    }

    // Replaces line breaks by blanks, because players' texts stand in lists.
    private static string Line(string? text) => string.Create(text?.Length ?? 0, text, static (line, text) =>
    {
        for (int i = 0; i < line.Length; i++)
            line[i] = char.IsControl(text![i]) || text[i] is '\u2028' or '\u2029' ? ' ' : text[i];
    });

    // Doesn't cut a character of two halves in the middle.
    private static string Cut(string? text, int most)
    {
        if (text is null || text.Length <= most) return text ?? "";
        return text[..(char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)];
    }

    private static void CheckWords(string? name, SvErr refusal)
    {
        if (StaffWords.IsMatch(name ?? "")) throw new Refusal(refusal, "This name can't be used.");
    }
}
