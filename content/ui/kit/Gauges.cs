namespace Game.Content;

/// <summary>Gauges, from raft to download: sliders that the player can't move.</summary>
public static class Gauges
{
    /// <summary>
    /// A gauge from 0 to 1 with notches at the given values. After a change, the part just lost or won stays visible for a moment.
    /// </summary>
    /// <param name="height">12, 16, 20, 24 or 32.</param>
    /// <param name="gain">Shows the part from the value up to here as just won, for pictures of the gauge at rest.</param>
    public static Slider Gauge(
        this Area area, float x, float y, float width, int height, float value, Color? color = null, float gain = 0, params float[] notches)
    {
        var bed = area.Add("Gauge", x, y, width, height);
        bed.Fill(Art.GaugeBed(height), UIColors.Abyss.WithAlpha(0.62f));
        var way = bed.Inside("Way", 3);
        var follower = Bar(way.Inside("Gain"), way, height, Math.Max(value, gain), UIColors.Gain, false);
        var gauge = Bar(bed, way, height, value, color ?? UIColors.Gold, true);
        foreach (float notch in notches)
            way.Add("Notch", notch * way.Width - 1, 0, 2, way.Height).Fill(null, UIColors.Abyss.WithAlpha(0.55f));
        var look = bed.Add<GaugeLook>();
        (look.gauge, look.gain) = (gauge, follower);
        return gauge;
    }

    /// <summary>A round gauge, 48 wide, that fills clockwise from the top. Its fill amount is the value.</summary>
    public static ImageEx RingGauge(this Area area, float x, float y, float value, Color? color = null, Pin pin = Pin.Middle, Color? bedColor = null)
    {
        var bed = area.Add("RingGauge", x, y, 48, 48, pin);
        bed.Fill(Art.RingGauge, bedColor ?? UIColors.Abyss.WithAlpha(0.62f));
        return bed.Inside("Fill").Fill(Art.RingGauge, color ?? UIColors.Gold).AsSector(value);
    }

    private static Slider Bar(Area owner, Area way, int height, float value, Color color, bool shines)
    {
        var fill = way.Inside("Fill");
        fill.Fill(Art.GaugeFill(height), color);
        if (shines) fill.Inside("Shine").Fill(Art.GaugeShine(height));
        var slider = owner.Add<Slider>();
        (slider.Transition, slider.Interactable) = (Transition.None, false);
        slider.Fill = fill.Transform;
        slider.Value = value;
        return slider;
    }
}
