namespace Game;

public partial class PlayerManager
{
    public partial class PlayerInfo
    {
        public void OnApplyEfficacy(int actorId, List<FieldMsgPackGen.EfficacyInfo> efficacies) { }
        public void AttachBuff(FieldMsgPackGen.BuffInfo info, EfficacyContainer.Access efficacy) { }
        public void RemoveBuff(int uniqid) { }
        public void ClearBuff() { }
        public void ShowCapsuleIcon(int buffId) { }
        public void HideCapsuleIcon(int buffId) { }
    }
}
