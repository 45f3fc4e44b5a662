/*
 * Checks how rectangles derive size and position from their anchors, offsets and parents. Most
 * tests write to a UITransform and read back at once, because those values must be current without
 * a frame; only the layout groups need Runtime.Frame to arrange their children. Rectangle builds
 * the trees, and Runtime is reset before and after each test because it is static.
 */
namespace EngineTests;

public sealed class LayoutTests : IDisposable
{
    public LayoutTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// Sets only the size and leaves anchors and pivot at their defaults. The pivot is then the
    /// centre, which the expected positions below depend on.
    /// </summary>
    private static UITransform Rectangle(Transform? parent, float width, float height)
    {
        var made = (UITransform)new SceneObject("r", new UITransform()).Transform;
        if (parent != null) made.SetParent(parent, keepWorld: false);
        made.Size = new Vector2(width, height);
        return made;
    }

    [Fact]
    public void WhatIsReadIsCurrentAfterEveryWrite()
    {
        var parent = Rectangle(null, 400, 200);
        var child = Rectangle(parent, 10, 10);
        // The margins are left, bottom, right, top: 400 - 10 - 30 = 360 wide and 200 - 20 - 40 =
        // 140 high. The centre lies at (190, 90) from the lower left corner, 10 short of the
        // parent's centre on both axes.
        child.Fill(10, 20, 30, 40);
        Assert.Equal(new Vector2(360, 140), child.Rect.Size);
        Assert.Equal(new Vector3(-10, -10, 0), child.LocalPosition);
        Assert.Equal((new Vector2(10, 20), new Vector2(-30, -40)), (child.OffsetMin, child.OffsetMax));

        parent.Size = new Vector2(800, 200);
        Assert.Equal(760, child.Width);
        // Local positions count from the parent's pivot, now its lower left corner: 10 + 760 / 2 =
        // 390 and 20 + 140 / 2 = 90. The child itself has not moved.
        parent.Pivot = Vector2.Zero;
        Assert.Equal(new Vector3(390, 90, 0), child.LocalPosition);

        // The anchored position counts from the middle of the anchors, (400, 100) in the parent,
        // so the local origin becomes (-400, -100).
        child.LocalPosition = new Vector3(0, 0, 5);
        Assert.Equal(new Vector3(-400, -100, 5), child.AnchoredPosition3D);
        child.Pivot = Vector2.Zero;
        Assert.Equal(new Vector2(-400, -100), child.AnchoredPosition);
        Assert.Equal(new Rect(0, 0, 760, 140), child.Rect);

        // The anchors now span the right half, 400 wide. SizeDelta is what the width adds to that
        // span: 100 - 400 = -300.
        child.AnchorMin = new Vector2(0.5f, 0);
        child.Width = 100;
        Assert.Equal((100f, -300f), (child.Width, child.SizeDelta.X));
    }

    [Fact]
    public void GroupsGrowWithWhatLiesInThem()
    {
        var list = Rectangle(null, 100, 1);
        var rows = Rectangle(list, 100, 1);
        foreach (var group in (UITransform[])[list, rows]) group.Owner.Add<LayoutColumn>().FitsContent = true;
        // Rows come to 20 + 20 plus padding of 5 + 10, so 55; the list adds its own child of 30
        // and gets 85. Both must settle in one frame, though the outer height depends on the inner
        // one.
        rows.Owner.Get<LayoutColumn>()!.Padding = new Vector4(0, 5, 0, 10);
        Rectangle(list, 100, 30);
        for (int i = 0; i < 2; i++) Rectangle(rows, 100, 20);
        Runtime.Frame();
        Assert.Equal((55f, 85f), (rows.Height, list.Height));
        // A child that is switched off takes no room, so both heights fall by its 20.
        rows.Child(0).Owner.ActiveSelf = false;
        Runtime.Frame();
        Assert.Equal((35f, 65f), (rows.Height, list.Height));
    }

    private sealed class SizeListener : UIComponent
    {
        public readonly List<Vector2> Sizes = [];
        /// <summary>
        /// Notes the size readable during the call, so a call made before the new size is in place
        /// would be caught.
        /// </summary>
        protected override void OnRectChanged() => Sizes.Add(UITransform.Rect.Size);
    }

    [Fact]
    public void ListenersHearOfEveryNewSizeWhoeverCausedIt()
    {
        var parent = Rectangle(null, 400, 200);
        var stretched = Rectangle(Rectangle(parent, 10, 10), 10, 10);
        ((UITransform)stretched.Parent!).Fill();
        stretched.Fill();
        // Added once the tree is laid out, so the list holds only later changes. The new height
        // reaches it through the rectangle between; moving the parent changes no size and must add
        // nothing.
        var listener = stretched.Owner.Add<SizeListener>();
        parent.Height = 100;
        parent.AnchoredPosition = new Vector2(3, 3);
        Assert.Equal([new Vector2(400, 100)], listener.Sizes);
    }

    [Fact]
    public void CopiesAndMovedObjectsKeepTheirPlaceInTheNewParent()
    {
        var small = Rectangle(null, 100, 100);
        var page = Rectangle(small, 1, 1);
        page.Fill(5, 5, 5, 5);
        var large = Rectangle(null, 300, 300);
        // Margins are kept, not the size: 300 - 5 - 5 = 290, where the small parent gave 90. Equal
        // margins also put the centre on the parent's centre, hence the zero position.
        var copy = EngineObject.Copy(page, large);
        Assert.Equal(new Vector2(290), copy.Size);
        page.SetParent(large, keepWorld: false);
        Assert.Equal(new Vector2(290), page.Size);
        Assert.Equal(Vector3.Zero, page.LocalPosition);
    }

    [Fact]
    public void ControlsGiveTheirObjectARectangle()
    {
        var plain = new SceneObject("plain");
        plain.Transform.LocalPosition = new Vector3(1, 2, 3);
        // The object was made with a plain Transform; adding a control gives it a UITransform that
        // takes over the position.
        var image = plain.Add<Image>();
        Assert.Equal(new Vector3(1, 2, 3), image.UITransform.LocalPosition);
        Assert.Equal(new Vector2(1, 2), image.UITransform.AnchoredPosition);
    }
}
