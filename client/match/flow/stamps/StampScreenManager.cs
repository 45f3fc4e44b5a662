namespace Game;

/// <summary>Shows stamps over the players who send them.</summary>
public partial class StampScreenManager : ComponentSingleton<StampScreenManager>
{
    public const string STAMP_TEMPLATE = "xor/one/ui_prefab/stampobject";

    /// <summary>Null until <see cref="Initialize"/> is through.</summary>
    public IStampScreen stampScreen { get; private set; }
    public IStampManager stampManager { get; private set; }

    public IEnumerator Initialize() => null;
}
