namespace Engine;

/// <summary>Part of a page that needs the upper edge of the screen for itself: while this is enabled, toasts stand at the lower edge.</summary>
public sealed partial class LowToasts : Component
{
    internal static bool IsWanted { get; private set; }

    protected internal override void OnEnabled() => IsWanted = true;
    protected internal override void OnDisabled() => IsWanted = false;
}
