/*
 * Receives the notices about gimmicks, ground items, bullets, events and efficacies, and sends
 * nothing itself. Gimmicks go to GimmickManager, ground items to ItemManager and the rest to
 * InGameManager. A manager that doesn't exist yet is skipped, and the handler still returns true,
 * so such a notice is lost and not delivered later.
 */
namespace Game;

/// <summary>Brings what happens on the field to the managers of the match, once they stand.</summary>
public class FieldPacketHandler(ActionsvClient act)
    : FieldMsgPackHandlerGen(act.Hub, PacketOwnerType.Field, (int)RoomSvType.Action)
{
    protected override bool OnRecvGenerateGimmickNotice(FieldMsgPackGen.GenerateGimmickNotice data, bool hurry)
    {
        var (pos, rot) = (data.pos, data.rot);
        // Only the value 1 makes the gimmick visible; 0 or 2 would both create it hidden.
        GimmickManager.instance?.CreateGimmick(data.uniqid, data.gimmickkey, pos.X, pos.Y, pos.Z, rot.X, rot.Y, rot.Z, data.is_visible == 1);
        return true;
    }

    protected override bool OnRecvItemUpdateNotice(FieldMsgPackGen.ItemUpdateNotice data, bool hurry)
    {
        // Checked once for the whole list, so either all items of the notice are handled or none.
        if (!ItemManager.isValid) return true;
        var items = data.ground_item_list;
        foreach (var item in items)
        {
            // Update types other than Remove and Add leave the field as it is.
            if (data.update_type == ItemUpdateType.Remove) ItemManager.instance.DeleteFieldItem(item.uniqid);
            else if (data.update_type == ItemUpdateType.Add) ItemManager.instance.PopFieldItem(item);
        }
        return true;
    }

    protected override bool OnRecvDestroyGimmickNotice(FieldMsgPackGen.DestroyGimmickNotice data, bool hurry)
    {
        // Here anything but 0 counts as a timeout, whereas is_visible above has to be exactly 1.
        GimmickManager.instance?.DestroyGimmick(data.uniqid, data.is_timeover != 0);
        return true;
    }

    protected override bool OnRecvUpdateGimmickNotice(FieldMsgPackGen.UpdateGimmickNotice data, bool hurry)
    {
        GimmickManager.instance?.UpdateGimmickParameter(data);
        return true;
    }

    protected override bool OnRecvGenerateBulletNotice(FieldMsgPackGen.GenerateBulletNotice data, bool hurry)
    {
        InGameManager.instance?.RecvBulletNotice(data);
        return true;
    }

    /// <summary>
    /// The second way to create a gimmick: the notice gives a location key in place of position,
    /// rotation and visibility, and a different CreateGimmick overload takes it.
    /// </summary>
    protected override bool OnRecvGenerateGimmickLocationNotice(FieldMsgPackGen.GenerateGimmickLocationNotice data, bool hurry)
    {
        GimmickManager.instance?.CreateGimmick(data.uniqid, data.gimmickkey, data.locationkey);
        return true;
    }

    protected override bool OnRecvGlobalEventNotice(FieldMsgPackGen.GlobalEventNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvGlobalEventNotice(data.notice_type, data.event_info);
        return true;
    }

    protected override bool OnRecvGlobalSubEventNotice(FieldMsgPackGen.GlobalSubEventNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvGlobalSubEventNotice(data);
        return true;
    }

    protected override bool OnRecvEfficacyNotice(FieldMsgPackGen.EfficacyNotice data, bool hurry)
    {
        InGameManager.instance?.RecvEfficacyNotice(data);
        return true;
    }
}
