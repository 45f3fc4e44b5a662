namespace Game;

public partial class PlayerManager
{
    public partial class PlayerInfo
    {
        // Who or what hurt the player last: a user id, a gimmick's table key or another cause's id
        public DamageCauseType lastAttackerType;
        public int lastAttackerId;

        // He and the player of this client have just struck each other.
        private const float targetSeconds = 3;
        private float targetUntil = float.NegativeInfinity;

        /// <summary>His name stays in view, whatever else happens around him.</summary>
        public bool isTarget => Time.Now < targetUntil;

        public void SetTarget() => targetUntil = Time.Now + targetSeconds;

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
