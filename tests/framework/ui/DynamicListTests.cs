/*
 * Checks a scrolling list that fills its view with a few cells and uses them again for other
 * items. Create builds the list under a UIWorld but does not start it; a test changes settings,
 * calls Initialize and then runs a frame, since the cells and the OnInitialized call come with
 * that frame. Scroll moves the content by hand, and Seen reads back the item indexes of the active
 * cells as one string, from top to bottom and then left to right. With cells of 100 units, a
 * content position divided by 100 gives the first item in view.
 */
namespace FrameworkTests.UI;

/// <summary>Lists of cells of 100 units.</summary>
public sealed class DynamicListTests : IDisposable
{
    private readonly UIWorld world = new();
    private DynamicList list;

    public void Dispose() => world.Dispose();

    private sealed class Cell : DynamicListItemBase
    {
        /// <summary>
        /// Static, so all cells count into the same number and it outlives a test. Set it to 0
        /// directly before the step that is measured.
        /// </summary>
        public static int Updates;

        public override void UpdateItem(int index, int xIndex, int yIndex)
        {
            base.UpdateItem(index, xIndex, yIndex);
            Updates++;
        }
    }

    /// <summary>
    /// Width and height also choose the axis: a list wider than it is high scrolls sideways, any
    /// other one, a square included, scrolls up and down. Initialize is left to the test, so that
    /// it can still change settings and callbacks.
    /// </summary>
    private void Create(int items, float width = 100, float height = 300, int inLine = 1, DynamicList.Direction direction = DynamicList.Direction.LeftToRight)
    {
        // Inside the lambda, list is the parameter and hides the field, which gets its value only
        // when Build returns.
        list = world.Build<DynamicList>(400, 400, width, height, list =>
        {
            var viewport = world.Add<RectMask>(0, 0, width, height, list.Transform).UITransform;
            // With the pivots of view and content at the top left, a content position of (0, 0)
            // shows the start of the list, and scrolling down makes Y grow.
            viewport.Pivot = new Vector2(0, 1);
            viewport.Fill();
            var content = world.Add<Blocker>(0, 0, 0, 0, viewport).UITransform;
            content.AnchorMin = new Vector2(0.5f, 1);
            content.AnchorMax = new Vector2(0.5f, 1);
            content.Pivot = new Vector2(0, 1);
            // The anchor is the middle of the upper edge, so half the width is taken off to bring
            // the content to the left edge.
            content.AnchoredPosition = new Vector2(-width / 2, 0);
            (list.Viewport, list.Content) = (viewport, content);
            (list.Horizontal, list.Vertical) = (width > height, width <= height);
            // Without snapping the content stays where Scroll puts it. Tests of snapping switch it
            // on themselves.
            list.isSnap = false;
            list.settings = new DynamicList.DynamicListSettings { itemTemplate = Template(), itemCount = items, constraintCount = inLine, direction = direction };
        });
    }

    private static SceneObject Template()
    {
        // The flag is static and has to be set back below, or objects made later would become
        // templates too.
        SceneObject.MakeTemplates = true;
        var cell = new SceneObject("Cell", new UITransform());
        cell.Add<Cell>();
        ((UITransform)cell.Transform).Size = new Vector2(100);
        SceneObject.MakeTemplates = false;
        return cell;
    }

    /// <summary>
    /// Evaluated anew at each use, in the order of the content's children, which need not be the
    /// order of the items. Cells that are switched off are included, so the count can be higher
    /// than the number of items in Seen.
    /// </summary>
    private IEnumerable<Cell> Cells => Enumerable.Range(0, list.Content.ChildCount).Select(i => list.Content.Child(i).Owner.Get<Cell>());

    /// <summary>The items that can be seen, each with its place: "3@0,-300".</summary>
    private string Seen => string.Join(" ", Cells.Where(cell => cell.Owner.Active).OrderBy(cell => -cell.Transform.LocalPosition.Y).ThenBy(cell => cell.Transform.LocalPosition.X)
        .Select(cell => cell.nowIndex));

    /// <summary>
    /// Takes the place of the content, not a distance. The frame is needed for the list to hand its
    /// cells to the items now in view.
    /// </summary>
    private void Scroll(float x, float y)
    {
        list.Content.LocalPosition = new Vector3(x, y, 0);
        Runtime.Frame();
    }

    [Fact]
    public void APressEndsWhenItsCellStandsForAnotherItem()
    {
        Create(10);
        list.Initialize();
        UIWorld.Wait(0.1f);
        var first = Cells.First();
        first.Owner.Add<GraphicRaycastHitbox>();
        // A long press takes 0.4 seconds. Tap holds for 0.2 + 0.1 = 0.3 seconds plus whatever
        // happens meanwhile, so the first two taps stay short and give "Join".
        var button = first.Owner.Add<LongDownableButton>();
        (button.clickEventName, button.longDownEventName, button.longDownTime) = ("Join", "Ask", 0.4f);
        Assert.Equal("Join", Tap(() => { }));
        Assert.Equal("Join", Tap(list.Initialize)); // with the same items
        // The first cell is used again for the fifth item, and comes back.
        Assert.Equal("", Tap(() =>
        {
            Scroll(0, 150);
            Scroll(0, 0);
            // Makes the whole hold at least 0.6 seconds. Had the press outlived the change of
            // item, "Ask" would be told; the empty answer shows that neither event comes.
            UIWorld.Wait(0.3f);
        }));

        string Tap(Action meanwhile)
        {
            // The middle of the first cell: the list reaches from 250 to 550 in height, and its
            // first cell from 450 to 550.
            var point = new Vector2(400, 500);
            Input.Press(0, point);
            UIWorld.Wait(0.2f);
            meanwhile();
            UIWorld.Wait(0.1f);
            Input.Release(0, point);
            UIWorld.Wait(0.3f);
            return world.Told();
        }
    }

    [Fact]
    public void OnlyTheCellsInViewExist()
    {
        Create(1000);
        bool isDone = false;
        list.OnInitialized = () => isDone = true;
        list.Initialize();
        // Initialize returns before the list is ready; the callback comes with the next frame.
        Assert.False(isDone);
        Runtime.Frame();
        Assert.True(isDone);
        // Three cells fill the 300 units, and a fourth is kept for the moment when two are cut by
        // the edges.
        Assert.Equal((4, "0 1 2"), (Cells.Count(), Seen));
        Assert.Equal(new Vector2(100, 100000), list.Content.Size);

        Cell.Updates = 0;
        Scroll(0, 50);
        Assert.Equal("0 1 2 3", Seen);
        // Counting starts again here, so that only the step from 50 to 150 is measured. Item 0
        // leaves and item 4 enters, hence one update; the cells of items 1 to 3 are left alone.
        Cell.Updates = 0;
        Scroll(0, 150);
        Assert.Equal((1, "1 2 3 4"), (Cell.Updates, Seen));
        // The end of the range is 100000 - 300 = 99700. At 99650 item 996 is half visible, and the
        // same four cells serve the last items.
        Scroll(0, 99650);
        Assert.Equal((4, "996 997 998 999"), (Cells.Count(), Seen));
        Scroll(0, 0);
        Assert.Equal("0 1 2", Seen);
        // A cell is placed by its middle, counted from the upper left corner of the content.
        Assert.Equal(new Vector3(50, -50, 0), Cells.First(cell => cell.nowIndex == 0).Transform.LocalPosition);
    }

    [Theory]
    [InlineData(DynamicList.Direction.LeftToRight, "0 1 2 3 4 5 6 7 8", "3 4 5 6 7 8 9 10")]
    [InlineData(DynamicList.Direction.TopToBottom, "0 3 6 1 4 7 2 5 8", "3 6 9 4 7 10 5 8")]
    public void GridsFillRowsOrColumns(DynamicList.Direction direction, string seen, string afterwards)
    {
        Create(11, 300, 300, 3, direction);
        list.Initialize();
        Runtime.Frame();
        Assert.Equal(seen, Seen);
        // The last line is not full.
        bool isRows = direction == DynamicList.Direction.LeftToRight;
        (list.Horizontal, list.Vertical) = (!isRows, isRows);
        // Moves on by one line: rows go up with a positive Y, columns go left with a negative X.
        // By columns, 3 4 5, 6 7 8 and 9 10 are then in view, which Seen reads row by row as 3 6
        // 9, 4 7 10, 5 8.
        Scroll(isRows ? 0 : -100, isRows ? 100 : 0);
        Assert.Equal(afterwards, Seen);
    }

    [Fact]
    public void ShortEmptyAndUnlimitedListsWork()
    {
        Create(0, 300, 100, 0);
        int done = 0;
        list.OnInitialized = () => done++;
        list.Initialize();
        // Asked for before the first frame and on a list without items, this must neither fail nor
        // move anything.
        list.FocusIndex(3, true);
        Runtime.Frame();
        Assert.Equal((1, 0, Vector2.Zero), (done, Cells.Count(), list.Content.Size));
        Assert.Equal(0, list.GetShowCenterIndex(0, 0));
        list.FocusIndex(3, false);

        // Without a number of cells in a line all lie in one.
        list.settings.itemCount = 2;
        list.Initialize();
        Runtime.Frame();
        Assert.Equal((2, "0 1"), (Cells.Count(), Seen));
        list.settings.itemCount = 50;
        list.Initialize();
        Runtime.Frame();
        // As with upright lists, three cells in view and one spare.
        Assert.Equal((4, "0 1 2"), (Cells.Count(), Seen));
        list.settings.itemCount = 1;
        list.Initialize();
        Runtime.Frame();
        // The callback came once for each of the four calls of Initialize, the empty list
        // included, so done is 4. Cells that are no longer needed are gone.
        Assert.Equal((3, 1, "0"), (done - 1, Cells.Count(), Seen));
    }

    [Fact]
    public void FocusWaitsForTheInitialisationAndStaysInside()
    {
        Create(20);
        list.Initialize();
        // The wish is kept until the list is ready: the content still stands at 0 after the call
        // and jumps to 5 * 100 with the frame.
        list.FocusIndex(5, true);
        Assert.Equal(0, list.Content.LocalPosition.Y);
        Runtime.Frame();
        Assert.Equal((500f, "5 6 7"), (list.Content.LocalPosition.Y, Seen));

        // Indexes out of range end at the borders: -5 at 0, and 99 at 2000 - 300 = 1700, where the
        // last item touches the lower edge.
        list.FocusIndex(-5, true);
        Assert.Equal(0, list.Content.LocalPosition.Y);
        list.FocusIndex(99, true);
        Assert.Equal(1700, list.Content.LocalPosition.Y);

        // By an animation, which another wish does not turn away.
        list.FocusIndex(10, false);
        Runtime.Frame();
        Assert.InRange(list.Content.LocalPosition.Y, 1001, 1699);
        // Comes while the way to item 10 is still running and is dropped, so the list arrives at
        // 1000 and not at 0.
        list.FocusIndex(0, false);
        UIWorld.Wait(0.2f);
        Assert.Equal((1000f, "10 11 12"), (list.Content.LocalPosition.Y, Seen));

        // A new start may keep the place, as far as there is one.
        list.settings.isRepositionWhenInitialize = false;
        list.Initialize();
        Runtime.Frame();
        Assert.Equal(1000, list.Content.LocalPosition.Y);
        // Five items are 500 units long, so the kept place of 1000 is cut down to 500 - 300 = 200.
        list.settings.itemCount = 5;
        list.Initialize();
        Runtime.Frame();
        Assert.Equal((200f, "2 3 4"), (list.Content.LocalPosition.Y, Seen));
    }

    /// <summary>
    /// Center goes to the nearest cell, so 130 ends at 100 and 160 at 200. Forward goes on in the
    /// direction of movement, even slowly. Cell turns by one cell if the speed is high enough, 2000
    /// but not 20, and otherwise falls back to the nearest.
    /// </summary>
    [Theory]
    [InlineData(DynamicList.SnapType.Center, 130, 0, 100)]
    [InlineData(DynamicList.SnapType.Center, 160, 0, 200)]
    [InlineData(DynamicList.SnapType.Forward, 130, 80, 200)]
    [InlineData(DynamicList.SnapType.Cell, 130, 2000, 200)]
    [InlineData(DynamicList.SnapType.Cell, 130, 20, 100)]
    [InlineData(DynamicList.SnapType.Center, 1690, 0, 1700)]
    [InlineData(DynamicList.SnapType.Center, 1730, 0, 1730, 270)] // all of the last one is seen
    public void TheListComesToRestAtACell(DynamicList.SnapType type, float from, float speed, float to, float height = 300)
    {
        // With a height of 270 the range ends at 2000 - 270 = 1730. The list may rest there
        // although no cell starts at that place.
        Create(20, height: height);
        (list.isSnap, list.snapType) = (true, type);
        list.Initialize();
        Runtime.Frame();
        Scroll(0, 0);
        // Set without a frame, unlike Scroll, so that place and speed reach the list together in
        // the first frame of the wait.
        list.Content.LocalPosition = new Vector3(0, from, 0);
        list.Velocity = new Vector2(0, speed);
        UIWorld.Wait(0.5f);
        Assert.Equal(to, list.Content.LocalPosition.Y, 0.01f);
        Assert.Equal(MovementType.Elastic, list.MovementType);
    }

    [Fact]
    public void AListThatSnapsTurnsByACellWithEachNotchOfTheWheel()
    {
        Create(20);
        (list.isSnap, list.snapType) = (true, DynamicList.SnapType.Center);
        list.Initialize();
        Runtime.Frame();
        // Notches below zero go forward. Two halves add up to one cell, which is why the first
        // -0.5 leaves 300 and the second reaches 400. Big turns stop at 0 and at 1700.
        foreach (var (notches, to) in new[] { (-1f, 100), (-2, 300), (-0.5f, 300), (-0.5f, 400), (1, 300), (9, 0), (-99, 1700) })
        {
            Input.Scroll(new Vector2(400, 400), new Vector2(0, notches));
            UIWorld.Wait(0.5f);
            Assert.Equal(to, list.Content.LocalPosition.Y, 0.01f);
        }
    }

    [Fact]
    public void AListThatGrowsGetsMoreCells()
    {
        Create(20);
        int done = 0;
        list.OnInitialized = () => done++;
        list.Initialize();
        Runtime.Frame();
        Scroll(0, 500);
        // The view fills the list and grows with it. Six cells fit now and one is spare; the place
        // of 500 is kept and OnInitialized is not called again.
        list.UITransform.Size = new Vector2(100, 600);
        Runtime.Frame();
        Assert.Equal((7, "5 6 7 8 9 10", 1), (Cells.Count(), Seen, done));
        Scroll(0, 550);
        Assert.Equal("5 6 7 8 9 10 11", Seen);
        list.UITransform.Size = new Vector2(100, 300);
        Runtime.Frame();
        // From 550 to 850 four items are touched, so the three surplus cells are removed.
        Assert.Equal((4, "5 6 7 8"), (Cells.Count(), Seen));
    }

    [Fact]
    public void CellsCanShareTheWidthOfTheView()
    {
        Create(4, 300, 300, 2);
        list.settings.fillsWidth = true;
        list.Initialize();
        Runtime.Frame();
        Assert.Equal([(150, 75), (150, 225)], Widths);
        list.UITransform.Size = new Vector2(500, 300);
        // The two cells in a line share 500 units, 250 each, with their middles at 125 and 375.
        UIWorld.Wait(0.1f);
        Assert.Equal([(250, 125), (250, 375)], Widths);
        // The content has to follow the left edge. With its old offset of -150 from the middle of
        // the view at 250, it would stand at 100.
        Assert.Equal(Vector3.Zero, list.Content.LocalPosition);
    }

    /// <summary>Of the cells in the first row, each with the place of its middle.</summary>
    private IEnumerable<(float Width, float X)> Widths =>
        Cells.Where(cell => cell.yIndex == 0).OrderBy(cell => cell.xIndex).Select(cell => (cell.rectTransform.Rect.Width, cell.Transform.LocalPosition.X));

    [Fact]
    public void LoopsGoOnInBothDirections()
    {
        Create(5);
        list.isLoop = true;
        list.Initialize();
        Runtime.Frame();
        Assert.Equal("0 1 2", Seen);
        // The list is 500 units long and goes on after that: 350 to 650 shows items 3 and 4, then
        // 0 and 1 of the next round.
        Scroll(0, 350);
        Assert.Equal("3 4 0 1", Seen);
        Scroll(0, 550);
        Assert.Equal("0 1 2 3", Seen);
        // Before the start it goes on backwards: places -2 and -1 are items 3 and 4. The loop
        // count of -1 below tells that the view starts one round before the first.
        Scroll(0, -150);
        Assert.Equal("3 4 0 1", Seen);
        Assert.Equal(0, list.GetShowCenterIndex(0, 0));
        Assert.Equal(-1, list.GetLoopCount());
        Scroll(0, 200);
        // In a loop an index below zero is not cut to 0 but counts from the end, so -1 brings item
        // 4 to the top.
        list.FocusIndex(-1, true);
        Runtime.Frame();
        Assert.Equal("4 0 1", Seen);

        // Fewer items than fit come several times.
        list.settings.itemCount = 2;
        list.Initialize();
        Runtime.Frame();
        Assert.Equal("0 1 0", Seen);
    }

    [Fact]
    public void ACarouselTurnsToAnyItem()
    {
        Create(7, 500, 100, 0);
        list.isLoop = true;
        list.Initialize();
        // The one in the middle is two further on.
        for (int i = -3; i < 12; i++)
        {
            list.FocusIndex(i - 2, true);
            Runtime.Frame();
            // The second remainder brings negative numbers into 0 to 6: for i = -3 it is (-3 + 7)
            // % 7 = 4.
            Assert.Equal(((i % 7) + 7) % 7, list.GetShowCenterIndex(0, 0));
            // Adding the place of the content turns the cell's place into one within the view. A
            // spare cell has its middle outside of 0 to 500 and is not counted.
            Assert.Equal(5, Cells.Count(cell => cell.Owner.Active && cell.Transform.LocalPosition.X + list.Content.LocalPosition.X is > 0 and < 500));
        }
    }

    [Fact]
    public void CellsCanBeMadeOverSeveralFrames()
    {
        new SceneObject("Instantiate").Add<InstantiateManager>();
        Create(100);
        (list.settings.useInstantiateManager, list.settings.instantiateWeight) = (true, 1);
        var done = new List<int>();
        list.OnInitialized = () => done.Add(Cells.Count());
        list.Initialize();
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal(2, Cells.Count());
        // Meanwhile the screen changes its mind.
        list.settings.itemCount = 2;
        list.Initialize();
        for (int i = 0; i < 6; i++) Runtime.Frame();
        // Only the last callback is looked at: it has to come from the second start, with its two
        // cells and none left from the first.
        Assert.Equal((2, "0 1"), (done[^1], Seen));
        // The frame after the list is gone must pass without an exception.
        EngineObject.DestroyNow(list.Owner);
        Runtime.Frame();
    }

    [Fact]
    public void AFingerHoldsTheListAndButtonsInCellsStillWork()
    {
        Create(20);
        list.isSnap = true;
        list.Initialize();
        Runtime.Frame();
        // Every cell gets a button, so the finger certainly goes down on one.
        foreach (var cell in Cells)
        {
            cell.Add<GraphicRaycastHitbox>();
            cell.Add<ButtonEx>().clickEventName = "Cell";
        }
        Vector2 middle = new(400, 400);
        Input.Press(0, middle);
        Input.Move(0, middle + new Vector2(0, 60));
        Runtime.Frame();
        Input.Move(0, middle + new Vector2(0, 130));
        // A whole second is more than enough to snap, but the list must not do so while the finger
        // is down.
        UIWorld.Wait(1);
        float held = list.Content.LocalPosition.Y;
        Assert.InRange(held, 61, 130);
        Input.Release(0, middle + new Vector2(0, 130));
        UIWorld.Wait(1);
        Assert.Equal(0, list.Content.LocalPosition.Y % 100);
        // The press became a drag, so the button under it must not tell a click. The press without
        // a movement below does.
        Assert.Equal("", world.Told());

        Input.Press(0, middle);
        Input.Release(0, middle);
        Runtime.Frame();
        Assert.Equal("Cell", world.Told());
    }
}
