namespace Game;

/// <summary>The plate with a player's title.</summary>
public sealed partial class UserTitle : Component
{
    /// <summary>The text of a player who has chosen none, among those that belong to no title.</summary>
    private const int NoTitle = -1;

    // Room for the notches on both sides
    private const float Margin = 14;

    [Saved] public TextEx txt_UserTitleText;
    [Saved] public ImageEx img_UserTitle;
    [Saved] public ButtonEx btn_UserTitle;

    /// <summary>The plates by the names in the table of titles.</summary>
    [Saved] public TextureSpriteList atlas;

    /// <summary>For texts that are no title from the table.</summary>
    [Saved] public string defaultBGName = "UI_Banner_Wood";

    /// <summary>The player himself always has a plate: from there he chooses a title.</summary>
    public void InitializeSelf(bool isButtonEnabled)
    {
        if (!UserManager.isValid) img_UserTitle.Owner.ActiveSelf = false;
        else UpdateUserTitle(UserManager.instance.userInfo is { titleid: not 0 } user ? user.titleid : NoTitle, isButtonEnabled);
    }

    public void InitializeOtherPlayer(int titleId) => UpdateUserTitle(titleId, false);

    /// <summary>A title of the table; 0 for no plate; -k for text k - 1 of those that are no titles.</summary>
    public void UpdateUserTitle(int titleId, bool isButtonEnabled)
    {
        img_UserTitle.Owner.ActiveSelf = atlas != null;
        if (atlas == null) return;
        Owner.ActiveSelf = titleId != 0;
        if (titleId == 0) return;
        if (titleId < 0) Show(StringContainer.GetText("UserTitle", -titleId - 1), defaultBGName, Color.White);
        else if (TitleContainer.instance != null && TitleContainer.instance.Get(titleId) is { isValid: true } row)
            Show(row.name, GetPlate(row), new Color32((byte)row.bg_color_r, (byte)row.bg_color_g, (byte)row.bg_color_b, 255));
        if (btn_UserTitle != null) btn_UserTitle.Interactable = isButtonEnabled;
    }

    private static string GetPlate(TitleContainer.Access row)
    {
        AsciiString name = default;
        row.bg(ref name);
        return name.ToString();
    }

    private void Show(string text, string plate, Color color)
    {
        txt_UserTitleText.Content = text;
        var area = (UITransform)Transform;
        area.SizeDelta = area.SizeDelta with { X = float.Ceiling(txt_UserTitleText.PreferredWidth) + 2 * Margin };
        img_UserTitle.Sprite = atlas.Get(plate);
        img_UserTitle.Color = color;
    }
}
