/*
 * Scrolls two kinds of list, DynamicList and DynamicElements, through 10,000 rows of the same
 * look. Create makes the inactive list with its viewport and content, Row makes the card to be
 * repeated, and each setup then activates its list and warms it up. Both benchmarks call Scroll,
 * which moves the content of the list kept by Create and runs a frame. Cell and Element are the
 * rows' hooks and fill their texts through Write.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>
/// A headless frame of a list of 10,000 rows that scrolls by almost a row a frame: at most 0.5 ms, without garbage.
/// Each row has a card, an icon and two texts.
/// </summary>
public class UILists
{
    private const int Count = 10_000;
    /// <summary>
    /// A step is less than a row, so a new row comes up in 25 of 32 frames.
    /// </summary>
    private const float RowHeight = 64, Step = 50;

    private static readonly Vector2 size = new(600, 600);

    private ScrollRectEx list;
    private float place;

    [GlobalSetup(Target = nameof(GridScrolls))]
    public void SetupGrid()
    {
        var grid = Create<DynamicList>();
        // On only while the row is made, so that the list itself stays an ordinary object.
        SceneObject.MakeTemplates = true;
        var template = Row<Cell>(null);
        SceneObject.MakeTemplates = false;
        (grid.isSnap, grid.settings) = (false, new DynamicList.DynamicListSettings { itemTemplate = template.Owner, itemCount = Count, constraintCount = 1 });
        // The settings are in place by now, as Create hands the list over inactive.
        grid.Owner.ActiveSelf = true;
        grid.Initialize();
        WarmUp();
    }

    [GlobalSetup(Target = nameof(ElementsScroll))]
    public void SetupElements()
    {
        var elements = Create<DynamicElements>();
        // Unlike the grid's template, this row is an ordinary object under the content.
        elements.elementModels = [Row<Element>(elements.Content)];
        elements.Owner.ActiveSelf = true;
        elements.ClearElements(Count);
        Vector2 total = default, at = default;
        // Each call adds a row of model 0 and moves both running values on. The total is complete
        // only after the last, so it is applied after the loop.
        for (int i = 0; i < Count; i++) elements.AddElementPositionMove(0, ref total, ref at);
        elements.ApplyElements(total);
        WarmUp();
    }

    [Benchmark]
    public void GridScrolls() => Scroll();

    [Benchmark]
    public void ElementsScroll() => Scroll();

    private void WarmUp()
    {
        // Scrolls 10,000 units, about 156 rows, so that what is made on first use exists before
        // measuring.
        for (int i = 0; i < 200; i++) Scroll();
    }

    private void Scroll()
    {
        // Wraps at 639,400, the height of all rows less the visible 600. That is 12,788 steps,
        // after which the place is 0 again.
        place = (place + Step) % (Count * RowHeight - size.Y);
        list.Content.AnchoredPosition = list.Content.AnchoredPosition with { Y = place };
        Runtime.Frame();
    }

    private T Create<T>() where T : ScrollRectEx, new()
    {
        Runtime.Reset();
        new SceneObject("events").Add<EventSystem>().Add<InputModule>();
        var canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Add<GraphicRaycaster>();
        // Stays inactive until the setup has given it rows; viewport and content are still missing
        // here as well.
        var owner = new SceneObject("list", new UITransform()) { ActiveSelf = false };
        owner.Transform.SetParent(canvas.Transform, keepWorld: false);
        var created = owner.Add<T>();
        created.UITransform.Size = size;
        var viewport = Add<RectMask>(owner.Transform, default, default);
        viewport.UITransform.Fill();
        created.Viewport = viewport.UITransform;
        created.Content = Add<Blocker>(viewport.Transform, default, default).UITransform;
        created.Horizontal = false;
        list = created;
        return created;
    }

    /// <summary>
    /// The order of the children matters: Write expects the icon first, then the name, then the
    /// score.
    /// </summary>
    private static T Row<T>(Transform parent) where T : Component, new()
    {
        var card = Add<ImageEx>(parent, default, new Vector2(600, RowHeight));
        card.UITransform.Pivot = new Vector2(0.5f);
        Add<ImageEx>(card.Transform, new Vector2(8, -8), new Vector2(48)).Color = Color.Hex("#F6BD4B");
        Add<TextEx>(card.Transform, new Vector2(70, -8), new Vector2(300, 24));
        Add<TextEx>(card.Transform, new Vector2(480, -8), new Vector2(100, 24));
        return card.Add<T>();
    }

    private static T Add<T>(Transform parent, Vector2 place, Vector2 size) where T : UIComponent, new()
    {
        var added = new SceneObject("", new UITransform()).Add<T>();
        added.Transform.SetParent(parent, keepWorld: false);
        var rect = added.UITransform;
        // Places count from the parent's upper left corner, so a negative y goes down.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        (rect.AnchoredPosition, rect.Size) = (place, size);
        // The rows lie under a RectMask, and graphics of this kind are told to respect it.
        if (added is IGraphicEx graphic) graphic.SetClipping(true);
        return added;
    }

    private static void Write(Transform row, int index)
    {
        // Texts are put together in temporary builders instead of new strings, to keep the frame
        // free of garbage.
        var name = Temporary.GetStringBuilder("Player number ").Append(index);
        row.Child(1).Owner.Get<TextEx>().SetText(ref name);
        // Gives neighbouring rows different scores from 0 to 999: row 150 gets 50.
        var score = Temporary.GetStringBuilder().Append(index * 7 % 1000);
        row.Child(2).Owner.Get<TextEx>().SetText(ref score);
    }

    private sealed class Cell : DynamicListItemBase
    {
        public override void UpdateItem(int index, int xIndex, int yIndex)
        {
            base.UpdateItem(index, xIndex, yIndex);
            Write(Transform, index);
        }
    }

    private sealed class Element : DynamicElementBase
    {
        public override void Refresh(DynamicElements list, int elementIndex, ref DynamicElements.Element element) => Write(Transform, elementIndex);
    }
}
