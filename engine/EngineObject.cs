using System.Threading;

namespace Engine;

/// <summary>
/// Base of scene objects, components and assets. A destroyed one equals null in every test with == and !=,
/// while Equals and GetHashCode go on telling its identity, so that collections still find it.
/// </summary>
[CreatedByName]
public abstract partial class EngineObject
{
    [SurvivesReset] private static int lastId;

    internal bool Gone;

    /// <summary>Marked for destruction at the end of the frame.</summary>
    internal bool Doomed;

    /// <summary>Comes with the program: content refers to it by its name and class. See <see cref="Engine.BuiltIn"/>.</summary>
    internal bool IsBuiltIn;

    /// <summary>The copy made of this object by the copy operation numbered <see cref="CopyStamp"/>.</summary>
    internal EngineObject? CopyOfThis;
    internal int CopyStamp;

    /// <summary>Unique for the run of the program, never 0.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>
    /// True for anything that is neither null nor a destroyed engine object. For references typed as interface,
    /// object or type parameter, on which == sees only identity.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] object? value) =>
        value is EngineObject engineObject ? !engineObject.Gone : value is not null;

    /// <summary>Destroys at the end of the frame. Null and destroyed objects are ignored.</summary>
    public static void Destroy(EngineObject? target) => Destruction.Later(target);

    /// <summary>Destroys before the call returns: the hooks of removal run inside it.</summary>
    public static void DestroyNow(EngineObject? target) => Destruction.Now(target);

    /// <summary>
    /// Copies a template, a live object or an asset. Of a scene object or component the whole hierarchy is copied,
    /// with the references inside it pointing to the copies; it keeps its local placement under
    /// <paramref name="parent"/>, or stands at the root of the active scene.
    /// </summary>
    public static T Copy<T>(T original, Transform? parent = null) where T : EngineObject => Copier.Copy(original, parent);

    /// <summary>Takes over the saved fields of <paramref name="from"/>, an object of the same class.</summary>
    protected internal virtual void CopySaved(EngineObject from, Copier copier) { }

    /// <summary>
    /// Gives the saved fields to a bundle that is being written. The generator overrides this and
    /// <see cref="ReadSaved"/> from the [Saved] marks.
    /// </summary>
    protected internal virtual void WriteSaved(SavedWriter writer) { }

    protected internal virtual void ReadSaved(SavedReader reader) { }

    /// <summary>Called before the object is stored, so that a class can write its present state into its saved fields.</summary>
    protected internal virtual void BeforeSave() { }

    /// <summary>
    /// Work that a loaded object would otherwise do when first used, such as decoding. Runs on any thread before a
    /// load request ends, so it may touch nothing but the object itself.
    /// </summary>
    protected internal virtual void Prepare() { }

    /// <summary>Frees what the object holds outside managed memory. Runs once, when it is destroyed.</summary>
    protected internal virtual void Release() { }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        if (b is null) return a is null || a.Gone;
        return a is null ? b.Gone : ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);
    public sealed override int GetHashCode() => Id;
    public override string ToString() => $"{Name} ({GetType().Name})";
}
