namespace Engine;

/// <summary>
/// The open list of a dropdown, drawn above the rest of its canvas. An invisible graphic behind it catches taps and closes it. What opens
/// above that canvas lies above both.
/// </summary>
internal sealed class DropdownList
{
    private readonly Dropdown dropdown;
    private readonly SceneObject catcher, panel;

    public DropdownList(Dropdown dropdown)
    {
        this.dropdown = dropdown;
        var template = dropdown.Template!;
        var copy = EngineObject.Copy(template, dropdown.Transform);
        panel = copy.Owner;
        panel.ActiveSelf = true;
        Fill(copy, (UITransform)Counterpart(dropdown.Item!.Transform, template, copy));

        catcher = new SceneObject("Catcher") { Layer = panel.Layer };
        catcher.Add<DropdownCatcher>().Dropdown = dropdown;
        var root = dropdown.GetInParents<Canvas>()?.RootCanvas;
        if (root != null)
        {
            catcher.Transform.SetParent(root.Transform, keepWorld: false);
            StayInside(copy, root.UITransform);
        }
        ((UITransform)catcher.Transform).Fill();
        int order = root == null ? 0 : root.SortingOrder;
        Lift(catcher, order + 1);
        Lift(panel, order + 2);
    }

    public void Close()
    {
        EngineObject.Destroy(catcher);
        EngineObject.Destroy(panel);
    }

    private void Fill(UITransform list, UITransform first)
    {
        var options = dropdown.Options;
        var content = (UITransform)first.Parent!;
        float height = first.Height, before = content.Height;
        for (int i = 0; i < options.Count; i++)
        {
            // The last one is the template line that was copied with the list.
            var line = i < options.Count - 1 ? EngineObject.Copy(first, content) : first;
            line.AnchoredPosition -= new Vector2(0, height * i);
            line.SetAsLast();
            line.Owner.ActiveSelf = true;
            SetUp(line, i);
        }
        content.Height = before + height * (options.Count - 1);

        // A short list needs no room for more.
        if (list.GetInChildren<ScrollView>() is not { } scroll) return;
        float spare = scroll.Viewport.Height - content.Height;
        if (spare > 0) list.Height -= spare;
        else scroll.NormalizedPosition = new Vector2(0, 1 - (float)dropdown.Value / (options.Count - 1));
    }

    private void SetUp(UITransform line, int index)
    {
        var option = dropdown.Options[index];
        var template = dropdown.Item!.Transform;
        if (dropdown.ItemText is { } text) Counterpart(text.Transform, template, line).Owner.Get<Text>()!.Content = option.Text;
        var toggle = line.Get<Toggle>()!;
        toggle.SetWithoutNotice(index == dropdown.Value);
        toggle.ValueChanged.Add(_ => dropdown.Choose(index));
    }

    private static void Lift(SceneObject target, int order)
    {
        var canvas = target.Add<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = order;
        target.Add<GraphicRaycaster>();
    }

    /// <summary>Flips the list to the other side when it would leave the screen.</summary>
    private static void StayInside(UITransform list, UITransform screen)
    {
        if (list.RectIn(screen).YMin >= screen.Rect.YMin) return;
        list.AnchorMin = list.AnchorMin with { Y = 1 - list.AnchorMin.Y };
        list.AnchorMax = list.AnchorMax with { Y = 1 - list.AnchorMax.Y };
        list.Pivot = list.Pivot with { Y = 1 - list.Pivot.Y };
        list.AnchoredPosition = list.AnchoredPosition with { Y = -list.AnchoredPosition.Y };
    }

    /// <summary>Finds the copy's counterpart of an object of the original.</summary>
    private static Transform Counterpart(Transform original, Transform root, Transform copy) =>
        original == root ? copy : Counterpart(original.Parent!, root, copy).Child(original.SiblingIndex);
}

/// <summary>Invisibly covers the screen behind an open list.</summary>
internal sealed class DropdownCatcher : Graphic, IPointerDown
{
    public Dropdown? Dropdown;

    public void OnPointerDown(PointerData data) => Dropdown?.Hide();

    protected override void FillMesh(UIMeshBuilder mesh) { }
}
