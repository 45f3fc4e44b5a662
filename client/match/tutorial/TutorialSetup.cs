namespace Game;

/// <summary>
/// The stage of the tutorial: where its story happens, and how far the player is in it. While it exists, the match is played
/// alone, and this client decides what a server would.
/// </summary>
public partial class TutorialSetup : ComponentSingleton<TutorialSetup>
{
    [Saved] public TutorialState tutorialState;

    /// <summary>The player tries the role of the psychopath. There are no steps.</summary>
    [Saved] public bool isPsychopathMode;

    /// <summary>The parent of all that the page creates, so that it goes together with the stage.</summary>
    [Saved] public SceneObject tutorialRoot;

    // Places of the stage
    [Saved] public Transform playerRoot, gimmickRoot, facilityRoot, walkAimRoot, rescueRoot, psychoAttackRoot;

    // What the psychopath's skills make, and what his trap does
    [Saved] public int holeGimmickEfficacy_ID = EfficacyIds.MineHit, holeSkillGimmickID = GimmickIds.Mine, smokeSkillGimmickID = GimmickIds.Smoke;

    [Saved] public TutorialGimmickData[] gimmickNameList = [];

    /// <summary>The strength of a blow with bare hands.</summary>
    [Saved] public int defaultAtk;

    [Saved] public float gimmickDestroyDelayTime = 0.2f;
    [Saved] public TutorialGuideArrow guideArrow;
    [Saved] public TutorialWalkAim aimEffect;

    /// <summary>Shows where to repair.</summary>
    [Saved] public SceneObject facilityEffect;

    public float capsuleAtkRate { get; private set; } = 1;
    public int baseAtk { get; private set; }
    public int equipmetAtk { get; private set; }

    /// <summary>How far the raft is repaired, in percent.</summary>
    public int repairRateValue { get; private set; }

    /// <summary>Things of the stage that are still being prepared.</summary>
    public int initializingCounter { get; private set; }

    public Action<TutorialState> stepChangeCallback;

    /// <summary>The player has hit somebody, or has been hurt: the victim's user id, and what happened.</summary>
    public Action<int, PlayerMsgPackGen.RecvDamage> OnDamage;

    /// <summary>The player has brought something to the raft: the rate, and by how much it has changed.</summary>
    public Action<int, int> OnRepair;

    /// <summary>The same for a blow against the raft.</summary>
    public Action<int, int> OnDamageShip;

    /// <summary>The damage of one blow of the player.</summary>
    public int atk => (int)(capsuleAtkRate * (baseAtk + equipmetAtk));

    public void SetCapsuleAtkRate(float rate) => capsuleAtkRate = rate;

    public void SetCapsule(int slot, int capsuleId, int count) => ItemManager.instance.UpdateCapsuleNum(slot, capsuleId, count);

    /// <summary>Picks up an item. With a full inventory it stays on the ground.</summary>
    public void GetItem(int uniqId, int itemId)
    {
        if (ItemContainer.instance.Get(itemId) is not { isValid: true } item) return;
        var items = ItemManager.instance;
        if (item.type == ItemType.Equip)
        {
            if (EquipmentContainer.instance.Get(itemId) is not { isValid: true } weapon) return;
            items.equipmentManager.SetEquipUpdateCallback(static id =>
            {
                NotifyPage();
                PlayerManager.instance.selfPlayer.chara.Equip(id);
            });
            items.equipmentManager.UpdateEquipment(itemId);
            equipmetAtk = weapon.atk;
        }
        else
        {
            if (items.IsInventoryFull())
            {
                InGameManager.ShowSelfStamp("ItemLimit");
                return;
            }
            items.UpdateItemNum(items.GetInventoryCount(), itemId, 1, 0);
            if (tutorialState is TutorialState.GetItem or TutorialState.Escape_GetItem) NextState();
            else NotifyPage();
        }
        items.DeleteFieldItem(uniqId);
    }

    private static PlayerObject self => PlayerManager.instance?.selfPlayer?.chara;

    private static bool IsSelf(Collider body) => body.Get<PlayerObject>() is var player && player != null && player == self;

    private static void NotifyPage() => PageManager.instance.SetNotifyFlags((ulong)Page.NotifyFlag.UpdateUI);
}
