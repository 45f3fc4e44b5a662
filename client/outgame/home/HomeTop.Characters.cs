using proto;

namespace Game;

// The ring of characters. The one in the middle becomes the player's, once the screen is left or a match begins.
public partial class HomeTop
{
    /// <summary>Brings a place to the middle of the five that are seen.</summary>
    private const int CharaListCenterOffset = -2;

    /// <summary>Seconds between two steps while an arrow is held.</summary>
    private const float CycleTime = 0.2f;

    [Saved] public DynamicList charaSelectList;
    [Saved] public CycleDownableButton btn_Left, btn_Right;
    [Saved] public TextEx txt_CharaName;
    [Saved] public RarityIcon cmp_Rarity;
    [Saved] public CharaDetail cmp_CharaDetail;

    /// <summary>The characters in their order: those of the player first.</summary>
    private readonly List<int> charModelIdSortList = new();

    private int centerCharaID, oldCenterCharaID;

    /// <summary>The character that was lent to the player; 0 while he plays one of his own.</summary>
    private int helpModelID;

    /// <summary>True while the player is asked whether he gives the lent character back.</summary>
    private bool isSendHelpAvaterEvent;

    /// <summary>The character in the middle was lent for a match, which has ended without the player.</summary>
    private bool isLentCharacterGone =>
        CharModelContainer.instance.Get(centerCharaID) is { isValid: true, is_help: true } && !UserManager.instance.IsUnlockModel(centerCharaID);

    /// <summary>The place in the middle, or the one that is on its way there.</summary>
    public int GetSelectCharIndex() => charaSelectList.GetNextCenterIndex();

    /// <summary>The row of a character by its place; invalid beyond the ends.</summary>
    public CharModelContainer.Access GetCharModelData(int index) =>
        (uint)index < (uint)charModelIdSortList.count ? CharModelContainer.instance.Get(charModelIdSortList.datas[index]) : default;

    public int GetCharModelIndex(CharModelContainer.Access row) => IndexOf(row.isValid ? row.container_key : 0);

    /// <summary>The place of the lent character; behind the last one when there is none.</summary>
    public int GetHelpAveterIndex() => IndexOf(helpModelID);

    public void FocusSelectedAvater(CharModelContainer.Access row) => TurnTo(helpModelID != 0 ? GetHelpAveterIndex() : GetCharModelIndex(row), isImmediate: true);

    public void UpdateCharaDetail(int index) => cmp_CharaDetail.UpdateInfo(GetCharModelData(index));

    public void InitCharModelList()
    {
        charModelIdSortList.Clear();
        var locked = new List<int>();
        for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
        {
            if (row.is_non_playable) continue;
            int key = row.container_key;
            if (UserManager.instance.IsUnlockModel(key)) charModelIdSortList.Add(key);
            else if (!row.is_help) locked.Add(key);
        }
        foreach (int key in locked) charModelIdSortList.Add(key);
    }

    /// <summary>
    /// Makes the character in the middle the player's own, if he has it. A lent one stays until it is given back. The callback runs in any
    /// case.
    /// </summary>
    public void UpdateSelectModel(Action callback)
    {
        var row = GetCharModelData(GetSelectCharIndex() % int.Max(charModelIdSortList.count, 1));
        int key = row.isValid ? row.container_key : 0;
        var user = UserManager.instance;
        if (key == (user.userInfo?.modelid ?? 0) || !user.IsUnlockModel(key) || helpModelID != 0) callback?.Invoke();
        else SendModel(key, callback);
    }

    /// <summary>Shows who has come to the middle, and lets Enter set sail once it is quiet.</summary>
    protected override void OnFrame()
    {
        UpdateSailKey();
        if (charaSelectList.settings.itemCount <= 0 || charModelIdSortList.count == 0) return;
        var row = GetCharModelData(GetSelectCharIndex() % charModelIdSortList.count);
        if (!row.isValid) return;
        centerCharaID = row.container_key;
        if (centerCharaID == oldCenterCharaID) return;
        txt_CharaName.Content = UserManager.instance.IsUnlockModel(centerCharaID) ? row.name : "?";
        cmp_Rarity.UpdateIcon(row.rarity);
        oldCenterCharaID = centerCharaID;
        if (!isSendHelpAvaterEvent && isStartPage && helpModelID != 0 && centerCharaID != helpModelID)
            isSendHelpAvaterEvent = SendEvent(CancelHelpAvatarEvent);
        cmp_CharaDetail.UpdateInfo(row);
        if (!cmp_CharaDetail.isOpened) cmp_CharaDetail.Open();
    }

    private void TurnTo(int index, bool isImmediate)
    {
        charaSelectList.EndFocus(); // a ring that still turns would keep its old aim
        charaSelectList.FocusIndex(index + CharaListCenterOffset, isImmediate);
    }

    /// <summary>Puts the player's characters into the ring, with the one whom he plays in the middle.</summary>
    private IEnumerator BuildCharacterList()
    {
        helpModelID = GetHelpModelID();
        InitCharModelList();
        bool isReady = false;
        charaSelectList.OnInitialized = () => isReady = true;
        charaSelectList.Fill<CharacterSelectListItem>(charModelIdSortList.count, item => item.Initialize(this, loader));
        while (!isReady && charModelIdSortList.count > 0) yield return null;
        FocusSelectedAvater(GetUserModel());
    }

    private void MoveCharacters(int step)
    {
        int count = charModelIdSortList.count;
        if (count == 0) return;
        int index = (GetSelectCharIndex() + count + step) % count;
        TurnTo(index, isImmediate: false);
        UpdateCharaDetail(index);
    }

    /// <summary>The one in the middle shows and hides what he can do.</summary>
    private void TapCharacter(int index)
    {
        if (cmp_CharaDetail.isOpened) cmp_CharaDetail.Close();
        else if (index == GetSelectCharIndex())
        {
            UpdateCharaDetail(index);
            cmp_CharaDetail.Open();
        }
    }

    private void CancelHelpAvater(bool isYes)
    {
        if (this == null) return;
        if (isYes)
        {
            SendModel(0, () => Run(GiveBackLentCharacter()));
            return;
        }
        FocusSelectedAvater(GetUserModel());
        Run(_AfterHelpAveter());
    }

    private IEnumerator GiveBackLentCharacter()
    {
        yield return BuildCharacterList();
        UpdateUI();
        isSendHelpAvaterEvent = false;
    }

    // Waits until the lent character stands in the middle again.
    private IEnumerator _AfterHelpAveter()
    {
        for (int i = 0; i < 3; i++) yield return null;
        isSendHelpAvaterEvent = false;
    }

    /// <param name="key">0 gives the lent character back.</param>
    private void SendModel(int key, Action callback)
    {
        Busy();
        SocialsvProtoGen.Send(new SetUserModelSendData { modelid = key }, _ => End(), End);

        void End()
        {
            Unbusy();
            callback?.Invoke();
        }
    }

    private int IndexOf(int key)
    {
        int index = key == 0 ? -1 : charModelIdSortList.IndexOf(key);
        return index < 0 ? charModelIdSortList.count : index;
    }

    private static CharModelContainer.Access GetUserModel() => CharModelContainer.instance.Get(UserManager.instance.userInfo?.modelid ?? 0);

    private static int GetHelpModelID()
    {
        var row = GetUserModel();
        return row.isValid && row.is_help ? row.container_key : 0;
    }
}
