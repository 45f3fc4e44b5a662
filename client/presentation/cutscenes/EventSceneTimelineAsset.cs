namespace CustomTimeline;

/// <summary>A cutscene of the match: its tracks, where it takes place, and the objects that exist only in it.</summary>
public sealed partial class EventSceneTimelineAsset : TimelineAsset
{
    [Saved] public SerializedLocation location = new();
    [Saved] public Reference[] references = [];
    [Saved] public ExposedReferenceOfPath[] exposedReferences = [];
    [Saved] public DirectorWrap wrapMode = DirectorWrap.None;

    /// <summary>An object of the cutscene. Tracks know it by its place in the list.</summary>
    [Saved]
    public partial struct Reference()
    {
        public SceneObject objectTemplate;
        public SerializedLocation location = new();
    }
}

/// <summary>Gives a name to an object below the cutscene, by which its clips find it.</summary>
[Saved]
public partial struct ExposedReferenceOfPath()
{
    public string propertyName = "", objectPath = "";
}
