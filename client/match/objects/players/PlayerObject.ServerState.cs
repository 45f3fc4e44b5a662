namespace Game;

// The server decides about health, states, escape and speed. Each of its records is applied at once.
public partial class PlayerObject
{
    /// <summary>The server's speeds are parts of this.</summary>
    private const float fullMoveSpeed = 10000;

    // From the state bits of the server's latest record
    public bool isStealth { get; private set; }
    public bool isWeakness { get; private set; }
    public bool isPoisoned { get; private set; }
    public bool isStuned { get; private set; }
    public bool isAnger { get; private set; }
    public bool rest { get; private set; }
    protected bool dead;

    /// <summary>The player has left the island; nothing changes that.</summary>
    public bool isEscaped { get; private set; }

    private float currentSpeedRate = 1;
    private float safeUntil;

    /// <summary>The player has just got up without help or come back. Nobody can hurt him for this many seconds.</summary>
    public float safeTime => float.Max(safeUntil - Time.Now, 0);

    /// <summary>Applies a record of the server. The first one of a player also gives the id, the gauges and the skills.</summary>
    public virtual void UpdatePlayerData(IngameMsgPackGen.PlayerData data, bool isInit)
    {
        if (isInit) SetupPlayer(data);
        else if (data.userid != id) return;

        bool isLocalUser = IsLocalUser(data.userid);
        if (data.Has(PlayerStateMask.Stealth) != isStealth)
        {
            isStealth = !isStealth;
            UpdateStealth();
            // A gauge or a bubble from a moment ago would follow a hidden player and give him away.
            if (isStealth) ShowHPGauge(false);
            else if (hpGauge != null && IsHealthSeen(isLocalUser)) ShowHealth(data.hp);
            if (isStealth && !isLocalUser) StampScreenManager.instance?.stampManager?.RemoveStamp(id);
        }

        bool wasDead = dead;
        dead = data.Has(PlayerStateMask.Dead);
        if (dead && !wasDead) OnDie(isLocalUser, isInit);

        if (!data.Has(PlayerStateMask.InvincibleDamage)) safeUntil = 0;
        else if (safeUntil == 0) safeUntil = Time.Now + Limits.SafeAtFirst;

        UpdateCondition(data, isLocalUser, isInit);
        if (hpGauge != null) hpGauge.UpdateGaugeParam(data.hp, data.hpMax); // after UpdateCondition, which shows how much health poison has taken
        UpdateEscape(data, isLocalUser);

        bool isResting = !dead && data.Has(PlayerStateMask.Rest);
        if (isResting == rest) return;
        rest = isResting;
        // The player gets off the bed, because from up there he finds no ground to walk on.
        if (!rest && isLocalUser) OnWarp(_position);
        if (rest) ActBase(CharacterObject.ActionID.rest, CharacterObject.MotionHashs.rest, isReplay: false);
        else if (!dead) ActBase(CharacterObject.ActionID.wakeup, CharacterObject.MotionHashs.wakeup, isReplay: false);
    }

    public virtual void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status)
    {
        currentSpeedRate = status.move_speed / fullMoveSpeed;
        ItemManager.instance?.itemUpdate?.Invoke();
        if (hpGauge != null) hpGauge.UpdateGaugeParam(status.hp, status.hpMax);
    }

    /// <summary>Hidden players show no gauge, and fallen ones a ring in its place.</summary>
    private void ShowHealth(int hp)
    {
        bool isSeen = !isStealth && !isWeakness;
        ShowHPGauge(isSeen);
        if (isSeen) hpGauge.UpdateGauge(hp);
    }

    /// <param name="isInit">He died before this object was made, so there is no sound now.</param>
    private void OnDie(bool isLocalUser, bool isInit)
    {
        if (animator != null) animator.Set(fallenParameter, isWeakness); // he need not get up to die
        ActDead();
        if (!isLocalUser) onDeadCallback?.Invoke();
        Notify(Page.NotifyFlag.NoticeUpdatePlayerStatus);
        if (!isInit) PlaySE3D(_position, SOUND_ID.SE_PlayerDead);
        ShowHPGauge(false);
        adjustModelAngle = false;
    }

    // Weakened, poisoned, stunned: the pose follows in the same record. The dead are none of these and stay as they lie.
    private void UpdateCondition(IngameMsgPackGen.PlayerData data, bool isLocalUser, bool isInit)
    {
        bool wasWeak = isWeakness, wasPoisoned = isPoisoned, wasStunned = isStuned;
        isWeakness = !dead && data.Has(PlayerStateMask.Weakness);
        isPoisoned = !dead && data.Has(PlayerStateMask.Poison);
        isStuned = !dead && data.Has(PlayerStateMask.Stun);
        isAnger = !dead && data.Has(PlayerStateMask.Anger);
        ShowFall();
        if (isWeakness != wasWeak) ShowAim();

        bool isOtherPose = (isWeakness || isPoisoned) != (wasWeak || wasPoisoned);
        if (!dead && (isStuned && !wasStunned && !rest || isOtherPose && actionID == ActionObject.ActionID.idle)) ActIdle();
        if (!dead && !rest && isStuned != wasStunned) ShowFace(isSlow ? FaceHashs.damage : FaceHashs.normal);

        if (hpGauge != null)
        {
            if (isPoisoned != wasPoisoned) hpGauge.poison = isPoisoned;
            if (isPoisoned && !isLocalUser) ShowHealth(data.hp);
        }
        if (isWeakness != wasWeak && !isInit)
        {
            if (isWeakness) OnWeaken(isLocalUser);
            else OnRecover(data, isLocalUser);
        }
        UpdateDeadGauge(isLocalUser);
    }

    private void OnWeaken(bool isLocalUser)
    {
        ShowHPGauge(false); // a ring takes its place
        if (isLocalUser) Notify(Page.NotifyFlag.NoticeUpdatePlayerStatus);
        AddStamp(StampContainer.instance.GetStampBaseId(StampType.Relief), null);
        PlaySE3D(_position, SOUND_ID.SE_PlayerWeakness);
    }

    /// <summary>Rescued, up alone, or dead.</summary>
    private void OnRecover(IngameMsgPackGen.PlayerData data, bool isLocalUser)
    {
        if (isLocalUser) Notify(Page.NotifyFlag.NoticeUpdatePlayerStatus);
        // The wait for help is over, one way or the other.
        PlaySE3D(_position, SOUND_ID.SE_PlayerRevive);
        if (dead) return;
        if (hpGauge != null && IsHealthSeen(isLocalUser)) ShowHealth(data.hp);
        // Shows the thanks of this client's own player, and of the one whom he has helped.
        if (InGameManager.isValid && (isLocalUser && !TutorialSetup.isValid || InGameManager.instance.recoverUserID == id))
            InGameManager.instance.RecoverLocalStamp(id, "RecoverRecvStamp", 0);
    }

    // Applies the escape state. A player who is ready is aboard.
    private void UpdateEscape(IngameMsgPackGen.PlayerData data, bool isLocalUser)
    {
        if (isEscaped) return;
        bool hasRetired = InGameManager.instance?.isSendRetire == true;
        bool isVisible = data.escape_state == PlayerEscapeState.None || data.escape_state == PlayerEscapeState.Escape && !hasRetired;
        UpdateDeckPlace(data);
        if (Owner.ActiveSelf != isVisible)
        {
            Owner.ActiveSelf = isVisible;
            if (isVisible) LookAsBefore();
        }
        // Also once when he has got off the raft
        if (isLocalUser && (data.escape_state != PlayerEscapeState.None || isAboard)) Notify(Page.NotifyFlag.NoticeUpdateEscapeSelf);
        isAboard = data.escape_state == PlayerEscapeState.Ready;
        isEscaped = data.escape_state == PlayerEscapeState.Escape;
    }

    private void SetupPlayer(IngameMsgPackGen.PlayerData data)
    {
        id = data.userid;
        // Removes the footprints between the place where the character was made and this one.
        StopFootPrints(isClear: true);
        PlayFootPrints();
        CreateGauges(data);
        SetupSkills(data.userid);
    }

    private static bool IsLocalUser(int userid) => userid == UserManager.instance?.userId;

    private static void Notify(Page.NotifyFlag flag)
    {
        PageManager.instance?.SetNotifyFlags((ulong)flag);
    }
}
