namespace Game;

/// <summary>A place to lie down and recover, for one. Whom the server lets in lies there.</summary>
public class RestGimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) : Gimmick(id, gimmickObject, row)
{
    public override AccessParameter accessParameter => new(HudEvents.RestGimmick, this.id);

    public override bool isOffered => accessUserIdList.Front() == 0 || isOwn;

    /// <summary>The player of this client lies there.</summary>
    private bool isOwn => UserManager.isValid && accessUserIdList.Contains(UserManager.instance.userId);

    public override void OnTriggerEnter(Collider other) { }

    public override void UpdateAccessPoint(FieldMsgPackGen.UpdateGimmickNotice notice)
    {
        bool wasOwn = isOwn;
        base.UpdateAccessPoint(notice);
        if (isOwn != wasOwn && InGameManager.isValid) InGameManager.instance.OnChangeBed(isOwn ? this : null);
    }
}
