namespace Game;

public partial class PlayerManager
{
    public partial class PlayerInfo
    {
        /// <summary>The battle begins: skills start to cool down, and capsules that last for the whole match are used.</summary>
        public void OnSceneChangeNotice()
        {
            if (chara == null) return;
            chara.OnChangeSceneNotice();
            if (instance.IsBot(id)) instance.BotInitialUseCapsule(this);
            else if (this == instance.selfPlayer) UseOwnLastingCapsules();
        }

        /// <summary>For the player of this client: uses those of his capsules that last for the whole match.</summary>
        public void UseOwnLastingCapsules()
        {
            for (int slot = 0; slot < Inventory.capsuleSlotMax; slot++)
                if (ItemManager.instance.GetCapsule(slot) is { empty: false } capsule) InitialUseCapsule(slot, capsule.id);
        }

        /// <summary>Uses a capsule only if its buff has no end.</summary>
        public void InitialUseCapsule(int slot, int capsuleId)
        {
            var capsule = CapsuleContainer.instance.Get(capsuleId);
            if (!capsule.isValid) return;
            for (var step = EfficacyContainer.instance.Get(capsule.efficacyid).GetTop(); step.isValid; step.Next())
            {
                if (step.type != EfficacyFuncType.AttachBuff || step.value2 > 0) continue;
                InGameManager.instance.SendUseCapsule(id, instance.IsBot(id), slot);
                return;
            }
        }
    }
}
