namespace Game;

// The data of the match in this room, as the server has sent them
public partial class RoomManager
{
    /// <summary>What the match starts with; null before its start.</summary>
    public StartDataCL startData { get; private set; }

    /// <summary>The own player's entry in the start data.</summary>
    public IngameMsgPackGen.PlayerData selfStartData { get; private set; }

    public bool isRecvStartInGame => startData is not null;

    /// <summary>The match has been called off.</summary>
    public bool isNoContest { get; private set; }

    public ChangeSceneNoticeCL changeSceneNoticeCL { get; private set; }

    public void SetNotContest() => isNoContest = true;
    public void ResetChangeSceneNoticeCL() => changeSceneNoticeCL = null;

    /// <summary>
    /// Keeps what the match starts with. Records that came in lists are new with each packet and may be kept; the lists and
    /// single records go back with it, so they are copied.
    /// </summary>
    public void SetData(IngameMsgPackGen.Start start)
    {
        var data = new StartDataCL
        {
            stageID = start.stage_id,
            botSkillUserID = start.bot_skill_list.userid,
            selfPlayerType = start.player_type,
            questProgress = start.quest_state,
            isBotManager = start.is_bot_controller,
        };
        Copy(start.player_list, data.playerData);
        start.player_status.CopyTo(data.playerStatus);
        Copy(start.skill_list, data.selfPlayerSkillList);
        Copy(start.bot_skill_list.skill_data, data.botPlayerSkillList);
        Copy(start.enemy_location, data.enemyLocation);
        foreach (var gimmick in start.gimmick_location)
        {
            data.gimmickLocations.Add(new StartGimmickLocation(gimmick.uniqid, gimmick.gimmickkey, gimmick.locationkey));
        }
        Copy(start.inventory, data.initInventory);
        Copy(start.capsule_inventory, data.initCapsuleInventory);
        Copy(start.bot_capsule_list, data.botCapsule);
        Copy(start.ground_item_list, data.groundItemList);
        Copy(start.facility_data, data.facility_location);
        data.global_event_info.event_type = start.global_event_info.event_type;
        data.global_event_info.rest_time = start.global_event_info.rest_time;
        Copy(start.global_event_info.parameter, data.global_event_info.parameter);
        Copy(start.score_list, data.scoreList);

        startData = data;
        selfStartData = data.playerData.Find(static (player, id) => player.userid == id, UserManager.instance.userId);
    }

    public void SetupBotSkill(int userId, List<IngameMsgPackGen.SkillData> skills)
    {
        if (startData is null || skills is null || skills.count == 0) return;
        startData.botSkillUserID = userId;
        startData.botPlayerSkillList.Clear();
        Copy(skills, startData.botPlayerSkillList);
    }

    /// <summary>The match runs from now on, for so many seconds. Later notices only set its clock.</summary>
    public void SetChangeSceneNotice(float remainingTime, bool reconnect)
    {
        var page = InGameTop.current;
        if (page != null && page.displayRemainingTime)
        {
            page.SetClock(remainingTime);
            // A player who was cut off before the start has not used these yet.
            PlayerManager.instance?.selfPlayer?.UseOwnLastingCapsules();
            return;
        }
        changeSceneNoticeCL = new ChangeSceneNoticeCL { remainningTime = remainingTime, reconnect = reconnect };
        if (page != null) page.BattleStart(remainingTime);
        if (!PlayerManager.isValid) return;
        var players = new List<PlayerManager.PlayerInfo>();
        PlayerManager.instance.GetAllPlayer(players);
        foreach (var player in players) player.OnSceneChangeNotice();
    }

    private static void Copy<T>(List<T> from, List<T> to) => to.AddArray(from.datas, 0, from.count);
}
