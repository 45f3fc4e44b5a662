namespace Quoll;

public partial class InputArea
{
    /// <summary>A pointer from its press until the end of the frame of its release. To keep it longer, take a reference.</summary>
    public sealed class EventData : RefCountPoolableObject<EventData>
    {
        public bool isValid;

        /// <summary>The live pointer.</summary>
        public PointerData pointerEventData;

        /// <summary>All states that the pointer has had since its press.</summary>
        public Conditions conditionsRecord;

        /// <summary>Where it is in this frame, and where it was in the last.</summary>
        public Vector2 position, beforePosition;

        public float pressTime;

        /// <summary>Its places and their times, the newest first.</summary>
        public readonly List<Vector2> positionRecords = new();
        public readonly List<float> timeRecords = new();

        /// <summary>For the second finger of a pinch: the record of the first finger.</summary>
        public EventData ownerEventData;
        public readonly List<EventData> subEventDataList = new();

        public Vector2 flickVector;
        public float flickSpeed;

        /// <summary>Half the way from the second finger to the first, and their distance, when the pinch began.</summary>
        public Vector2 pinchStartCenter;
        public float pinchStartWidth;

        /// <summary>Their distance as a multiple of that, and how much it grew in this frame.</summary>
        public float pinchWidthScale = 1, pinchWidthScaleDelta;

        private Conditions _conditions;

        public Conditions conditions
        {
            get => _conditions;
            set
            {
                _conditions = value;
                conditionsRecord |= value;
            }
        }

        /// <summary>Any of the bits; the forms with Match ask for all of them, those with Record also look at the past.</summary>
        public bool IsConditions(Conditions c) => (_conditions & c) != 0;
        public bool IsConditionsMatch(Conditions c) => (_conditions & c) == c;
        public bool IsConditionsRecord(Conditions c) => (conditionsRecord & c) != 0;
        public bool IsConditionsRecordMatch(Conditions c) => (conditionsRecord & c) == c;

        protected override void OnPool()
        {
            base.OnPool();
            isValid = false;
            pointerEventData = null;
            conditionsRecord = _conditions = Conditions.None;
            position = beforePosition = flickVector = pinchStartCenter = default;
            pressTime = flickSpeed = pinchStartWidth = pinchWidthScaleDelta = 0;
            pinchWidthScale = 1;
            positionRecords.Clear();
            timeRecords.Clear();
            ownerEventData = null;
            subEventDataList.Clear();
        }
    }
}
