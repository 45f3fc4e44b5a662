/*
 * Carries out what the player does in one step of an evening. The loop in Evening calls Press,
 * BreakLine, EndProgram or Hurry, and Press hands over to Fetch when the chosen event opens or
 * updates a list. Chance comes from the one seeded random that the rest of the evening uses too,
 * so one more draw, or another order of draws, changes what a seed plays. An outage outlives its
 * step: BreakLine sets offlineUntil and perhaps deadLine, and PlayAll, which runs before the
 * frames, ends it when the time has come.
 */
namespace Harness;

// What the player does
public sealed partial class Evening
{
    /// <summary>What he may press, and how much he likes it.</summary>
    private static readonly (string Page, string Event, int Weight)[] presses =
    [
        ("HomeTop", HomeTop.RankMatchEvent, 1), ("HomeTop", HomeTop.ToMultEvent, 16),
        ("HomeTop", HomeTop.ToFriendEvent, 1), ("HomeTop", HomeTop.ToPresentBoxEvent, 1),
        ("MultTop", MultTop.JoinEvent, 16), ("MultTop", MultTop.ToCreateRoomEvent, 3), ("MultTop", MultTop.ToInputPasswordEvent, 3),
        ("MultTop", MultTop.UpdateListEvent, 3), ("MultTop", Page.ToBackEvent, 1),
        ("MultCreateRoom", MultCreateRoom.ToCreateEvent, 6), ("MultCreateRoom", Page.ToBackEvent, 1),
        ("MultInputPassword", MultInputPassword.ToSendEvent, 6), ("MultInputPassword", Page.ToBackEvent, 1),
        ("MultRoom", MultRoom.ReadinessEvent, 6), ("MultRoom", MultRoom.JoinBotEvent, 12), ("MultRoom", Page.ToBackEvent, 1), ("MultRoom", null, 30),
        ("FriendManagement", Page.TabEvent, 3), ("FriendManagement", FriendManagement.APPROVE_FRIEND_REQUEST_EVENT_NAME, 6),
        ("FriendManagement", FriendManagement.DENY_FRIEND_REQUEST_EVENT_NAME, 1), ("FriendManagement", FriendManagement.DEFRIEND_EVENT_NAME, 1),
        ("FriendManagement", FriendManagement.CANCEL_FRIEND_REQUEST_EVENT_NAME, 1), ("FriendManagement", Page.ToBackEvent, 2),
        ("PresentBox", Page.TabEvent, 3), ("PresentBox", Page.GetEvent, 3), ("PresentBox", Page.GetAllEvent, 3), ("PresentBox", Page.ToBackEvent, 2),
        ("InGameTop", null, 60), ("InGameTop", InGameTop.RetireEvent, 1),
        ("InGameResult", InGameResult.SendFriendRequestEvent, 2), ("InGameResult", InGameResult.ToNextEvent, 6),
        ("SystemConfirm", PageEvent.Yes, 1), ("SystemConfirm", PageEvent.No, 1),
    ];

    /// <summary>
    /// PlayAll makes a new one whenever InGameTop.current is no longer the match remembered here.
    /// </summary>
    private ScriptedPerson person;
    private InGameTop match;
    private DeadLine deadLine;
    /// <summary>
    /// In the time of Now. Compare in Evening also reads it after the outage, to give the page some
    /// seconds to catch up.
    /// </summary>
    private double offlineUntil;

    private bool IsOffline => isClosed || game.Faults.IsCutOff;

    /// <summary>He can act in a match.</summary>
    private static bool IsPlaying => InGameManager.instance is { isGameStart: true, isDirectionStartCountDown: false, recvResultNotice: null } && InGameTop.current != null;

    private static bool IsGhost => IsPlaying && PlayerManager.instance.selfPlayer is { isDead: true };

    /// <summary>The page on top takes input. A dialog does so whatever the network does.</summary>
    private static bool IsAtRest => GameWorld.TopContext is { isBusyTotal: false } context && !UISystemManager.instance.isSystemBlocking
        && (context == PageManager.instance.systemContext || NetworkManager.isoc is not { isBusy: true });

    private void Press()
    {
        string page = GameWorld.TopPage;
        // Offline he goes on from the title in only one step of four.
        if (page == "TitleTop" && IsOffline && random.Next(4) > 0) return; // he has read that nobody answers
        if (page == "MultInputPassword") TypeNumber();
        // A row without an event is on offer whenever its page is open. It stands for doing
        // nothing, and its weight makes him linger: 30 in a room, 60 in a match.
        var offered = presses.Where(press => press.Page == page && (press.Event == null || GameWorld.Offers(press.Event))).ToArray();
        if (offered.Length == 0)
        {
            if (GameWorld.CloseTopPage()) tell($"{page}: goes on");
            return;
        }
        // The weights aren't shares of a fixed sum, since only what is on offer counts. With all
        // four on HomeTop the sum is 19: a choice of 0 gives the ranked match, 1 to 16 the list of
        // rooms, 17 the friends and 18 the presents.
        int choice = random.Next(offered.Sum(static press => press.Weight));
        // The condition lowers choice as First walks along, so each row has to be tested just once
        // and in order.
        string sends = offered.First(press => (choice -= press.Weight) < 0).Event;
        if (page == "MultRoom") sends = Reconsider(sends);
        // Without a friend's room the typed number is only a filler, so three times of four he
        // goes back instead of sending it.
        if (sends == MultInputPassword.ToSendEvent && FriendsRoom == null && random.Next(4) > 0) sends = Page.ToBackEvent;
        if (sends == null) return;
        int[] rows = [.. Enumerable.Range(0, 9).Where(row => GameWorld.Offers(sends, row))];
        // Stays null for a press without rows. Joining takes the topmost room seven times of
        // eight, the other presses any row alike.
        int? row = rows.Length == 0 ? null : sends == MultTop.JoinEvent && random.Next(8) > 0 ? rows[0] : rows[random.Next(rows.Length)];
        // Friends stand above the rooms of bots, or have told him their number.
        if (sends == MultTop.JoinEvent && Servers.Social.Resident.Find((int)RoomManager.instance.GetRoomInfo(row.Value).ownerID) != null && random.Next(8) > 0)
            (sends, row) = (FriendsRoom == null ? MultTop.ToCreateRoomEvent : MultTop.ToInputPasswordEvent, null);
        if (sends == MultCreateRoom.ToCreateEvent) PageManager.instance.normalContext.FindPage<MultCreateRoom>().cmp_RoomEntranceType.Value = random.Next(2);
        // Row 0 isn't told, and for a press without rows the comparison with null is false, so
        // both read the same.
        tell($"{page}: {sends}{(sends == MultTop.JoinEvent && RoomManager.instance.GetRoomInfo(row ?? 0) is { } room ? " " + room.ownerName : row > 0 ? $" {row}" : "")}");
        if (ListTruth.Fetches.TryGetValue(sends, out string list)) Fetch(sends, list);
        else GameWorld.Tap(sends, row);
    }

    /// <summary>A list is right when it has been opened or updated.</summary>
    private void Fetch(string sends, string page)
    {
        Wait(0.6f); // a second refresh within half a second shows the same rooms
        if (!GameWorld.Offers(sends)) return; // he was on his way back
        var truth = new ListTruth(game, player);
        // The first look comes before the tap, so that what was right when the request left counts
        // as right, too.
        truth.Look(page);
        GameWorld.Tap(sends);
        Rest(() => truth.Look(page));
        // If something else is on top by now, such as a dialog, there is no list to judge.
        if (GameWorld.TopPage == page && truth.Compare(page) is { } difference) faults.Add(difference);
    }

    /// <summary>He would rather not sail alone, and once he is ready he seldom changes his mind.</summary>
    private string Reconsider(string sends)
    {
        // Only members with an id above zero count as people, and he is one of them, so fewer than
        // two means nobody else.
        bool isAlone = RoomManager.instance.roomMemeber.Count(static member => member.userid > 0) < 2;
        bool isReady = RoomManager.instance.GetRoomMemberInfo(player) is { readyFlag: true };
        if (isAlone && FriendsRoom != null && random.Next(8) == 0) return Page.ToBackEvent;
        // The change of his wish is the whole step: null tells Press to tap nothing.
        if (!RoomManager.instance.isJoinRankMatch && random.Next(10) == 0)
        {
            tell("MultRoom: changes his wish to be the psychopath");
            GameWorld.WishPsychopath();
            return null;
        }
        // Holds back 19 times of 20 from calling bots while alone and from pressing readiness
        // again once ready, which would undo it.
        return (sends == MultRoom.JoinBotEvent && isAlone || sends == MultRoom.ReadinessEvent && isReady) && random.Next(20) > 0 ? null : sends;
    }

    /// <summary>
    /// Looked up anew at each use, so it may turn null between two of them. It is null when no one
    /// but he has a room.
    /// </summary>
    private Servers.Rooms.Room FriendsRoom => ChanceFriend.RoomsOfPeople(game).FirstOrDefault(room => room.Order.userid != player);

    private void TypeNumber()
    {
        PageManager.instance.normalContext.FindPage<MultInputPassword>().cmp_RoomPasswordInputField.Text = $"{FriendsRoom?.Order.offerid ?? 12345}";
        // The page gets a frame with the text before Press asks what it offers.
        GameWorld.Frame();
    }

    /// <summary>The program hears of it at once, or has to notice it.</summary>
    private void BreakLine()
    {
        // Outages don't overlap, and none begins while the host's game is closed.
        if (IsOffline) return;
        // From 1 to 20 s in two cases of three, from 1 to 90 s in the third.
        int seconds = OutageOf(random);
        bool isHeard = random.Next(2) == 0;
        tell($"The line breaks for {seconds} s{(isHeard ? "" : ", unheard")}.");
        offlineUntil = Now + seconds;
        game.Faults.IsCutOff = game.FileFaults.IsCutOff = true;
        accounts.Forget();
        // Without a line to a room there is nothing more to break; requests fail by the two
        // switches above.
        if (!NetworkManager.isConnectedAct) return;
        if (isHeard) GameWorld.CutOff();
        else deadLine = new DeadLine();
    }

    /// <summary>
    /// PlayAll calls this in every frame outside an outage, so it must bear repeating. Clearing
    /// deadLine does that: a second Revive would use sockets that are already disposed.
    /// </summary>
    private void EndOutage()
    {
        game.Faults.IsCutOff = game.FileFaults.IsCutOff = false;
        deadLine?.Revive();
        deadLine = null;
    }

    /// <summary>How long a line is broken, in seconds.</summary>
    internal static int OutageOf(Random random) => 1 + random.Next(random.Next(3) == 0 ? 90 : 20);

    /// <summary>
    /// An outage under way goes on over the restart, as nothing here touches offlineUntil or
    /// deadLine.
    /// </summary>
    private void EndProgram()
    {
        tell("The program ends and starts again.");
        if (NetworkManager.isConnectedAct) GameWorld.CutOff();
        accounts.Forget();
        game.Start(isKilled: true);
        ThisGame.AskHost = FindHost;
    }

    /// <summary>Wherever he is, what the pages offer brings him into a match within a minute.</summary>
    private void Hurry()
    {
        if (IsOffline || IsPlaying && !IsGhost) return;
        tell("He wants to play now.");
        double end = Now + WayIntoMatch, next = 0;
        // A ghost is still in a match, but can't play. He has to retire and find another one, so
        // being dead doesn't end the loop.
        while (!IsPlaying || IsGhost)
        {
            if (Now > end) throw new Fault($"He isn't in a match after {WayIntoMatch} s: \"{GameWorld.TopPage}\" is open.");
            GameWorld.Frame();
            if (!IsAtRest || Now < next) continue;
            // At most one action in half a second, which gives the page time to answer the last
            // one.
            next = Now + 0.5;
            string page = GameWorld.TopPage;
            if (GameWorld.CloseTopPage()) continue;
            string press = page switch
            {
                "HomeTop" => HomeTop.RankMatchEvent,
                "InGameTop" when IsGhost => InGameTop.RetireEvent,
                "SystemConfirm" => PageEvent.Yes,
                "MultRoom" when GameWorld.Offers(MultRoom.JoinBotEvent) => MultRoom.JoinBotEvent,
                "MultRoom" when RoomManager.instance.isJoinRankMatch => null,
                _ => Page.ToBackEvent,
            };
            // Null means waiting in the room of a ranked match until it starts. From pages without
            // a case of their own he goes back, until HomeTop offers the ranked match.
            if (press == null || !GameWorld.Offers(press)) continue;
            tell($"{page}: {press}");
            GameWorld.Tap(press);
        }
    }
}
