using EventInfo = Quoll.ProceduralEventData.EventInfo;

namespace Game.Content;

/// <summary>Events at moments of a motion. Times count from the beginning of its clip.</summary>
public static class MotionEvents
{
    /// <summary>
    /// The events of a state. Its name begins with that of its layer and a dot, unless it belongs to the base layer.
    /// </summary>
    public static AnimEventData.StateInfo On(string state, params EventInfo[] events) => new() { name = state, eventInfos = events };

    /// <summary>
    /// Hits everything inside an upright capsule at a place in the character's own space. A swing that takes longer than a moment
    /// strikes several times; everything is hit once.
    /// </summary>
    /// <param name="lean">In degrees to the side: at 90 the capsule lies across.</param>
    public static EventInfo Strike(float time, Vector3 place, float radius, float height = 1, float lean = 0) => new()
    {
        name = nameof(ProceduralEventFormat.ID.EVENT_COLLIDER),
        time = time,
        intParams = [0],
        floatParams = [place.X, place.Y, place.Z, radius, height, 0, 0, lean],
    };

    public static EventInfo Sound(float time, SOUND_ID id) => new()
    {
        name = nameof(ProceduralEventFormat.ID.SOUND_SE),
        time = time,
        intParams = [(int)id],
    };

    /// <summary>Shows a face from the beginning of the motion.</summary>
    public static EventInfo Face(int state) => new()
    {
        name = nameof(ProceduralEventFormat.ID.FACE_CHANGE),
        time = ProceduralEventData.firstFrameTime,
        intParams = [state],
    };
}
