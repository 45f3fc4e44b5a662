namespace Engine;

/// <summary>
/// Place, turn and size of a scene object relative to its parent. World: y up, forward +z, right +x, left-handed,
/// angles in degrees, turned about z first, then x, then y.
/// </summary>
public partial class Transform : Component
{
    private readonly List<Transform> children = [];
    private Transform? parent;
    private bool stale = true;
    private Matrix4x4 localToWorld;
    private Quaternion worldRotation;

    [Saved] private Vector3 localPosition;
    [Saved] private Quaternion localRotation = Quaternion.Identity;
    [Saved] private Vector3 localScale = Vector3.One;

    /// <summary>Set by a subclass that must compute the local position again.</summary>
    protected bool LocalStale { get; set; }

    public Vector3 LocalPosition
    {
        get
        {
            if (LocalStale) ResolveLocal();
            return localPosition;
        }
        set
        {
            if (value == localPosition && !LocalStale) return;
            localPosition = value;
            MarkStale();
            OnLocalPositionSet();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            // All-zero or broken rotations must not spread through the tree.
            float length = value.Length();
            localRotation = length > 1e-6f && float.IsFinite(length) ? value * (1 / length) : Quaternion.Identity;
            MarkStale();
        }
    }

    public Vector3 LocalEuler
    {
        get => Rotation3.ToEuler(localRotation);
        set => LocalRotation = Rotation3.Euler(value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkStale();
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent is null ? value : Vector3.Transform(value, parent.WorldToLocal);
    }

    public Quaternion Rotation
    {
        get
        {
            if (stale) Refresh();
            return worldRotation;
        }
        set => LocalRotation = parent is null ? value : Quaternion.Conjugate(parent.Rotation) * value;
    }

    public Vector3 Euler
    {
        get => Rotation3.ToEuler(Rotation);
        set => Rotation = Rotation3.Euler(value);
    }

    public Vector3 WorldScale => parent is null ? localScale : parent.WorldScale * localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (stale) Refresh();
            return localToWorld;
        }
    }

    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : default;

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, LocalToWorld);
    public Vector3 ToLocal(Vector3 worldPoint) => Vector3.Transform(worldPoint, WorldToLocal);
    /// <summary>Into world axes, without scale.</summary>
    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);
    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Rotation));

    public void LookAt(Vector3 target) => LookAt(target, Vector3.UnitY);
    public void LookAt(Vector3 target, Vector3 up) => Rotation = Rotation3.Look(target - Position, up);

    /// <summary>Turns about a world axis through the object.</summary>
    public void Rotate(Vector3 axis, float degrees) => Rotation = Rotation3.AngleAxis(degrees, axis) * Rotation;

    // The tree

    public Transform? Parent
    {
        get => parent;
        set => SetParent(value, keepWorld: true);
    }

    public Transform Root => parent is null ? this : parent.Root;
    public int ChildCount => children.Count;
    public Transform Child(int index) => children[index];

    public int SiblingIndex
    {
        get => parent is null ? Scenes.IndexOfRoot(Owner) : parent.children.IndexOf(this);
        set
        {
            if (parent is null) Scenes.MoveRoot(Owner, value);
            else if (parent.children.Remove(this)) parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            OnOrderChanged();
        }
    }

    public void SetAsFirst() => SiblingIndex = 0;
    public void SetAsLast() => SiblingIndex = int.MaxValue;

    /// <summary>A child by name, or one further down by a path as in "models/hull". Inactive ones count.</summary>
    public Transform? FindChild(string path)
    {
        int slash = path.IndexOf('/');
        string name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (child.Owner.Name != name) continue;
            return slash < 0 ? child : child.FindChild(path[(slash + 1)..]);
        }
        return null;
    }

    public bool IsUnder(Transform ancestor)
    {
        for (Transform? at = this; at is not null; at = at.parent)
            if (ReferenceEquals(at, ancestor)) return true;
        return false;
    }

    /// <summary>Changes the parent and keeps either the local values or the place in the world.</summary>
    public void SetParent(Transform? newParent, bool keepWorld)
    {
        if (newParent == null) newParent = null;
        if (ReferenceEquals(parent, newParent) || Gone) return;
        if (newParent is not null && newParent.IsUnder(this))
        {
            Log.Error("An object can't be put under itself.", this);
            return;
        }
        OnBeforeParentChange();
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        if (parent is not null) parent.children.Remove(this);
        else if (Owner.InScene) Scenes.RemoveRoot(Owner);
        parent = newParent;
        if (newParent is not null) newParent.children.Add(this);
        else if (Owner.InScene) Scenes.AddRoot(Owner);
        MarkStale();
        OnParentRectChanged();
        if (keepWorld)
        {
            var above = parent is null ? Vector3.One : parent.WorldScale;
            Position = position;
            Rotation = rotation;
            LocalScale = new Vector3(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
        }
        if (newParent is not null && newParent.Owner.InScene && !Owner.InScene) Owner.EnterScene();
        else Owner.RefreshActive();
        LifeCycle.ParentChanged(Owner);
    }

    /// <summary>The saved local position is about to be read, and <see cref="LocalStale"/> is set.</summary>
    protected virtual void ResolveLocal() => LocalStale = false;

    /// <summary>For subclasses that store the position in a second form.</summary>
    protected virtual void OnLocalPositionSet() { }

    /// <summary>The object got another parent, or its parent another size.</summary>
    protected internal virtual void OnParentRectChanged() { }

    protected virtual void OnBeforeParentChange() { }
    /// <summary>The order among its siblings changed, or it was removed from them.</summary>
    protected virtual void OnOrderChanged() { }

    /// <summary>Writes the local position that <see cref="ResolveLocal"/> found.</summary>
    protected void SetResolvedPosition(Vector3 position)
    {
        LocalStale = false;
        localPosition = position;
    }

    /// <summary>Marks the world matrices of this object and those below it for recalculation.</summary>
    protected void MarkStale()
    {
        if (stale) return;
        stale = true;
        MoveCount++;
        MovedInto?.Add(this);
        foreach (var child in children) child.MarkStale();
    }

    /// <summary>Changes whenever the object may have moved since its matrix was last read.</summary>
    internal int MoveCount { get; private set; }

    /// <summary>A list that this transform adds itself to when it moves; once, until its matrix is read again.</summary>
    internal List<Transform>? MovedInto;

    internal void LeaveChildrenOfParent()
    {
        if (parent is not null && parent.children.Remove(this)) OnOrderChanged();
    }

    internal void JoinWhileCopying(Transform newParent)
    {
        parent = newParent;
        newParent.children.Add(this);
    }

    internal void TakeOver(Transform old)
    {
        localPosition = old.LocalPosition;
        localRotation = old.localRotation;
        localScale = old.localScale;
        parent = old.parent;
        if (parent is not null) parent.children[parent.children.IndexOf(old)] = this;
        foreach (var child in old.children) child.parent = this;
        children.AddRange(old.children);
        old.children.Clear();
        (MovedInto, old.MovedInto) = (old.MovedInto, null);
        MovedInto?.Add(this);
        OnLocalPositionSet();
        foreach (var child in children)
        {
            child.MarkStale();
            child.OnParentRectChanged();
        }
    }

    private void Refresh()
    {
        var local = Matrix4x4.CreateFromQuaternion(localRotation);
        local.M11 *= localScale.X;
        local.M12 *= localScale.X;
        local.M13 *= localScale.X;
        local.M21 *= localScale.Y;
        local.M22 *= localScale.Y;
        local.M23 *= localScale.Y;
        local.M31 *= localScale.Z;
        local.M32 *= localScale.Z;
        local.M33 *= localScale.Z;
        local.Translation = LocalPosition;
        if (parent is null)
        {
            localToWorld = local;
            worldRotation = localRotation;
        }
        else
        {
            localToWorld = local * parent.LocalToWorld;
            worldRotation = parent.Rotation * localRotation;
        }
        stale = false;
    }

    private static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
}
