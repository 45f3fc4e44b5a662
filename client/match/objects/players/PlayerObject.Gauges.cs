namespace Game;

// The health gauge over a player, and the ring under a fallen one. Both are made in the background, and null until then.
public partial class PlayerObject
{
    public HPGauge hpGauge { get; private set; }
    public DeadGauge deadGauge { get; private set; }

    /// <summary>The button that others hold to rescue the player.</summary>
    public HoldAccessIcon recoverAccessIcon { get; private set; }

    private bool isDeadGaugeShown;

    /// <summary>
    /// Shows what a hit has left. Only those who look closely see the health of others that they didn't hit themselves.
    /// </summary>
    public void UpdateHPGauge(int remainHp, int damage, uint state)
    {
        var match = InGameManager.instance;
        bool seesAll = isSelf || PlayerManager.selfStartJob == AvatarJobType.Sniper;
        if (hpGauge == null || !seesAll && !match.IsShowDamage(Owner.Id, remove: true)) return;
        if (match.questProgress <= QuestProgress.StandbyEscape) ShowHPGauge(remainHp > 0 && !isStealth); // it would show the way to a hidden player
        hpGauge.UpdateGauge(remainHp, damage);
    }

    public void ShowHPGauge(bool isShow)
    {
        if (hpGauge != null) hpGauge.Owner.ActiveSelf = isShow;
    }

    /// <summary>Takes over the display pieces of the object that played this bot before.</summary>
    public void SetupChangeBotContorller(HPGauge hpGauge, DeadGauge deadGauge, ParticleSystem[] footPrintsFxs, ParticleSystem[] footPrintsSmokeFxs)
    {
        (this.hpGauge, this.deadGauge) = (hpGauge, deadGauge);
        if (footPrintsFxs is not null) this.footPrintsFxs = footPrintsFxs;
        if (footPrintsSmokeFxs is not null) this.footPrintsSmokeFxs = footPrintsSmokeFxs;
        if (deadGauge != null) recoverAccessIcon = deadGauge.Get<HoldAccessIcon>();
    }

    /// <summary>Hands the bot over to a new object. That takes over the present materials, so a hidden bot is shown first.</summary>
    public void SetupChangeBotContorller(out ParticleSystem[] footPrintsFxs, out ParticleSystem[] footPrintsSmokeFxs)
    {
        ShowOwnMaterials();
        (footPrintsFxs, footPrintsSmokeFxs) = (this.footPrintsFxs, this.footPrintsSmokeFxs);
    }

    /// <summary>An archer sees the health of all others all the time.</summary>
    private static bool IsHealthSeen(bool isLocalUser) => !isLocalUser && PlayerManager.selfStartJob == AvatarJobType.Sniper;

    private void CreateGauges(IngameMsgPackGen.PlayerData data)
    {
        var templates = InGameSettingsManager.instance.gameSetting;
        bool isLocalUser = IsLocalUser(data.userid);
        // The record goes back to its pool before the gauge is made.
        int hp = data.hp;
        int hpMax = data.hpMax;
        bool isAlwaysVisible = IsHealthSeen(isLocalUser);
        if (hpGauge == null)
            InstantiateManager.Request(this, templates.hpGauge, () =>
            {
                hpGauge = InstantiateManager.current.instantiatedSceneObject.Get<HPGauge>();
                hpGauge.Initialize(hp, hpMax, isAlwaysVisible, isCharacter: true);
                if (isPoisoned) hpGauge.poison = true;
                if (dead || isStealth || isWeakness) ShowHPGauge(false);
            }, hudTrans);
        if (deadGauge == null)
            InstantiateManager.Request(this, templates.deadGauge, () =>
            {
                deadGauge = InstantiateManager.current.instantiatedSceneObject.Get<DeadGauge>();
                deadGauge.Initialize();
                recoverAccessIcon = deadGauge.Get<HoldAccessIcon>();
                UpdateDeadGauge(isLocalUser);
            }, _transform);
    }

    /// <summary>The ring under a player who is down. The others can hold it for a rescue.</summary>
    private void UpdateDeadGauge(bool isLocalUser)
    {
        if (deadGauge == null || recoverAccessIcon == null || isDeadGaugeShown == isWeakness) return;
        isDeadGaugeShown = isWeakness;
        if (!isWeakness)
        {
            deadGauge.Hide();
            return;
        }
        deadGauge.Show(!isLocalUser);
        recoverAccessIcon.button.Enabled = !isLocalUser;
        float usualTime = UserManager.instance?.serverConstInfo is { } constants ? constants.player_recover_time_from_weakness : 0;
        float holdTime = AvatarJobContainer.instance.Get(PlayerManager.selfStartJob).RescueTime(usualTime);
        // The tutorial has no server that counts the time: there the event comes once the button has been held to the end.
        bool isAlone = TutorialSetup.isValid;
        recoverAccessIcon.Initialize(holdTime, HudEvents.StartRecover, id, isAlone ? "" : HudEvents.EndRecover, id);
        if (isAlone) (recoverAccessIcon.button.longDownEventName, recoverAccessIcon.button.longDownEventID) = (HudEvents.EndRecover, id);
    }
}
