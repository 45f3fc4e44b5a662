namespace Game;

/// <summary>Rain, flashes, and bolts where the server lets them strike.</summary>
public partial class GlobalEventThunderstorm : GlobalEventBase
{
    [Saved] public TweenGroup tw_ThunderTween;
    [Saved] public SceneObject effPerticleRainPrefab, effThunderBoltPrefab;

    /// <summary>Frames between two looks at the noise. It flashes where the noise rises to the one value, and again after it has fallen to the other.</summary>
    [Saved] public int updateInterval = 1;
    [Saved] public float onThreshold = 0.7f, offThreshold = 0.4f;

    [Saved] public Color dirLightColor = Color.White;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback) { }
    public override void UpdateEvent() { }

    protected override void OnFrame() { }
    protected override void OnRemove() { }
}
