using System.Collections.Generic;

namespace Game;

/// <summary>
/// The HUD of a running match, and the place where the match is built. It shows what the room server reports and turns the
/// player's taps into requests.
/// </summary>
public partial class InGameTop : Page, GimmickManager.IEventReceiver, IComparer<ScoreContainer.Access>
{
    // Events
    public const string ToEventSceneEvent = "ToEventScene", CloseMissionListEvent = "CloseMissionList", RetireEvent = "Retire";
    public const string ToInGameHelpEvent = "ToInGameHelp", ToCraftEvent = "ToCraft", MissionListEvent = "MissionList";
    public const string DeadCameraLeftEvent = "DeadCameraLeft", DeadCameraRightEvent = "DeadCameraRight", PutItemEvent = "PutItem";
    public const string PutWeaponEvent = "PutWeapon", ClickGetOffEvent = "Click_GetOff";
    public const string ToNoContestEvent = "ToNoContest", ToResultEvent = "ToResult";

    /// <summary>The open HUD; null before the match is built, and outside of matches.</summary>
    public static InGameTop current => PageManager.instance?.mainContext is { } context ? context.FindPage<InGameTop>() : null;

    /// <summary>The player whom the camera follows. Who waits aboard may watch somebody else.</summary>
    public static PlayerObject watched => current is var page && page != null && page.cameraController != null ? page.cameraController.target : self?.chara;

    /// <summary>Loads assets while the match runs.</summary>
    public AssetLoader loader { get; private set; }

    /// <summary>True once the page and the player are visible.</summary>
    public bool isPageStart { get; set; }

    /// <summary>The room knows that this client is ready.</summary>
    public bool isReady { get; set; }

    public CameraController cameraController { get; set; }

    public override string sendBackKeyEventName => isMissionListShown ? CloseMissionListEvent : RetireEvent;

    private static PlayerManager.PlayerInfo self => PlayerManager.instance?.selfPlayer;

    protected override void OnFrame()
    {
        if (!isBusy) UpdateRemainingTime();
        if (execGlobalEvent != null) execGlobalEvent.EndInTime();
    }
}
