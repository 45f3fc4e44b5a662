namespace Game;

/// <summary>A title that the player may choose.</summary>
public sealed partial class UserTitleListItem : DynamicListItemBase
{
    [Saved] public UserTitle com_UserTitle;

    /// <summary>Surrounds the chosen one.</summary>
    [Saved] public ImageEx img_Frame;

    /// <summary>The whole entry; nothing to press while it is chosen.</summary>
    [Saved] public ButtonEx btn_Blocker;

    private UserTitleTop page;

    public void Initialize(UserTitleTop page) => this.page = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        int id = page.GetTitleID(index);
        com_UserTitle.UpdateUserTitle(id, false);
        bool isSelected = page.IsSelect(index);
        img_Frame.Enabled = isSelected;
        btn_Blocker.Enabled = !isSelected;
        btn_Blocker.clickEventID = id;
    }
}
