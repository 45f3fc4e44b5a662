namespace Game.Content;

/// <summary>Gauges, from raft to download: sliders that the player can't move.</summary>
public static class Gauges
{
    /// <summary>
    /// A gauge of one of the heights 12, 16, 20, 24 and 32. Notches are places between 0 and 1.
    /// </summary>
    public static Slider Gauge(
        this Area area, float x, float y, float width, int height, float value, Color? color = null, Pin pin = Pin.Middle, params float[] notches)
    {
        var bed = area.Add("Gauge", x, y, width, height, pin);
        bed.Fill(Art.GaugeBed(height), UIColors.Abyss.WithAlpha(0.62f));
        var way = bed.Inside("Way", 3);
        var fill = way.Inside("Fill");
        fill.Fill(Art.GaugeFill(height), color ?? UIColors.Gold);
        foreach (float notch in notches)
            way.Add("Notch", notch * way.Width - 1, 0, 2, way.Height).Fill(null, UIColors.Abyss.WithAlpha(0.55f));
        var slider = bed.Add<Slider>();
        slider.Transition = Transition.None;
        slider.Interactable = false;
        slider.Fill = fill.Transform;
        slider.Value = value;
        return slider;
    }
}
