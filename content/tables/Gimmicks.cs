using static Game.TZKSoundManager.SOUND_ID;
using Kind = Game.GimmickType;
using Material = Game.ItemMaterialType;
using Shake = Game.CameraShakeStrength;

namespace Game.Content;

/// <summary>The things on a stage. 10000: things to break, open and fall into; 20000: things from capsules.</summary>
internal static class Gimmicks
{
    // The practice match relies on the numbers of the mine and the smoke.
    public const int Palm = 10000001, Tree = 10000002, Rock = 10000003, Wreck = 10000004, Mine = 10000005, Smoke = 10000006;
    public const int Snare = 10000007, Crate = 10000008, CrateForTwo = 10000009, Shelter = 10000010;
    public const int Campfire = 10000011, Distiller = 10000012, Raft = 10000013, Idol = 10000014, BigRock = 10000015, Driftwood = 10000016;
    public const int FalseTreasure = 20000001, Barricade = 20000002, PowderKeg = 20000003;

    // Hit points for things that can't be broken. They need some, because only things with hit points notice players near them.
    private const int Lasting = 30000;

    // Bots pass by what takes a player to open once the time runs out. So whatever blows alone can break takes none.
    public static readonly GimmickContainer.Row[] rows =
    [
        new(Palm, "Palm", 24, 0, Template("palm"), Kind.MaterialDrop, 0, "hit_wood", "", "fall_palm", dropItemMaterialType: Material.Wood, itemCrateID: ItemCrates.Wood, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),
        new(Tree, "Tree", 36, 0, Template("tree"), Kind.MaterialDrop, 0, "hit_wood", "", "fall_tree", dropItemMaterialType: Material.Wood, itemCrateID: ItemCrates.Wood, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),
        new(Rock, "Rock", 36, 0, Template("rock"), Kind.MaterialDrop, 0, "hit_stone", "", "break_rock", dropItemMaterialType: Material.Stone, itemCrateID: ItemCrates.Stone, receiveDamageSoundId: SE_HitObjectStone, destroySoundId: SE_BreakObject),
        new(Wreck, "Wreck", 48, 0, Template("machine"), Kind.MaterialDrop, 0, "hit_machine", "", "break_wreck", dropItemMaterialType: Material.Machine, itemCrateID: ItemCrates.Machine, receiveDamageSoundId: SE_HitObjectMachine, destroySoundId: SE_BreakObject),
        new(Mine, "Buried mine", 1, 1, Template("mine"), Kind.Trap, 0, "", "vanish", "explosion", 90, receiveDamageSoundId: SE_HitObjectMachine, destroySoundId: SE_GlobalEventThunder, radius: 1.5f, cameraShakeType: Shake.High, isShowTrap: true),
        new(Smoke, "Smoke", Lasting, 1, Template("smoke"), Kind.Rest, destroySecond: 10, notifyRadius: 1.7f),
        new(Snare, "Snare", 12, 1, Template("trap"), Kind.Trap, 0, "hit_machine", "", "break_trap", receiveDamageSoundId: SE_HitObjectMachine, destroySoundId: SE_BreakObject, radius: 0.6f, cameraShakeType: Shake.Middle, isShowTrap: true, isIgnoreReturnHomeNav: true),
        new(Crate, "Crate", 20, 1, Template("crate"), Kind.MaterialDrop, 0, "hit_wood", "", "break_crate", dropItemMaterialType: Material.Question, itemCrateID: ItemCrates.Crate, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),
        new(CrateForTwo, "Sea chest", 20, 2, Template("crate_for_two"), Kind.MaterialDrop, 0, "hit_wood", "", "break_chest", dropItemMaterialType: Material.Question, itemCrateID: ItemCrates.SeaChest, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject, notifyRadius: 2.5f),
        new(Shelter, "Shelter", Lasting, 1, Template("rest"), Kind.Rest, notifyRadius: 2),
        new(Campfire, "Campfire", Lasting, 1, Template("fire"), Kind.FireCamp, Facilities.Bonfire, notifyRadius: 2),
        new(Distiller, "Distiller", Lasting, 1, Template("distiller"), Kind.WaterDistillation, Facilities.Distiller, notifyRadius: 2),
        new(Raft, "Raft", 0, 1, Template("raft"), Kind.Raft, Facilities.Raft),
        new(Idol, "Idol", 0, 1, Template("idol"), Kind.Unbreakable),
        // Of the tutorial: it has to outlast all blows before the player uses his capsule.
        new(BigRock, "Big rock", 100, 0, Template("rock"), Kind.MaterialDrop, 0, "hit_stone", "", "break_rock", dropItemMaterialType: Material.Stone, itemCrateID: ItemCrates.Stone, receiveDamageSoundId: SE_HitObjectStone, destroySoundId: SE_BreakObject),
        new(Driftwood, "Driftwood", 24, 0, Template("driftwood"), Kind.MaterialDrop, 0, "hit_wood", "", "break_driftwood", dropItemMaterialType: Material.Wood, itemCrateID: ItemCrates.Wood, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),

        new(FalseTreasure, "False treasure", 1, 1, Template("false_treasure"), Kind.Trap, 0, "hit_wood", "vanish", "explosion", 60, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_GlobalEventThunder, radius: 1.2f, cameraShakeType: Shake.Middle, isShowTrap: true),
        new(Barricade, "Barricade", 60, 0, Template("barricade"), Kind.MaterialDrop, 0, "hit_wood", "vanish", "break_fence", 30, true, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject, isIgnoreReturnHomeNav: true),
        new(PowderKeg, "Powder keg", 1, 1, Template("powder_keg"), Kind.Trap, 0, "hit_wood", "explosion", "explosion", 5, true, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_GlobalEventThunder, radius: 2.5f, cameraShakeType: Shake.High, isShowTrap: true),
    ];

    private static string Template(string name) => "xor/one/gimmick_object/" + name;
}
