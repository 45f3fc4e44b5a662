using static Game.Content.Instruments;

namespace Game.Content;

/// <summary>The sound of each material that breaks. It is added to the crack that all of them share.</summary>
internal static class BreakingSounds
{
    /// <summary>A tree groans before it falls, and thumps on the ground.</summary>
    public static SoundEffect Tree => new SoundEffect(1.9)
        .Air(0.85f, 240, 900, gain: 0.5f, peak: 0.9f)
        .Hit(Block, 196, 0.1f, 0.4f).Hit(Block, 233, 0.34f, 0.45f).Hit(Block, 262, 0.52f, 0.5f).Hit(Block, 311, 0.66f, 0.5f)
        .Hit(Drum, 58, 0.94f, 1.2f, 1).Air(0.8f, 2600, 500, 0.92f, 0.9f, 0.06f);

    public static SoundEffect Rock => new SoundEffect(1.2).Hit(Stone, 330).Hit(Stone, 494, 0.08f, 0.8f)
        .Hit(Stone, 392, 0.2f, 0.7f).Hit(Stone, 587, 0.36f, 0.5f).Hit(Stone, 740, 0.5f, 0.35f).Air(0.6f, 900, 300, gain: 0.6f, peak: 0.1f);

    public static SoundEffect Wreck => new SoundEffect(1.5).Hit(Metal, 392, gain: 0.7f).Hit(Metal, 523, 0.09f, 0.6f).Hit(Metal, 294, 0.3f, 0.5f)
        .Hit(Metal, 659, 0.52f, 0.3f).Hit(Metal, 440, 0.7f, 0.25f);

    public static SoundEffect Trap => new SoundEffect(0.7).Hit(Metal, 1175, force: 1).Hit(Metal, 880, 0.05f, 0.7f).Hit(Drum, 120, gain: 0.7f);

    public static SoundEffect Chest => new SoundEffect(1.8).Notes(Kalimba, "D5 F#5 A5 D6", 0.08f, 0.25f).Notes(Glass, "A5 D6", 0.12f, 0.6f, 0.4f);
}
