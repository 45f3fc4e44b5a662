namespace Game;

/// <summary>A shelter in which one player can lie and recover. The server decides who may.</summary>
public class RestGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => new(HudEvents.RestGimmick, this.id);

    /// <summary>Nobody is sent to bed who is well, unless a storm comes.</summary>
    public override bool isOffered => isOwn || accessUserIdList.Front() == 0 && (StormRefuge.isNeeded || isSelfHurt);

    private static bool isSelfHurt => PlayerManager.isValid && PlayerManager.instance.selfPlayer?.data is { } data && data.hp < data.hpMax;

    /// <summary>True while the player of this client lies there.</summary>
    private bool isOwn => UserManager.isValid && accessUserIdList.Contains(UserManager.instance.userId);

    public override void UpdateAccessPoint(FieldMsgPackGen.UpdateGimmickNotice notice)
    {
        bool wasOwn = isOwn;
        base.UpdateAccessPoint(notice);
        if (isOwn != wasOwn && InGameManager.isValid) InGameManager.instance.OnChangeBed(isOwn ? this : null);
    }
}
