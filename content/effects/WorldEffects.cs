/*
 * Holds a list of one-shot effects, one row each, and puts them all in the pack. All describes the
 * rows as chains of builder calls, and Build finishes each one and files it under its own name.
 * The three rows for finished quarters of the raft come from Quarter, because they differ only in
 * number and notes. RaftSound gives these and the raft piece their common knock. To add an effect,
 * add a row; nothing else here has to know of it.
 */
using static Game.Content.EffectShapes;
using static Game.Content.Instruments;

namespace Game.Content;

/// <summary>The effects that the tables name: blows, things that break, capsules and skills.</summary>
public sealed class WorldEffects : ContentPart
{
    /// <summary>
    /// The whole list is made before the first effect is added. A row that throws therefore leaves
    /// the pack without any of these effects, while a failure in Finish leaves those that came
    /// before it.
    /// </summary>
    public override void Build(Pack pack)
    {
        foreach (var effect in All())
        {
            // Until here a row is only a builder. This call turns it into the object that the pack
            // takes.
            var template = effect.Finish();
            // The key ends with the name of the finished object, so the name given in a row is
            // also its address. Whoever renames a row must rename it wherever the effect is looked
            // up, and no two rows should share a name.
            pack.Add("xor/one/ef_prefab/" + template.Name, template);
        }
    }

    /// <summary>
    /// Each call makes new builders and new sounds, so a caller may finish or change what it gets
    /// without touching another caller's list; whoever needs the rows repeatedly should keep the
    /// array. Colours are given as one name or as two with a slash between them. Most numbers go by
    /// position, so a changed order of parameters in the builder would shift their meaning without
    /// an error wherever the types agree. Only spread is named, which lets a row leave out the
    /// optional values before it.
    /// </summary>
    internal static EffectBuilder[] All() =>
    [
        // Blows land at the height of a swing
        new EffectBuilder("hit_wood").Chips(Splinter, "cut/wood", 6).Puffs("sandl", 2, 0.18f).At(0.6f).Rocks(),
        new EffectBuilder("hit_stone").Chips(Pebble, "stonel/stone", 6, 0.13f).Puffs("stonel", 2, 0.18f).At(0.6f).Rocks(),
        new EffectBuilder("hit_machine").Chips(Bolt, "metal/rust", 3, 0.09f).Sparks("fire/white", 9).At(0.6f).Rocks(),
        new EffectBuilder("hit_player").Flash("cream", 0.45f).Sparks("white/fire", 7, 2.6f, 0.3f).At(0.7f),

        new EffectBuilder("fall_palm").Falls("palm", Vector3.UnitX, 0.17f, 3.4f).Chips(Splinter, "cut/bark", 10, 0.2f, 2.6f, 0.8f).Sounds(BreakingSounds.Tree),
        new EffectBuilder("fall_tree").Falls("tree", Vector3.Zero, 0.2f, 2.2f).Chips(Splinter, "cut/bark", 10, 0.2f, 2.6f, 0.8f).Sounds(BreakingSounds.Tree),
        new EffectBuilder("break_rock").Breaks("rubble", 1.9f).Chips(Pebble, "stone/stoned", 16, 0.12f, 3.2f, 0.9f)
            .Puffs("stonel/stone", 9, 0.6f, 1.8f, 1).Sounds(BreakingSounds.Rock),
        new EffectBuilder("break_driftwood").Breaks("driftsplinters").Chips(Splinter, "cut/drift", 10, 0.18f, 3, 0.8f).Puffs("sandl/sand", 6, 0.45f, 1.6f, 0.8f),
        new EffectBuilder("break_crate").Breaks("crateboards").Chips(Splinter, "cut/bark", 12, 0.18f, 3.6f, 0.8f).Puffs("sandl/sand", 6, 0.45f, 1.6f, 0.8f),
        new EffectBuilder("break_chest").Breaks("chestboards", 2.6f).Chips(Splinter, "cut/bark", 14, 0.2f, 3.6f, 0.8f)
            .Sparks("fire/white", 18, 3.8f, 0.7f).Puffs("sandl/sand", 8, 0.5f, 1.8f, 0.9f).Sounds(BreakingSounds.Chest),
        new EffectBuilder("break_fence").Breaks("fence").Chips(Splinter, "cut/bark", 14, 0.2f, 3.4f, 0.8f).Puffs("sandl/sand", 6, 0.45f, 1.6f, 0.8f),
        new EffectBuilder("break_wreck").Breaks("machineplates", 2.4f).Chips(Bolt, "metal/rust", 10, 0.12f, 3.8f, 0.9f)
            .Sparks("fire/ember", 18, 4.5f, 0.5f).Puffs("stoned/stone", 7, 0.5f, 1.6f, 1).Sounds(BreakingSounds.Wreck),
        new EffectBuilder("break_trap").Breaks("trap", 2).Chips(Bolt, "metal/rust", 5, 0.08f, 2.8f).Sparks("fire/white", 10, 3.4f, 0.4f).Sounds(BreakingSounds.Trap),
        new EffectBuilder("explosion").Flash("fire", 2.2f, 0.22f).Ring("cream", 2.4f, 0.4f).Flames("ember/fire", 12, 0.8f, 3.6f, 0.55f)
            .Puffs("stone/stoned", 14, 0.8f, 3.4f, 1.3f, 1.2f).Chips(Splinter, "wood/ink", 12, 0.2f, 5.5f, 1)
            .Sparks("fire/ember", 20, 7, 0.6f, 0.05f).Sounds(SoundEffects.Make("se_globaleventthunder")),
        new EffectBuilder("build").Puffs("sandl/path", 22, 0.7f, 2.2f, 1.2f, 0.6f).Chips(Splinter, "wood/cut", 12, 0.18f, 3, 1).Lasts(1.2f),
        // The dust waits for the camera and rises between it and the site. The new building appears behind the dust.
        new EffectBuilder("raise").Puffs("sandl/path", 70, 1, 2.8f, 1.2f, 1, spread: 1.3f).Chips(Splinter, "wood/cut", 24, 0.18f, 3.6f, 1)
            .Later(0.85f, new(0, 0.4f, -1.4f)).Lasts(1.2f),
        // The raft. With each quarter that is finished, its sound has one more note of the game's call.
        new EffectBuilder("raft_piece").Ring("cream", 1.5f, 0.4f).Puffs("cream/sandl", 30, 0.5f, 0.9f, 0.7f, 0.2f, spread: 1.5f)
            .Chips(Splinter, "cut/woodl", 14, 0.2f, 4, 0.8f).Sounds(RaftSound()),
        Quarter(1, "A4 D5"), Quarter(2, "A4 D5 E5"), Quarter(3, "A4 D5 E5 B5"),
        new EffectBuilder("raft_broken").Chips(Splinter, "cut/bark", 16, 0.22f, 4, 0.9f).Puffs("stone/sandl", 8, 0.5f, 1.8f, 0.9f)
            .Sparks("ember/fire", 8, 3).Sounds(BreakingSounds.Tree),
        new EffectBuilder("vanish").Puffs("cream/white", 9, 0.4f, 1.3f, 0.6f).Motes("cream", 6, 0.9f, 0.7f),

        new EffectBuilder("capsule_speed").Ring("p3").Sparks("p3/white", 12, 3.4f, 0.5f, 0.035f, 20).Puffs("sandl", 5, 0.24f, 1.6f, 0.5f),
        new EffectBuilder("capsule_heal").Ring("p5").Motes("p5/white", 16),
        new EffectBuilder("capsule_good").Ring("fire").Motes("fire/cream", 14),
        new EffectBuilder("capsule_shield").Ring("teal", 1.1f, 0.6f).Flash("p3", 1.7f, 0.4f).Motes("p3/white", 8),
        new EffectBuilder("capsule_attack").Ring("p1").Sparks("p1/fire", 16, 3.6f, 0.55f, 0.045f, 25).Motes("p1", 6),
        new EffectBuilder("capsule_mist").Puffs("white/cream", 16, 0.55f, 1.5f, 1.1f, 0.7f),
        new EffectBuilder("capsule_jump").Ring("cream", 1.2f, 0.4f).Puffs("sandl", 9, 0.34f, 2.4f, 0.6f, 0.2f).Sparks("white/p3", 10, 6, 0.5f, 0.04f, 8),
        new EffectBuilder("capsule_trap").Puffs("sand/path", 8, 0.34f, 1.6f, 0.7f, 0.2f).Chips(Pebble, "sand/wet", 8, 0.08f, 2.2f),

        new EffectBuilder("skill_sight").Ring("p4", 2.6f, 0.8f).Ring("white", 1.4f, 0.6f).Motes("p4/white", 12),
        new EffectBuilder("skill_mine").Chips(Pebble, "wet/path", 12, 0.1f, 2.8f).Puffs("path", 6, 0.3f, 1.3f),
        new EffectBuilder("skill_smoke").Puffs("stonel/white", 24, 0.9f, 3, 1.6f, 0.8f),
        new EffectBuilder("skill_breath").Ring("fire", 1.3f, 0.7f).Ring("white", 0.7f, 0.5f).Motes("fire/white", 24, 1.8f, 1.2f),
        new EffectBuilder("skill_reaper").Ring("ember", 1.6f, 0.5f).Puffs("metald/violet", 14, 0.5f, 2, 1, 0.9f).Motes("ember", 10),
        new EffectBuilder("skill_disguise").Chips(Leaf, "leaf/mossl", 18, 0.2f, 2.6f, 1).Puffs("mossl", 7, 0.36f, 1.4f),
    ];

    /// <summary>
    /// The number only completes the name: Quarter(2, "A4 D5 E5") becomes raft_quarter2. The notes
    /// are written out in full by the caller, and each call must repeat those of the quarter before
    /// and add one. RaftSound returns a new sound each time, so the notes added here do not get
    /// into the raft piece or the other quarters.
    /// </summary>
    private static EffectBuilder Quarter(int number, string call) => new EffectBuilder("raft_quarter" + number)
        .Ring("p2", 2.8f, 0.8f).Puffs("cream/sandl", 34, 0.5f, 1.1f, 0.8f, 0.2f, spread: 1.6f).Motes("fire/cream", 30, 1.8f, 1.3f, 0.11f, 1.7f)
        .Sounds(RaftSound().Call(Marimba, 0.16f, 0.2f, notes: call));

    /// <summary>Two knocks and a thump.</summary>
    private static SoundEffect RaftSound() => new SoundEffect(1.4).Hit(Block, 587, gain: 0.8f).Hit(Stone, 1175, gain: 0.3f).Hit(Drum, 150, gain: 0.4f).Hit(Block, 659, 0.13f, 0.7f);
}
