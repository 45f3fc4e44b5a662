/*
 * Checks that InstantiateManager spreads the making of copies over frames by weight, and that
 * TemplateLinker keeps its copy asleep until it is activated. The constructor builds a master,
 * which asks for copies, and a template with one child. Request appends a name to a shared string
 * when its callback runs, and Frame returns the names that came up during one frame, so the tests
 * read off which copies were made when, and in which order.
 */
namespace FrameworkTests;

public sealed class InstantiateTests : TestWorld
{
    private readonly SceneObject master, template;
    private string made = "";

    /// <summary>
    /// Counts how often OnCreate runs. The count is static and outlives a test, so the constructor
    /// sets it back to zero.
    /// </summary>
    private sealed class Woken : Component
    {
        public static int Count;
        protected override void OnCreate() => Count++;
    }

    public InstantiateTests()
    {
        Woken.Count = 0;
        master = new SceneObject("master");
        // Objects built while this is set don't run OnCreate. The switch is static and must be
        // turned off again before ordinary objects are made.
        SceneObject.MakeTemplates = true;
        template = new SceneObject("template") { Layer = 3 };
        template.Add<Woken>();
        new SceneObject("below").Transform.SetParent(template.Transform, keepWorld: false);
        SceneObject.MakeTemplates = false;
    }

    private void Request(string name, float weight = -1, bool isImmediate = false) =>
        InstantiateManager.Request(master, template, () => made += name, master.Transform, weight: weight, isImmediate: isImmediate);

    private string Frame()
    {
        made = "";
        Runtime.Frame();
        return made;
    }

    [Fact]
    public void AFrameMakesWhatItCanAfford()
    {
        var manager = master.Add<InstantiateManager>();
        // With the default weight two requests fit into a frame, and the third waits.
        foreach (char name in "abc") Request(name.ToString());
        Assert.Equal(("ab", true), (Frame(), manager.isRequesting));
        Assert.Equal(("c", false), (Frame(), manager.isRequesting));

        // A frame affords a total weight of 1, so ten of 0.1 fit and the eleventh waits.
        for (int i = 0; i < 11; i++) Request("x", 0.1f);
        Assert.Equal("xxxxxxxxxx", Frame());
        Assert.Equal("x", Frame());

        // 0.6 + 0.3 fits, another 0.3 doesn't. The weightless d would fit, but waits behind c: the
        // order is kept.
        Request("a", 0.6f);
        Request("b", 0.3f);
        Request("c", 0.3f);
        Request("d", 0);
        Assert.Equal("ab", Frame());
        Assert.Equal("cd", Frame());
    }

    [Fact]
    public void ARequestHeavierThanAFrameHoldsNobodyUp()
    {
        master.Add<InstantiateManager>();
        Request("a", 0.1f);
        // Too heavy for any frame, so it is made when it comes first in one, and uses that frame
        // up: even the weightless c waits.
        Request("b", 5);
        Request("c", 0);
        Assert.Equal("a", Frame());
        Assert.Equal("b", Frame());
        Assert.Equal("c", Frame());
    }

    [Fact]
    public void WithoutAManagerAtWorkTheCopyIsMadeAtOnce()
    {
        Request("a");
        Assert.Equal("a", made);
        var manager = master.Add<InstantiateManager>();
        // Goes into the queue, and as no frame runs, b is missing from "acd".
        Request("b");
        Request("c", isImmediate: true);
        manager.Enabled = false;
        Request("d");
        Assert.Equal("acd", made);
        Assert.Null(InstantiateManager.current);
    }

    [Fact]
    public void NothingIsMadeForThoseWhoAreGone()
    {
        master.Add<InstantiateManager>();
        var gone = new SceneObject("gone");
        InstantiateManager.Request(gone, template, () => made += "gone");
        Request("a");
        // The asker is destroyed while its request still waits, so its callback must not run.
        EngineObject.DestroyNow(gone);
        Assert.Equal("a", Frame());
        Assert.Equal(1, master.Transform.ChildCount);
    }

    [Fact]
    public void ACallbackFindsItsCopyAlsoAfterOneOfItsOwn()
    {
        SceneObject copy = null, inner = null;
        InstantiateManager.Request(master, template, () =>
        {
            InstantiateManager.Request(master, template, () => inner = InstantiateManager.current.instantiatedSceneObject);
            // Read after the inner request on purpose: by then the manager must point to the outer
            // copy again.
            copy = InstantiateManager.current.instantiatedSceneObject;
        }, layer: 7);
        Assert.True(copy != null);
        Assert.True(inner != null);
        Assert.NotEqual(inner, copy);
        Assert.True(copy.Transform.Parent == null);
        // Layer 7 reaches the copy and its child; without a given layer the copy keeps the
        // template's 3.
        Assert.Equal((7, 7, 3), (copy.Layer, copy.Transform.Child(0).Owner.Layer, inner.Layer));

        // The template may also be a component.
        InstantiateManager.Request(master, template.Get<Woken>(), () =>
        {
            Assert.IsType<Woken>(InstantiateManager.current.instantiatedObject);
            Assert.Null(InstantiateManager.current.instantiatedSceneObject);
        }, layer: 7);
    }

    [Fact]
    public void ALinkedTemplateSleepsUntilItIsNeeded()
    {
        master.Add<InstantiateManager>();
        Runtime.Frame();
        SceneObject.MakeTemplates = true;
        var holder = new SceneObject("holder") { Layer = 5 };
        var linker = holder.Add<TemplateLinker>();
        linker.templateObject = template;
        linker.keepInactive = true;
        linker.needSetLayer = true;
        SceneObject.MakeTemplates = false;

        linker = InstantiateUtility.Instantiate(linker);
        // Null, because the copy is still waiting for its frame.
        Assert.Null(linker.ActivateInstantiatedObject());
        Runtime.Frame();
        var copy = linker.instantiatedObject;
        // The layer comes from the holder, and OnCreate hasn't run.
        Assert.Equal((5, false, 0), (copy.Layer, copy.Active, Woken.Count));
        Assert.Equal(InactiveObject.transform, copy.Transform.Parent);
        Assert.Equal(copy, linker.ActivateInstantiatedObject());
        Assert.Equal((true, 1), (copy.Active, Woken.Count));
        copy.Transform.SetParent(master.Transform, keepWorld: false);
        // A second activation must leave the copy where its user has put it.
        linker.ActivateInstantiatedObject();
        Assert.Equal(master.Transform, copy.Transform.Parent);

        InactiveObject.Inactivate(copy);
        Assert.False(copy.Active);
        SingletonBase.DeleteAll();
        Runtime.Frame();
        // The variable was never cleared, so this comparison tells that the object is destroyed.
        Assert.True(copy == null);
        Assert.True(linker != null);
    }
}
