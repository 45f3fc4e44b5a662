/*
 * Shows a short notice on a canvas of its own, replacing the one before instead of queueing. Show
 * creates it and has Build lay it out; then OnFrame adds up time, from which Move derives place
 * and opacity, until the notice destroys its own object.
 */
namespace Engine;

/// <summary>A notice of two lines at the upper edge of the screen, over everything, that goes by itself.</summary>
public sealed partial class Toast : Component
{
    private const float Opens = 0.25f, Rests = 4, Closes = 0.2f;
    private const float Margin = 24, Height = 64, DiscSize = 48, TextLeft = 68, TextRight = 32;

    private static Toast? shown;

    private UITransform plate = null!;
    private CanvasGroup group = null!;
    private float time;

    public static void Show(string title, string text)
    {
        EngineObject.Destroy(shown?.Owner);
        shown = SystemPanels.AddCanvas("note").Add<Toast>();
        shown.Build(title, text);
    }

    protected internal override void OnFrame()
    {
        time += Time.UnscaledDelta;
        if (time > Opens + Rests + Closes) EngineObject.Destroy(Owner);
        else Move();
    }

    private void Build(string title, string text)
    {
        var look = SystemLook.Current;
        plate = SystemPanels.AddPlate(Transform, look.Notice, SystemPanels.Body).UITransform;
        group = plate.Add<CanvasGroup>();
        var disc = SystemPanels.AddSprite(plate, look.Disc, Color.Hex("#94BF55")).UITransform;
        disc.Put(new Vector2(0, 0.5f), new Vector2(DiscSize), new Vector2(8, 0));
        SystemPanels.AddSprite(disc, look.Check, Color.Hex("#0A242B")).UITransform.Put(new Vector2(0.5f), new Vector2(32));
        Text first = AddLine(title, 8), second = AddLine(text, 32);
        (first.Font, second.Color) = (Font.Inter(600), SystemPanels.Sand);
        // Placed last, as the wider line sets the width: 200 gives 68 + 200 + 32 = 300.
        plate.Put(new Vector2(0.5f, 1), new Vector2(TextLeft + MathF.Max(first.PreferredWidth, second.PreferredWidth) + TextRight, Height));
        Move();
    }

    private Text AddLine(string content, float y)
    {
        var line = SystemPanels.AddText(plate, content, 18, TextAnchor.MiddleLeft);
        line.Wraps = line.RichText = false; // it may name a player
        line.UITransform.Put(new Vector2(0, 1), new Vector2(0, 24), new Vector2(TextLeft, -y));
        return line;
    }

    /// <summary>Moves in from above, stays for a while, and moves out again.</summary>
    private void Move()
    {
        // Quick at first, then slowing: halfway through the opening, 1 - 0.5³ = 0.875, already 21
        // of the 24 units.
        float open = 1 - MathF.Pow(1 - Math.Clamp(time / Opens, 0, 1), 3);
        plate.AnchoredPosition = new Vector2(0, -Margin * open);
        // The smaller ramp counts: alpha rises with the opening and falls over the last 0.2
        // seconds, while the place stays as it is.
        group.Alpha = MathF.Min(open, Math.Clamp((Opens + Rests + Closes - time) / Closes, 0, 1));
    }
}
