namespace Game;

// Shows the present state of a running match to a player who returns.
public partial class InGameTop
{
    private static bool isReturn => RoomManager.instance.restartFlag;

    /// <summary>Goes on with the opening scene. A player who returns has seen it already.</summary>
    private static void PlayOpening()
    {
        if (isReturn) EventSceneManager.instance?.Skip();
        else EventSceneManager.instance?.Play();
    }

    /// <summary>The players stand. Now they take the states in which the server has described them.</summary>
    private IEnumerator ResumePlayers()
    {
        // Name plates and gauges show these states, so they must be there.
        while (InstantiateManager.instance.isRequesting) yield return null;
        float matchTime = Limits.MatchLength - GetRemainTime(RoomManager.instance.changeSceneNoticeCL);
        foreach (var data in startData.playerData)
        {
            if (PlayerManager.instance.GetPlayer(data.userid) is not { } player) continue;
            player.showDeadCause = player.isDead; // its message was shown when it happened
            player.chara._rotation = Rotation3.Euler(0, data.transform.rotation, 0);
            player.chara.ResumeSkills(startData.age, matchTime);
            player.OnUpdatePlayerData(Disguise(data), isMove: false);
        }
        foreach (var score in startData.scoreList) InGameManager.instance.AddRecvScoreID(score.scoreid, isDirection: false, isCallback: false);
        // A dead player returns as a ghost, without the scene of his death.
        if (self is { isDead: true, controller: SelfController controller }) controller.OnDeadDirectionEnd();
        while (PlayerManager.instance.loader.isLoading || InstantiateManager.instance.isRequesting) yield return null;
    }

    /// <summary>The start packet has everybody's own looks. A disguised player must show those of somebody else.</summary>
    private IngameMsgPackGen.PlayerData Disguise(IngameMsgPackGen.PlayerData data)
    {
        if (startData.playerData.Find(static (other, id) => other.userid == id, data.disguise_userid) is not { } look) return data;
        var shown = new IngameMsgPackGen.PlayerData();
        data.CopyTo(shown);
        (shown.name, shown.modelid) = (look.name, look.modelid);
        return shown;
    }

    /// <summary>Weather needs the player's character, so it starts after him. A newer event of the room takes its place.</summary>
    private void ResumeWeather()
    {
        var weather = startData.global_event_info;
        weather.rest_time -= (int)startData.age;
        if (weather.rest_time > 0 && InGameManager.instance.globalEventData is null)
            InGameManager.instance.OnRecvGlobalEventNotice(GlobalEventNoticeType.Occur, weather);
    }
}
