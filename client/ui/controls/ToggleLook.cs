namespace Game;

/// <summary>
/// Shows whether a toggle is on: by a knob that slides to that side, parts that are lit only while it is on, and the colour of
/// labels. A toggle needs none of them.
/// </summary>
public partial class ToggleLook : Component
{
    [Saved] public Toggle toggle;
    [Saved] public UITransform knob;

    /// <summary>How far the knob slides.</summary>
    [Saved] public float way;

    [Saved] public Graphic[] lit = [], labels = [];
    [Saved] public Color labelOff = Color.White, labelOn = Color.White;

    private FloatInterpolator light;
    private bool isOn;

    protected override void OnEnabled()
    {
        isOn = toggle.IsOn;
        light = default; // it may have been on its way to the other side when it was hidden
        Show(isOn ? 1 : 0);
    }

    protected override void OnFrame()
    {
        if (toggle.IsOn != isOn)
        {
            light.Initialize(isOn ? 1 : 0, isOn ? 0 : 1, TabLook.slideTime, TabLook.slide);
            isOn = toggle.IsOn;
        }
        if (light.Update(Time.UnscaledDelta)) Show(light.value);
    }

    private void Show(float on)
    {
        if (knob != null) knob.AnchoredPosition = knob.AnchoredPosition with { X = way * (on - 0.5f) };
        foreach (var part in lit) part.Color = part.Color.WithAlpha(on);
        foreach (var label in labels) label.Color = Color.Lerp(labelOff, labelOn, on);
    }
}
