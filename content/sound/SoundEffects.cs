/*
 * Holds the recipe of each short sound as a chain of SoundEffect calls, chosen by name. The first
 * number is the length of the buffer in seconds: a part that outlasts it is cut, and the end is
 * faded, so the last note needs room to ring. Gains weigh the parts of one sound against each
 * other, because SoundEffect.Finish later brings the whole to the common loudness. Several sounds
 * reuse the call from the music, so its notes and rhythm tie them to the score.
 */
using static Game.Content.Instruments;

namespace Game.Content;

/// <summary>All short sounds by the names in the sound table.</summary>
internal static class SoundEffects
{
    /// <summary>
    /// Builds a new sound at each call and leaves Finish to the caller. Names must match exactly,
    /// case included, or it throws. Times are worked out by hand: "se_expgauge" plays 8 notes 0.06
    /// s apart, which fills its loop of 0.48 s, with a knock at its half, 0.24. In
    /// "se_multiroomstart" the drums fall on the call's beats 0, .5, 1.5, 2 and 3 times 0.18 s, and
    /// the guitar of "se_completeshiprepair" enters at 4 * 0.22 = 0.88 s, one bar after the call
    /// began. Change a beat and these numbers must change with it.
    /// </summary>
    public static SoundEffect Make(string name) => name switch
    {
        // Controls
        "se_button_s" => new SoundEffect(0.15).Hit(Block, 2349, gain: 0.9f).Notes(Marimba, "A5", gain: 0.35f, force: 0.5f),
        "se_button_m" => new SoundEffect(0.3).Hit(Block, 1760, gain: 0.6f).Notes(Marimba, "D5", 0, 0.02f, 0.7f, 0.6f),
        "se_button_l" => new SoundEffect(0.7).Hit(Block, 1760, gain: 0.6f).Notes(Marimba, "A4 D5", 0.07f, gain: 0.9f).Notes(Kalimba, "A5", at: 0.14f, gain: 0.5f),
        "se_error" => new SoundEffect(0.5).Notes(Marimba, "F#4 D4", 0.11f, force: 0.5f).Hit(Drum, 90, gain: 0.3f),
        "se_tips" => new SoundEffect(0.9).Notes(Glass, "A5 D6", 0.09f, force: 0.5f),

        // The match
        "se_countdown" => new SoundEffect(0.5).Notes(Marimba, "A4 A5", gain: 0.8f).Hit(Block, 2349, gain: 0.7f),
        "se_countdownbattlestartend" => new SoundEffect(1.6).Notes(Kalimba, "D5 F#5 A5 D6", 0.02f).Notes(Marimba, "D4 A4").Hit(Drum, 75),
        "se_countdownbattlefinishend" => new SoundEffect(1.8).Notes(Kalimba, "D5 A4 F#4 D4", 0.12f).Notes(Glass, "D5", at: 0.4f, gain: 0.5f).Hit(Drum, 70),
        "se_completeshiprepair" => new SoundEffect(2.6).Call(Marimba, 0.22f).Call(Kalimba, 0.22f, gain: 0.6f, notes: "A5 D6 E6 B6 A6")
            .Notes(Guitar, "D3 A3 D4 F#4 A4", 0.02f, 0.88f, 0.9f, held: 1.2f).Hit(Drum, 80, 0.88f, 0.8f),
        "se_shiprepair" => new SoundEffect(0.7).Hit(Block, 587).Hit(Stone, 1175, gain: 0.35f).Hit(Drum, 150, gain: 0.4f)
            .Hit(Block, 659, 0.13f).Hit(Stone, 1319, 0.13f, 0.35f).Notes(Marimba, "D5 A5", 0.07f, 0.26f, 0.6f),
        "se_attackship" => new SoundEffect(1).Hit(Drum, 70, gain: 0.6f, force: 1).Hit(Stone, 392, gain: 1.2f).Hit(Block, 330, 0.03f, 0.8f)
            .Air(0.3f, 2600, 900, 0.01f, 0.8f, 0.08f).Notes(Metal, "A5 A#5", 0.12f, 0.12f, 0.45f),
        "se_capsulebuff" => new SoundEffect(1.2).Notes(Glass, "E5 B5 A5", 0.09f, force: 0.55f).Air(0.5f, 1500, 6000, gain: 0.35f, peak: 0.6f),
        "se_capsulejump" => new SoundEffect(0.7).Slide("D4", "A5", 0.38f, gain: 0.7f).Air(0.5f, 500, 2600, gain: 0.4f),
        "se_capsulegimmick" => new SoundEffect(0.9).Notes(Glass, "A5 F#5 D5", 0.07f, force: 0.5f).Hit(Drum, 95, 0.22f).Hit(Block, 440, 0.22f, 0.4f),
        "se_globaleventnotic" => new SoundEffect(1.5).Notes(Glass, "D5 A5", 0.16f).Notes(Marimba, "D4 A4", 0.16f),
        "se_globaleventthunder" => new SoundEffect(2.8).Air(0.35f, 3200, 700, 0, 1.1f, 0.05f, 1.4f).Air(2.6f, 900, 180, 0.06f, 1.3f, 0.08f, 1.6f)
            .Air(1.6f, 500, 140, 0.5f, 0.8f, 0.25f, 1.6f).Hit(Drum, 60, 0.05f, 0.6f, 1),
        "se_attackbarehands" => new SoundEffect(0.25).Air(0.16f, 700, 1600, gain: 0.8f, peak: 0.3f),
        "se_attackknife" => new SoundEffect(0.26).Air(0.16f, 1300, 3400, peak: 0.3f),
        "se_attackaxe" => new SoundEffect(0.35).Air(0.24f, 900, 2400, peak: 0.35f),
        "se_attackhammer" => new SoundEffect(0.36).Air(0.26f, 500, 1900, peak: 0.33f),
        "se_attackbow" => new SoundEffect(0.5).Notes(Guitar, "D3", force: 0.9f, held: 0.05f).Air(0.25f, 2400, 1200, 0.03f, 0.5f, 0.2f),
        "se_hitplayernoweapon" => new SoundEffect(0.3).Air(0.07f, 1400, 700, gain: 1.1f, peak: 0.06f, width: 1.4f).Hit(Drum, 170, gain: 0.5f),
        "se_hitplayerweapon" => new SoundEffect(0.4).Air(0.1f, 2800, 900, gain: 1.2f, peak: 0.04f, width: 1.4f).Hit(Drum, 120, gain: 0.7f, force: 1).Hit(Metal, 1760, 0.01f, 0.12f),
        "se_hitobjectwood" => new SoundEffect(0.35).Hit(Block, 494).Hit(Block, 1245, gain: 0.6f).Air(0.03f, 2500, 1500, gain: 0.5f, peak: 0.1f),
        "se_hitobjectstone" => new SoundEffect(0.35).Hit(Stone, 1480).Hit(Stone, 988, 0.015f, 0.5f).Air(0.05f, 5000, 3000, gain: 0.5f, peak: 0.05f),
        "se_hitobjectmachine" => new SoundEffect(0.6).Hit(Metal, 880, gain: 0.7f).Hit(Metal, 1480, 0.01f, 0.3f).Hit(Drum, 140, gain: 0.3f),
        "se_breakobject" => new SoundEffect(0.8).Hit(Block, 392).Air(0.35f, 3000, 1200, gain: 0.8f, peak: 0.03f).Hit(Block, 587, 0.07f, 0.8f)
            .Hit(Block, 440, 0.15f, 0.7f).Hit(Block, 740, 0.24f, 0.5f).Hit(Block, 523, 0.36f, 0.35f).Hit(Drum, 95, gain: 0.5f),
        "se_playerweakness" => new SoundEffect(1).Notes(Flute, "A4 F#4", 0.2f, gain: 0.7f).Hit(Drum, 65).Hit(Drum, 62, 0.25f, 0.7f),
        "se_playerdead" => new SoundEffect(1.6).Notes(Marimba, "B4 A4 F#4 D4", 0.16f, force: 0.6f).Notes(Pad, "D3", gain: 0.3f, held: 0.3f),
        "se_playerrevive" => new SoundEffect(1.4).Notes(Flute, "D5 E5", 0.2f, 0.1f, 0.7f, held: 0.2f).Notes(Kalimba, "A5", at: 0.5f, gain: 0.6f),
        "se_bonusnotice" => new SoundEffect(1.1).Notes(Kalimba, "E5 B5 A5", 0.1f, force: 0.6f).Hit(Block, 2637, 0, 0.4f),
        "se_getitem" => new SoundEffect(0.45).Hit(Block, 2637, gain: 0.5f).Notes(Kalimba, "E5 A5", 0.06f, force: 0.65f),
        "se_getequip" => new SoundEffect(0.9).Hit(Metal, 2349, gain: 0.3f).Notes(Kalimba, "A4 E5 A5", 0.07f, 0.05f, 0.8f),

        // Results; the first sounds for as long as a gauge fills
        "se_expgauge" => new SoundEffect(0.48, loops: true).Notes(Marimba, "D5 E5 A5 E5 D5 E5 B5 A5", 0.06f, force: 0.4f).Hit(Block, 2637, 0, 0.5f).Hit(Block, 2637, 0.24f, 0.4f),
        "se_resultlvupeffect" => new SoundEffect(1.5).Notes(Glass, "D5 F#5 A5 D6 F#6", 0.055f, force: 0.55f).Notes(Marimba, "D4 A4"),
        "se_resultlvupreward" => new SoundEffect(1.9).Notes(Kalimba, "A4 D5 F#5 A5", 0.1f).Notes(Guitar, "D3 A3 D4 F#4", 0.02f, 0.3f, 0.8f, held: 0.9f),
        "se_resulthelpcursormove" => new SoundEffect(0.03).Hit(Block, 2794, force: 0.6f),
        "se_resulthelpcursorstop" => new SoundEffect(0.9).Notes(Kalimba, "D5 A5 D6", 0.03f),

        // Between matches
        "se_adsresult" => new SoundEffect(1.3).Hit(Block, 587).Hit(Block, 659, 0.13f, 0.8f).Notes(Marimba, "A4 D5 E5", 0.1f, 0.26f).Notes(Kalimba, "A5", at: 0.6f, gain: 0.6f),
        "se_recvrewardmission" => new SoundEffect(1.3).Notes(Marimba, "A4 D5 E5", 0.11f).Notes(Glass, "A5 B5", 0.11f, 0.33f, 0.6f),
        "se_recvrewardpresent" => new SoundEffect(1.3).Air(0.18f, 2500, 5000, gain: 0.5f, peak: 0.2f).Notes(Glass, "E5 B5 A5", 0.12f, 0.14f, 0.9f, 0.55f),
        "se_recvrewardranking" => new SoundEffect(2).Hit(Drum, 90).Hit(Drum, 90, 0.12f, 0.7f).Hit(Drum, 100, 0.24f)
            .Notes(Kalimba, "D5 F#5 B5 A5", 0.14f, 0.24f).Notes(Guitar, "D3 A3 D4 F#4", 0.02f, 0.8f, 0.8f, held: 0.9f),
        "se_loginbonus" => new SoundEffect(1.5).Notes(Kalimba, "A4 B4 D5 F#5 A5", 0.085f).Notes(Glass, "D6", at: 0.42f, gain: 0.4f),
        "se_gachacapsule" => new SoundEffect(1.4).Hit(Block, 440, gain: 0.6f).Notes(Glass, "D5 A5 D6", 0.07f, 0.08f),
        "se_gachaavater" => new SoundEffect(2.8).Call(Kalimba, 0.2f, notes: "A4 D5 E5 B5 A5").Call(Glass, 0.2f, 0.1f, 0.4f, "A5 D6 E6 B6 A6")
            .Notes(Guitar, "D3 A3 D4 F#4 A4", 0.03f, 0.8f, held: 1.4f).Air(0.9f, 1200, 5000, 0, 0.25f, 0.85f),
        "se_gachafallbox" => new SoundEffect(1.1).Slide("A5", "D4", 0.5f, gain: 0.35f).Hit(Drum, 85, 0.5f, 0.8f).Hit(Block, 294, 0.5f, 1.1f)
            .Air(0.12f, 2200, 900, 0.5f, 0.7f, 0.05f).Hit(Block, 349, 0.63f, 0.5f),
        "se_multiroomstart" => new SoundEffect(2).Hit(Drum, 90).Hit(Drum, 100, 0.09f, 0.8f).Hit(Drum, 100, 0.27f, 0.8f).Hit(Drum, 90, 0.36f)
            .Hit(Drum, 90, 0.54f).Call(Marimba, 0.18f).Call(Kalimba, 0.18f, gain: 0.5f, notes: "A5 D6 E6 B6 A6"),
        "se_multiroomjoin" => new SoundEffect(0.9).Hit(Drum, 130, gain: 0.4f).Notes(Flute, "A4 D5", 0.15f, gain: 0.9f, held: 0.15f).Notes(Kalimba, "A5", at: 0.3f, gain: 0.4f),
        _ => throw new ArgumentException($"There is no sound \"{name}\"."),
    };
}
