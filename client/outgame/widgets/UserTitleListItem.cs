namespace Game;

/// <summary>A title that the player may choose, or one that he can still win.</summary>
public sealed partial class UserTitleListItem : DynamicListItemBase
{
    private const float missing = 0.4f;

    [Saved] public UserTitle com_UserTitle;

    /// <summary>Holds the title, and is faint while it has yet to be won.</summary>
    [Saved] public CanvasGroup sign;

    /// <summary>How to win it.</summary>
    [Saved] public TextEx txt_Source;

    /// <summary>Surrounds the chosen one.</summary>
    [Saved] public ImageEx img_Frame;

    /// <summary>The whole entry; nothing to press while it is chosen.</summary>
    [Saved] public ButtonEx btn_Blocker;

    private UserTitleTop page;

    public void Initialize(UserTitleTop page) => this.page = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        int id = page.GetTitleID(index), missingId = page.GetMissingTitleID(index);
        com_UserTitle.UpdateUserTitle(id != 0 ? id : missingId, false);
        sign.Alpha = id != 0 ? 1 : missing;
        txt_Source.Content = missingId == 0 ? "" : page.GetSource(missingId);
        bool isSelected = page.IsSelect(index);
        img_Frame.Enabled = isSelected;
        btn_Blocker.Enabled = id != 0 && !isSelected;
        btn_Blocker.clickEventID = id;
    }
}
