namespace Game;

public partial class FacilityObject
{
    /// <summary>Materials that add more points for a while.</summary>
    public class BonusInfo
    {
        public List<IngameMsgPackGen.FacilityBonusItem> itemList;
        public float remainTime;

        /// <summary>Takes a copy of the list: that of a notice is used again.</summary>
        public void Initialize(List<IngameMsgPackGen.FacilityBonusItem> items, float time)
        {
            Clear();
            remainTime = time;
            if (items is null) return;
            itemList = new List<IngameMsgPackGen.FacilityBonusItem>(items.count);
            foreach (var item in items) itemList.Add(item);
        }

        public void Update(float dt) => remainTime = float.Max(remainTime - dt, 0);
        public void Clear() => (itemList, remainTime) = (null, 0);
    }
}
