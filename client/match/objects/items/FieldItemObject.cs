namespace Game;

/// <summary>An item on the ground, with the icon through which it is picked up.</summary>
public partial class FieldItemObject : MotionModelBase
{
    public const float accessDistance = 2;

    // A player who fells a tree touches what drops, and so takes it at once. In its whole size it would only flash.
    private const float growTime = 0.25f;

    private float size;

    public int uniqID { get; private set; }
    public int itemID { get; private set; }
    public AccessIcon icon { get; private set; }

    /// <summary>The player of this client needs all of it, so he eats it where it lies. It takes no pocket then.</summary>
    public bool isEatenAtOnce => PlayerManager.instance?.selfPlayer is { data: var player }
        && ItemContainer.instance.Get(itemID).IsNeededBy(player.type, player.hpMax - player.hp);

    public void SetUp(int uniqID, int itemID)
    {
        this.uniqID = uniqID;
        this.itemID = itemID;
        Grow(0);
        if (ItemContainer.instance.Get(itemID).type == ItemType.Equip) LieDown();
        Initialize(null);
        if (icon != null) SetUpIcon();
        else InstantiateManager.Request(this, InGameSettingsManager.instance.gameSetting.accessIcon, OnIcon, Transform, weight: 0.1f);
    }

    protected override void OnFrame()
    {
        if (size < 1) Grow(size + Time.Delta / growTime);
        if (animEventProcessor is not null) animEventProcessor.OnUpdate();
        if (icon == null || !InGameManager.isValid) return;
        if (InGameManager.instance.questProgress < QuestProgress.Escape && !IsLeft()) icon.UpdateAccessIconShowState(Transform.Position, accessDistance, GetColor());
        else icon.Hide();
    }

    /// <summary>Model and icon grow, but not the area in which players touch the item.</summary>
    private void Grow(float size)
    {
        this.size = float.Min(size, 1);
        for (int i = 0; i < Transform.ChildCount; i++) Transform.Child(i).LocalScale = new Vector3(this.size * this.size);
    }

    /// <summary>The same model hangs in the hand, so it stands on its grip.</summary>
    private void LieDown()
    {
        var model = Transform.Child(0);
        var bounds = model.Get<MeshRenderer>().Mesh.Bounds;
        model.LocalEuler = new Vector3(0, 0, 90);
        model.LocalPosition = new Vector3(bounds.Center.Y, -bounds.Min.X, -bounds.Center.Z);
    }

    private void OnIcon()
    {
        icon = InstantiateManager.current.instantiatedSceneObject.Get<AccessIcon>();
        var item = ItemContainer.instance.Get(itemID);
        if (item.isValid) icon.SetShowGuide(item.showGuide);
        if (icon.itemSign != null) icon.itemSign.SetUp(itemID); // an object is used again only for the same item
        SetUpIcon();
    }

    private void SetUpIcon() => icon.Initialize(HudEvents.FieldItemGet, uniqID);

    /// <summary>The server keeps a player's last pocket for pieces of the raft. It gives him a snack only if he needs all of it at once.</summary>
    private bool IsLeft()
    {
        if (ItemManager.instance.inventory is var bag && bag.ItemCount < bag.inventoryMax - 1 || PlayerManager.instance.selfPlayer is not { data: var player }) return false;
        return ItemContainer.instance.Get(itemID).MakesRoomForRaft(player.type, InGameManager.instance.questProgress) && !isEatenAtOnce;
    }

    private Color GetColor() => PlayerManager.instance.selfPlayer is { } player
        ? player.controller.GetSpecialtyColor(ItemContainer.instance.Get(itemID).materialType) : AccessIcon.showColor;
}
