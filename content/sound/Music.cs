using static Game.Content.Instruments;

namespace Game.Content;

/// <summary>All music of the game: one tune in different moods.</summary>
internal static class Music
{
    // The tune of the island, and its answer
    private const string tune =
        "A4 1 D5 1 F#5 1.5 E5 .5 | E5 2.5 - .5 D5 .5 E5 .5 | F#5 1.5 A5 .5 F#5 1 D5 1 | B4 2.5 - .5 A4 .5 B4 .5 |" +
        "D5 1.5 E5 .5 F#5 1 A5 1 | B5 .5 A5 2 - .5 F#5 .5 E5 .5 | E5 1 F#5 .5 E5 .5 D5 1 B4 1 |";
    private const string answer =
        "B5 2 A5 1 F#5 1 | A5 2 E5 2 | A5 1.5 F#5 .5 E5 1 C#5 1 | D5 3 E5 .5 F#5 .5 |" +
        "G5 1.5 F#5 .5 E5 1 B4 1 | E5 2 C#5 1 A4 1 | D5 1.5 E5 .5 F#5 1 A5 1 | E5 4";
    private const string tuneChords = "D A/C# Bm G9 D A G";
    private const string answerChords = "G A F#m Bm Em A D Asus";

    /// <summary>Evening on the beach.</summary>
    public static SoundBuffer Title()
    {
        const string chords = $"{tuneChords} Asus {answerChords} {tuneChords} D";
        return new Score(84, 24)
            .Hold(Pad, chords, gain: 0.1f)
            .Pick(Guitar, chords, "02341432", gain: 0.75f, pan: -0.25f)
            .Pick(Bass, chords, "0....0..", gain: 0.5f, echo: 0)
            .Melody(Kalimba, tune + "A4 3 - 1", gain: 0.62f, pan: 0.15f)
            .Melody(Flute, answer, bar: 8, gain: 0.34f, pan: 0.1f, echo: 0.6f)
            .Melody(Kalimba, tune + "D5 3 - 1", bar: 16, gain: 0.55f, pan: 0.15f)
            .Melody(Flute, "F#4 4 | E4 4 | D4 4 | D4 4 | F#4 4 | E4 4 | G4 2 B4 2 | A4 3 - 1", bar: 16, gain: 0.17f, pan: -0.3f, echo: 0.7f)
            .Beat(Shaker, 5200, "3.5.3.53", 4, 20, 0.3f, 0.4f)
            .Beat(Drum, 82, "5.....3.", 8, 16, 0.8f)
            .Surf(8, 0.5f)
            .Finish();
    }

    /// <summary>The camp by day: what to do next?</summary>
    public static SoundBuffer Home()
    {
        const string chords = $"{tuneChords} A {answerChords}";
        return new Score(104, 16)
            .Hold(Pad, chords, gain: 0.05f)
            .Strum(Guitar, chords, "7..67.6.", gain: 0.4f, pan: -0.3f)
            .Pick(Bass, chords, "0..20.2.", gain: 0.3f, echo: 0)
            .Melody(Marimba, tune + "A4 1 B4 .5 D5 .5 E5 1 - 1", gain: 0.75f, pan: 0.15f)
            .Melody(Marimba, answer, bar: 8, gain: 0.6f, pan: 0.15f)
            .Melody(Flute, answer, bar: 8, gain: 0.2f, pan: -0.15f, echo: 0.5f)
            .Beat(Shaker, 5600, "5353535353535353", 0, 16, 0.17f, 0.4f)
            .Beat(Drum, 84, "7..3..5.", 0, 16, 0.45f)
            .Beat(Block, 880, "..4...4.", 8, 8, 0.6f, -0.4f)
            .Finish();
    }

    /// <summary>The search for wood and rope, with the sea in one's back.</summary>
    public static SoundBuffer Island()
    {
        const string chords = "Bm G D A Bm G Em F#m G A D Bm Em G A Asus";
        const string call = "F#4 .5 B4 .5 D5 1 C#5 .5 B4 .5 A4 1 | B4 2.5 - .5 D5 .5 E5 .5 | F#5 1.5 E5 .5 D5 1 A4 1 | E5 3 - 1 |";
        return new Score(116, 32)
            .Hold(Pad, $"{chords} {chords}", gain: 0.06f)
            .Pick(Marimba, $"{chords} {chords}", "1324132414231423", gain: 0.13f, pan: -0.3f)
            .Pick(Bass, $"{chords} {chords}", "0..0..20", gain: 0.36f, echo: 0)
            .Melody(Kalimba, call + "F#4 .5 B4 .5 D5 1 C#5 .5 B4 .5 A4 1 | B4 2 G4 2 | G4 1 B4 1 E5 1 D5 1 | C#5 3 - 1", gain: 0.55f, pan: 0.2f)
            .Melody(Flute, "B4 1 D5 1 G5 2 | F#5 1 E5 1 C#5 2 | D5 1 F#5 1 A5 2 | F#5 3 - 1 | G5 1.5 F#5 .5 E5 2 | D5 1.5 E5 .5 D5 2 | C#5 2 E5 2 | A4 4", bar: 8, gain: 0.3f, pan: 0.1f, echo: 0.5f)
            .Melody(Guitar, call + "F#5 .5 E5 .5 D5 1 B4 2 | G4 1 B4 1 D5 2 | E5 1 D5 1 B4 1 G4 1 | F#4 3 - 1", bar: 16, gain: 2.2f, pan: 0.2f)
            .Melody(Kalimba, "B4 1 D5 1 G5 2 | F#5 1 E5 1 C#5 2 | D5 1 F#5 1 A5 2 | F#5 3 - 1 | G5 1.5 F#5 .5 E5 2 | D5 1.5 E5 .5 D5 2 | C#5 2 E5 2 | A4 4", bar: 24, gain: 0.5f, pan: 0.2f)
            .Beat(Shaker, 5400, "5.3.5.35", 0, 32, 0.28f, 0.4f)
            .Beat(Drum, 78, "8.....5.7..4....", 0, 32, 0.5f)
            .Beat(Drum, 150, "....6.......6..3", 8, 24, 0.5f, 0.3f)
            .Finish();
    }

    /// <summary>The raft floats, and time runs out.</summary>
    public static SoundBuffer HurryUp()
    {
        const string chords = "Bm G A F#m Bm G Em A Bm G A F#m G A Bm Bm";
        return new Score(148, 16)
            .Hold(Pad, chords, gain: 0.06f)
            .Pick(Marimba, chords, "1324132414231423", gain: 0.17f, pan: -0.25f)
            .Pick(Bass, chords, "00.00.02", gain: 0.32f, echo: 0)
            .Melody(Flute, "B4 1 D5 1 F#5 2 | G5 1 F#5 1 D5 2 | E5 1 C#5 1 A4 2 | C#5 3 - 1 | D5 1 F#5 1 B5 2 | A5 1 G5 1 D5 2 | E5 1 G5 1 B5 2 | A5 3 - 1", gain: 0.42f, pan: 0.15f, echo: 0.4f)
            .Melody(Kalimba, "B4 .5 D5 .5 F#5 1 B4 .5 D5 .5 F#5 1 | G5 1 F#5 1 D5 2 | E5 .5 C#5 .5 A4 1 E5 .5 C#5 .5 A4 1 | C#5 3 - 1 | B4 1 D5 1 G5 2 | A5 1 E5 1 C#5 2 | D5 1 C#5 1 B4 2 | F#5 2 B4 2", bar: 8, gain: 0.6f, pan: 0.2f)
            .Beat(Shaker, 5600, "6353635363536353", 0, 16, 0.3f, 0.4f)
            .Beat(Drum, 78, "8..58.5.", 0, 16, 0.5f)
            .Beat(Drum, 160, "..6...64", 0, 16, 0.26f, 0.3f)
            .Beat(Block, 740, "4.4.4.4.", 8, 8, 0.6f, -0.4f)
            .Finish();
    }

    /// <summary>The raft has left the island.</summary>
    public static SoundBuffer Win() => new Score(126, 2, afterwards: 2)
        .Melody(Kalimba, "A4 .5 C#5 .5 E5 .5 A5 1 E5 .5 A5 1 | D6 4", gain: 0.6f)
        .Melody(Marimba, "E4 .5 A4 .5 C#5 .5 E5 1 C#5 .5 E5 1 | F#5 4", gain: 0.5f, pan: 0.2f)
        .Strum(Guitar, "A D", "7..67.7.", gain: 0.2f, pan: -0.25f)
        .Pick(Bass, "A D", "0..0....", gain: 0.55f, echo: 0)
        .Hold(Pad, "A D", gain: 0.08f)
        .Beat(Drum, 80, "8..68.8.", 0, 1, 0.5f)
        .Beat(Drum, 80, "9.......", 1, 1, 0.5f)
        .Finish();

    /// <summary>The raft has left without them.</summary>
    public static SoundBuffer Lose() => new Score(76, 2, afterwards: 1.5)
        .Melody(Flute, "F#5 1 E5 .5 D5 .5 B4 2 | A4 4", gain: 0.34f, echo: 0.6f)
        .Pick(Guitar, "G Asus", "0234....", gain: 0.5f, pan: -0.2f)
        .Hold(Pad, "G Asus", gain: 0.1f)
        .Finish();
}
