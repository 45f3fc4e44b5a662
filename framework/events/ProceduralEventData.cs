namespace Quoll;

/// <summary>Events of motions or timelines as content wrote them, and the assets that they name.</summary>
public abstract partial class ProceduralEventData : DataAsset
{
    /// <summary>Time of an event that runs when the motion begins, before all others.</summary>
    public const float firstFrameTime = float.MinValue;

    /// <summary>Time of an event that runs when the motion ends or another takes its place.</summary>
    public const float lastFrameTime = float.MaxValue;

    [Saved] public ObjectData[] objectDatas = [];

    /// <summary>Arrays of parameters. Assets are named in that of the texts.</summary>
    public enum SaveType { none = -1, intType, floatType, stringType, objectType }

    public virtual void Initialize() { }

    public virtual void InitializeProceduralInfos(ProceduralInfo[] infos)
    {
        foreach (var info in infos)
        {
            info.Initialize();
            foreach (var eventInfo in info.eventInfos) eventInfo?.Initialize();
        }
    }

    public EngineObject GetObject(string name)
    {
        foreach (var data in objectDatas)
            if (data.name == name) return data.obj;
        return null;
    }

    /// <summary>The array of an event that holds parameters of a type.</summary>
    public static SaveType GetSaveType(Type type)
    {
        if (type == typeof(int) || type == typeof(bool) || type.IsEnum) return SaveType.intType;
        if (type == typeof(float)) return SaveType.floatType;
        if (type == typeof(string)) return SaveType.stringType;
        return type.IsAssignableTo(typeof(EngineObject)) ? SaveType.objectType : SaveType.none;
    }

    /// <summary>An asset that events point to by name.</summary>
    [Saved]
    public partial record struct ObjectData
    {
        public string name;
        public EngineObject obj;
    }

    /// <summary>The events of one state, clip or timeline, in the order of their times.</summary>
    [Saved]
    public partial class ProceduralInfo
    {
        public string name;
        public EventInfo[] eventInfos = [];

        public virtual void Initialize() { }
    }
}
