namespace Game;

/// <summary>
/// A member's row in a room. The player's own has the button that says he is ready, and a switch for players who would like to
/// be the psychopath. In a rank match the rows of others tell no more than that they have come.
/// </summary>
public sealed partial class MultUserData : Component
{
    [Saved] public TextEx lbl_NameText;
    [Saved] public ButtonEx btn_ReadyBtn;

    // The look while a member is not ready, for the own row and for others; and the look of players who are
    [Saved] public Graphic img_ReadyImgSelf, img_ReadyImgOther, img_StandbyImg;

    /// <summary>In place of "not ready" for the owner, who is ready as long as he is in the room.</summary>
    [Saved] public Graphic img_OnTheWay;

    [Saved] public Graphic img_BGself, img_BGother;

    // The wish to be the psychopath: the two answers, and the switches that players click. All four may be the same switch.
    [Saved] public ToggleEx tgl_psychopathHope, tgl_psychopathNotHope, tgl_Off, tgl_On;

    /// <summary>Says from which level on the wish counts.</summary>
    [Saved] public SceneObject go_WishLevel;

    /// <summary>Reminds the player to say that he is ready.</summary>
    [Saved] public SceneObject go_ReadySubText;

    [Saved] public UserRankColor com_UserRankColor, com_ReadyInvisibleUserRankColor;
    [Saved] public UserTitle com_UserTitle;

    // The row with the member's name, rank and title, and the row without them
    [Saved] public CanvasGroup cg_ReadyInvisible, cg_ReadyVisible;

    [Saved] public Transform standbyImageRectTransform;

    public ToggleEx offToggle => tgl_Off;
    public ToggleEx onToggle => tgl_On;

    /// <summary>The player would like to be the psychopath.</summary>
    public bool getToggleIsOn => tgl_psychopathHope.IsOn;

    public void Activate(MultRoom page, RoomManager.RoomMember member)
    {
        bool isRankMatch = RoomManager.instance.isJoinRankMatch, isSelf = member.userid == UserManager.instance.userId;
        Owner.ActiveSelf = true;
        lbl_NameText.Content = member.name;
        btn_ReadyBtn.Owner.ActiveSelf = !isRankMatch || isSelf && member.readyFlag; // there "Sail now" is answered in one's own row
        ShowWish(!isRankMatch && isSelf);
        com_UserRankColor.InitializeOtherPlayer(member.rank);
        com_ReadyInvisibleUserRankColor.InitializeOtherPlayer(member.rank);
        com_UserTitle.InitializeOtherPlayer(member.titleid);

        // Bots have nothing to hide.
        if (isSelf || !isRankMatch || member.userid <= 0) ShowUserStatus();
        else HideUserStatus();
        img_BGself.Owner.ActiveSelf = isSelf;
        img_BGother.Owner.ActiveSelf = !isSelf;
        ShowReadiness(isSelf && !isRankMatch, member.userid == RoomManager.instance.joinRoomOwnerID, member.readyFlag);
    }

    /// <summary>What the wish will be after a click.</summary>
    public bool GetWishAfter(ToggleEx clicked) => clicked == tgl_On && (tgl_On != tgl_Off || !tgl_On.IsOn);

    /// <summary>The player's own row has become another one, because somebody has come or gone.</summary>
    public void TakeWish(MultUserData before)
    {
        tgl_psychopathHope.IsOn = before.tgl_psychopathHope.IsOn;
        tgl_psychopathNotHope.IsOn = before.tgl_psychopathNotHope.IsOn;
    }

    public void Hide() => Owner.ActiveSelf = false;

    public void ShowUserStatus() => (cg_ReadyInvisible.Alpha, cg_ReadyVisible.Alpha) = (1, 0);
    public void HideUserStatus() => (cg_ReadyInvisible.Alpha, cg_ReadyVisible.Alpha) = (0, 1);

    /// <summary>Lets the row appear once more, with all that is to be seen.</summary>
    public void StartDirection()
    {
        if (!Owner.ActiveSelf) return;
        Owner.ActiveSelf = false;
        ShowUserStatus();
        Owner.ActiveSelf = true;
    }

    public void UpdateStandbyImageScale(Vector3 scale) => standbyImageRectTransform.LocalScale = scale;

    private void ShowReadiness(bool isSelf, bool isOwner, bool isReady)
    {
        if (isReady != img_StandbyImg.Owner.ActiveSelf) ButtonEx.LetGo(btn_ReadyBtn.Transform); // a double click would take the answer back
        btn_ReadyBtn.Enabled = isSelf && !isOwner;
        if (isSelf)
        {
            btn_ReadyBtn.tweenType = isReady ? ButtonEx.TweenType.None : ButtonEx.TweenType.Type1;
            if (!isReady) btn_ReadyBtn.Transform.LocalScale = Vector3.One;
        }
        img_ReadyImgSelf.Owner.ActiveSelf = isSelf && !isReady;
        img_ReadyImgOther.Owner.ActiveSelf = !isSelf && !isReady && !isOwner;
        img_OnTheWay.Owner.ActiveSelf = !isSelf && !isReady && isOwner;
        img_StandbyImg.Owner.ActiveSelf = isReady;
        go_ReadySubText.ActiveSelf = isSelf && !isReady;
    }

    private void ShowWish(bool isShown)
    {
        tgl_psychopathHope.Owner.ActiveSelf = isShown;
        tgl_psychopathNotHope.Owner.ActiveSelf = isShown;
        tgl_On.Interactable = tgl_Off.Interactable = UserManager.instance.isUnlockPsychopath;
        go_WishLevel.ActiveSelf = !UserManager.instance.isUnlockPsychopath;
    }
}
