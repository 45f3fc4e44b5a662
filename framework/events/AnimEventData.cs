namespace Quoll;

/// <summary>Events of an animator's states and clips.</summary>
public partial class AnimEventData : ProceduralEventData
{
    public static readonly int baseLayerHash = Hash.GetHashCode(MotionLayer.BaseName, 0);

    [Saved] public StateInfo[] stateInfos = [];
    [Saved] public ClipInfo[] clipInfos = [];

    public override void Initialize()
    {
        base.Initialize();
        InitializeProceduralInfos(stateInfos);
        InitializeProceduralInfos(clipInfos);
    }

    /// <summary>Its name is that of the state or clip, after that of the layer and a dot when it isn't on the base layer.</summary>
    [Saved]
    public abstract partial class AnimInfo : ProceduralInfo
    {
        [NotSaved] internal int nameHash, layerHash;

        public override void Initialize()
        {
            base.Initialize();
            (nameHash, layerHash) = (0, 0);
            if (string.IsNullOrEmpty(name)) return;
            int dot = name.IndexOf('.');
            layerHash = dot < 0 ? baseLayerHash : Hash.GetHashCode(name[..dot], 0);
            nameHash = GetHashCode(name[(name.LastIndexOf('.') + 1)..]);
        }

        protected virtual int GetHashCode(string text) => Animator.Hash(text);
    }

    [Saved]
    public partial class StateInfo : AnimInfo;

    [Saved]
    public partial class ClipInfo : AnimInfo
    {
        protected override int GetHashCode(string text) => Hash.GetHashCode(text, 0);
    }
}
