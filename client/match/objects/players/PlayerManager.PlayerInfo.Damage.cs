namespace Game;

public partial class PlayerManager
{
    public partial class PlayerInfo
    {
        // The last cause of damage: a user id, the key of a gimmick's kind, or the id of another cause
        public DamageCauseType lastAttackerType;
        public int lastAttackerId;

        /// <summary>The last attacker is a player, and has shot.</summary>
        public bool wasShot;

        // How long a blow makes somebody a target or a striker
        private const float targetSeconds = 3;

        // Distrust lasts this many seconds longer with each blow after the first. So accidents are soon forgotten, and a long attack isn't.
        private const float distrustPerBlow = 20;

        private float targetUntil = float.NegativeInfinity, strikerUntil = float.NegativeInfinity;
        private float foeUntil = float.NegativeInfinity, caughtUntil = float.NegativeInfinity;
        private bool hasBeaten;
        private PlayerInfo struck, firstVictim;

        /// <summary>True after a blow between this client's player and this one. His name plate is always visible.</summary>
        public bool isTarget => Time.Now < targetUntil;

        /// <summary>This client's player has said his name.</summary>
        public bool isNamed;

        /// <summary>
        /// This client's player knows that he isn't on his side: he has said his name, has been brought down by him, or has lately taken more
        /// than one blow from him.
        /// </summary>
        public bool isKnownFoe => isNamed || hasBeaten || Time.Now < foeUntil;

        /// <summary>He has just struck somebody whom this client's player doesn't fight himself.</summary>
        public bool isStriker => Time.Now < strikerUntil && !struck.isEnemy;

        /// <summary>
        /// This client's player has lately seen him strike others without a reason. The first of them doesn't count: he may be the psychopath.
        /// </summary>
        public bool isCaught => Time.Now < caughtUntil;

        private bool isEnemy => isKnownFoe || isTarget;

        /// <summary>This client's player hardly means to help him up: he fights him, knows who he is, or has heard it from others.</summary>
        public bool isDistrusted => isEnemy || isCaught;

        /// <summary>A blow between this client's player and this one.</summary>
        public void SetTarget() => targetUntil = Time.Now + targetSeconds;

        /// <summary>He has struck this client's player.</summary>
        /// <param name="isDown">And brought him down.</param>
        public void OnStrikeSelf(bool isDown)
        {
            SetTarget();
            hasBeaten |= isDown;
            foeUntil = Extend(foeUntil);
        }

        /// <summary>Striking back makes nobody a striker.</summary>
        /// <param name="isSeen">By this client's player.</param>
        public void OnStrike(PlayerInfo victim, bool isSeen)
        {
            if (victim.isEnemy || victim.isStriker) return;
            (struck, strikerUntil) = (victim, Time.Now + targetSeconds);
            if (!isSeen) return;
            firstVictim ??= victim;
            if (victim != firstVictim) caughtUntil = Extend(caughtUntil);
        }

        /// <summary>The first blow only extends the distrust until now.</summary>
        private static float Extend(float until) => float.Max(until, Time.Now - distrustPerBlow) + distrustPerBlow;

        public void OnDamage(InGameManager.RecvDamageData damage, int oldHp)
        {
            OnChangeLastAttacker(damage.causeType, damage.causeId);
            OnUpdatePlayerData(data, isMove: false);
            if (chara != null) chara.UpdateHPGauge(data.hp, oldHp - data.hp, data.state);
        }

        /// <summary>Harm from before this client was there, and for how long the player has lain on the ground since.</summary>
        private void OnHarmed(FieldMsgPackGen.DamageReport report, int causeId)
        {
            OnChangeLastAttacker(report.cause, causeId);
            if (report.flg > 0 && chara != null && chara.deadGauge != null) chara.deadGauge.SetWeaknessTime(report.flg);
        }

        /// <summary>An arrow counts as the one who shot it, and is used up. A cause that is gone changes nobody's guilt.</summary>
        public void OnChangeLastAttacker(DamageCauseType type, int id)
        {
            lastAttackerType = type;
            wasShot = type == DamageCauseType.Arrow;
            switch (type)
            {
                case DamageCauseType.Arrow:
                    var bullet = BulletManager.isValid ? BulletManager.instance.Get(id) : null;
                    if (bullet == null) break;
                    lastAttackerType = DamageCauseType.Player;
                    lastAttackerId = bullet.userID;
                    BulletManager.instance.Remove(id);
                    break;
                case DamageCauseType.Gimmick:
                    if (GimmickManager.isValid && GimmickManager.instance.Get(id) is { } gimmick) lastAttackerId = gimmick.gimmickContainerKey;
                    else if (GimmickContainer.instance.Get(id).isValid) lastAttackerId = id; // the kind of a trap that has gone
                    break;
                default:
                    lastAttackerId = id;
                    break;
            }
        }
    }
}
