namespace Quoll;

/// <summary>
/// A view of the system that lies above the game. Its object's place and scale count in a layout area that is fitted into the
/// screen, from its upper left corner. Where the system has no such plugin, it only keeps its values.
/// </summary>
public abstract partial class QolPlatformView : QuollComponent
{
    private static readonly List<QolPlatformView> sViewList = new();

    /// <summary>The layout area; 0 for the size of the screen.</summary>
    [Saved] public int manualWidth, manualHeight;

    /// <summary>Higher ones lie in front.</summary>
    [Saved] public int depth;

    public bool visibility { get; private set; }

    /// <summary>As last sent, in pixels of the screen.</summary>
    public float screenX { get; private set; }
    public float screenY { get; private set; }
    public float screenW { get; private set; }
    public float screenH { get; private set; }

    public bool isInit { get; private set; }

    protected NativePlugin pluginObject { get; private set; }

    private Vector2 manualSize => new(manualWidth, manualHeight);

    public virtual void SetVisibility(bool visible)
    {
        visibility = visible;
        pluginObject?.Call("SetVisibility", visible);
    }

    public virtual void SetDepth(int depth)
    {
        if (this.depth == depth) return;
        this.depth = depth;
        UpdateDepth();
    }

    public virtual void SetPosition(float x, float y)
    {
        Transform.LocalPosition = new Vector3(x, y, Transform.LocalPosition.Z);
        var (scale, offset) = Fit();
        SetScreenPosition((int)(x * scale + offset.X), (int)(offset.Y - y * scale));
    }

    public virtual void SetScreenPosition(float x, float y)
    {
        (screenX, screenY) = (x, y);
        pluginObject?.Call("SetPosition", (int)x, (int)y);
    }

    public virtual void SetSize(float width, float height)
    {
        Transform.LocalScale = new Vector3(width, height, Transform.LocalScale.Z);
        float scale = Fit().Scale;
        SetScreenSize(width * scale, height * scale);
    }

    public virtual void SetScreenSize(float width, float height)
    {
        (screenW, screenH) = (width, height);
        pluginObject?.Call("SetSize", (int)width, (int)height);
    }

    /// <summary>Distances from the edges of the screen, in pixels.</summary>
    public virtual void SetMargins(float left, float top, float right, float bottom)
    {
        SetScreenPosition(left, top);
        SetScreenSize(Screen.Width - left - right, Screen.Height - top - bottom);
    }

    public virtual void MoveToFront() => pluginObject?.Call("MoveToFront");

    /// <summary>Gives the view its first size and place. False when it has them already.</summary>
    protected virtual bool InitCommonParam(int manual_width, int manual_height, bool show)
    {
        if (isInit) return false;
        manualWidth = manual_width == 0 ? Screen.Width : manual_width;
        manualHeight = manual_height == 0 ? Screen.Height : manual_height;
        sViewList.Add(this);
        SetSize(Transform.LocalScale.X, Transform.LocalScale.Y);
        SetPosition(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        SetVisibility(show);
        UpdateDepth();
        isInit = true;
        return true;
    }

    protected void MakePlugin(string className) => pluginObject = NativeBridge.Create(className);

    protected override void OnRemove()
    {
        base.OnRemove();
        sViewList.Remove(this);
        pluginObject?.Call("Destroy");
        pluginObject = null;
    }

    /// <summary>A number for each pixel: alpha, red, green and blue, from the lowest row on.</summary>
    protected static int[] GetPixels(Texture2D texture, int width, int height)
    {
        var pixels = new int[width * height];
        for (int i = 0; i < pixels.Length; i++)
        {
            var c = texture.GetPixel(i % width, i / width);
            pixels[i] = c.A << 24 | c.R << 16 | c.G << 8 | c.B;
        }
        return pixels;
    }

    private static void UpdateDepth()
    {
        if (sViewList.count < 2) return;
        var sorted = new List<QolPlatformView>(sViewList.count);
        sorted.AddArray(sViewList.datas, 0, sViewList.count);
        sorted.Sort(System.Collections.Generic.Comparer<QolPlatformView>.Create(static (a, b) => a.depth.CompareTo(b.depth)));
        for (int i = 0; i < sorted.count; i++) sorted.datas[i].MoveToFront();
    }

    // The largest scale at which all of the area can be seen, in the middle of the screen
    private (float Scale, Vector2 Offset) Fit()
    {
        var ratio = Screen.Size / manualSize;
        float scale = float.Min(ratio.X, ratio.Y);
        return (scale, (Screen.Size - manualSize * scale) / 2);
    }
}
