using static Game.Content.Instruments;

namespace Game.Content;

/// <summary>All short sounds by the names in the sound table.</summary>
internal static class SoundEffects
{
    public static SoundEffect Make(string name) => name switch
    {
        // Controls
        "se_button_s" => new SoundEffect(0.22).Notes(Marimba, "A5", gain: 0.8f, force: 0.5f).Hit(Block, 1760, gain: 0.15f),
        "se_button_m" => new SoundEffect(0.35).Notes(Marimba, "A4 D5", 0.05f, force: 0.6f),
        "se_button_l" => new SoundEffect(0.8).Notes(Marimba, "D4 A4 D5", 0.055f).Notes(Kalimba, "F#5", at: 0.16f, gain: 0.6f),
        "se_error" => new SoundEffect(0.5).Notes(Marimba, "F#4 D4", 0.11f, force: 0.5f).Hit(Drum, 90, gain: 0.3f),
        "se_tips" => new SoundEffect(0.9).Notes(Glass, "A5 D6", 0.09f, force: 0.5f),

        // The match
        "se_countdown" => new SoundEffect(0.5).Notes(Marimba, "A4 A5", gain: 0.8f).Hit(Block, 880, gain: 0.3f),
        "se_countdownbattlestartend" => new SoundEffect(1.6).Notes(Kalimba, "D5 F#5 A5 D6", 0.02f).Notes(Marimba, "D4 A4").Hit(Drum, 75),
        "se_countdownbattlefinishend" => new SoundEffect(1.8).Notes(Kalimba, "D5 A4 F#4 D4", 0.12f).Notes(Glass, "D5", at: 0.4f, gain: 0.5f).Hit(Drum, 70),
        "se_completeshiprepair" => new SoundEffect(2.2).Notes(Marimba, "D4 F#4 A4 D5 F#5", 0.09f).Notes(Guitar, "D3 A3 D4 F#4 A4", 0.02f, 0.45f, 1, held: 1).Notes(Glass, "A5 D6", 0.1f, 0.5f, 0.4f),
        "se_shiprepair" => new SoundEffect(0.7).Hit(Block, 440).Hit(Drum, 150, gain: 0.6f).Hit(Block, 494, 0.16f).Hit(Drum, 160, 0.16f, 0.6f).Notes(Marimba, "D5", at: 0.3f, gain: 0.6f),
        "se_attackship" => new SoundEffect(0.8).Hit(Drum, 70, force: 1).Hit(Block, 220, 0.01f, 0.8f).Hit(Block, 170, 0.09f, 0.5f).Air(0.3f, 1800, 500, 0.02f, 0.4f, 0.1f),
        "se_capsulebuff" => new SoundEffect(1.3).Notes(Glass, "D5 E5 F#5 A5 D6", 0.06f, force: 0.5f).Air(0.6f, 800, 4000, gain: 0.15f, peak: 0.6f),
        "se_capsulejump" => new SoundEffect(0.7).Slide("D4", "A5", 0.38f, gain: 0.7f).Air(0.5f, 500, 2600, gain: 0.4f),
        "se_capsulegimmick" => new SoundEffect(0.9).Notes(Glass, "A5 F#5 D5", 0.07f, force: 0.5f).Hit(Drum, 95, 0.22f).Hit(Block, 440, 0.22f, 0.4f),
        "se_globaleventnotic" => new SoundEffect(1.5).Notes(Glass, "D5 A5", 0.16f).Notes(Marimba, "D4 A4", 0.16f),
        "se_globaleventthunder" => new SoundEffect(2.6).Air(2.4f, 420, 70, gain: 1, peak: 0.06f, width: 1.6f).Air(1.5f, 140, 60, 0.35f, 1, 0.2f, 1.5f).Hit(Drum, 48, 0.03f, force: 1),
        "se_attackbarehands" => new SoundEffect(0.3).Air(0.2f, 500, 1300, gain: 0.8f, peak: 0.5f),
        "se_attackknife" => new SoundEffect(0.3).Air(0.17f, 1600, 4200, peak: 0.55f),
        "se_attackaxe" => new SoundEffect(0.4).Air(0.28f, 500, 1700, peak: 0.6f),
        "se_attackhammer" => new SoundEffect(0.42).Air(0.32f, 320, 1100, peak: 0.65f),
        "se_attackbow" => new SoundEffect(0.5).Notes(Guitar, "D3", force: 0.9f, held: 0.05f).Air(0.25f, 2400, 1200, 0.03f, 0.5f, 0.2f),
        "se_hitplayernoweapon" => new SoundEffect(0.35).Hit(Drum, 130).Air(0.09f, 900, 400, gain: 0.5f, peak: 0.1f),
        "se_hitplayerweapon" => new SoundEffect(0.4).Hit(Drum, 105, force: 1).Hit(Block, 330, gain: 0.5f).Air(0.12f, 1500, 500, gain: 0.5f, peak: 0.1f),
        "se_hitobjectwood" => new SoundEffect(0.35).Hit(Block, 294).Hit(Drum, 140, gain: 0.5f),
        "se_hitobjectstone" => new SoundEffect(0.35).Hit(Stone, 740).Hit(Drum, 120, gain: 0.4f),
        "se_hitobjectmachine" => new SoundEffect(0.6).Hit(Metal, 587, gain: 0.6f).Hit(Drum, 120, gain: 0.4f),
        "se_breakobject" => new SoundEffect(0.8).Hit(Drum, 85).Hit(Block, 294).Hit(Block, 220, 0.05f).Hit(Block, 370, 0.11f, 0.7f).Hit(Block, 262, 0.2f, 0.5f).Air(0.45f, 1600, 500, gain: 0.6f, peak: 0.05f),
        "se_playerweakness" => new SoundEffect(1).Notes(Flute, "A4 F#4", 0.2f, gain: 0.7f).Hit(Drum, 65).Hit(Drum, 62, 0.25f, 0.7f),
        "se_playerdead" => new SoundEffect(1.6).Notes(Marimba, "B4 A4 F#4 D4", 0.16f, force: 0.6f).Notes(Pad, "D3", gain: 0.3f, held: 0.3f),
        "se_playerrevive" => new SoundEffect(1.6).Notes(Kalimba, "D4 A4 D5 F#5 A5", 0.09f).Air(0.8f, 600, 3200, gain: 0.12f, peak: 0.7f),
        "se_bonusnotice" => new SoundEffect(1.1).Notes(Kalimba, "A5 D6 F#6", 0.07f, force: 0.6f),
        "se_getitem" => new SoundEffect(0.5).Notes(Kalimba, "D5 A5", 0.06f, force: 0.65f),
        "se_getequip" => new SoundEffect(0.9).Notes(Kalimba, "D5 F#5 A5", 0.06f).Hit(Metal, 1175, 0.12f, 0.15f),

        // Results; the first sounds for as long as a gauge fills
        "se_expgauge" => new SoundEffect(0.48, loops: true).Notes(Marimba, "D5 F#5 A5 F#5 D5 F#5 A5 B5", 0.06f, force: 0.4f),
        "se_resultlvupeffect" => new SoundEffect(1.5).Notes(Glass, "D5 F#5 A5 D6 F#6", 0.055f, force: 0.55f).Notes(Marimba, "D4 A4"),
        "se_resultlvupreward" => new SoundEffect(1.9).Notes(Kalimba, "A4 D5 F#5 A5", 0.1f).Notes(Guitar, "D3 A3 D4 F#4", 0.02f, 0.3f, 0.8f, held: 0.9f),
        "se_resulthelpcursormove" => new SoundEffect(0.12).Notes(Marimba, "D5", force: 0.45f),
        "se_resulthelpcursorstop" => new SoundEffect(0.9).Notes(Kalimba, "D5 A5 D6", 0.03f),

        // Between matches
        "se_adsresult" => new SoundEffect(1.2).Notes(Kalimba, "F#5 A5 D6", 0.08f, force: 0.6f),
        "se_recvrewardmission" => new SoundEffect(1.4).Notes(Kalimba, "D5 F#5 A5 D6", 0.075f).Notes(Marimba, "D4", gain: 0.7f),
        "se_recvrewardpresent" => new SoundEffect(1.3).Notes(Glass, "A5 F#5 A5 D6", 0.08f, force: 0.5f).Hit(Block, 587, gain: 0.2f),
        "se_recvrewardranking" => new SoundEffect(1.9).Notes(Marimba, "D4 A4 D5 F#5 A5", 0.09f).Notes(Guitar, "D3 A3 D4 F#4", 0.02f, 0.4f, 0.9f, held: 0.9f),
        "se_loginbonus" => new SoundEffect(1.5).Notes(Kalimba, "A4 B4 D5 F#5 A5", 0.085f).Notes(Glass, "D6", at: 0.42f, gain: 0.4f),
        "se_gachacapsule" => new SoundEffect(1.4).Hit(Block, 440, gain: 0.6f).Notes(Glass, "D5 A5 D6", 0.07f, 0.08f),
        "se_gachaavater" => new SoundEffect(2.4).Notes(Kalimba, "D4 F#4 A4 D5 F#5 A5", 0.07f).Notes(Guitar, "D3 A3 D4 F#4 A4", 0.02f, 0.45f, held: 1.2f).Notes(Glass, "A5 D6 F#6", 0.08f, 0.5f, 0.4f),
        "se_gachafallbox" => new SoundEffect(1.1).Slide("A5", "D4", 0.5f, gain: 0.35f).Hit(Drum, 75, 0.5f, 1.2f).Hit(Block, 220, 0.5f).Hit(Block, 262, 0.62f, 0.4f),
        "se_multiroomstart" => new SoundEffect(1.7).Hit(Drum, 75).Hit(Drum, 85, 0.15f, 0.8f).Notes(Marimba, "D4 A4 D5 F#5", 0.02f, 0.3f).Notes(Kalimba, "A5", at: 0.3f, gain: 0.6f).Hit(Drum, 70, 0.3f),
        "se_multiroomjoin" => new SoundEffect(0.8).Notes(Marimba, "A4 D5", 0.1f).Notes(Kalimba, "A5", at: 0.2f, gain: 0.4f),
        _ => throw new ArgumentException($"There is no sound \"{name}\"."),
    };
}
