/*
 * Plays out the psychopath's skills on this client, with no server to answer. CreateTestDrifter
 * sets up the victim and connects the stage's callbacks; after that UseSkill checks a skill,
 * announces it and passes it to LocalActSkill for its effect. Effects on people are written into
 * playerData or psychopathTestData first and then handed to the character, so a change to the data
 * alone is not enough. Effects that last run as coroutines.
 */
namespace Game;

// The player tries the psychopath's skills, on a drifter who gets up again each time.
public partial class TutorialTop
{
    private const int testModel = CharModelIds.Juno, mostHoles = 3, mostSmoke = 1;
    private const float deathReach = 2.5f, deathSeconds = 5;

    /// <summary>The id of the next thing that a skill makes.</summary>
    private int psychopathSkillGimmickID = 1000;

    private IngameMsgPackGen.PlayerData psychopathTestData;

    private IEnumerator CreateTestDrifter()
    {
        psychopathTestData = new IngameMsgPackGen.PlayerData { userid = 0, modelid = testModel, hp = 30, hpMax = 30 };
        (psychopathTestData.transform.pos, psychopathTestData.transform.rotation) = (stage.rescueRoot.Position, 180);
        yield return CreatePlayer(psychopathTestData, testModel, stage.rescueRoot.Position, player => otherPlayer = player);
        // The callbacks are set even when no drifter could be created, because the raft can still
        // be struck. Handlers therefore have to allow for otherPlayer being null.
        stage.OnDamage = OnDamage;
        stage.OnRepair = OnRepair;
        stage.OnDamageShip = OnDamageShip;
        if (otherPlayer is null) yield break;
        while (InstantiateManager.instance.isRequesting) yield return null;
        Enter(otherPlayer, psychopathTestData);
        Apply(otherPlayer);
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>As often as he likes.</summary>
    private static void AddAllSkills(PlayerObject player)
    {
        var notice = new PlayerMsgPackGen.AppearSkill();
        // The count is read before the new entry is added, so the ids run from 1 upwards.
        for (var row = SkillContainer.instance.GetTop(); row.isValid; row.Next())
            notice.skill_list.Add(new IngameMsgPackGen.SkillData { skill_uniqid = notice.skill_list.count + 1, skillid = row.container_key, rest_use_count = -1 });
        player.AddSkill(notice);
    }

    private void UseSkill(int index)
    {
        if (self is not { isDead: false, chara: var character } player || character.GetSkillInfoByIndex(index) is not { } skill || !skill.IsFor(character.isWeakness)) return;
        // Checked before the notice goes out, so a refused skill leaves only a stamp. With three
        // holes standing, 3 < 3 fails and the fourth is refused; a second smoke is refused while
        // the first stands.
        if (!IsValidLovalActSkill(skill.id))
        {
            character.LocalStamp(GetString("DONT_USE_GIMMICK_SKILL"), isShortTime: false);
            return;
        }
        // The notice is handed straight to the receiving method. It goes back with Release, so
        // nothing may keep or read it afterwards.
        var notice = PlayerMsgPackGen.UseSkillNotice.Get();
        (notice.userid, notice.skillid) = (player.id, skill.id);
        InGameManager.instance.RecvUseSkillNotice(notice);
        notice.Release();
        LocalActSkill(player, skill);
    }

    /// <summary>Only so many of its things may stand at a time.</summary>
    private static bool IsValidLovalActSkill(int skillId) => skillId switch
    {
        SkillIds.Smoke => GimmickManager.instance.Count(stage.smokeSkillGimmickID) < mostSmoke,
        SkillIds.Mine => GimmickManager.instance.Count(stage.holeSkillGimmickID) < mostHoles,
        _ => true,
    };

    private void LocalActSkill(PlayerManager.PlayerInfo player, PlayerObject.SkillInfo skill)
    {
        // Comes before the cases, so the effect also appears when none matches, as for Reaper with
        // the drifter more than 2.5 away.
        skill.CreateUseEffect(player.chara.Transform);
        switch (skill.id)
        {
            case SkillIds.SecondSight:
                // Flips the bit, so a second use ends the sight. UpdateUI then picks the title
                // that fits.
                playerData.state ^= (uint)PlayerStateMask.SecondSight;
                UpdateUI();
                break;
            case SkillIds.Mine:
                CreateSkillGimmick(player.chara, stage.holeSkillGimmickID);
                break;
            case SkillIds.Smoke:
                Run(UseSmokeCoroutine(player.chara));
                break;
            case SkillIds.LastBreath:
                GetUp(player, playerData.hpMax / 2);
                break;
            case SkillIds.Reaper when otherPlayer is not null && Vector3.Distance(otherPlayer.chara._position, player.chara._position) <= deathReach:
                Run(DeathSkill());
                break;
            case SkillIds.Disguise when otherPlayer is not null:
                Disguise(true);
                break;
        }
    }

    private IEnumerator UseSmokeCoroutine(PlayerObject character)
    {
        var row = GimmickContainer.instance.Get(stage.smokeSkillGimmickID);
        if (!row.isValid) yield break;
        int id = CreateSkillGimmick(character, stage.smokeSkillGimmickID);
        // The smoke goes by its id after its table time less the adjustment, and until then it
        // counts towards the limit of one.
        yield return Wait.Seconds(row.destroySecond - smokeDestroyTimeAdjust);
        GimmickManager.instance.DestroyGimmick(id, isTimeOver: false);
    }

    private IEnumerator DeathSkill()
    {
        var victim = psychopathTestData;
        // The Dead bit stays set during the five seconds of waiting, so a second use in that time
        // ends here instead of starting another revival.
        if (victim.Has(PlayerStateMask.Dead)) yield break;
        InGameManager.instance.RecvNoticePlayerState(victim.userid, PlayerState.DeathSkill, loader);
        (victim.hp, victim.state) = (0, (uint)PlayerStateMask.Dead);
        Apply(otherPlayer);
        yield return Wait.Seconds(deathSeconds);
        (victim.hp, victim.state) = (victim.hpMax, 0);
        // The data bring back full health, but layer, model angle and pose belong to the character
        // and are reset separately below.
        Apply(otherPlayer);
        // The dead lie where nothing touches them.
        otherPlayer.chara.Owner.Layer = MatchLayers.Player;
        otherPlayer.chara.adjustModelAngle = true;
        otherPlayer.chara.ActIdle();
    }

    /// <summary>
    /// Switching off is harmless without a disguise: it restores the default model and clears only
    /// its own bit, so SecondSight stays. Switching on without a drifter counts as switching off.
    /// </summary>
    private void Disguise(bool isOn)
    {
        isOn &= otherPlayer is not null;
        playerData.modelid = isOn ? otherPlayer.chara.modelId : DEFAULT_MODEL_ID;
        playerData.disguise_userid = isOn ? otherPlayer.id : 0;
        playerData.disguise_is_model_kira = 0;
        if (isOn) playerData.state |= (uint)PlayerStateMask.Disguise;
        else playerData.state &= ~(uint)PlayerStateMask.Disguise;
        self.OnUpdatePlayerData(playerData, isMove: true);
    }

    private void OnDamage(int userId, PlayerMsgPackGen.RecvDamage damage)
    {
        // The state is replaced as a whole, not merged: 5 health left gives 0, and 0 left gives
        // down.
        uint state = damage.remain_hp <= 0 ? down : 0;
        if (otherPlayer is not null && userId == otherPlayer.id)
        {
            psychopathTestData.state = state;
            Apply(otherPlayer);
        }
        else if (userId == playerData.userid)
        {
            // Set before Disguise(false), which passes playerData on to the character and so
            // delivers this state too. Being hurt thus also ends a disguise.
            playerData.state = state;
            playerStatus.OnStatusUpdate(playerData);
            Disguise(false);
        }
    }

    /// <summary>He has brought materials, which the psychopath only pretends to build in.</summary>
    private void OnRepair(int rate, int change)
    {
        // The rate does not change here, so only this flag makes the next UpdateUI show the
        // points. A blow against the raft needs no flag, as its rate falls.
        isOnRepairDirectionRepair = true;
        self.chara.LocalStamp(GetString("RepairStampPsychopath"), isShortTime: false);
    }

    private void OnDamageShip(int rate, int change) => self.chara.LocalStamp(GetString("AttackStampPsychopath"), isShortTime: false);

    private int CreateSkillGimmick(PlayerObject character, int gimmickKey)
    {
        // Ids start at 1000, while the stage numbers its own things from 1, which keeps the two
        // apart as long as the stage has fewer than 1000. The caller needs the id to remove the
        // thing later.
        int id = psychopathSkillGimmickID++;
        var (place, turn) = (character._position, Rotation3.ToEuler(character._rotation));
        GimmickManager.instance.CreateGimmick(id, gimmickKey, place.X, place.Y, place.Z, turn.X, turn.Y, turn.Z, visible: true);
        return id;
    }
}
