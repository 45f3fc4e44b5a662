/*
 * Runs small behavior trees and compares the order in which their nodes speak with the order
 * expected. Good and Bad build leaves of two task kinds that the constructor registers; on
 * beginning, each adds its name to the shared list and then succeeds or fails. Start packs the
 * nodes into a tree, hands it to the one Behavior and activates it, Frame moves time on, and Told
 * returns what was said since the last look. Some tests register further kinds, or edit the packed
 * arrays by hand to reach cases the builder does not make.
 */
using Game.Content;
using Quoll.BehaviorTree.Task;
using static Game.Content.TreeNode;

namespace FrameworkTests;

// This goes before the global ones.
using Quoll.BehaviorTree;

/// <summary>Trees of nodes that record when they begin, run and end.</summary>
public sealed class BehaviorTreeTests : TestWorld
{
    /// <summary>
    /// Waits in these tests last an odd multiple of half a frame, so that rounding can't shift the
    /// frame in which they end.
    /// </summary>
    private const float FrameTime = 0.1f;

    /// <summary>
    /// Static because the handlers that fill it are registered from a static method and outlive a
    /// single test. The constructor empties it for that reason.
    /// </summary>
    private static readonly List<string> told = [];

    private readonly Behavior behavior;

    public BehaviorTreeTests()
    {
        // Random orders are tested below, so the seed must be fixed for the results to repeat.
        RandomNumbers.Seed(1);
        told.Clear();
        BehaviorTreeTaskListBase.RuntimeInitialize();
        Add(9001, TaskResult.Success);
        Add(9002, TaskResult.Failed);
        behavior = new SceneObject("Tree").Add<Behavior>();
    }

    [Fact]
    public void ASelectorEndsWithTheFirstThatSucceedsAndASequenceWithTheFirstThatFails()
    {
        // "a" fails, so the selector tries the sequence. That fails at "c" and skips its last
        // child, then "d" succeeds and ends the selector.
        Start(Selector(Bad("a"), Sequence(Good("b"), Bad("c"), Good("never")), Good("d"), Good("never")));
        Frame();
        Assert.Equal("a b c d", Told());
        Frame(); // loops
        Assert.Equal("a b c d", Told());
    }

    /// <summary>
    /// The child always succeeds, so the sequence reaches "next" only if the decorator reports
    /// success. Failure and Inverter report the opposite. The 3 in Ints is the number of rounds for
    /// the Repeater.
    /// </summary>
    [Theory]
    [InlineData(TaskIds.Success, "in next")]
    [InlineData(TaskIds.Failure, "in")]
    [InlineData(TaskIds.Inverter, "in")]
    [InlineData(TaskIds.Repeater, "in in in next")]
    [InlineData(TaskIds.Succession, "in next")]
    public void DecoratorsChangeWhatComesAfter(int kind, string expected)
    {
        Start(Sequence(new TreeNode(kind, Good("in")) { Ints = [3] }, Good("next")));
        Frame();
        Assert.Equal(expected, Told());
    }

    [Fact]
    public void WaitsTakeTheirTimeAndLongerWhenTheTreeStandsStill()
    {
        Start(Sequence(Good("a"), TreeNode.Wait(0.45f, 0.45f), Good("b")));
        // Five frames of 0.1 are not enough for a wait of 0.45. After the pause a single frame is.
        Frames(5);
        Assert.Equal("a", Told());
        behavior.Pause();
        Frames(10);
        behavior.Restart();
        Frame();
        Assert.Equal("b", Told());
    }

    [Fact]
    public void ATimerEndsWhatRunsBelowIt()
    {
        // A hundred rounds with a wait in each would go on far beyond this test, so only the timer
        // can let "next" be reached. Its 0.55 are not up after five frames but are after eight.
        var again = new TreeNode(TaskIds.Repeater, Good("again"), TreeNode.Wait(0.05f, 0.05f)) { Ints = [100] };
        Start(Sequence(new TreeNode(TaskIds.Timer, again) { Floats = [0.55f, 0.55f] }, Good("next")));
        Frames(5);
        Assert.DoesNotContain("next", Told());
        Frames(3);
        Assert.Contains("next", Told());
    }

    [Fact]
    public void ChildrenSideBySideEndWithTheFirstOrWithTheLast()
    {
        // The short branch finishes first. With EndOne that ends the node and "b2" is never said;
        // with EndAll "next" has to wait for the long branch.
        Start(Sequence(Parallel(MultiTaskPolicy.EndOne), Good("next")));
        Frames(3);
        Assert.Equal("a b a2 next", Told());
        Start(Sequence(Parallel(MultiTaskPolicy.EndAll), Good("next")));
        Frames(3);
        Assert.Equal("a b a2", Told());
        Frames(3);
        Assert.Equal("b2 next", Told());

        static TreeNode Parallel(MultiTaskPolicy policy) =>
            new(23, Sequence(Good("a"), TreeNode.Wait(0.05f, 0.05f), Good("a2")), Sequence(Good("b"), TreeNode.Wait(0.35f, 0.35f), Good("b2")))
            {
                Ints = [(int)policy], Options = TaskOptionFlag.MultiThreadChild,
            };
    }

    [Fact]
    public void ANodeBesideTheOthersBreaksThemOffOnceItHasSomethingToDo()
    {
        Utility.AddTask(new TaskInfo
        {
            typeId = 9005, taskType = TaskType.Action, type = typeof(Probe),
            onBegin = static (tree, _) => tree.GetBoolVariableValue("danger") ? TaskResult.Success : TaskResult.Failed,
        });
        var flee = Sequence(Node(9005, "danger"), Good("flee"), TreeNode.Wait(0.35f, 0.35f), Good("safe"));
        // The option keeps this selector under watch while the sibling after it runs, so it can
        // take over in the middle of "work".
        var flight = new TreeNode(TaskIds.Selector, flee) { Options = TaskOptionFlag.MultiThreadLowPriority };
        var work = Sequence(Good("work"), TreeNode.Wait(0.35f, 0.35f), Good("done"));
        Start(Selector(flight, work), variables: new VariableParaemter(0, "danger", false));
        Frames(7);
        Assert.Equal("work done", Told());
        Frames(2);
        Assert.Equal("work", Told());
        // The second round of "work" is broken off before "done". Clearing the variable two frames
        // later does not stop the flight, which still goes on to "safe".
        behavior.SetVariableValue("danger", true);
        Frames(2);
        behavior.SetVariableValue("danger", false);
        Frames(10);
        Assert.Equal("flee safe work", Told());
    }

    [Theory]
    [InlineData(TaskIds.Success)]
    [InlineData(TaskIds.Failure)]
    [InlineData(TaskIds.Selector)]
    public void ANodeThatLetsTheTreeBeginAgainEndsTheFrame(int kind)
    {
        // The marked node ends the frame once it has run, and the next frame begins at the root.
        // "never" is thus out of reach whatever the node returns.
        Start(new TreeNode(TaskIds.Succession, Good("a"), new TreeNode(kind, Good("again")) { Options = TaskOptionFlag.BackToRoot }, Good("never")));
        Frame();
        Assert.Equal("a again", Told());
        Frame();
        Assert.Equal("a again", Told());
    }

    [Fact]
    public void ANodeCanRunOnceByChanceOrNotAtAll()
    {
        Start(new TreeNode(TaskIds.Succession, Good("once") with { Options = TaskOptionFlag.ExecOnce }, Good("off") with { Options = TaskOptionFlag.Inactive }, Good("on")));
        Frame();
        Assert.Equal("once on", Told());

        Start(new TreeNode(TaskIds.Succession, Good("a"), Good("b"), Good("c"), Good("d")) { Options = TaskOptionFlag.ChildRandom });
        var orders = new HashSet<string>();
        for (int i = 0; i < 20; i++)
        {
            Frame();
            string order = Told();
            // Four letters and three spaces: each child runs exactly once per round, only the
            // order changes. There are 24 possible orders, and 20 rounds must show at least five.
            Assert.Equal(7, order.Length);
            orders.Add(order);
        }
        Assert.InRange(orders.Count, 5, 20);
    }

    [Fact]
    public void TheBlackboardKeepsTypesApartAndStartsFromTheTree()
    {
        // One name is the end of another, so a look-up that compared only part of a name would mix
        // up the two values.
        var tree = Good("a").ToTree("variables", new(0, "damageStateValue", 1), new(0, "stateValue", 2), new(0, "rate", 1.5f), new(0, "isAngry", true));
        behavior.Initialize(tree);
        Assert.Equal((1, 2, 1.5f, false), (behavior.GetIntVariableValue("damageStateValue"), behavior.GetIntVariableValue("stateValue"),
            behavior.GetFloatVariableValue("rate"), behavior.GetBoolVariableValue("isAngry")));
        Assert.True(behavior.SetVariableValue("stateValue", 5));
        Assert.True(behavior.SetVariableValue("isAngry", true));
        Assert.False(behavior.SetVariableValue("stateValue", 1f));
        Assert.False(behavior.SetVariableValue("nobody", 1));
        // The tree still holds "2" after the variable became 5, so trees started from the same
        // data don't affect each other.
        Assert.Equal((5, true, "2"), (behavior.GetIntVariableValue("stateValue"), behavior.GetBoolVariableValue("isAngry"), tree.variables[1].valueStr));
    }

    [Fact]
    public void ATreeRunsOnceOrForEverAndStopsWithinAFrame()
    {
        int completed = 0;
        Start(Good("a"), ActionType.Once, () => completed++);
        Frames(3);
        Assert.Equal(("a", 1, false), (Told(), completed, behavior.isActive));

        Utility.AddTask(new TaskInfo
        {
            typeId = 9004, taskType = TaskType.Action, type = typeof(Probe),
            onBegin = static (tree, _) => { tree.Inactivate(); return TaskResult.Success; },
        });
        Start(Sequence(Good("a"), Node(9004, "stop"), Good("never")));
        Frames(3);
        Assert.Equal("a", Told());
    }

    [Fact]
    public void TreesThatWouldHangTheGameAreRefusedOrCutShort()
    {
        // An unknown kind makes Initialize refuse the whole tree, and Activate then logs an error
        // of its own. Hence two errors, in that order.
        behavior.Initialize(Node(123456, "of a later version").ToTree("later"));
        Assert.True(behavior.behaviorTreeData == null);
        behavior.Activate(ActionType.Loop);
        Assert.False(behavior.isActive);
        Assert.Collection(LoggedErrors.Take(), error => Assert.EndsWith("123456", error), error => Assert.Contains("can't be run", error));

        // A child that a condition leads to is entered again as long as the condition holds.
        var tree = Sequence(Good("a")).ToTree("circle", new VariableParaemter(0, "x", 3));
        // Remembers the end of the packed array before it grows, as the eight numbers appended
        // below start there.
        int sequence = 1 + 14, transition = tree.intArray.Length;
        tree.intArray[sequence + (int)TaskUniqParamType.TransitionTaskNum] = 1;
        tree.intArray[sequence + (int)TaskUniqParamType.TransitionTaskIndex] = transition;
        tree.stringArray = [.. tree.stringArray, "x"];
        // The string must already be appended, as its index is taken from the new length. The
        // entry at transition + 7 is the last number, 5, which x is compared with: the condition
        // holds for 3 and not for 6.
        tree.intArray = [.. tree.intArray, 0, 1, (int)VariableType.Int, tree.stringArray.Length - 1, (int)TransitionConditionType.Over, transition + 7, 0, 5];
        behavior.Initialize(tree);
        behavior.Activate(ActionType.Loop);
        Frame();
        // The child is entered over and over within this one frame until the tree gives up and
        // logs an error.
        Assert.True(told.Count > 100);
        Assert.Contains("in a circle", LoggedErrors.TakeOne());
        behavior.SetVariableValue("x", 6);
        told.Clear();
        Frame();
        Assert.InRange(told.Count, 0, 2);
    }

    private void Start(TreeNode node, ActionType type = ActionType.Loop, Action onComplete = null, params VariableParaemter[] variables)
    {
        // Clears the previous tree first, so that a test may start several. The list is emptied
        // last, so that only what the coming frames say is counted.
        behavior.Clear();
        behavior.Initialize(node.ToTree("test", variables));
        behavior.Activate(type, onComplete);
        told.Clear();
    }

    private static TreeNode Good(string name) => Node(9001, name);
    private static TreeNode Bad(string name) => Node(9002, name);
    private static TreeNode Node(int kind, string name) => new(kind) { Strings = [name] };

    private static void Add(int id, TaskResult result) => Utility.AddTask(new TaskInfo
    {
        typeId = id, taskType = TaskType.Action, type = typeof(Probe),
        onBegin = (_, parameter) =>
        {
            told.Add(parameter.GetString(0));
            return result;
        },
    });

    /// <summary>
    /// Empties the list as it reads it, so each check sees only what came after the one before.
    /// </summary>
    private static string Told()
    {
        string all = string.Join(" ", told);
        told.Clear();
        return all;
    }

    private static void Frame() => Runtime.Frame(FrameTime);

    /// <summary>
    /// Hides the inherited method so that these tests step by FrameTime.
    /// </summary>
    private static new void Frames(int count)
    {
        for (int i = 0; i < count; i++) Frame();
    }

    /// <summary>
    /// Has no behavior of its own: a TaskInfo needs a type, and its onBegin does the work.
    /// </summary>
    private sealed class Probe : TaskBase;
}
