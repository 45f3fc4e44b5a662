/*
 * Builds the table of objects on an island from a few layered helpers. Struck sets the effects and
 * sounds that belong to a material; Source, Crate and Bomb call it and add what their kind shares;
 * single rows may then change fields once more. The layer applied last wins. Other tables join by
 * id: ItemCrates says what falls out, Facilities what a camp object does, and Efficacies creates
 * some of these objects for capsules.
 */
using static Game.SOUND_ID;
using Kind = Game.GimmickType;
using Material = Game.ItemMaterialType;
using Row = Game.GimmickContainer.Row;
using Shake = Game.CameraShakeStrength;

namespace Game.Content;

/// <summary>Everything on an island that players break, use or step into.</summary>
internal static class Gimmicks
{
    // Hit points for things that can't be broken. They need some, because only things with hit points notice players near them.
    private const int Lasting = 30000;

    /// <summary>
    /// The powder keg shows the layers: Bomb sets "vanish" as its disappearance effect, and the row
    /// replaces that with "explosion", so it also blows up when its 5 seconds run out untouched.
    /// Rows made with a plain new, such as Shelter, get nothing from Struck. The seconds of
    /// Barricade and Powder keg are repeated in the texts of Capsules.
    /// </summary>
    public static readonly Row[] Rows =
    [
        Source(GimmickIds.Palm, "Palm", 24, "palm", "fall_palm", Material.Wood),
        Source(GimmickIds.Tree, "Tree", 36, "tree", "fall_tree", Material.Wood),
        Source(GimmickIds.Rock, "Rock", 36, "rock", "break_rock", Material.Stone),
        Source(GimmickIds.Wreck, "Wreck", 48, "machine", "break_wreck", Material.Machine),
        Bomb(GimmickIds.Mine, "Buried mine", "mine", 90, 1.5f, Shake.High) with
        {
            receiveDamageEffectName = "", receiveDamageSoundId = SE_HitObjectMachine, notifyRadius = 2.2f,
        },
        new(GimmickIds.Smoke, "Smoke", Lasting, 0, Template("smoke"), Kind.Rest, destroySecond: 10, notifyRadius: 1.7f),
        Struck(Material.Machine, new(GimmickIds.Snare, "Snare", 12, 1, Template("trap"), Kind.Trap)) with
        {
            destroyEffectName = "break_trap", radius = 0.6f, cameraShakeType = Shake.Middle, isShowTrap = true, isIgnoreReturnHomeNav = true,
        },
        Crate(GimmickIds.Crate, "Crate", 1, "crate", "break_crate", ItemCrateIds.Crate),
        Crate(GimmickIds.CrateForTwo, "Sea chest", 2, "crate_for_two", "break_chest", ItemCrateIds.SeaChest) with { notifyRadius = 2.5f },
        new(GimmickIds.Shelter, "Shelter", Lasting, 1, Template("rest"), Kind.Rest, notifyRadius: 2),
        new(GimmickIds.Campfire, "Campfire", Lasting, 1, Template("fire"), Kind.FireCamp, FacilityIds.Bonfire),
        new(GimmickIds.Distiller, "Distiller", Lasting, 1, Template("distiller"), Kind.WaterDistillation, FacilityIds.Distiller),
        new(GimmickIds.Raft, "Raft", 0, 1, Template("raft"), Kind.Raft, FacilityIds.Raft),
        Source(GimmickIds.Driftwood, "Driftwood", 24, "driftwood", "break_driftwood", Material.Wood),
        // Of the tutorial
        Source(GimmickIds.BigRock, "Big rock", 100, "rock", "break_rock", Material.Stone),
        // From capsules
        Bomb(GimmickIds.FalseTreasure, "False treasure", "false_treasure", 60, 1.2f, Shake.Middle),
        Struck(Material.Wood, new(GimmickIds.Barricade, "Barricade", 60, 0, Template("barricade"), Kind.MaterialDrop)) with
        {
            disappearanceEffectName = "vanish", destroyEffectName = "break_fence", destroySecond = 30, isShowDestroyGauge = true, isIgnoreReturnHomeNav = true,
        },
        Bomb(GimmickIds.PowderKeg, "Powder keg", "powder_keg", 5, 2.5f, Shake.High) with
        {
            disappearanceEffectName = "explosion", isShowDestroyGauge = true, notifyRadius = 3,
        },
    ];

    /// <summary>Leaves pieces of its own material. It needs 0 players: when time runs out, bots still break it, but no crate, which needs one.</summary>
    private static Row Source(int id, string name, int endurance, string template, string breaks, Material material) =>
        Struck(material, new(id, name, endurance, 0, Template(template), Kind.MaterialDrop)) with
        {
            destroyEffectName = breaks,
            dropItemMaterialType = material,
            itemCrateID = material switch { Material.Wood => ItemCrateIds.Wood, Material.Stone => ItemCrateIds.Stone, _ => ItemCrateIds.Machine },
        };

    /// <summary>
    /// A container that opens by breaking. It is struck as wood but drops as Question, because its
    /// content comes from the given crate in ItemCrates and not from its material. With 20 hit
    /// points it takes three blows of a knife (8 each) or two of an axe (12 each). The number of
    /// players is 1 for the crate and 2 for the sea chest.
    /// </summary>
    private static Row Crate(int id, string name, int players, string template, string breaks, int content) =>
        Struck(Material.Wood, new(id, name, 20, players, Template(template), Kind.MaterialDrop)) with
        {
            destroyEffectName = breaks,
            dropItemMaterialType = Material.Question,
            itemCrateID = content,
        };

    /// <summary>A trap that explodes when somebody touches it. Untouched, it disappears after the given seconds.</summary>
    private static Row Bomb(int id, string name, string template, int seconds, float radius, Shake shake) =>
        Struck(Material.Wood, new(id, name, 1, 1, Template(template), Kind.Trap)) with
        {
            disappearanceEffectName = "vanish",
            destroyEffectName = "explosion",
            destroySoundId = 0, // the explosion has its own
            destroySecond = seconds,
            radius = radius,
            cameraShakeType = shake,
            isShowTrap = true,
        };

    /// <summary>How it looks and sounds when it is struck and when it breaks.</summary>
    private static Row Struck(Material material, Row row)
    {
        // Whatever isn't wood or stone looks and sounds like a machine, Question included. Source
        // falls back to the machine crate in the same way, so a new material needs a case in both
        // places.
        var (effect, sound) = material switch
        {
            Material.Wood => ("hit_wood", SE_HitObjectWood),
            Material.Stone => ("hit_stone", SE_HitObjectStone),
            _ => ("hit_machine", SE_HitObjectMachine),
        };
        // These three fields are overwritten whatever the given row holds. An exception must
        // therefore be set on the result, as Bomb does with destroySoundId; set on the row passed
        // in, it would be lost.
        return row with { receiveDamageEffectName = effect, receiveDamageSoundId = sound, destroySoundId = SE_BreakObject };
    }

    /// <summary>
    /// The name is that of the model and needn't match the row: Rock and Big rock share "rock", and
    /// the snare uses "trap".
    /// </summary>
    private static string Template(string name) => "xor/one/gimmick_object/" + name;
}
