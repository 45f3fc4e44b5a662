/*
 * Numbers the buildings; adding a level gives the key of a building's row, so Well at level 2 is
 * 13.
 */
namespace Game;

public partial class MyIsland
{
    public enum AreaItem { CampFire = 1, Well = 11, Tent = 21, Treasure = 31, Grave = 41, Ship = 51 }
}
