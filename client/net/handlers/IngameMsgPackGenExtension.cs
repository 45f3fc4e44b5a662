/*
 * Copies player records field by field into an object that already exists, so references to the
 * target stay valid. A field that isn't listed here keeps its old value in the target, so a new
 * one has to be added by hand.
 */
namespace Game;

public static class IngameMsgPackGenExtension
{
    public static void CopyTo(this IngameMsgPackGen.PlayerStatus from, IngameMsgPackGen.PlayerStatus to)
    {
        to.hp = from.hp;
        to.hpMax = from.hpMax;
        to.pow = from.pow;
        to.inventory_slot = from.inventory_slot;
        to.move_speed = from.move_speed;
        to.repair = from.repair;
    }

    public static void CopyTo(this IngameMsgPackGen.PlayerData from, IngameMsgPackGen.PlayerData to)
    {
        to.userid = from.userid;
        to.name = from.name;
        to.type = from.type;
        to.modelid = from.modelid;
        to.is_model_kira = from.is_model_kira;
        to.hp = from.hp;
        to.hpMax = from.hpMax;
        to.pow = from.pow;
        // Position and rotation are copied one by one so that the two players don't come to share
        // a transform; the target must already have its own.
        to.transform.pos = from.transform.pos;
        to.transform.rotation = from.transform.rotation;
        to.state = from.state;
        to.equipmentid = from.equipmentid;
        to.escape_state = from.escape_state;
        to.disguise_userid = from.disguise_userid;
        to.disguise_is_model_kira = from.disguise_is_model_kira;
    }
}
