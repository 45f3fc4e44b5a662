namespace Game;

/// <summary>A bar that shrinks towards one of its ends.</summary>
public partial class ImageProgress : Component
{
    [Saved] public UITransform image;
    [Saved] public Origin origin;

    private Vector3 deafaultPos;
    private Vector2 deafaultSize;

    public enum Origin { Left, Right, Top, Bottom }

    /// <summary>From 0 to 1.</summary>
    public float progress { set { } }

    /// <summary>Takes the bar's size now for that of a full one.</summary>
    public void InitDefaultSize() { }

    protected override void OnCreate() => InitDefaultSize();
}
