namespace Quoll;

/// <summary>An image that leaves fading copies of itself behind while it moves.</summary>
public partial class ResidualImage : SplitAlphaImage
{
    // Seconds after which the clock starts again at 0. A float that counts further is no longer exact to a tenth of a second.
    private const float longestTime = 86400;

    /// <summary>Also draws the image itself, on top.</summary>
    [Saved] public bool drawBase = true;

    /// <summary>Goes on while the game's time stands still.</summary>
    [Saved] public bool realTime;

    [Saved] public bool emitActive = true;

    /// <summary>Leaves copies also while the image rests.</summary>
    [Saved] public bool emitAlways;

    /// <summary>Seconds from one copy to the next.</summary>
    [Saved] public float emitSpan = 0.05f;

    /// <summary>How far apart copies are at least.</summary>
    [Saved] public float emitDistance;

    /// <summary>Seconds until a copy has gone.</summary>
    [Saved] public float life = 0.5f;

    // What a copy changes to during its life
    [Saved] public Color beginColor = Color.White, endColor = Color.White.WithAlpha(0);
    [Saved] public Vector2 endScale = Vector2.One, endOffset;

    private readonly List<ResidualData> residualList = new();
    private float time, emitTime;
    private UITransform canvasRectTransform;
    private Bounds boundsOnCanvas, lastBounds;

    public sealed class ResidualData
    {
        public Bounds bounds;
        public float endTime;
    }

    public void Clear()
    {
        for (int i = 0; i < residualList.count; i++) ObjectPool<ResidualData>.Release(ref residualList.datas[i]);
        residualList.Clear();
        time = emitTime = 0;
        boundsOnCanvas = GetBounds();
        lastBounds = default;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnLateFrame()
    {
        if (Canvas == null) return;
        if (canvasRectTransform == null)
        {
            canvasRectTransform = Canvas.UITransform;
            Clear();
        }
        float before = time;
        time += realTime ? Time.UnscaledDelta : Time.Delta;
        if (OverrideSprite == null || time >= longestTime)
        {
            Clear();
            return;
        }
        var bounds = GetBounds();
        bool isMoved = bounds != boundsOnCanvas;
        if (emitSpan > 0 && emitActive && (isMoved || emitAlways)) Emit(before, bounds);
        else emitTime = time + emitSpan;
        if (isMoved || residualList.count > 0) SetVerticesDirty();
    }

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        var sprite = OverrideSprite;
        if (sprite == null)
        {
            base.FillMesh(mesh);
            return;
        }
        if (residualList.count > 0) FillCopies(mesh, sprite);
        if (drawBase) UIUtility.AddSimpleSprite(mesh, PreserveAspect, sprite, UITransform.Pivot, PixelAdjustedRect, Color);
    }

    // A frame may be long enough for several copies: they are spread along the way.
    private void Emit(float before, Bounds bounds)
    {
        for (; emitTime <= time; emitTime += emitSpan)
        {
            if (time - emitTime >= life) continue;
            var place = time > before ? Math.Lerp(boundsOnCanvas, bounds, (emitTime - before) / (time - before)) : bounds;
            if (emitDistance <= 0 || Vector3.DistanceSquared(place.Center, lastBounds.Center) >= emitDistance * emitDistance)
            {
                var copy = ObjectPool<ResidualData>.Get();
                (copy.bounds, copy.endTime) = (place, emitTime + life);
                residualList.Add(copy);
            }
            lastBounds = place;
        }
        boundsOnCanvas = bounds;
    }

    private void FillCopies(UIMeshBuilder mesh, Sprite sprite)
    {
        var pivot = UITransform.Pivot;
        var scale = canvasRectTransform.WorldScale.ToVector2() / Transform.WorldScale.ToVector2();
        for (int i = 0; i < residualList.count;)
        {
            var copy = residualList.datas[i];
            if (time >= copy.endTime)
            {
                ObjectPool<ResidualData>.Release(ref copy);
                residualList.RemoveAt(i);
                continue;
            }
            float age = 1 - (copy.endTime - time) / life;
            var place = (copy.bounds.Center - boundsOnCanvas.Center).ToVector2() * scale + endOffset * age;
            var size = copy.bounds.Size.ToVector2() * scale * Vector2.Lerp(Vector2.One, endScale, age);
            UIUtility.AddSimpleSprite(mesh, PreserveAspect, sprite, pivot, new Rect(place - pivot * size, size), Color.Lerp(beginColor, endColor, age) * Color);
            i++;
        }
    }

    // In the space of the canvas, around the pivot of the image
    private Bounds GetBounds()
    {
        if (canvasRectTransform == null) return default;
        var bounds = UIUtility.CalculateRelativeRectTransformBounds(canvasRectTransform, Transform);
        bounds.Center += (bounds.Size.ToVector2() * (UITransform.Pivot - new Vector2(0.5f))).ToVector3();
        return bounds;
    }
}
