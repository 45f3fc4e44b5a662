namespace Game;

/// <summary>
/// The menu in which players craft things from their inventory. The server does it, and the new inventory closes the menu; so
/// does any other change, since the list would be wrong.
/// </summary>
public partial class CraftMenu : Page
{
    // Events
    public const string SelectElementEvent = "SelectElement", CraftEvent = "Craft", CompleteCraftEvent = "CompleteCraft";

    private const float craftSeconds = 1.2f, gap = 5;

    // The recipe that keys select is moved into view, with others above it.
    private const float scrollSeconds = 0.12f, rowsAbove = 3;

    [Saved] public DynamicElements craftDataElements;
    [Saved] public CraftGauge craftGauge;
    [Saved] public ButtonEx craftButton, closeButton;
    [Saved] public Blocker craftButtonBlocker, closeButtonBlocker;
    [Saved] public TextEx description;

    /// <summary>The inventory changed just before the menu opened, and the news of it is still to come.</summary>
    private bool hasOldNews;

    public override string sendBackKeyEventName => PageEvent.Back;
    public override bool isValidBackKeyEvent => closeButton.Interactable;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        CraftList.Create();
        var recipes = CraftList.instance;
        recipes.Sort();
        if (recipes.Count > 0) recipes.Select(recipes[0].container_key);

        craftDataElements.elementModels = [GetTemplate(nameof(CraftListElement)).Get<CraftListElement>()];
        craftDataElements.Fill(recipes.Count, gap: gap);
        craftDataElements.FitWidth();
        CheckSelect();
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        hasOldNews = CheckNotifyFlag(PageManager.instance.notifyFlags, NotifyFlag.NoticeUpdateInventory);
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        CraftList.Delete();
        return base.OnFinalize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case PageEvent.Back:
                craftGauge.Stop();
                break;
            case SelectElementEvent when closeButton.Interactable:
                CraftList.instance.Select(ev.id);
                UpdateUI();
                break;
            case CraftEvent:
                craftGauge.StartGaugeFill(craftSeconds, this);
                SetUsable(craftButton, craftButtonBlocker, false);
                SetUsable(closeButton, closeButtonBlocker, false);
                return true;
            case CompleteCraftEvent:
                InGameManager.instance?.SendCraftItem(CraftList.instance.selectContainerKey);
                SetUsable(closeButton, closeButtonBlocker, true);
                UpdateUI();
                return true;
        }
        return base.OnEvent(ev);
    }

    /// <summary>The keys that walk go through the recipes here.</summary>
    protected override void OnFrame()
    {
        int way = (Input.KeyDown(MatchKeys.Get(MatchAction.MoveDown)) ? 1 : 0) - (Input.KeyDown(MatchKeys.Get(MatchAction.MoveUp)) ? 1 : 0);
        if (way == 0 || !isQuiet || !closeButton.Interactable) return;
        var recipes = CraftList.instance;
        int at = 0;
        while (at < recipes.Count && recipes[at].container_key != recipes.selectContainerKey) at++;
        at += way;
        if (at < 0 || at >= recipes.Count) return;
        recipes.Select(recipes[at].container_key);
        craftDataElements.SetFocus(at, scrollSeconds, new Vector2(0, rowsAbove));
        UpdateUI();
    }

    public override void OnNotify(ulong flags)
    {
        bool isInventoryNew = CheckNotifyFlag(flags, NotifyFlag.NoticeUpdateInventory);
        if (isInventoryNew && hasOldNews) CraftList.instance?.Sort();
        base.OnNotify(flags);
        if (isInventoryNew && !hasOldNews && !isEventPosting) PostEvent(PageEvent.Back);
        hasOldNews = false;
    }

    public override void UpdateUI()
    {
        base.UpdateUI();
        // News may also come before the page is set up, or while it closes.
        if (!CraftList.isValid) return;
        craftDataElements.RefreshAllInstance();
        CheckSelect();
    }

    private void CheckSelect()
    {
        int key = CraftList.instance.selectContainerKey;
        // While something is being made, news must not free the button.
        if (closeButton.Interactable) SetUsable(craftButton, craftButtonBlocker, CraftList.instance.IsCraftable(key) == CraftList.Craftable.True);
        description.Content = Describe(CraftContainer.instance.Get(key));
    }

    private string Describe(CraftContainer.Access recipe)
    {
        if (!recipe.isValid || ItemContainer.instance.Get(recipe.craftTargetId) is not { isValid: true } item) return "";
        if (item.type != ItemType.Equip || EquipmentContainer.instance.Get(recipe.craftTargetId) is not { isValid: true } weapon) return item.description;
        return $"{item.description}\n{GetString("STR_ATK")}{weapon.atk}, {GetString("STR_ATK_TO_PLAYER")}{weapon.atk_to_player}";
    }

    private static void SetUsable(ButtonEx button, Blocker blocker, bool isUsable)
    {
        button.Interactable = isUsable;
        blocker.Enabled = !isUsable;
    }
}
