namespace Quoll;

/// <summary>Keeps the text beside it as wide as what it says, for rows that set it next to other things.</summary>
public class TextWidth : Component
{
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
        float width = float.Ceiling(text.PreferredWidth);
        if (area.SizeDelta.X != width) area.SizeDelta = area.SizeDelta with { X = width };
    }
}
