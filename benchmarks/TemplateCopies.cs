/*
 * Builds a template of 100 linked objects once and measures copying it, inactive or active. Both
 * benchmarks go through Copy, which sets the template's state, copies it, runs a frame if it is
 * active, and destroys the copy at once so that the scene doesn't grow.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>
/// Copying a template of 100 objects into the scene; the aim is under 150 µs. Destroying the copy is measured along
/// with it, and of an active one its hooks and its first frame.
/// </summary>
[MemoryDiagnoser]
public partial class TemplateCopies
{
    public partial class Part : Component
    {
        [Saved] public float Speed = 1;
        [Saved] public string Label = "part";
        [Saved] public Color Tint = Color.White;
        [Saved] public Part Next;
        [Saved] public Transform[] Points = [];
        public int Created;

        protected override void OnCreate() => Created++;
    }

    private SceneObject template;

    [GlobalSetup]
    public void Setup()
    {
        Runtime.Reset();
        template = MakeTemplate();
    }

    public static SceneObject MakeTemplate()
    {
        // A static switch that affects each object made until it is turned off again below, so
        // nothing else should be created in between.
        SceneObject.MakeTemplates = true;
        var template = new SceneObject("root");
        var before = template.Add<Part>();
        for (int i = 1; i < 100; i++)
        {
            var child = new SceneObject("child " + i);
            // Objects 1, 11, 21 and so on hang on the root, the others on the one before: nine
            // chains of ten and one of nine.
            child.Transform.SetParent(i % 10 == 1 ? template.Transform : before.Transform, keepWorld: false);
            child.Transform.LocalPosition = new Vector3(i, 0, 0);
            var part = child.Add<Part>();
            // These references stay within the tree, so the copy has links between its own objects
            // to deal with.
            part.Next = before;
            part.Points = [before.Transform, child.Transform];
            before = part;
        }
        SceneObject.MakeTemplates = false;
        return template;
    }

    [Benchmark]
    public SceneObject CopyInactive() => Copy(false);

    [Benchmark]
    public SceneObject CopyActive() => Copy(true);

    private SceneObject Copy(bool active)
    {
        // Set on each call, as both benchmarks share the template.
        template.ActiveSelf = active;
        var copy = EngineObject.Copy(template);
        if (active) Runtime.Frame();
        EngineObject.DestroyNow(copy);
        return copy;
    }
}
