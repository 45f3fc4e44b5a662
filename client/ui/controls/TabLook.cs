namespace Game;

/// <summary>The plate behind the chosen tab. It slides to the next one, whose label turns dark as the plate arrives.</summary>
public partial class TabLook : Component
{
    /// <summary>Seconds that the sliding parts of controls take.</summary>
    public const float slideTime = 0.16f;
    public static readonly Curve slide = new(new CurveKey(0, 0, 3, 3), new CurveKey(1, 1, 0, 0));

    [Saved] public SwitcherGroup tabs;
    [Saved] public UITransform plate;
    [Saved] public Color onTray, onPlate;

    private FloatInterpolator place;
    private Switcher chosen;

    /// <summary>Called by a click on a tab.</summary>
    public void Choose(int index) => tabs.activeSwitcherIndex = index;

    protected override void OnEnabled()
    {
        chosen = tabs.activeSwitcher;
        plate.Owner.ActiveSelf = chosen != null;
        if (chosen != null) Show(chosen.Transform.LocalPosition.X);
    }

    protected override void OnFrame()
    {
        var now = tabs.activeSwitcher;
        if (now != chosen)
        {
            if (chosen == null || now == null)
            {
                OnEnabled();
                return;
            }
            place.Initialize(plate.LocalPosition.X, now.Transform.LocalPosition.X, slideTime, slide);
            chosen = now;
        }
        if (place.Update(Time.UnscaledDelta)) Show(place.value);
        else if (chosen != null) Show(chosen.Transform.LocalPosition.X);
    }

    private void Show(float x)
    {
        plate.LocalPosition = plate.LocalPosition with { X = x };
        foreach (var tab in tabs.switchers)
            tab.graphic.Color = Color.Lerp(onPlate, onTray, float.Abs(tab.Transform.LocalPosition.X - x) / plate.Rect.Width);
    }
}
