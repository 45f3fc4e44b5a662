/*
 * Drags things between places with a simulated pointer and checks who owns them afterwards. Place
 * builds a DropArea with a DragArea inside, full or empty, and Drag plays one gesture from the
 * point from and returns the events it caused. The tests compare the order of these events, then
 * look at the parent and position of the dragged object.
 */
namespace FrameworkTests.UI;

/// <summary>Things dragged from one place to another.</summary>
public sealed class DragTests : IDisposable
{
    private static readonly Vector2 from = new(200, 300), to = new(500, 300), outside = new(800, 300);

    private readonly UIWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A full place holds its image 10 units off the centre, so an object given back can be told
    /// from one moved to a new place, which lies at zero.
    /// </summary>
    private DragArea Place(Vector2 at, string name, bool isFull)
    {
        var drop = world.Add<DropArea>(at.X, at.Y);
        (drop.Name, drop.autoTransferDragObj) = (name, true);
        drop.dropEventName = $"Drop{name}";
        drop.pointerEnterEventName = $"Enter{name}";
        drop.pointerExitEventName = $"Exit{name}";
        var drag = drop.Add<DragArea>();
        (drag.dragStartEventName, drag.dropOutsideEventName) = ("Start", "Outside");
        if (isFull) drag.dragObj = world.Add<Image>(10, 0, 50, 50, drop.Transform).Owner;
        return drag;
    }

    /// <summary>
    /// The gesture is spread over frames. A first move of 40 units begins the drag near the start,
    /// the next one reaches the target, and then the pointer is released. No drag may be left over.
    /// </summary>
    private string Drag(Vector2 target)
    {
        Input.Press(0, from);
        Runtime.Frame();
        Input.Move(0, from + new Vector2(40, 0));
        Runtime.Frame();
        Input.Move(0, target);
        Runtime.Frame();
        Runtime.Frame();
        Input.Release(0, target);
        Runtime.Frame();
        Assert.Null(DragArea.current);
        return world.Told();
    }

    [Fact]
    public void WhatIsDroppedBelongsToTheNewPlace()
    {
        DragArea first = Place(from, "A", true), second = Place(to, "B", false);
        var thing = first.dragObj;
        Assert.Equal("Start ExitA EnterB DropB", Drag(to));
        Assert.Equal((second.Transform, Vector3.Zero), (thing.Transform.Parent, thing.Transform.LocalPosition));
        Assert.True(first.dragObj == null);
        Assert.Equal(thing, second.dragObj);
        // Otherwise pointers would pass through the object in its new place.
        Assert.True(thing.Get<CanvasGroup>().BlocksRaycasts);
        // There is nothing left to drag.
        Assert.Equal("", Drag(to));
    }

    [Fact]
    public void AFullPlaceGivesItBack()
    {
        DragArea first = Place(from, "A", true);
        Place(to, "B", true);
        Assert.Equal("Start ExitA EnterB DropB", Drag(to));
        // DropB is sent even though the object returns to its old parent and offset.
        Assert.Equal((first.Transform, new Vector3(10, 0, 0)), (first.dragObj.Transform.Parent, first.dragObj.Transform.LocalPosition));
        Assert.Equal("Start ExitA Outside", Drag(outside));
    }

    [Fact]
    public void ACopyFollowsThePointerAndVanishes()
    {
        var drag = world.Add<DragArea>(from.X, from.Y);
        (drag.isDragObjCopy, drag.dropOutsideEventName) = (true, "Outside");
        Input.Press(0, from);
        Runtime.Frame();
        Input.Move(0, from + new Vector2(40, 0));
        Runtime.Frame();
        var copy = drag.draggingObj;
        Assert.NotSame(drag.Owner, copy);
        Assert.Equal(drag.Transform.LocalPosition.X + 40, copy.Transform.LocalPosition.X, 0.01f);

        // Another finger can't drag meanwhile. When the window loses the focus, the drag ends.
        DragArea.ResetDraggingCurrent();
        Runtime.Frame();
        // The variable still refers to the copy; a destroyed object compares equal to null.
        Assert.True(copy == null);
        Assert.True(DragArea.current == null);
        Input.Release(0, from);
        Runtime.Frame();
        Assert.Equal("", world.Told());

        // All pointers may be dropped without an end; the next drag still begins.
        Input.Press(0, from);
        Runtime.Frame();
        Input.Move(0, from + new Vector2(40, 0));
        Runtime.Frame();
        UISystemManager.ClearInputDatas();
        // One "Outside" belongs to this new drag; the abandoned one sends nothing.
        Assert.Equal("Outside", Drag(outside));
    }
}
