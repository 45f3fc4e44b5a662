/*
 * Keeps at most one fade for each graphic in a shared list, which Start fills and Advance empties,
 * writing the blended colour into the graphic's slot.
 */
namespace Engine;

/// <summary>Running colour fades of slots.</summary>
internal static partial class SlotFade
{
    private struct Fade
    {
        public Graphic Graphic;
        public Color From, To;
        public float Time, Length;
    }

    private static List<Fade> running = [];

    public static void Start(Graphic graphic, Color target, float seconds)
    {
        // Comes first even if no fade follows, or the old one would overwrite the new target.
        running.RemoveAll(fade => ReferenceEquals(fade.Graphic, graphic));
        if (seconds <= 0 || !graphic.Running) graphic.Slot.Color = target;
        else if (graphic.Slot.Color != target)
            running.Add(new Fade { Graphic = graphic, From = graphic.Slot.Color, To = target, Length = seconds });
    }

    /// <summary>Advances all fades by one frame, in unscaled time.</summary>
    public static void Advance(float seconds)
    {
        // Backwards, so that RemoveAt shifts only fades already advanced.
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var fade = running[i];
            fade.Time += seconds;
            // A graphic that stops running takes its target colour at once.
            bool over = fade.Time >= fade.Length || !fade.Graphic.Running;
            if (!fade.Graphic.Gone) fade.Graphic.Slot.Color = over ? fade.To : Color.Lerp(fade.From, fade.To, fade.Time / fade.Length);
            if (over) running.RemoveAt(i);
            else running[i] = fade;
        }
    }
}
