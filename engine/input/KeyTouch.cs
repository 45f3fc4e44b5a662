namespace Engine;

/// <summary>
/// Base of components that let a key act as a finger on their rectangle. The key presses only what a finger could reach there,
/// so a control under an open dialog gets nothing. Keys do nothing while the player types a text.
/// </summary>
public abstract partial class KeyTouch : Component
{
    private static List<KeyTouch> all = [];

    /// <summary>Called in every frame, as soon as its events are known.</summary>
    protected abstract void Process();

    /// <summary>The touch that this key makes; no two keys share one.</summary>
    protected static int PointerOf(Key key) => Input.KeyTouches + (int)key;

    protected static bool IsTyping => EventSystem.Current is { IsTyping: true };

    /// <summary>A point of the rectangle on the screen, from 0 to 1 on both axes.</summary>
    protected Vector2 ScreenPoint(Vector2 fraction)
    {
        var place = Transform.Position;
        if (Transform is UITransform ui) place = ui.ToWorld(new Vector3(ui.Rect.Min + ui.Rect.Size * fraction, 0));
        if (GetInParents<Canvas>()?.EventCamera is not { } camera) return new Vector2(place.X, place.Y);
        // The camera's picture may have another size than the screen.
        var seen = camera.WorldToScreen(place);
        return new Vector2(seen.X / camera.PixelWidth, seen.Y / camera.PixelHeight) * Screen.Size;
    }

    /// <summary>The key goes down, and nothing lies over the middle of the rectangle.</summary>
    protected bool IsPressed(Key key) => Input.KeyDown(key) && !IsTyping && IsReachable(PointerOf(key), ScreenPoint(new Vector2(0.5f)));

    protected bool IsReachable(int pointer, Vector2 point) =>
        EventSystem.Current?.FindTop(pointer, point) is { } top && top.Transform.IsUnder(Transform);

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    internal static void Frame()
    {
        for (int i = 0; i < all.Count; i++) LifeCycle.Guard(all[i], static touch => ((KeyTouch)touch).Process());
    }
}
