namespace Quoll;

/// <summary>On the root of a screen's UI: tells its canvas how to open and how to treat the canvases behind.</summary>
public partial class UIOnScreen : SafeAreaAnchors
{
    /// <summary>For screens without this component.</summary>
    public static TweenType defaultTweenType = TweenType.Type1;

    /// <summary>Names of the tween groups by tween type.</summary>
    public static readonly string[] openNames = Names("Open"), closeNames = Names("Close"),
        tweenDownNames = Names("ButtonDown"), tweenUpNames = Names("ButtonUp");

    [Saved] public TweenType openCloseTweenType = TweenType.Type1;
    [Saved] public BlockerType blockerType = BlockerType.Clear;

    /// <summary>While it is open and opaque, nothing is drawn below it.</summary>
    [Saved] public bool backCanvasesNoRendering;

    /// <summary>Tweens that all screens share, or the groups on the screen's own root.</summary>
    public enum TweenType { None = -1, AttachedTweenGroup, Type1, Type2, Type3, Type4, Type5, Type6, Type7, Type8 }

    /// <summary>What keeps pointers from the canvases below: nothing to see, a shade, or an effect over all of them.</summary>
    public enum BlockerType { None = -1, Clear, Color, Effect }

    private static string[] Names(string name) =>
        [name, name + 1, name + 2, name + 3, name + 4, name + 5, name + 6, name + 7, name + 8];
}
