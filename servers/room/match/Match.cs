using System.Linq;

namespace Servers.Matches;

/// <summary>
/// The referee of one match: clients ask, the match decides and tells everybody. Each concern of a match is a
/// class beside this one. The same seed and the same requests at the same times give the same match.
/// </summary>
public sealed partial class Match
{
    public const int MostPlayers = 5;

    /// <summary>Tables count rates in ten-thousandths: this is 1.</summary>
    internal const int One = 10000;

    // Seconds by which a regular request may come too early.
    private const float Jitter = 0.1f;

    // Seconds for which a client shows a line. The next one takes its place.
    private const float ReadingTime = 3;

    internal readonly MatchRules Rules;
    internal readonly Stage Stage;
    internal readonly IMatchHost Host;
    internal readonly Random Random;

    /// <summary>In the order of the seats, which gives them their colours.</summary>
    internal readonly MatchPlayer[] Players;

    /// <summary>
    /// What all repairs of this match are worth. Otherwise rafts would be ready at the same time in most matches, and weaker players would lose
    /// one after the other.
    /// </summary>
    internal readonly float Luck;

    internal readonly Handicap Handicap;
    internal readonly Clients Clients;
    internal readonly Briefing Briefing;
    internal readonly Movement Movement;
    internal readonly Fights Fights;
    internal readonly Health Health;
    internal readonly Buffs Buffs;
    internal readonly Effects Effects;
    internal readonly Skills Skills;
    internal readonly Capsules Capsules;
    internal readonly GroundItems Items;
    internal readonly Inventories Inventories;
    internal readonly Crafting Crafting;
    internal readonly Gimmicks Gimmicks;
    internal readonly Raft Raft;
    internal readonly Boarding Boarding;
    internal readonly Weather Weather;
    internal readonly Enemies Enemies;
    internal readonly Stamps Stamps;
    internal readonly Scores Scores;
    internal readonly Ending Ending;
    internal readonly Countdown Countdown;
    internal readonly Hints Hints;

    private double nextTick, tickedAt;
    private double stoodStill; // seconds
    private int lastId;

    public Match(MatchRules rules, Stage stage, IReadOnlyList<MatchSeat> seats, int seed, IMatchHost host)
    {
        Rules = rules;
        Stage = stage;
        Host = host;
        Random = new Random(seed);
        // The first random numbers of neighbouring seeds are alike, so this one is made of the seed itself.
        float share = (uint)(seed * 0x9E3779B9L) / (float)uint.MaxValue;
        Luck = 1 + rules.RepairLuck * (2 * share - 1);
        Length = rules.Length;
        int psychopath = ChoosePsychopath(seats);
        Players = new MatchPlayer[seats.Count];
        for (int i = 0; i < seats.Count; i++)
        {
            Players[i] = new(seats[i].User, i, i == psychopath ? PlayerType.Psychopath : PlayerType.Drifters);
            lastId = Math.Max(lastId, seats[i].User.userid);
        }
        Handicap = new(Players, seats);
        Clients = new(this);
        Briefing = new(this);
        Movement = new(this);
        Fights = new(this);
        Health = new(this);
        Buffs = new(this);
        Effects = new(this);
        Skills = new(this);
        Capsules = new(this);
        Items = new(this);
        Inventories = new(this);
        Crafting = new(this);
        Gimmicks = new(this);
        Raft = new(this);
        Boarding = new(this);
        Weather = new(this);
        Enemies = new(this);
        Stamps = new(this);
        Scores = new(this);
        Ending = new(this);
        Countdown = new(this);
        Hints = new(this);

        var starts = Stage.Starts.ToArray();
        Random.Shuffle(starts);
        foreach (var player in Players)
        {
            Health.SetUp(player);
            Buffs.Recount(player);
            Skills.Deal(player);
            Movement.Place(player, starts[player.Index % starts.Length].Position);
        }
        Gimmicks.LayOut();
        Items.LayOut();
    }

    /// <summary>
    /// The match's own time. It stands still while no person is there: nobody wins by leaving, and a lone player who returns has
    /// missed nothing.
    /// </summary>
    internal double Now => Host.Now - stoodStill;

    internal double BeganAt { get; private set; }
    internal double Elapsed => Now - BeganAt;

    /// <summary>Seconds from the beginning to the end.</summary>
    internal double Length { get; private set; }

    /// <summary>When the raft sails or the time is up, as far as it is known.</summary>
    internal double EndsAt => Math.Min(Boarding.SailsAt, BeganAt + Length);

    internal QuestProgress Progress { get; set; }

    /// <summary>True when everybody has loaded and the clock runs.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>True when the result has been sent. Clients that are just coming back still get it.</summary>
    public bool IsOver { get; private set; }

    public void Tick()
    {
        if (IsOver || Host.Now < nextTick) return;
        nextTick = Math.Max(nextTick, Host.Now - Rules.StatusInterval) + Rules.StatusInterval;
        if (!IsRunning) WaitForClients();
        else if (Clients.IsAnybodyHere) GoOn();
        else
        {
            stoodStill += Host.Now - tickedAt;
            Ending.Tick();
        }
        tickedAt = Host.Now;
    }

    private void GoOn()
    {
        Movement.Tick();
        Fights.Tick();
        Buffs.Tick();
        Health.Tick();
        Inventories.Tick();
        Items.Tick();
        Gimmicks.Tick();
        Weather.Tick();
        Enemies.Tick();
        Raft.Tick();
        Briefing.SendPlayers(); // before the end: its scene must show who has fallen just now
        Boarding.Tick();
        if (IsOver) return;
        Countdown.Tick();
        Ending.Tick();
    }

    // ---- Shared by the classes of the match

    /// <summary>Ids of things, items, arrows, buffs, skills and enemies, none of them a player's.</summary>
    internal int NewId() => ++lastId;

    /// <summary>A time of the match on the clock that clients know.</summary>
    internal double OnClientsClock(double time) => time + stoodStill;

    /// <summary>False while it is too early. The next time counts from when this one was due, so nobody gains by being early.</summary>
    internal bool TryRepeat(ref double due, float interval)
    {
        if (Now < due - Jitter) return false;
        due = Math.Max(due, Now) + interval;
        return true;
    }

    internal MatchPlayer? Find(int userId)
    {
        foreach (var player in Players)
            if (player.Id == userId) return player;
        return null;
    }

    /// <summary>Shows a person why something doesn't work.</summary>
    internal void Refuse(MatchPlayer player, SvErr reason)
    {
        if (reason == SvErr.FacilityNotUsePsychopassUser) Tell(player, 0, (int)reason); // has a text of its own
        else Tell(player, (int)reason);
    }

    /// <summary>Shows a person a line of the texts for notices. It may name whom it is about.</summary>
    internal void Tell(MatchPlayer player, int text, int code = 0, MatchPlayer? about = null)
    {
        if (player.IsBot) return;
        player.ReadsUntil = Now + ReadingTime;
        var notice = PlayerMsgPackGen.ExceptionDisplayComment.Get();
        (notice.string_id, notice.operation_userid, notice.res.code) = (text, about?.Id ?? 0, code);
        Clients.SendOwn(player, notice);
    }

    /// <summary>For what matters less: it never takes the place of a line that he still reads.</summary>
    internal bool TryTell(MatchPlayer player, int text, MatchPlayer? about = null)
    {
        if (Now < player.ReadsUntil) return false;
        Tell(player, text, about: about);
        return true;
    }

    /// <param name="about">Knows it already.</param>
    internal void TellAll(int text, MatchPlayer? about = null)
    {
        foreach (var player in Players)
            if (player != about) Tell(player, text, about: about);
    }

    internal void TellCrew(int text, MatchPlayer? about = null)
    {
        foreach (var player in Players)
            if (!player.IsPsychopath && player != about) Tell(player, text, about: about);
    }

    internal static IngameMsgPackGen.QuestProgressNotice ProgressNotice(QuestProgress progress)
    {
        var notice = IngameMsgPackGen.QuestProgressNotice.Get();
        notice.quest_state = progress;
        return notice;
    }

    internal void Finish() => IsOver = true;

    // One of those who are here and wish it, or else a bot, or else anybody who is here
    private int ChoosePsychopath(IReadOnlyList<MatchSeat> seats)
    {
        int[] here = [.. Enumerable.Range(0, seats.Count).Where(seat => !seats[seat].IsAway)];
        int[] wishing = [.. here.Where(seat => seats[seat].WishesPsychopath)], bots = [.. here.Where(seat => seats[seat].User.userid < 0)];
        return Random.Pick(wishing.Length > 0 ? wishing : bots.Length > 0 ? bots : here);
    }
}
