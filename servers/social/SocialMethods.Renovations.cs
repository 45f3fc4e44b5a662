/*
 * Takes a player's renovations through their states: NotOrdered, UnderOrder, Clear,
 * UnderRenovation, Complete, RewardReceived. CatchUpRenovations makes the steps that follow from
 * counts, from the building before and from time; the player's own requests start the building and
 * fetch the reward. Progress comes in through CountRenovations and ReachRenovations, which share
 * ProgressRenovations. Conditions, durations and rewards are read from RenovationMissionContainer,
 * while the player's entries hold the state, the counts and the end time.
 */
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    public RenovationMissionGetListReceiveData Answer(RenovationMissionGetListSendData request) => new() { svtime = world.UnixNow };

    public void Answer(RenovationCreateSendData request)
    {
        // Any state but Clear is refused, so a second request can't start the time again.
        var renovation = FindRenovation(request.renovationid, RenovationMissionState.Clear);
        renovation.state = RenovationMissionState.UnderRenovation;
        int seconds = RenovationMissionContainer.instance.Get(request.renovationid).renovation_time;
        renovation.renovation_completion_time = World.Text(world.Now.ToUniversalTime().AddSeconds(seconds));
    }

    public void Answer(RenovationMissionRewardSendData request)
    {
        var renovation = FindRenovation(request.renovationid, RenovationMissionState.Complete);
        // In this state another request is refused, so the reward is given once.
        renovation.state = RenovationMissionState.RewardReceived;
        player.Give(Rewards.Fixed(RenovationMissionContainer.instance.Get(request.renovationid).reward_id), world.UnixNow);
        CatchUpRenovations(); // others may have waited for this one
    }

    private void ShortenRenovation(int id)
    {
        // It may have been finished while the video ran.
        if (player.Renovations.Find(renovation => renovation.renovationid == id) is not { state: RenovationMissionState.UnderRenovation } renovation) return;
        // Only the end is stored, so moving it is enough. If it now lies in the past, the next
        // line completes the building.
        renovation.renovation_completion_time = World.Text(EndOf(renovation).AddSeconds(-World.Constants.renovation_shortening_time));
        CatchUpRenovations();
    }

    /// <summary>Advances renovations that count something over many matches.</summary>
    private void CountRenovations(RenovationMissionType what, int times = 1) => ProgressRenovations(what, progress => progress + times);

    /// <summary>Advances renovations that ask for a value in a single match.</summary>
    private void ReachRenovations(RenovationMissionType what, int value) => ProgressRenovations(what, progress => Math.Max(progress, value));

    /// <summary>
    /// The three conditions are checked separately, so a row that names the same one twice advances
    /// both counts. From Clear on, the counts stand still.
    /// </summary>
    private void ProgressRenovations(RenovationMissionType what, Func<int, int> change)
    {
        foreach (var renovation in player.Renovations)
        {
            var row = RenovationMissionContainer.instance.Get(renovation.renovationid);
            if (renovation.state != RenovationMissionState.UnderOrder && !IsNext(renovation, row.required_id)) continue;
            if (row.condition_1 == what) renovation.param1 = change(renovation.param1);
            if (row.condition_2 == what) renovation.param2 = change(renovation.param2);
            if (row.condition_3 == what) renovation.param3 = change(renovation.param3);
        }
        // Has to wait until the loop is over: it may add entries to player.Renovations, and a list
        // can't grow while foreach runs over it.
        CatchUpRenovations();
    }

    /// <summary>Matches count for the next building already while the one before it is being built.</summary>
    private bool IsNext(RenovationMissionCountInfo renovation, int required) => renovation.state == RenovationMissionState.NotOrdered
        && player.Renovations.Exists(before => before.renovationid == required && before.state is RenovationMissionState.UnderRenovation or RenovationMissionState.Complete);

    /// <summary>
    /// The checks stand in the order of the states, so one pass can take several steps. If a
    /// building needs 5 and 5 were counted while the one before it was being built, it goes from
    /// NotOrdered through UnderOrder to Clear at once. The order of the rows doesn't matter, as
    /// they wait for RewardReceived, which isn't set here.
    /// </summary>
    private void CatchUpRenovations()
    {
        for (var row = RenovationMissionContainer.instance.GetTop(); row.isValid; row.Next())
        {
            int id = row.container_key, required = row.required_id;
            var renovation = player.Renovations.Find(renovation => renovation.renovationid == id);
            if (renovation is null) player.Renovations.Add(renovation = new() { renovationid = id, renovation_completion_time = "" });

            if (renovation.state == RenovationMissionState.NotOrdered
                && (required <= 0 || player.Renovations.Exists(before => before.renovationid == required && before.state == RenovationMissionState.RewardReceived)))
                renovation.state = RenovationMissionState.UnderOrder;
            if (renovation.state == RenovationMissionState.UnderOrder
                && renovation.param1 >= row.param_1 && renovation.param2 >= row.param_2 && renovation.param3 >= row.param_3)
                renovation.state = RenovationMissionState.Clear;
            var duration = TimeSpan.FromSeconds(row.renovation_time);
            // The start is derived from the end: with an hour's duration and an end at 12:00 it is
            // 11:00. After shortening, the derived start moves back along with the end.
            if (renovation.state == RenovationMissionState.UnderRenovation && world.HasPassed(duration, EndOf(renovation) - duration))
                renovation.state = RenovationMissionState.Complete;
        }
    }

    /// <summary>
    /// Gives the player's own entry, not a copy, so callers change it in place. The refusal comes
    /// before they have changed anything.
    /// </summary>
    private RenovationMissionCountInfo FindRenovation(int id, RenovationMissionState state)
    {
        var renovation = player.Renovations.Find(renovation => renovation.renovationid == id)
            ?? throw new Refusal(SvErr.RenovationIdNotFound, "There is nothing to build there.");
        return renovation.state == state ? renovation : throw new Refusal(SvErr.RenovationMissionStateNotIt, "This can't be done now.");
    }

    /// <summary>
    /// To be asked only in the state UnderRenovation, as a new entry has an empty text for its
    /// time. Callers check the state first.
    /// </summary>
    private static DateTime EndOf(RenovationMissionCountInfo renovation) => World.Read(renovation.renovation_completion_time);
}
