namespace Game;

// Objects that the player's swings and arrows touch, and items that he walks over. The controller reports them; the server decides.
public partial class PlayerObject
{
    /// <summary>Everything that the running swing has hit.</summary>
    protected readonly EventColliderHitList<ActionObject> hitList = new();

    // Until when the player leaves each kind of item, because he has just put one down. He may put down several at once.
    private readonly IntKeyDictionary<float> leftUntil = new(4);

    public static float INVALID_CONTACT_TIME => InGameSettingsManager.instance.selfController.invalidItemContactTime;

    public override void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo)
    {
        switch ((ProceduralEventFormat.ID)eventInfo.enumValue)
        {
            // Arrows fly when the server says so.
            case ProceduralEventFormat.ID.SHOT_BULLET: return;
            case ProceduralEventFormat.ID.FACE_CHANGE:
                ShowFace(eventInfo.GetIntParamSafe(0));
                break;
            case ProceduralEventFormat.ID.SOUND_SE:
                PlaySE3D(_position, GetSwingSound((SOUND_ID)eventInfo.GetIntParamSafe(0)));
                break;
        }
        base.OnProceduralEvent(processor, eventInfo);
    }

    public override void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode)
    {
        var target = destCollider.GetInParents<ActionObject>();
        if (hitList.AddHitObject(id, target) && Exists(noticeEventCollider))
            noticeEventCollider.OnHitEventCollider(id, destCollider, sourceCollider, sourceNode);
    }

    /// <summary>An arrow ends at its first hit, so it needs no list. Those of one volley may fly at the same time, and each can hit the same target.</summary>
    public override BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider)
    {
        if (Exists(noticeBullet)) return noticeBullet.OnHitBulletCollider(bullet, destCollider);
        var target = GetHitBulletObject(destCollider);
        if (target == null) return BulletHitResult.None;
        return target is PlayerObject ? BulletHitResult.DeferredRemove : BulletHitResult.ImmediateRemove;
    }

    /// <summary>The target to which the collider belongs; null if this player can't hurt it.</summary>
    public ActionObject GetHitBulletObject(Collider collider)
    {
        var target = collider.GetInParents<ActionObject>();
        return target switch
        {
            GimmickObject or FacilityObject => target,
            EnemyModelBase { status: { isDead: false } } => target,
            PlayerObject { isWeakness: false, isDead: false } player when player.id != id => target,
            _ => null,
        };
    }

    /// <summary>An arrow that the server has let fly.</summary>
    public void OnCreateBullet(int uniqid, int ownerUserID, Vector3 position, float dir, int itemID)
    {
        var row = EquipmentContainer.instance.Get(itemID);
        if (!row.isValid || !BulletManager.isValid) return;
        float speed = row.bullet_speed;
        BulletManager.instance.CreateBullet(arrowBulletName, position, Rotation3.Euler(0, dir, 0), uniqid, ownerUserID, this,
            bullet => bullet.controller.SetSpeed(speed));
    }

    /// <summary>False for an item that the player has just put down.</summary>
    public bool IsContact(int itemID) => Time.Now >= leftUntil[itemID];

    public void SetInValidItemContact(int itemID) => leftUntil.Add(itemID, Time.Now + INVALID_CONTACT_TIME, overwrite: true);

    protected override void OnAreaEnter(Collider other)
    {
        if (other.Owner.Layer != MatchLayers.Item || !PlayerManager.isValid) return;
        var item = other.Get<FieldItemObject>();
        if (item == null || !IsContact(item.itemID)) return;
        // Those whom other clients run pick things up there.
        if (PlayerManager.instance.GetPlayer(id) is { controller: SelfController controller }) controller.SendGetItem(item, id);
    }

    // The motions name one sound for all weapons. Weapons heavier than a knife get another one.
    private SOUND_ID GetSwingSound(SOUND_ID id)
    {
        if (id != SOUND_ID.SE_AttackKnife || equipmentId < 1) return id;
        var row = EquipmentContainer.instance.Get(equipmentId);
        return row.isValid && row.type != EquipmentType.Knife ? SOUND_ID.SE_AttackHammer : id;
    }
}
