namespace Engine;

/// <summary>Finds the objects under a pointer. The event system asks all enabled ones.</summary>
public abstract partial class Raycaster : UIComponent
{
    private static List<Raycaster> all = [];

    public static IReadOnlyList<Raycaster> All => all;

    /// <summary>The camera through which the pointer's place is read; null when the screen itself is meant.</summary>
    public abstract Camera? EventCamera { get; }

    /// <summary>Decides between raycasters whose cameras have the same depth; higher comes first.</summary>
    public virtual int Priority => 0;

    /// <summary>Adds the objects under the pointer, topmost first.</summary>
    public abstract void Raycast(PointerData pointer, List<PointerHit> hits);

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);
}
