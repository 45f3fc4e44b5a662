namespace Engine;

/// <summary>
/// A named thing in a scene: a transform, further components, and the objects under it. One that belongs to no
/// scene is a template: it can be changed and copied, but none of its hooks run.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    internal readonly List<Component> Components = [];

    /// <summary>Some component wants to know before cameras draw this object.</summary>
    internal bool HasRenderHooks;

    private bool activeSelf = true, inScene;
    private int layer;

    /// <summary>While true, new objects are templates. Set while content is built.</summary>
    [ThreadStatic] public static bool MakeTemplates;

    /// <summary>An empty object at the root of the active scene; <paramref name="transform"/> defaults to a plain one.</summary>
    public SceneObject(string name = "", Transform? transform = null)
    {
        Name = name;
        Attach(transform ?? new Transform());
        if (MakeTemplates) return;
        Enter(null);
    }

    // For copies: in no scene until they enter one.
    internal SceneObject(SceneObject from)
    {
        Name = from.Name;
        Tag = from.Tag;
        layer = from.layer;
        activeSelf = from.activeSelf;
        Attach((Transform)Activator.CreateInstance(from.Transform.GetType())!);
    }

    public Transform Transform => (Transform)Components[0];
    public string Tag { get; set; } = "";

    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value) return;
            layer = value;
            Transform.MovedInto?.Add(Transform);
        }
    }

    /// <summary>Stays when another scene replaces the loaded ones. Counts on root objects.</summary>
    public bool SurvivesLoads { get; set; }

    /// <summary>Part of a running scene, not a template.</summary>
    public bool InScene => inScene;

    /// <summary>The object and all its parents are active, in a running scene.</summary>
    public bool Active { get; private set; }

    /// <summary>The object's own switch. Hooks of all that changes with it run inside the assignment.</summary>
    public bool ActiveSelf
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || Gone) return;
            activeSelf = value;
            RefreshActive();
        }
    }

    public int ComponentCount => Components.Count;
    public Component ComponentAt(int index) => Components[index];

    public T Add<T>() where T : Component, new() => (T)Add(new T());
    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public T? Get<T>() where T : class
    {
        for (int i = 0; i < Components.Count; i++)
            if (Components[i] is T found && !Components[i].Doomed) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in Components)
            if (type.IsInstanceOfType(component) && !component.Doomed) return component;
        return null;
    }

    /// <summary>The first on this object or below it, depth first; inactive objects are skipped unless asked for.</summary>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !VisiblyActive) return null;
        if (Get<T>() is { } own) return own;
        var transform = Transform;
        for (int i = 0; i < transform.ChildCount; i++)
            if (transform.Child(i).Owner.GetInChildren<T>(inactiveToo) is { } found) return found;
        return null;
    }

    public T? GetInParents<T>(bool inactiveToo = false) where T : class
    {
        for (Transform? at = Transform; at is not null; at = at.Parent)
            if ((inactiveToo || at.Owner.VisiblyActive) && at.Owner.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All on this object, in the order they were added. The list is cleared first.</summary>
    public void GetAll<T>(List<T> found) where T : class
    {
        found.Clear();
        Collect(found);
    }

    /// <summary>All on this object and below it, objects before their children, children in order.</summary>
    public void GetAllInChildren<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        found.Clear();
        CollectTree(found, inactiveToo);
    }

    public void GetAllInParents<T>(List<T> found) where T : class
    {
        found.Clear();
        for (Transform? at = Transform; at is not null; at = at.Parent)
            if (at.Owner.VisiblyActive) at.Owner.Collect(found);
    }

    /// <summary>
    /// Calls the public method of that name on every component that has one, with the argument or without. False when
    /// none has.
    /// </summary>
    public bool Send(string method, object? argument = null) => Messages.Send(this, method, argument);

    /// <summary>Sets the layer of this object and of everything below it.</summary>
    public void SetLayerDeep(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.Child(i).Owner.SetLayerDeep(layer);
    }

    /// <summary>The first active object of that name in the loaded scenes.</summary>
    public static SceneObject? Find(string name) => Scenes.Find(name, static (o, name) => o.Name == name);

    public static SceneObject? FindByTag(string tag) => Scenes.Find(tag, static (o, tag) => o.Tag == tag);

    // Templates are never active, so only their own switches count.
    private bool VisiblyActive => inScene ? Active : activeSelf;

    private void Collect<T>(List<T> found) where T : class
    {
        for (int i = 0; i < Components.Count; i++)
            if (Components[i] is T component && !Components[i].Doomed) found.Add(component);
    }

    private void CollectTree<T>(List<T> found, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !VisiblyActive) return;
        Collect(found);
        for (int i = 0; i < Transform.ChildCount; i++) Transform.Child(i).Owner.CollectTree(found, inactiveToo);
    }

    internal void Attach(Component component)
    {
        component.Owner = this;
        Components.Add(component);
        HasRenderHooks |= component.Hooks.BeforeRender;
        component.OnAttached();
    }

    private Component Add(Component component)
    {
        if (component is Transform transform) ReplaceTransform(transform);
        else Attach(component);
        if (Active) LifeCycle.Wake(component);
        return component;
    }

    /// <summary>Exchanges the transform for one of another class; children and placement stay.</summary>
    internal void ReplaceTransform(Transform replacement)
    {
        var old = Transform;
        if (old.GetType() == replacement.GetType()) return;
        replacement.Owner = this;
        Components[0] = replacement;
        replacement.TakeOver(old);
        old.Gone = true;
    }

    /// <summary>Puts a new or copied object into the running scenes and wakes it.</summary>
    internal void Enter(Transform? parent)
    {
        if (parent != null)
        {
            Transform.SetParent(parent, keepWorld: false);
            return;
        }
        Scenes.AddRoot(this);
        EnterScene();
    }

    internal void EnterScene()
    {
        MarkInScene();
        RefreshActive();
    }

    /// <summary>Updates the active state of this object and those below it.</summary>
    internal void RefreshActive()
    {
        if (!inScene) return;
        bool active = activeSelf && (Transform.Parent is null || Transform.Parent.Owner.Active);
        if (active != Active) LifeCycle.Change(this, active);
    }

    internal void RefreshRunning(Component component)
    {
        if (Active) LifeCycle.Refresh(component);
    }

    internal void SetActiveFlags(bool active, List<Component> changed)
    {
        if (Active == active) return;
        Active = active;
        changed.AddRange(Components);
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.Child(i).Owner;
            if (child.activeSelf) child.SetActiveFlags(active, changed);
        }
    }

    /// <summary>Removes the object and all below it, now.</summary>
    internal void Remove()
    {
        if (Gone) return;
        Transform.LeaveChildrenOfParent();
        LifeCycle.Remove(this);
        if (Transform.Parent is null) Scenes.RemoveRoot(this);
    }

    internal void Remove(Component component)
    {
        if (component.Gone) return;
        LifeCycle.Remove(component);
        Components.Remove(component);
    }

    private void MarkInScene()
    {
        inScene = true;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.Child(i).Owner.MarkInScene();
    }
}
