namespace Game;

public partial class FacilityObject
{
    /// <summary>What the facility gives on top for a while.</summary>
    public class BonusInfo
    {
        public List<IngameMsgPackGen.FacilityBonusItem> itemList;
        public float remainTime;

        public void Initialize(List<IngameMsgPackGen.FacilityBonusItem> items, float time) => (itemList, remainTime) = (items, time);
        public void Update(float dt) => remainTime = float.Max(remainTime - dt, 0);
        public void Clear() => Initialize(null, 0);
    }
}
