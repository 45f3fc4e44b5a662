namespace Game;

/// <summary>A timer for pages with a list that other players change. It says when the page should fetch the list again.</summary>
public sealed class Renewal(PageBase page)
{
    private const float Interval = 5;

    private float time;

    /// <summary>To be asked each frame. Nothing is due while the page changes, or lies below another one.</summary>
    public bool IsDue(bool isHeld = false)
    {
        bool isInSight = !isHeld && page.isQuiet && page.hierarchyData is { } place && place == place.context.hierarchy.last;
        time = isInSight ? time + Time.Delta : 0;
        if (time < Interval) return false;
        Restart();
        return true;
    }

    public void Restart() => time = 0;
}
