/*
 * Lists the characters with their rarity, job and abilities. Rows go through Of, which fills in
 * the fields that are the same for everybody and derives the model's path and one flag from its
 * arguments. The three characters at the end are marked is_help afterwards and are the ones that
 * the InGameHelpAvater advertisement names.
 */
using static Game.AvatarJobType;

namespace Game.Content;

/// <summary>All characters. New players begin with the first.</summary>
internal static class CharModels
{
    /// <summary>
    /// The five abilities add up by rarity: 8 for Normal, except Perry with 10, then 10 for Rare
    /// and 12 for SuperRare. Saffi has 3 + 3 + 1 + 4 + 1 = 12. The last number follows rarity as
    /// well, with 3, 5 and 7. Help characters stand outside both rules, with sums of 14, 14 and 15
    /// and a last number of 0.
    /// </summary>
    public static readonly CharModelContainer.Row[] Rows =
    [
        //                                       slots, speed, and for stone, wood, machines, each 1 to 4; together 8 to 12
        Of(CharModelIds.Perry, "Perry", Rarity.Normal, "perry", Normal, 2, 2, 2, 2, 2, 3),
        Of(CharModelIds.Nell, "Nell", Rarity.Normal, "nell", Medic, 3, 2, 1, 1, 1, 3),
        Of(CharModelIds.Tobb, "Tobb", Rarity.Rare, "tobb", Adventure, 2, 3, 1, 3, 1, 5),
        Of(CharModelIds.Rusk, "Rusk", Rarity.Normal, "rusk", Fighter, 2, 1, 3, 1, 1, 3, CharaModelType.Fighter),
        Of(CharModelIds.Fenn, "Fenn", Rarity.Normal, "fenn", Sniper, 1, 3, 1, 2, 1, 3),
        Of(CharModelIds.Pim, "Pim", Rarity.Normal, "pim", Animal, 1, 4, 1, 1, 1, 3, CharaModelType.Fighter),
        Of(CharModelIds.Juno, "Juno", Rarity.Rare, "juno", Normal, 3, 2, 2, 2, 1, 5),
        Of(CharModelIds.Marl, "Marl", Rarity.Rare, "marl", Medic, 4, 2, 1, 1, 2, 5),
        Of(CharModelIds.Brandt, "Brandt", Rarity.Rare, "brandt", Fighter, 2, 2, 4, 1, 1, 5, CharaModelType.Fighter),
        Of(CharModelIds.Wick, "Wick", Rarity.Rare, "wick", Sniper, 2, 3, 1, 1, 3, 5),
        Of(CharModelIds.Saffi, "Saffi", Rarity.SuperRare, "saffi", Adventure, 3, 3, 1, 4, 1, 7),
        Of(CharModelIds.Grint, "Grint", Rarity.SuperRare, "grint", Animal, 2, 4, 1, 1, 4, 7, CharaModelType.Fighter),
        Of(CharModelIds.Orla, "Orla", Rarity.SuperRare, "orla", Normal, 3, 2, 2, 3, 2, 7, CharaModelType.Farmer),

        Of(CharModelIds.Barnaby, "Old Barnaby", Rarity.Rare, "barnaby", Fighter, 4, 1, 4, 3, 2, 0, CharaModelType.Stick) with { is_help = true },
        Of(CharModelIds.Vane, "Doctor Vane", Rarity.Rare, "vane", Medic, 4, 3, 1, 2, 4, 0) with { is_help = true },
        Of(CharModelIds.Heron, "The Heron", Rarity.SuperRare, "heron", Sniper, 3, 4, 2, 4, 2, 0) with { is_help = true },
    ];

    /// <summary>
    /// The id goes in twice, and one flag is true just for SuperRare. A model "perry" becomes
    /// "xor/one/character/perry". What differs for a few rows, such as is_help, is set with a with
    /// expression on the result.
    /// </summary>
    private static CharModelContainer.Row Of(
        int id, string name, Rarity rarity, string model, AvatarJobType job, int slots, int speed, int stone, int wood, int machine,
        int shines, CharaModelType pose = CharaModelType.Default) =>
        new(id, name, false, false, rarity, "xor/one/character/" + model, id, pose, true, false, rarity == Rarity.SuperRare, "idle",
            job, slots, speed, stone, wood, machine, shines);
}
