/*
 * Applies the server's word on skills and capsules to the characters on this client, then updates
 * the HUD or plays effects and sounds. The answers update the skill or capsule slot that was used,
 * while the notices show the act on the character they name. Skill notices find players through
 * GetActor, which yields only those with data and a character. The capsule notice uses GetPlayer
 * and tests the character later, because efficacies are applied without one.
 */
namespace Game;

// The room server's notices about skills and capsules
public partial class InGameManager
{
    /// <summary>The weapon of the ghost that the death skill shows.</summary>
    private const int deathSkillWeapon = ItemIds.Sickle;

    /// <param name="loader">Null uses the loader of the HUD.</param>
    public void RecvNoticePlayerState(int userId, PlayerState state, AssetLoader loader)
    {
        // States without a case change nothing here.
        switch (state)
        {
            case PlayerState.RecoveredWeakness:
                // Only the idle motion looks different.
                if (GetActor(userId) is { } recovered && recovered.chara.actionID == ActionObject.ActionID.idle) recovered.chara.ActIdle();
                break;
            case PlayerState.DeathSkill:
                // The var pattern also matches a null page, so the test after it decides. Without
                // a loader the ghost is left out, but the steps below still run.
                if (loader == null && InGameTop.current is var page && page != null) loader = page.loader;
                if (loader != null && GetActor(userId) is { } victim) ShowReaper(victim, loader);
                // The ghost is shown for any victim, the callback and the shaking camera only on
                // the victim's own client.
                if (userId != PlayerManager.instance?.selfPlayer?.id) break;
                noticeRecvDeathSkill?.Invoke();
                // Takes the third entry of the list; a null list or one with fewer than three
                // entries gives no shake.
                if (InGameSettingsManager.instance.cameraController.damageCemaraShakeParams is [_, _, var shake, ..])
                    RenderManager.instance?.ShakeCamera(shake.duration, shake.power, shake.freq);
                break;
        }
    }

    /// <summary>
    /// The answer names a skill by its unique id but not its owner, so the owner is worked out
    /// here: botSkillUserID of the start data unless it is 0, else the player of this client.
    /// </summary>
    public void RecvUseSkillRes(PlayerMsgPackGen.UseSkillRes res)
    {
        if (PlayerManager.instance?.selfPlayer is not { } self) return;
        // A player without skills of his own may run a bot that has some.
        int userId = RoomManager.instance.startData is { botSkillUserID: not 0 } data ? data.botSkillUserID : self.id;
        // A negative code is a refusal. The HUD gets it as SvErr, and the skill's cool-down and
        // uses stay as they were.
        if (userId == self.id && res.res.code < 0)
        {
            noticeFailedUseSkill?.Invoke((SvErr)res.res.code);
            return;
        }
        // If the owner or the skill is gone by now, nothing is updated, yet the HUD is still told.
        GetActor(userId)?.chara.GetSkillInfoByUniqID(res.skill_uniqid)?.OnUse(res.cool_time, res.rest_use_count);
        var page = InGameTop.current;
        if (page != null) page.OnUseSkill();
    }

    public void RecvUseSkillNotice(PlayerMsgPackGen.UseSkillNotice notice)
    {
        if (GetActor(notice.userid) is not { } player || player.chara.GetSkillInfoByID(notice.skillid) is not { } skill) return;
        // Characters that this client controls act directly, by the skill's unique id. Those of
        // other clients act through recvCtrl, which takes the plain id instead.
        if (player == PlayerManager.instance.selfPlayer || isBotManager && PlayerManager.instance.IsBot(notice.userid)) player.chara.ActSkill(skill.uniqID);
        else if (player.recvCtrl != null) player.recvCtrl.OnUseSkill(skill.id);
    }

    public void RecvAppearSkill(PlayerMsgPackGen.AppearSkill notice)
    {
        if (GetSkilled(notice.bot_userid) is { } player) player.chara.AddSkill(notice);
        // Comes after the change, or the page would be told of skills that the character doesn't
        // have yet.
        ShowSkills(notice.bot_userid);
    }

    public void RecvDisappearSkill(PlayerMsgPackGen.DisappearSkill notice)
    {
        if (GetSkilled(notice.bot_userid) is { } player) player.chara.RemoveSkill(notice);
        ShowSkills(notice.bot_userid);
    }

    public void RecvUseCapsuleRes(PlayerMsgPackGen.UseCapsuleRes res)
    {
        if (res.bot_userid != 0) PlayerManager.instance.BotOnUseCapsule(res.bot_userid, res.slot_no);
        else ItemManager.instance.OnUseCapsule(res.slot_no);
    }

    public void RecvUseCapsuleNotice(PlayerMsgPackGen.UseCapsuleNotice notice)
    {
        if (GetPlayer(notice.userid) is not { } player) return;
        // Done before the tests below, which may end the method: a hidden or missing character
        // loses the show but not the efficacy. The user of the capsule is both actor and target.
        foreach (var report in notice.reports) player.OnApplyEfficacy(notice.userid, report.efficacy);
        var row = CapsuleContainer.instance.Get(notice.capsuleid);
        bool isSelf = player == PlayerManager.instance.selfPlayer;
        // Others neither see nor hear where a hidden player stands, only the cloud in which he vanishes. It may come when he is gone already.
        if (!row.isValid || player.chara == null || player.chara.isStealth && !isSelf && row.effect_type != CapsuleEffectType.Stealth) return;
        var colors = InGameSettingsManager.instance.playerObject.capsuleFxColors;
        int kind = (int)row.effect_type;
        AsciiString effect = default;
        row.fx_name(ref effect);
        // The cast to uint makes a negative kind huge, so one comparison guards both ends of the
        // table: with 5 colors, kind 4 takes the last one, while 5 and -1 give white. An empty
        // name skips the effect, but the sound still plays.
        if (!effect.isEmpty) player.chara.CreateEffect(effect.ToString(), (uint)kind < (uint)colors.Length ? colors[kind] : Color.White, null);
        var sound = row.effect_type switch
        {
            CapsuleEffectType.TreasureTrap or CapsuleEffectType.WallTrap or CapsuleEffectType.BombTrap => SOUND_ID.SE_CapsuleGimmick,
            CapsuleEffectType.Jump => SOUND_ID.SE_CapsuleJump,
            _ => SOUND_ID.SE_CapsuleBuff,
        };
        // The player's own sound has no place in the world; that of others comes from where they
        // stand.
        if (isSelf) GameUtility.PlaySE2D(sound);
        else if (TZKSoundManager.instance != null) TZKSoundManager.instance.PlaySE3D(player.chara._position, sound);
    }

    /// <summary>A ghost rises behind the victim, strikes once and is gone.</summary>
    private static void ShowReaper(PlayerManager.PlayerInfo victim, AssetLoader loader)
    {
        int modelId = victim.data.modelid;
        PlayerManager.instance.CreateGhostModel(loader, modelId, victim.chara.Transform, ghost =>
        {
            // Gravity would pull the ghost down from the height at which it is placed next.
            if (ghost._rigidbody != null) ghost._rigidbody.UseGravity = false;
            ghost.Transform.LocalPosition = new Vector3(0, 0.5f, -1);
            ghost.SetupModelInfo(modelId, isKira: false, isOriginal: true);
            ghost.Equip(deathSkillWeapon);
            ghost.SetDeathAttackModel();
            ghost.ActPlaySelectSlot();
            ghost.ActPlaySelectSlotEnd();
        });
    }

    /// <summary>A bot, or with id 0 the player of this client.</summary>
    private static PlayerManager.PlayerInfo GetSkilled(int botUserId) =>
        !PlayerManager.isValid ? null : GetActor(botUserId != 0 ? botUserId : PlayerManager.instance.selfPlayer?.id ?? 0);

    /// <summary>
    /// Bots have no skills on the HUD, so only id 0 refreshes it.
    /// </summary>
    private static void ShowSkills(int botUserId)
    {
        var page = InGameTop.current;
        if (botUserId == 0 && page != null) page.OnUpdateSkillNum();
    }
}
