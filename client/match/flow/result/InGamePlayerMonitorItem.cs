namespace Game;

/// <summary>One player on the result screens: a live model with name, rank, title, score and the marks that he has earned.</summary>
public partial class InGamePlayerMonitorItem : Component
{
    // Before the camera of the monitor, with its feet on the lower edge
    private static readonly Vector3 place = new(0, 0.437f, -3.577f);

    // A dead player lies across the picture on his shadow, with his face half to the viewer.
    private static readonly Vector3 lyingOffset = new(0.4f, 0.03f, -0.28f);
    private static readonly Quaternion lyingTurn = Rotation3.Euler(32, 0, 0) * Rotation3.Euler(0, 70, 0);

    [Saved] public Monitor mnt_Monitor;
    [Saved] public SceneObject go_PsychopassTag, go_UIRoot, go_SelfTag, go_MVPTag;
    [Saved] public TextEx txt_NamePlateText, txt_Score;
    [Saved] public ButtonEx btn_ToDetail;
    [Saved] public Graphic img_ToDetailImage, img_Skull, img_MVP, img_SelfBG;
    [Saved] public UserRankColor com_UserRankColor;
    [Saved] public UserTitle com_UserTitle;
    [Saved] public EffectCtrl mvpFx;
    [Saved] public Color scoreColor = Color.White, bestScoreColor = Color.White;

    private PlayerObject player;
    private bool isLoading;

    /// <summary>False for a place without a player, which stays empty.</summary>
    public bool Show(AssetLoader loader, MonitorPlayerData data, bool hidesButton)
    {
        Mark(img_SelfBG, false);
        go_SelfTag.ActiveSelf = false;
        go_UIRoot.ActiveSelf = data is not null;
        if (data is null) return false;
        go_PsychopassTag.ActiveSelf = data.isPsychopath;
        txt_NamePlateText.Content = data.userName;
        com_UserRankColor.InitializeOtherPlayer(data.rank);
        com_UserTitle.InitializeOtherPlayer(data.userTitleID);
        txt_Score.Content = data.score.ToString();
        Mark(img_Skull, data.isDead);
        Mark(img_MVP, data.isMVP);
        go_MVPTag.ActiveSelf = data.isMVP;
        txt_Score.Color = data.isMVP ? bestScoreColor : scoreColor;
        if (data.isMVP) ShowMVPFx();
        else HideMVPFx();
        btn_ToDetail.Enabled = img_ToDetailImage.Enabled = !hidesButton;
        if (!hidesButton)
        {
            if (data.buttonEventName != "") btn_ToDetail.clickEventName = data.buttonEventName;
            btn_ToDetail.clickEventID = data.buttonEventID;
        }
        if (player == null && !isLoading) Load(loader, data);
        return true;
    }

    public void Hide() => go_UIRoot.ActiveSelf = false;

    public void ShowSelfBG()
    {
        Mark(img_SelfBG, true);
        go_SelfTag.ActiveSelf = true;
    }

    public void ShowMVPFx()
    {
        if (!go_UIRoot.Active || !img_MVP.Owner.ActiveSelf) return;
        mvpFx.Owner.ActiveSelf = true;
        mvpFx.ResetPlay();
    }

    public void HideMVPFx() => mvpFx.Owner.ActiveSelf = false;

    // The icon and text of a mark are its children, so they hide with it.
    private static void Mark(Graphic mark, bool isShown) => mark.Owner.ActiveSelf = isShown;

    private void Load(AssetLoader loader, MonitorPlayerData data)
    {
        var scene = mnt_Monitor.GetMonitorItem();
        if (!scene.isValid || !PlayerManager.isValid) return;
        isLoading = true;
        PlayerManager.instance.CreateModel(loader, data.modelID, data.isModelKira, scene.rootTransform, isBot: false, made =>
        {
            isLoading = false;
            if (this == null)
            {
                if (made != null) Destroy(made.Owner);
                return;
            }
            player = made;
            if (made == null) return;
            ShownCharacter.Place(made.Owner, scene.rootTransform, new Vector3(0, 180, 0), isKira: false);
            made.Transform.LocalPosition = place;
            made.adjustModelAngle = false;
            OutGameManager.instance.AdjustMonitorModelRotation(data.modelID, data.isPsychopath, scene, made.Transform);
            if (data.isDead)
            {
                made.ActDead();
                made.animator.Evaluate(1); // he has fallen long ago
                made.Transform.LocalPosition += Vector3.Transform(lyingOffset, made.Transform.LocalRotation);
                made.Transform.LocalRotation *= lyingTurn;
            }
            scene.SetLayerChildren();
        });
        mnt_Monitor.Show();
    }
}
