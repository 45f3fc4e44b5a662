namespace Engine;

/// <summary>A moment of a track that its target is told of. Subclasses carry what there is to tell.</summary>
public abstract partial class Marker : DataAsset
{
    /// <summary>Seconds.</summary>
    [Saved] public float Time;

    /// <summary>Tells kinds of notifications apart; see <see cref="PropertyId"/>.</summary>
    public virtual int NotificationId => 0;
}

/// <summary>A marker that is no more than its name.</summary>
public sealed partial class SignalEmitter : Marker { }

/// <summary>Gets the markers of the tracks that are bound to it or to its object.</summary>
public interface INotificationReceiver
{
    void OnNotify(Director origin, Marker notification, object? context);
}

/// <summary>A track that has markers only.</summary>
public partial class SignalTrack : TimelineTrack { }
