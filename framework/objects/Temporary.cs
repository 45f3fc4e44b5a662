namespace Quoll;

/// <summary>
/// Scratch objects of the main thread. Take one, finish with it within the call and leave it empty; call nothing
/// meanwhile that may use the same. Text builders are lent instead, and given back on every path.
/// </summary>
public static partial class Temporary
{
    // The engine fills the lists of .NET, not the framework's.
    public static readonly System.Collections.Generic.List<Component> componentList = new();
    public static readonly System.Collections.Generic.List<Renderer> rendererList = new();
    public static readonly System.Collections.Generic.List<UITransform> rectTransformList = new();
    public static readonly System.Collections.Generic.List<Canvas> canvasList = new();
    public static readonly System.Collections.Generic.List<CanvasGroup> canvasGroupList = new();
    public static readonly System.Collections.Generic.List<ISafeAreaHandler> safeAreaHandlerList = new();
    public static readonly System.Collections.Generic.List<Text> textList = new();
    public static readonly System.Collections.Generic.List<PointerHit> raycastList = new();
    public static readonly System.Collections.Generic.List<UIVertex> uiVertexStandardList = new();
    public static readonly System.Collections.Generic.List<TweenGroup> tweenGroupList = new();

    public static readonly List<UIVertex> uiVertexList = new();

    /// <summary>The four corners of a rectangle.</summary>
    public static readonly Vector3[] corners = new Vector3[4];

    /// <summary>For asset paths and names that are put together for a look-up. Clear it first.</summary>
    public static AsciiString asciiString;

    public static StringBuilder GetStringBuilder() => ObjectPool<StringBuilder>.Get();

    public static StringBuilder GetStringBuilder(string text) => GetStringBuilder().Append(text);

    public static StringBuilder GetStringBuilder(in AsciiString text) => GetStringBuilder().Append(in text);

    public static void ReleaseStringBuilder(ref StringBuilder sb)
    {
        if (sb is null) return;
        // This also joins the pieces of a builder that has grown, so that reading it by index stays quick.
        sb.Length = 0;
        ObjectPool<StringBuilder>.Release(ref sb);
    }

    /// <summary>The text of a lent builder; empty for null.</summary>
    public static string ToStringAndRelease(ref StringBuilder sb)
    {
        string text = sb?.ToString() ?? "";
        ReleaseStringBuilder(ref sb);
        return text;
    }
}
