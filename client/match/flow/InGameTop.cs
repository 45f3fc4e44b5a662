namespace Game;

/// <summary>
/// The HUD of a running match, and the place where the match is built. It shows what the room server reports and turns the
/// player's taps into requests.
/// </summary>
public partial class InGameTop : Page, GimmickManager.IEventReceiver, System.Collections.Generic.IComparer<ScoreContainer.Access>
{
    public const string PRE_NOTICE_GLOBAL_EVENT = "PreNoticeGlobalEvent", EXEC_GLOBAL_EVENT = "ExecNoticeGlobalEvent";
    public const string END_GLOBAL_EVENT = "EndNoticeGlobalEvent", UPDATE_GLOBAL_EVENT = "UpdateNoticeGlobalEvent";

    public bool isPageStart { get; set; }
    public bool isReady { get; set; }
    public CameraController cameraController { get; set; }

    /// <summary>The seconds left on the clock; -1 before it runs.</summary>
    public int ingametopRemainTime { get; set; } = -1;

    private AssetLoader loader;

    /// <summary>The next announcement of the remaining time.</summary>
    public enum RemainTimeDispType { None = -1, Remain10 = 10, Remain30 = 30 }

    /// <summary>The open HUD; null outside of matches.</summary>
    public static InGameTop Find() => PageManager.instance == null ? null : PageManager.instance.mainContext.FindPage<InGameTop>();

    public override string sendBackKeyEventName => "Retire";
}
