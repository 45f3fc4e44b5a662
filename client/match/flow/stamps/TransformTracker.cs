namespace Game;

/// <summary>Keeps an element of the HUD above a character's head, inside the stamp screen.</summary>
[HookOrder(HookOrders.FacesCamera)]
public partial class TransformTracker : Component
{
    [Saved] public UITransform rectTransform;

    /// <summary>Above the character's place.</summary>
    [Saved] public float offsetY = 1.25f;

    /// <summary>How far the element's picture lies above its own rectangle.</summary>
    [Saved] public float pictureY;

    /// <summary>How much higher than usual the element hangs.</summary>
    public float raised;

    private Transform self, trackingTarget;

    /// <summary>The character is out of sight, so nobody stands below the element.</summary>
    public bool isAtEdge { get; private set; }

    /// <summary>From the element to where the character would be.</summary>
    public Vector2 way { get; private set; }

    /// <summary>From the element to the middle of the character.</summary>
    public Vector2 body { get; private set; }

    public void SetTrackingData(Transform self, Transform trackingTarget) => (this.self, this.trackingTarget) = (self, trackingTarget);

    protected override void OnLateFrame()
    {
        if (self == null || trackingTarget == null || !StampScreenManager.isValid || StampScreenManager.instance.stampScreen is not { } screen) return;
        // Targets behind the camera show at its edge.
        float nearest = RenderManager.instance.mainCamera.Transform.Position.Z;
        var foot = InFront(trackingTarget.Position);
        UIManager.WorldToCanvas(foot, out var low);
        UIManager.WorldToCanvas(InFront(foot + Vector3.UnitY * (offsetY + raised)), out var high);
        Rect area = screen.rectTransform.Rect;
        Vector2 half = rectTransform.Rect.Size / 2, place = new(high.X + (low.X - high.X) * 0.666f, high.Y);
        var seen = Vector2.Clamp(place, area.Min + half, area.Max - half - Vector2.UnitY * pictureY);
        way = place - seen;
        body = new Vector2(low.X + high.X, low.Y + high.Y) / 2 - seen;
        isAtEdge = float.Abs(way.X) > half.X || float.Abs(way.Y) > half.Y * 2;
        rectTransform.LocalPosition = new Vector3(seen, high.Z);

        Vector3 InFront(Vector3 position) => position with { Z = float.Max(position.Z, nearest) };
    }
}
