namespace Game;

/// <summary>The kinds of events that motions of this game carry.</summary>
public class ProceduralEventFormat : ProceduralEventFormatBase
{
    public enum ID { EVENT_COLLIDER, SHOT_BULLET, FACE_CHANGE, SOUND_SE }

    /// <summary>Before any event data is initialised: until then only event colliders are known.</summary>
    public static void InitializeID() => SetFormatEnumType(typeof(ID));
}
