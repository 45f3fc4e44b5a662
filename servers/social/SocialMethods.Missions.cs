/*
 * Keeps the player's missions: it advances them, clears them, pays their rewards and restarts them
 * when their day or week is over. A mission goes from Receive, still in progress, to Clear when
 * its goal is met, and to Reward once paid. Counting and films both end in CompleteCycles, which
 * may clear the missions for finishing all others. CatchUpMissions brings the list in line with
 * MissionContainer and sets the states back for a new cycle.
 */
using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

public sealed partial class SocialMethods
{
    public MissionGetListReceiveData Answer(MissionGetListSendData request) => new() { svtime = world.UnixNow };

    /// <summary>
    /// The reward is already given inside TakeMissionReward. This answer tells only whether the
    /// mission had restarted.
    /// </summary>
    public MissionRewardReceiveData Answer(MissionRewardSendData request) =>
        new() { is_mission_reset = TakeMissionReward(request.missionid, request.receive_count) is null ? 1 : 0 };

    public MissionRewardMultiReceiveData Answer(MissionRewardMultiSendData request)
    {
        var answer = new MissionRewardMultiReceiveData();
        var rewards = new List<RewardCommon>();
        // A missing list counts as empty. A restarted mission only sets the flag, and the rest are
        // still paid.
        foreach (var wanted in request.receives ?? [])
        {
            if (TakeMissionReward(wanted.missionid, wanted.receive_count) is { } taken) rewards.AddRange(taken);
            else answer.is_mission_reset = 1;
        }
        answer.rewards = [.. rewards];
        answer.results = [.. rewards.ConvertAll(static reward =>
            new MissionRewardReceivedResult { type = ReceivedType(reward.type), reward_type_id = reward.id, num = reward.num })];
        return answer;
    }

    /// <summary>Advances all open missions that count this.</summary>
    private void CountMission(MissionCountType what, int times = 1)
    {
        foreach (var mission in player.Missions)
        {
            // Missions already cleared or paid are skipped, so their progress stands still until
            // the next cycle.
            if (!IsOpen(mission, MissionClearType.Count) || !HasParameter(RowOf(mission), what.ToString())) continue;
            mission.progress_count1 += times;
            // Progress may pass the goal: 2 of 3 plus 2 gives 4, which clears the mission.
            if (mission.progress_count1 >= RowOf(mission).clear_count1) mission.state = MissionState.Clear;
        }
        // Only after the loop, since completing a cycle depends on the state of all its other
        // missions.
        CompleteCycles();
    }

    /// <summary>Clears the missions that ask for a film. Each one counts, wherever it was on offer.</summary>
    private void ClearAdMissions()
    {
        foreach (var mission in player.Missions)
            if (IsOpen(mission, MissionClearType.Ads)) mission.state = MissionState.Clear;
        CompleteCycles();
    }

    private static MissionContainer.Access RowOf(MissionReceiveInfo mission) => MissionContainer.instance.Get(mission.missionid);

    private static bool IsOpen(MissionReceiveInfo mission, MissionClearType type) =>
        mission.state == MissionState.Receive && RowOf(mission).mission_clear_type == type;

    /// <summary>
    /// The row writes its parameter into the text by reference. An empty parameter matches nothing.
    /// </summary>
    private static bool HasParameter(MissionContainer.Access row, string parameter)
    {
        var text = new Quoll.AsciiString();
        row.clear_param2(ref text);
        return text.length > 0 && text.Equals(parameter);
    }

    // Null if the mission has restarted since the client last heard about it.
    private RewardCommon[]? TakeMissionReward(int missionId, int receiveCount)
    {
        var mission = player.Missions.Find(mission => mission.missionid == missionId)
            ?? throw new Refusal(SvErr.MissionNotFound, "There is no such mission.");
        // The client sends the receive count it knows. A repeated claim finds a higher count here
        // and gets null instead of a second reward. An open mission without progress is taken as
        // restarted, while one with some progress is refused below.
        if (mission.receive_count != receiveCount || mission is { state: MissionState.Receive, progress_count1: 0 }) return null;
        if (mission.state != MissionState.Clear) throw new Refusal(SvErr.MissionNotCleared, "This mission is not done yet.");
        mission.state = MissionState.Reward;
        mission.receive_count++;
        var rewards = Rewards.Fixed(RowOf(mission).reward_id);
        player.Give(rewards, world.UnixNow);
        return rewards;
    }

    // Clears the missions for completing all others of the day or of the week.
    private void CompleteCycles()
    {
        // Cleared is enough for the others, their rewards may still wait. The mission itself is
        // left out of the search, or it would block its own completion.
        foreach (var whole in player.Missions)
        {
            if (!IsOpen(whole, MissionClearType.MissionDailyComplete) && !IsOpen(whole, MissionClearType.MissionWeeklyComplete)) continue;
            var cycle = RowOf(whole).cycle;
            if (!player.Missions.Exists(other => other != whole && other.state == MissionState.Receive && RowOf(other).cycle == cycle)) whole.state = MissionState.Clear;
        }
    }

    /// <summary>
    /// Adds missing missions, restarts those whose cycle is over and drops those without a row,
    /// which the other methods couldn't look up.
    /// </summary>
    private void CatchUpMissions()
    {
        for (var row = MissionContainer.instance.GetTop(); row.isValid; row.Next())
        {
            int id = row.container_key;
            var mission = player.Missions.Find(mission => mission.missionid == id);
            // The empty end sorts before any date, so a new mission passes through the restart
            // below and begins open with no progress.
            if (mission is null) player.Missions.Add(mission = new() { missionid = id, expire_time = "" });
            // Missions without a day or week get the same fixed end each time, so they never
            // restart. A restart leaves receive_count as it is, but a cleared mission whose reward
            // wasn't collected loses it.
            string end = World.Text(row.cycle switch
            {
                MissionCycle.Daily => Today.AddDays(1),
                MissionCycle.Weekly => WeekStart(WeekNumber(Today) + 1),
                _ => DateTime.UnixEpoch,
            });
            // The dates in these texts sort as their times do. An earlier end corrects a wrong one, and takes nothing.
            if (string.CompareOrdinal(end, 0, mission.expire_time, 0, "yyyy/MM/dd".Length) > 0) (mission.state, mission.progress_count1) = (MissionState.Receive, 0);
            mission.expire_time = end;
        }
        player.Missions.RemoveAll(static mission => !RowOf(mission).isValid);
    }
}
