namespace Game;

/// <summary>A shelter in which one player can lie and recover. The server decides who may.</summary>
public class RestGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => new(HudEvents.RestGimmick, this.id);

    /// <summary>True while the player of this client lies there.</summary>
    private bool isOwn => UserManager.isValid && accessUserIdList.Contains(UserManager.instance.userId);

    public override void UpdateAccessPoint(FieldMsgPackGen.UpdateGimmickNotice notice)
    {
        bool wasOwn = isOwn;
        base.UpdateAccessPoint(notice);
        if (isOwn != wasOwn) InGameManager.instance?.OnChangeBed(isOwn ? this : null);
    }
}
