namespace Harness;

/// <summary>A canvas of the game with the shared tweens of buttons, whose page events end up in <see cref="Events"/>.</summary>
public sealed class UIWorld : TestWorld, PageEvent.IReceiver
{
    public readonly List<string> Events = [];

    public readonly SceneObject Root;

    public UIWorld()
    {
        // One unit is one pixel.
        UIUtility.screenSize = Screen.Size;
        new SceneObject("UI").Add<UISystemManager>();
        var tweens = new SceneObject("Tweens");
        AddTween(tweens, "ButtonDown1", 1, 0.5f);
        AddTween(tweens, "ButtonUp1", 0.5f, 1);
        tweens.Add<UITweenManager>();

        Root = new SceneObject("Root", new UITransform());
        Root.Add<Receiver>().World = this;
        UISystemManager.instance.AttachUI(Root, 2, true);
        ((UITransform)Root.Transform).Fill();
        Runtime.Frame();
    }

    /// <summary>Adds an object that takes pointers, with its centre at a point of the screen.</summary>
    public T Add<T>(float x, float y, float width = 100, float height = 100, Transform parent = null) where T : Component, new()
    {
        var thing = new SceneObject(typeof(T).Name, new UITransform());
        thing.Transform.SetParent(parent ?? Root.Transform, keepWorld: false);
        var rect = (UITransform)thing.Transform;
        rect.AnchorMin = rect.AnchorMax = parent == null ? Vector2.Zero : new Vector2(0.5f);
        rect.Size = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        if (parent == null) thing.Add<GraphicRaycastHitbox>();
        return thing.Add<T>();
    }

    /// <summary>Builds something that has to be complete before it comes to life, as if it came from a template.</summary>
    public T Build<T>(float x, float y, float width, float height, Action<T> build) where T : Component, new()
    {
        Root.ActiveSelf = false;
        var built = Add<T>(x, y, width, height);
        build(built);
        Root.ActiveSelf = true;
        return built;
    }

    public void OnReceive(PageEvent ev) => Events.Add(ev.id == 0 ? ev.name : $"{ev.name}:{ev.id}");

    /// <summary>The events since the last call.</summary>
    public string Told()
    {
        string told = string.Join(" ", Events);
        Events.Clear();
        return told;
    }

    private static void AddTween(SceneObject owner, string name, float from, float to)
    {
        var group = owner.Add<TweenGroup>();
        group.groupName = name;
        group.tweenArray = [new TweenAction(TweenAction.ActionType.LocalScale) { from = new Vector3(from), to = new Vector3(to), duration = 0.1f }];
    }

    private sealed class Receiver : Component, PageEvent.IReceiver
    {
        public UIWorld World;

        public void OnReceive(PageEvent ev) => World.OnReceive(ev);
    }
}
