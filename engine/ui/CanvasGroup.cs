namespace Engine;

/// <summary>Sets alpha, interactability and pointer blocking for its object and everything below.</summary>
public sealed partial class CanvasGroup : Component
{
    [Saved] private float alpha = 1;
    [Saved] private bool interactable = true, blocksRaycasts = true, ignoresParents;

    /// <summary>Multiplied by the alphas of the groups above.</summary>
    public float Alpha { get => alpha; set => Set(ref alpha, value); }

    /// <summary>When off, controls act as if they were switched off.</summary>
    public bool Interactable { get => interactable; set => Set(ref interactable, value); }

    /// <summary>When off, pointers pass through. Independent of alpha.</summary>
    public bool BlocksRaycasts { get => blocksRaycasts; set => Set(ref blocksRaycasts, value); }

    /// <summary>Ignores the groups above.</summary>
    public bool IgnoresParents { get => ignoresParents; set => Set(ref ignoresParents, value); }

    /// <summary>Whether the groups from here up let controls react.</summary>
    public static bool IsInteractable(Transform? from)
    {
        for (; from is not null; from = from.Parent)
            foreach (var component in from.Owner.Components)
            {
                if (component is not CanvasGroup { EnabledFlag: true, Doomed: false } group) continue;
                if (!group.interactable) return false;
                if (group.ignoresParents) return true;
            }
        return true;
    }

    /// <summary>The alphas of all groups from an object upwards, multiplied.</summary>
    public static float AlphaAt(Transform? from)
    {
        float alpha = 1;
        for (; from is not null; from = from.Parent)
            foreach (var component in from.Owner.Components)
            {
                if (component is not CanvasGroup { Running: true } group) continue;
                alpha *= group.alpha;
                if (group.ignoresParents) return alpha;
            }
        return alpha;
    }

    protected internal override void OnEnabled() => Changed();
    protected internal override void OnDisabled() => Changed();

    private void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        if (Running) Changed();
    }

    private void Changed()
    {
        Canvas.TreeChanged(Transform);
        UIComponent.Tell(Owner, below: true, static component => component.OnCanvasGroupChanged());
    }
}
