namespace Game;

// The views of the island, and the visible parts of the page
public partial class MyIslandTop
{
    /// <summary>Everything on the page but the ways back.</summary>
    [Saved] public CanvasGroup cg_rootCanvasGroup;

    /// <summary>The button that changes the view. It stays while the rest is hidden.</summary>
    [Saved] public CanvasGroup cg_uiChangeButtonCanvasGroup;

    [Saved] public SceneObject go_BackButtonRoot;

    /// <summary>The number of the view.</summary>
    [Saved] public TextEx txt_CameraMode;

    private CameraMode cameraMode;
    private UIMode uiMode;

    public enum CameraMode { Island, Home = 10 }

    public enum UIMode { Show, Hide }

    /// <summary>The island with the list, the island alone, and the view from home.</summary>
    private void ChangeCamera()
    {
        (cameraMode, uiMode, txt_CameraMode.Content) = (cameraMode, uiMode) switch
        {
            (CameraMode.Island, UIMode.Show) => (CameraMode.Island, UIMode.Hide, "2"),
            (CameraMode.Island, _) => (CameraMode.Home, UIMode.Hide, "3"),
            _ => (CameraMode.Island, UIMode.Show, "1"),
        };
        CameraSetting(cameraMode);
        SwitchShowUI(uiMode, isButtonHide: false);
    }

    private static void CameraSetting(CameraMode mode)
    {
        var settings = OutGameSettings.instance;
        if (settings != null) (mode == CameraMode.Island ? settings.myIslandCamera : settings.homeCamera)?.Take();
    }

    private void SwitchShowUI(UIMode mode, bool isButtonHide)
    {
        bool isShown = cg_rootCanvasGroup.BlocksRaycasts = mode == UIMode.Show;
        cg_rootCanvasGroup.Alpha = isShown ? 1 : 0;
        cg_uiChangeButtonCanvasGroup.IgnoresParents = cg_uiChangeButtonCanvasGroup.BlocksRaycasts = !isButtonHide;
        go_BackButtonRoot.ActiveSelf = !isButtonHide;
    }

    /// <summary>Shows how something is built, or how its building begins.</summary>
    private IEnumerator BuildDirection(int id, bool isStartBuild)
    {
        var row = RenovationMissionContainer.instance == null ? default : RenovationMissionContainer.instance.Get(id);
        if (!row.isValid || !MyIsland.isValid) yield break;
        Busy();
        SwitchShowUI(UIMode.Hide, isButtonHide: true);
        if (isStartBuild) MyIsland.instance.StartBuild(row.obj_type);
        else MyIsland.instance.Placement(row.obj_type, row.obj_lv);
        MyIsland.instance.Setup();
        yield return SendGetIslandMissionInfo(isMinimumUpdate: false);
        while (MyIsland.instance?.isDirection == true) yield return null;
        // After the change the camera looks as at home. It has to turn back to the island.
        CameraSetting(cameraMode);
        SwitchShowUI(uiMode, isButtonHide: false);
        Unbusy();
        if (!isStartBuild) SetupMissionReward(id);
    }
}
