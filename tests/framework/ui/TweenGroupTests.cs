/*
 * Checks tween groups and timed tween events, in a group, alone and through a sender. Group adds a
 * TweenGroup with the given actions to the one owner object, and Move and Event build the usual
 * parts. PlayTweens arms a group, Runtime.Frame moves it, and the results are collected in
 * completed and in fired, where each event appends its name. Tests that expect events set the
 * static TweenEvent.handler to this instance before anything plays.
 */
using ActionType = Quoll.TweenAction.ActionType;

namespace FrameworkTests.UI;

public sealed class TweenGroupTests : TestWorld, TweenEvent.IHandler
{
    private readonly SceneObject owner;
    private string fired = "";
    private int completed;

    public TweenGroupTests() => owner = new SceneObject("owner");

    void TweenEvent.IHandler.OnTweenEvent(in TweenEvent ev) => fired += ev.name;

    private TweenGroup Group(params TweenAction[] actions)
    {
        var group = owner.Add<TweenGroup>();
        group.tweenArray = actions;
        return group;
    }

    private static TweenAction Move(float duration, Tween.AnimType animType = Tween.AnimType.Once, float delay = 0) =>
        new(ActionType.LocalPosition) { from = Vector3.One, to = Vector3.Zero, duration = duration, animType = animType, delay = delay };

    [Fact]
    public void TheLastActionCompletesTheGroup()
    {
        // The longest action that ends decides: the loop never does, so completion comes at 2
        // seconds and not at 1.
        var group = Group(Move(1), Move(2), Move(1, Tween.AnimType.Loop));
        group.PlayTweens(() =>
        {
            completed++;
            // The group is available as TweenGroup.current while its callback runs.
            Assert.Equal(group, TweenGroup.current);
        });
        Runtime.Frame(1);
        Assert.Equal((0, true), (completed, group.isPlaying));
        Runtime.Frame(1);
        Assert.Equal((1, false), (completed, group.isPlaying));

        // Armed again with its object, and once more without the callback.
        owner.ActiveSelf = false;
        // Switching the object off and on plays the group again with the callback it had, so
        // finishing raises the count to 2. PlayTweens(null) then takes the callback away.
        owner.ActiveSelf = true;
        group.FinishImmediate(false);
        Assert.Equal(2, completed);
        group.PlayTweens(null);
        group.FinishImmediate(false);
        Assert.Equal(2, completed);
    }

    [Fact]
    public void DelayedActionsShowTheirStart()
    {
        var group = Group(Move(1, delay: 1));
        group.PlayTweens(null);
        Assert.Equal(Vector3.One, owner.Transform.LocalPosition);
        // Moves the object off its start so that the next update has something to write. With
        // applyDelayed off, playing leaves the position alone until the delay is over.
        owner.Transform.LocalPosition = default;
        group.UpdateImmediate();
        Assert.Equal((Vector3.One, true), (owner.Transform.LocalPosition, group.isPlaying));
        group.applyDelayed = false;
        owner.Transform.LocalPosition = default;
        group.PlayTweens(null);
        Assert.Equal(default, owner.Transform.LocalPosition);
    }

    [Fact]
    public void GroupsAreFoundByNameAndCopied()
    {
        Group().groupName = "Close";
        var open = Group(Move(3));
        open.groupName = "Open";
        open.tweenEvents.events = [Event("a", 0.5f)];
        Group().groupName = "Open";
        // Two groups are called Open and the first of them is found. The group Close in front of
        // it shows that the name is compared.
        Assert.Equal(open, TweenGroup.Find(owner, "Open"));
        Assert.True(TweenGroup.Find(owner, "Other") == null);
        Assert.True(TweenGroup.Find((SceneObject)null, "Open") == null);
        // The search borrows a shared list and must leave it empty.
        Assert.Empty(Temporary.tweenGroupList);

        var copy = Group();
        copy.CopyParams(open);
        Assert.Equal(("Open", 3f, "a"), (copy.groupName, copy.tweenArray[0].duration, copy.tweenEvents.events[0].name));
        // The actions are copied as objects, so a change to one group does not reach the other.
        Assert.NotSame(open.tweenArray[0], copy.tweenArray[0]);

        // A copy of the object brings its own actions, aimed at the copy.
        open.SetupTargetObject(open);
        var twin = EngineObject.Copy(open);
        Assert.Equal((twin.Transform, 3f), (twin.tweenArray[0].targetObject, twin.tweenArray[0].duration));
    }

    /// <summary>
    /// Strings hold the name first, then a number and a word for the tests that read the event's
    /// data.
    /// </summary>
    private static TweenEvent Event(string name, float time, Tween.AnimType animType = Tween.AnimType.Once, float total = 0, float loop = 0) =>
        new(true, true, null, time, 1) { animType = animType, totalTime = total, loopTime = loop, data = { strings = [name, "50", "x"] } };

    [Theory]
    [InlineData(Tween.AnimType.Once, 0, 0, 2.5f, 1)]
    [InlineData(Tween.AnimType.Loop, 1, 0, 2.5f, 3)]
    [InlineData(Tween.AnimType.Loop, 0.1f, 0, 2.5f, 1)] // the event lies behind the end: once
    [InlineData(Tween.AnimType.PingPong, 1, 0.2f, 2.6f, 3)] // up to 1, down to 0.2, up to 1
    [InlineData(Tween.AnimType.PingPong, 1, 1, 1.9f, 2)] // turning points that leave no way between them
    public void EventsFireOnceInEveryPass(Tween.AnimType animType, float total, float loop, float seconds, int expected)
    {
        TweenEvent.handler = this;
        // One big step must fire as often as 50 small ones, so passes that a step jumps over still
        // count. For the row with 1 and 0.2, time runs up past 0.25, turns at 1, passes 0.25 again
        // at 1.75, turns at 0.2 after 1.8 seconds and passes it a third time at 1.85.
        foreach (int steps in new[] { 1, 50 })
        {
            fired = "";
            var ev = Event("x", 0.25f, animType, total, loop);
            for (int i = 0; i < steps; i++) ev.Update(seconds / steps);
            // The name x has one letter, so the length is the number of events.
            Assert.Equal(expected, fired.Length);
            Assert.Equal(animType != Tween.AnimType.Once && total >= 0.25f, ev.isPlaying);
        }
    }

    [Fact]
    public void EventsOfAGroupReachTheirReceiver()
    {
        TweenEvent.handler = this;
        var group = Group(Move(1));
        group.tweenEvents.events = [Event("a", 0.5f), Event("b", 1.5f)];
        group.PlayTweens(() => completed++);
        Runtime.Frame(1);
        // The event at 1.5 keeps the group playing after its only action has ended at 1. The
        // completion callback is not expected at either check.
        Assert.Equal(("a", true, 0), (fired, group.isPlaying, completed));
        Runtime.Frame(1);
        Assert.Equal(("ab", false, 0), (fired, group.isPlaying, completed));

        var data = group.tweenEvents.events[0].data;
        // Index 1 holds 50. The default 7 stands in for a and x, which are no numbers, and for
        // index 3, which is past the end.
        Assert.Equal((50, 7, 7, 7), (data.GetInt(1, 7), data.GetInt(0, 7), data.GetInt(2, 7), data.GetInt(3, 7)));
        Assert.Equal((group, null), (data.data, data.GetObject(0)));
    }

    [Fact]
    public void ASenderPlaysEventsAlone()
    {
        TweenEvent.handler = this;
        var sender = owner.Add<TweenEventSender>();
        sender.resetOnDisabled = false;
        var nameless = Event("", 0.2f);
        // An event without strings has no name to add, but it must not keep the later event from
        // firing.
        nameless.data.strings = null;
        sender.tweenEvents.events = [nameless, Event("a", 0.5f)];
        Runtime.Frame(1);
        // The sender starts by itself and disables itself after its last event; PlayEvents sets it
        // going again.
        Assert.Equal(("a", false), (fired, sender.Enabled));
        sender.PlayEvents();
        Runtime.Frame(1);
        Assert.Equal("aa", fired);
    }
}
