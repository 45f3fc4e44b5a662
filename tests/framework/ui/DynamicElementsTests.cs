/*
 * Checks a scrolling list that shows many elements with few instances. The constructor builds a
 * vertical list with two models, 100 and 40 units high, as children of the content. Fill describes
 * the elements and applies them, Scroll moves the content, and a frame lets the list hand
 * instances to the elements in view. Row notes which element it shows, and Seen, Instances and
 * Widths read the result from the content's children.
 */
namespace FrameworkTests.UI;

/// <summary>A view of 100 × 350 units on elements that lie where they are put.</summary>
public sealed class DynamicElementsTests : IDisposable, DynamicElements.IElementSnapCheck
{
    private readonly UIWorld world = new();
    private readonly DynamicElements list;
    private int snaps;

    public DynamicElementsTests()
    {
        // The counters are static and would otherwise keep the counts of an earlier test.
        Row.Setups = Row.Refreshes = 0;
        list = world.Build<DynamicElements>(400, 400, 100, 350, list =>
        {
            var viewport = world.Add<RectMask>(0, 0, 0, 0, list.Transform).UITransform;
            viewport.Pivot = new Vector2(0, 1);
            viewport.Fill();
            var content = world.Add<Blocker>(0, 0, 0, 0, viewport).UITransform;
            // Anchored at the upper left, so a positive y of the content scrolls down by that
            // amount.
            content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0, 1);
            list.Viewport = viewport;
            list.Content = content;
            list.Horizontal = false;
            list.VerticalBar = world.Add<ScrollbarEx>(470, 400, 20, 350);
            list.VerticalBar.Direction = Direction.BottomToTop;
            list.VerticalBar.Handle = world.Add<Image>(0, 0, 0, 0, list.VerticalBar.Transform).UITransform;
            list.VerticalBarVisibility = ScrollbarVisibility.AutoHide;
            list.elementModels = [world.Add<Row>(0, 0, 100, 100, content), world.Add<Row>(0, 0, 100, 40, content)];
        });
        list.InactivateElementModels();
    }

    public void Dispose() => world.Dispose();

    void DynamicElements.IElementSnapCheck.SnapCheckDynamicElements(DynamicElements list) => snaps++;

    private sealed class Row : DynamicElementBase
    {
        public static int Setups, Refreshes;
        /// <summary>
        /// The index of the element shown, or -1 for none, since 0 is a valid index. Seen relies on
        /// it to skip models and idle instances.
        /// </summary>
        public int Shown = -1;

        public override void Setup(DynamicElements list, int elementIndex, Vector2 offset)
        {
            base.Setup(list, elementIndex, offset);
            Setups++;
        }

        public override void Refresh(DynamicElements list, int elementIndex, ref DynamicElements.Element element)
        {
            Refreshes++;
            Shown = elementIndex;
            // Takes the element's ID over to the button, so that a click names the element the row
            // shows now. Rows without a button skip this.
            var button = Get<ButtonEx>();
            if (button != null) button.clickEventID = element.id;
        }

        public override void Release(DynamicElements list, int elementIndex) => Shown = -1;
    }

    /// <summary>
    /// Leaves out the two models, but counts idle instances too.
    /// </summary>
    private int Instances => list.Content.ChildCount - 2;

    /// <summary>
    /// Lists the elements shown from top to bottom and, at equal height, from left to right.
    /// </summary>
    private string Seen => string.Join(" ", Enumerable.Range(0, list.Content.ChildCount).Select(i => list.Content.Child(i))
        .Where(child => child.Owner.Get<Row>().Shown >= 0).OrderBy(child => -child.LocalPosition.Y).ThenBy(child => child.LocalPosition.X)
        .Select(child => child.Owner.Get<Row>().Shown));

    /// <summary>
    /// The order matters: the list is cleared, each element advances size and place by reference,
    /// and the total size is applied at the end. The frame then creates or reuses the instances.
    /// </summary>
    private void Fill(int count, Func<int, int> model)
    {
        Vector2 size = default, place = default;
        list.ClearElements(count);
        for (int i = 0; i < count; i++) list.AddElementPositionMove(model(i), ref size, ref place);
        list.ApplyElements(size);
        Runtime.Frame();
    }

    private void Scroll(float y)
    {
        list.Content.LocalPosition = new Vector3(0, y, 0);
        Runtime.Frame();
    }

    [Fact]
    public void InstancesPassFromElementToElement()
    {
        Fill(100, _ => 0);
        // The view of 350 units covers three and a half rows of 100.
        Assert.Equal((4, "0 1 2 3", 4), (Instances, Seen, Row.Setups));
        Assert.Equal(new Vector2(100, 10000), list.Content.Size);
        Scroll(60);
        Assert.Equal((5, "0 1 2 3 4", 5), (Instances, Seen, Row.Refreshes));
        // The view now covers 160 to 510. Row 0 has left it, and its instance goes to row 5: one
        // more refresh, but no new instance.
        Scroll(160);
        Assert.Equal((5, "1 2 3 4 5", 6), (Instances, Seen, Row.Refreshes));
        // The end of the list, 10000 - 350. Four rows are enough here, and the fifth instance
        // stays idle.
        Scroll(9650);
        Assert.Equal((5, "96 97 98 99"), (Instances, Seen));
        list.RefreshAllInstance();
        list.ClearElements(4);
        Runtime.Frame();
        Assert.Equal("", Seen);
        // A shorter list comes back from where it was scrolled to.
        Fill(2, _ => 0);
        // The content is now far shorter than the scroll position, and the list needs time to come
        // back.
        UIWorld.Wait(1);
        Assert.Equal((5, "0 1"), (Instances, Seen));
    }

    [Fact]
    public void APressOnARowNeverActsOnAnother()
    {
        var model = list.elementModels[0].Owner;
        model.Add<GraphicRaycastHitbox>();
        model.Add<ButtonEx>().clickEventName = "Accept";
        ShowPeople(1, 2, 3);
        // The list reaches up to 400 + 175 = 575, so the third row lies between 375 and 275, with
        // its centre at 325.
        var third = new Vector2(400, 325);
        var row = list.elementInstances.list.datas[2].value;
        Input.Press(0, third);
        UIWorld.Wait(0.2f);
        // The same instance now shows ID 2 instead of 3 under the finger. The release must not
        // accept 2, which nobody pressed; a new press may.
        ShowPeople(4, 1, 2, 3);
        Assert.Same(row, list.elementInstances.list.datas[2].value);
        Input.Release(0, third);
        Runtime.Frame();
        Assert.Equal("", world.Told());
        Input.Press(0, third);
        Input.Release(0, third);
        Runtime.Frame();
        Assert.Equal("Accept:2", world.Told());

        void ShowPeople(params int[] ids)
        {
            Vector2 size = default, place = default;
            list.ClearElements(ids.Length);
            foreach (int id in ids) list.AddElementPositionMove(0, ref size, ref place, id);
            list.ApplyElements(size);
            Runtime.Frame();
        }
    }

    /// <summary>The list gets shorter meanwhile, and needs no bar.</summary>
    [Fact]
    public void ABarThatHidesInTheHandIsLetGo()
    {
        Fill(20, _ => 0);
        // Near the lower end of the bar, which spans 225 to 575.
        Input.Press(0, new Vector2(470, 230));
        Runtime.Frame();
        Fill(2, _ => 0);
        Runtime.Frame();
        Assert.False(list.VerticalBar.Owner.Active);
        Input.Release(0, new Vector2(470, 230));
        Fill(20, _ => 0);

        list.SetFocus(new Vector2(0, 500), 0.1f);
        UIWorld.Wait(0.2f);
        Assert.Equal(500, list.elementViewPosition.Y, 0.1f);
        // The view must stay where SetFocus brought it; a bar still held from before would pull it
        // away.
        Input.Press(0, new Vector2(400, 400));
        UIWorld.Wait(0.2f);
        Assert.Equal(500, list.elementViewPosition.Y, 0.1f);
    }

    [Fact]
    public void ElementsCanBeAsWideAsTheView()
    {
        list.FitWidth();
        Fill(100, i => i % 2);
        Assert.Equal([98], Widths);
        // The rows alternate between 100 and 40 units, so the view from 70 to 420 reaches from row
        // 0 to the start of row 6.
        Scroll(70);
        list.UITransform.Size = new Vector2(300, 350);
        UIWorld.Wait(0.1f);
        Assert.Equal([298], Widths);
        Assert.Equal("0 1 2 3 4 5 6", Seen);
    }

    /// <summary>
    /// A single value means that all rows shown have the same width.
    /// </summary>
    private IEnumerable<float> Widths => Enumerable.Range(0, list.Content.ChildCount).Select(i => list.Content.Child(i).Owner.Get<Row>())
        .Where(row => row.Shown >= 0).Select(row => row.rectTransform.Rect.Width).Distinct();

    [Fact]
    public void EachModelHasItsOwnInstances()
    {
        Fill(50, i => i % 2);
        Assert.Equal("0 1 2 3 4", Seen);
        Assert.Equal(new Vector2(100, 3500), list.Content.Size);
        for (int y = 0; y < 3000; y += 90) Scroll(y);
        Assert.InRange(Instances, 6, 8);
        // The lower 24 bits of the key are the element's index. An instance of the wrong model
        // would have the wrong height, 40 instead of 100 or the reverse.
        Assert.All(list.elementInstances.list, entry => Assert.Equal(list.elements.datas[entry.key & 0xFFFFFF].rect.Height, entry.value.rectTransform.Height));
    }

    [Fact]
    public void ManyElementsInOnePlaceAndOutsideTheContentAreFound()
    {
        Vector2 size = default;
        list.ClearElements(20);
        for (int i = 0; i < 16; i++) list.AddElement(0, ref size, new Vector2(0, 10), size: new Vector2(5, 7));
        // Only a width counts as a size of its own.
        int index = list.AddElement(0, ref size, new Vector2(0, -60), size: new Vector2(0, 7));
        // With a width of 0 the height of 7 is ignored too. The model's 100 units make the element
        // reach from -60 to 40, so it is in view and counts as the 17th instance.
        Assert.Equal(100, list.elements.datas[index].rect.Height);
        list.ApplyElements(new Vector2(100, 50));
        Runtime.Frame();
        Assert.Equal(17, Instances);
    }

    [Fact]
    public void FocusBringsElementsIntoView()
    {
        Fill(20, _ => 0);
        list.SetFocus(7, 0, Vector2.Zero);
        // The new focus takes effect in the next frame.
        Assert.Equal(0, list.elementViewPosition.Y);
        Runtime.Frame();
        Assert.Equal((700f, "6 7 8 9 10"), (list.elementViewPosition.Y, Seen));
        list.SetFocus(19, 0.2f, Vector2.Zero);
        Runtime.Frame();
        Assert.InRange(list.elementViewPosition.Y, 701, 1649);
        UIWorld.Wait(0.3f);
        // Row 19 starts at 1900, but the view can't go past 2000 - 350 = 1650. The movement type
        // is back to elastic after the move.
        Assert.Equal((1650f, MovementType.Elastic), (list.elementViewPosition.Y, list.MovementType));
        list.SetFocus(-1, 0, Vector2.Zero);
        Runtime.Frame();
        Assert.Equal(0, list.elementViewPosition.Y);
    }

    [Fact]
    public void LoopsShowAnElementSeveralTimes()
    {
        list.isLoop = true;
        Fill(3, _ => 0);
        // Three rows make a round of 300 units, and the content holds two of them. Positions wrap
        // by 600: -50 becomes 550 and 620 becomes 20.
        Assert.Equal(new Vector2(100, 600), list.Content.Size);
        Assert.Equal("0 1 2 0", Seen);
        Scroll(-50);
        Assert.Equal((550f, "2 0 1 2"), (list.elementViewPosition.Y, Seen));
        Scroll(620);
        Assert.Equal((20f, "0 1 2 0"), (list.elementViewPosition.Y, Seen));
    }

    [Fact]
    public void AListenerIsToldWhereTheListRests()
    {
        list.elementSnapCheckListener = this;
        Fill(20, _ => 0);
        Assert.Equal(1, snaps);
        Runtime.Frame();
        Assert.Equal(1, snaps);
        list.Velocity = new Vector2(0, 3000);
        UIWorld.Wait(0.1f);
        // Nothing is reported while the list is still moving.
        Assert.Equal(1, snaps);
        UIWorld.Wait(3);
        Assert.InRange(snaps, 2, 3);
        // Unlike the % operator, Mod gives no negative result here: -1 becomes 3, and -4 becomes
        // 0.
        Assert.Equal((-1f, 0f, 0f), (DynamicElements.Mod(-1, 4) - 4, DynamicElements.Mod(8, 4), DynamicElements.Mod(-4, 4)));
    }

    [Fact]
    public void ElementsGrowWithTheirTexts()
    {
        // The text takes 30 of the model's 100 units, which leaves 70 around it. One line fits and
        // keeps the row at 100; three lines make it higher.
        var text = world.Add<TextEx>(0, 0, 90, 30, list.elementModels[0].Transform);
        text.Content = "One line";
        Vector2 size = default, place = default;
        list.ClearElements(2);
        list.AddElementStretchTextPositionMove(0, ref size, ref place, text, "One line");
        Assert.Equal(100, place.Y);
        list.AddElementStretchTextPositionMove(0, ref size, ref place, text, "One\ntwo\nthree");
        Assert.InRange(list.elements.datas[1].rect.Height, 140, 170);
        Assert.Equal("One\ntwo\nthree", list.elements.datas[1].obj);
        list.ApplyElements(size);
        Runtime.Frame();
        var shown = list.elementInstances.list.datas[1].value;
        var copy = shown.GetInChildren<TextEx>();
        shown.UpdateStretchText(copy, text, list, list.elements.datas[1]);
        // The row grew by as much as the text needs, so the 70 units around it are unchanged.
        Assert.Equal(("One\ntwo\nthree", shown.rectTransform.Height - 70), (copy.Content, copy.UITransform.Height));
    }
}
