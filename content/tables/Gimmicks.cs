using static Game.TZKSoundManager.SOUND_ID;
using Kind = Game.GimmickType;
using Material = Game.ItemMaterialType;
using Shake = Game.CameraShakeStrength;

namespace Game.Content;

/// <summary>Everything on an island that players break, use or step into.</summary>
internal static class Gimmicks
{
    // Hit points for things that can't be broken. They need some, because only things with hit points notice players near them.
    private const int Lasting = 30000;

    // When time runs out, bots ignore gimmicks that need a player to open them. So those that blows can break need none.
    public static readonly GimmickContainer.Row[] Rows =
    [
        new(GimmickIds.Palm, "Palm", 24, 0, Template("palm"), Kind.MaterialDrop, 0, "hit_wood", "", "fall_palm", dropItemMaterialType: Material.Wood, itemCrateID: ItemCrateIds.Wood, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),
        new(GimmickIds.Tree, "Tree", 36, 0, Template("tree"), Kind.MaterialDrop, 0, "hit_wood", "", "fall_tree", dropItemMaterialType: Material.Wood, itemCrateID: ItemCrateIds.Wood, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),
        new(GimmickIds.Rock, "Rock", 36, 0, Template("rock"), Kind.MaterialDrop, 0, "hit_stone", "", "break_rock", dropItemMaterialType: Material.Stone, itemCrateID: ItemCrateIds.Stone, receiveDamageSoundId: SE_HitObjectStone, destroySoundId: SE_BreakObject),
        new(GimmickIds.Wreck, "Wreck", 48, 0, Template("machine"), Kind.MaterialDrop, 0, "hit_machine", "", "break_wreck", dropItemMaterialType: Material.Machine, itemCrateID: ItemCrateIds.Machine, receiveDamageSoundId: SE_HitObjectMachine, destroySoundId: SE_BreakObject),
        new(GimmickIds.Mine, "Buried mine", 1, 1, Template("mine"), Kind.Trap, 0, "", "vanish", "explosion", 90, receiveDamageSoundId: SE_HitObjectMachine, destroySoundId: SE_GlobalEventThunder, radius: 1.5f, cameraShakeType: Shake.High, isShowTrap: true, notifyRadius: 2.2f),
        new(GimmickIds.Smoke, "Smoke", Lasting, 0, Template("smoke"), Kind.Rest, destroySecond: 10, notifyRadius: 1.7f),
        new(GimmickIds.Snare, "Snare", 12, 1, Template("trap"), Kind.Trap, 0, "hit_machine", "", "break_trap", receiveDamageSoundId: SE_HitObjectMachine, destroySoundId: SE_BreakObject, radius: 0.6f, cameraShakeType: Shake.Middle, isShowTrap: true, isIgnoreReturnHomeNav: true),
        new(GimmickIds.Crate, "Crate", 20, 1, Template("crate"), Kind.MaterialDrop, 0, "hit_wood", "", "break_crate", dropItemMaterialType: Material.Question, itemCrateID: ItemCrateIds.Crate, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),
        new(GimmickIds.CrateForTwo, "Sea chest", 20, 2, Template("crate_for_two"), Kind.MaterialDrop, 0, "hit_wood", "", "break_chest", dropItemMaterialType: Material.Question, itemCrateID: ItemCrateIds.SeaChest, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject, notifyRadius: 2.5f),
        new(GimmickIds.Shelter, "Shelter", Lasting, 1, Template("rest"), Kind.Rest, notifyRadius: 2),
        new(GimmickIds.Campfire, "Campfire", Lasting, 1, Template("fire"), Kind.FireCamp, FacilityIds.Bonfire, notifyRadius: 2),
        new(GimmickIds.Distiller, "Distiller", Lasting, 1, Template("distiller"), Kind.WaterDistillation, FacilityIds.Distiller, notifyRadius: 2),
        new(GimmickIds.Raft, "Raft", 0, 1, Template("raft"), Kind.Raft, FacilityIds.Raft),
        new(GimmickIds.Idol, "Idol", 0, 1, Template("idol"), Kind.Unbreakable),
        // Of the tutorial
        new(GimmickIds.BigRock, "Big rock", 100, 0, Template("rock"), Kind.MaterialDrop, 0, "hit_stone", "", "break_rock", dropItemMaterialType: Material.Stone, itemCrateID: ItemCrateIds.Stone, receiveDamageSoundId: SE_HitObjectStone, destroySoundId: SE_BreakObject),
        new(GimmickIds.Driftwood, "Driftwood", 24, 0, Template("driftwood"), Kind.MaterialDrop, 0, "hit_wood", "", "break_driftwood", dropItemMaterialType: Material.Wood, itemCrateID: ItemCrateIds.Wood, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject),

        new(GimmickIds.FalseTreasure, "False treasure", 1, 1, Template("false_treasure"), Kind.Trap, 0, "hit_wood", "vanish", "explosion", 60, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_GlobalEventThunder, radius: 1.2f, cameraShakeType: Shake.Middle, isShowTrap: true),
        new(GimmickIds.Barricade, "Barricade", 60, 0, Template("barricade"), Kind.MaterialDrop, 0, "hit_wood", "vanish", "break_fence", 30, true, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_BreakObject, isIgnoreReturnHomeNav: true),
        new(GimmickIds.PowderKeg, "Powder keg", 1, 1, Template("powder_keg"), Kind.Trap, 0, "hit_wood", "explosion", "explosion", 5, true, receiveDamageSoundId: SE_HitObjectWood, destroySoundId: SE_GlobalEventThunder, radius: 2.5f, cameraShakeType: Shake.High, isShowTrap: true, notifyRadius: 3),
    ];

    private static string Template(string name) => "xor/one/gimmick_object/" + name;
}
