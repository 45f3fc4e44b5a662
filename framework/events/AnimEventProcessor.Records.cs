namespace Quoll;

public partial class AnimEventProcessor
{
    private static void ReleaseAll<T>(List<T> records) where T : PoolableObject<T>, new()
    {
        for (int i = 0; i < records.count; i++) PoolableObject<T>.Release(ref records.datas[i]);
        records.Clear();
    }

    /// <summary>The state of a watched layer.</summary>
    private sealed class LayerInfo : PoolableObject<LayerInfo>
    {
        public int layerIndex, layerHash;

        /// <summary>What the animator showed when the motion was last changed, and whether it still does.</summary>
        public MotionInfo changeMotionState;
        public bool chengeMotionFlag;

        /// <summary>The state whose events are loaded.</summary>
        public int stateHash;
        public readonly List<EventParam> eventParams = new();

        public int changingStateHash;

        // Of the last progress; a time below 0 for none since the change
        public float beforeTime = -1, beforeNormalizedTime;
        public MotionInfo beforeAnimatorState;

        public bool disableToNextChange;

        /// <summary>The motion was entered at a later moment. Events before it don't happen.</summary>
        public bool isDirtyExecuteEvent;

        public readonly List<StateToClips> stateToClipsList = new();
        public readonly List<bool> suspendReflexiveFlags = new();

        protected override void OnPool()
        {
            ReleaseAll(eventParams);
            ReleaseAll(stateToClipsList);
            suspendReflexiveFlags.Clear();
            layerIndex = layerHash = stateHash = changingStateHash = 0;
            changeMotionState = beforeAnimatorState = default;
            (beforeTime, beforeNormalizedTime) = (-1, 0);
            chengeMotionFlag = disableToNextChange = isDirtyExecuteEvent = false;
        }
    }

    /// <summary>A list of events and the next one in it.</summary>
    private sealed class EventParam : PoolableObject<EventParam>
    {
        public AnimEventData.AnimInfo animInfo;
        public int eventIndex;
        public AnimEventData baseAnimEventData;

        protected override void OnPool()
        {
            animInfo = null;
            eventIndex = 0;
            baseAnimEventData = null;
        }
    }

    /// <summary>The clips that a state plays.</summary>
    private sealed class StateToClips : PoolableObject<StateToClips>
    {
        public int stateHash;
        public readonly List<ClipReference> stateUseClips = new();

        protected override void OnPool()
        {
            stateHash = 0;
            stateUseClips.Clear();
        }
    }

    /// <summary>A clip of the controller and the one that plays in its place.</summary>
    private sealed class ClipReference : PoolableObject<ClipReference>
    {
        public AnimationClip originalClip, overrideClip;
        public int originalClipHash, overrideClipHash;

        protected override void OnPool()
        {
            originalClip = overrideClip = null;
            originalClipHash = overrideClipHash = 0;
        }
    }
}
