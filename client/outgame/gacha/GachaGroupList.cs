namespace Game;

/// <summary>The carousel of draws. It is one banner wide; the neighbours are seen on both sides, as far as the screen reaches.</summary>
public sealed partial class GachaGroupList : DynamicList
{
    protected override float columnMargin
    {
        get
        {
            var canvas = GetInParents<Canvas>(inactiveToo: true);
            return canvas == null ? 0 : float.Max((canvas.RootCanvas.UITransform.Rect.Width - UITransform.Rect.Width) / 2, 0);
        }
    }
}
