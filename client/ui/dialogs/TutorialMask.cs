namespace Game;

/// <summary>Darkens a page all around the one object that the player is to press, until he presses it. Enter does that, too.</summary>
public partial class TutorialMask : Component
{
    /// <summary>How far the panels reach beyond the edges of the screen.</summary>
    private const float Margin = 200;

    /// <summary>The frame around the object.</summary>
    [Saved] public UITransform frame;

    /// <summary>The dark panels above, left of, below and right of the object.</summary>
    [Saved] public UITransform[] masks = [];

    [Saved] public UITransform _recttrans;

    private CanvasItem canvas;
    private PageBase page;

    /// <summary>The object that stays free; null if it is a rectangle.</summary>
    private UITransform target;
    private KeyPress key;
    private Vector2 center, size;

    /// <summary>The size of the canvas when the mask was laid over it.</summary>
    private Vector2 adjustedSize;

    private string targetObjectName = "";

    public bool isShow => Owner.ActiveSelf;

    /// <summary>Leaves the object with this name free. The mask hides if the parent has no such object.</summary>
    public void Set(in CanvasItem canvas, PageBase page, string objectName, Transform parent = null)
    {
        if (parent == null) parent = Transform;
        var target = parent.FindDeep(objectName) as UITransform;
        targetObjectName = objectName;
        Set(canvas, page, target);
    }

    public void Set(in CanvasItem canvas, PageBase page, UITransform target)
    {
        if (target == null)
        {
            Hide();
            return;
        }
        Adjust(canvas, page);
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(target.ToWorld(target.Rect.Center.ToVector3()));
        var whole = _recttrans.Rect.Size;
        Set(canvas, page, whole * middle.ToVector2() / UIUtility.realScreenSize - whole / 2, target.Rect.Size);
        this.target = target;
        key = target.Add<KeyPress>();
        key.Key = Key.Enter;
    }

    /// <summary>Leaves a rectangle free. Its centre counts from the middle of the screen.</summary>
    public void Set(in CanvasItem canvas, PageBase page, Vector2 center, Vector2 size)
    {
        Hide();
        Adjust(canvas, page);
        this.center = center;
        this.size = size;
        target = null;
        var whole = _recttrans.Rect.Size;
        var free = whole / 2 - size / 2;
        frame.LocalPosition = center.ToVector3();
        frame.SizeDelta = size;
        Place(0, new Vector2(center.X, Margin), new Vector2(size.X, free.Y - center.Y + Margin));
        Place(1, new Vector2(-Margin, 0), new Vector2(free.X + center.X + Margin, whole.Y + Margin * 2));
        Place(2, new Vector2(center.X, -Margin), new Vector2(size.X, free.Y + center.Y + Margin));
        Place(3, new Vector2(Margin, 0), new Vector2(free.X - center.X + Margin, whole.Y + Margin * 2));
        Show();
    }

    public void Show() => Owner.ActiveSelf = true;

    public void Hide()
    {
        Owner.ActiveSelf = false;
        DestroyNow(key);
    }

    /// <summary>Hides the mask if the object with this name is the one that the player was to press.</summary>
    public void CheckEventObject(string objectName)
    {
        if (objectName != targetObjectName) return;
        targetObjectName = "";
        Hide();
    }

    protected override void OnLateFrame()
    {
        if (!canvas.isValid || canvas.transform.Rect.Size == adjustedSize) return;
        // The window has changed its size, and the object its place.
        if (target != null) Set(canvas, page, target);
        else Set(canvas, page, center, size);
    }

    private void Place(int panel, Vector2 position, Vector2 size)
    {
        masks[panel].AnchoredPosition = position;
        masks[panel].SizeDelta = size;
    }

    /// <summary>Lays the mask over the whole canvas, even if the page fills only a part of it.</summary>
    private void Adjust(in CanvasItem canvas, PageBase page)
    {
        if (!canvas.isValid || page == null || canvas.transform.Rect.Size == adjustedSize) return;
        this.canvas = canvas;
        this.page = page;
        adjustedSize = canvas.transform.Rect.Size;
        var place = page.Transform.LocalPosition;
        _recttrans.LocalPosition = new Vector3(-place.X, -place.Y, _recttrans.LocalPosition.Z);
        _recttrans.AnchorMin = _recttrans.AnchorMax = new Vector2(0.5f);
        var size = adjustedSize.X == 0 || adjustedSize.Y == 0 ? _recttrans.Rect.Size : adjustedSize;
        _recttrans.SizeDelta = size with { Y = float.Max(size.Y, UIUtility.screenSize.Y) };
    }
}
