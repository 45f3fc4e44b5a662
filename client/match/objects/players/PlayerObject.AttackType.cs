/*
 * The kinds of strike by which ActPlaySelectSlot picks a hand motion.
 */
namespace Game;

public partial class PlayerObject
{
    public enum AttackType { EmptyHand, Knife, Bow, Axe, None }
}
