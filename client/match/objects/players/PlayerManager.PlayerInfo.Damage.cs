namespace Game;

public partial class PlayerManager
{
    public partial class PlayerInfo
    {
        // The last cause of damage: a user id, the key of a gimmick's kind, or the id of another cause
        public DamageCauseType lastAttackerType;
        public int lastAttackerId;

        /// <summary>When that was.</summary>
        public float hurtAt;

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
            (lastAttackerType, hurtAt) = (type, Time.Now);
            switch (type)
            {
                case DamageCauseType.Arrow:
                    var bullet = BulletManager.instance?.Get(id);
                    if (bullet == null) break;
                    lastAttackerType = DamageCauseType.Player;
                    lastAttackerId = bullet.userID;
                    BulletManager.instance.Remove(id);
                    break;
                case DamageCauseType.Gimmick:
                    if (GimmickManager.instance?.Get(id) is { } gimmick) lastAttackerId = gimmick.gimmickContainerKey;
                    else if (GimmickContainer.instance.Get(id).isValid) lastAttackerId = id; // the kind of a trap that has gone
                    break;
                default:
                    lastAttackerId = id;
                    break;
            }
        }
    }
}
