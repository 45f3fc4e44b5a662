namespace Quoll;

/// <summary>Keeps its text as wide as its content, for use in layout rows.</summary>
public partial class TextWidth : Component
{
    [Saved] public float atLeast;

    private Text text;

    protected override void OnEnabled()
    {
        text = Get<Text>();
        text.LayoutDirtied += Fit;
        Fit();
    }

    protected override void OnDisabled() => text.LayoutDirtied -= Fit;

    private void Fit()
    {
        var area = text.UITransform;
        float width = float.Max(float.Ceiling(text.PreferredWidth), atLeast);
        if (area.SizeDelta.X != width) area.SizeDelta = area.SizeDelta with { X = width };
    }
}
