/*
 * Sets out each piece as one chain of calls on a Score and returns the mixed buffer. The song's
 * three parts and their chords are strings of eight bars, which the pieces join in different
 * orders; bar arguments must agree with the order in the chord string, since no code compares
 * them. The long pieces loop, while the two endings pass a fading time and stop. All parts draw
 * small variations from one noise stream in the Score, so a note added early in the chain alters
 * those written after it. Finish comes last, as it adds the echo and levels the whole mix.
 */
using static Game.Content.Instruments;

namespace Game.Content;

/// <summary>
/// All music of the game. Its theme is a call of five notes, one for each friend. The psychopath's version has a wrong fourth
/// note.
/// </summary>
internal static class Music
{
    /// <summary>
    /// One bar: .5 + 1 + .5 + 1 + 1 makes the four beats without which Score.Melody throws. The
    /// closing line belongs to the string, so another bar must follow wherever this is used; at the
    /// end of a melody it would leave an empty bar of 0 beats, which throws too. SoundEffect keeps
    /// the same rhythm as start times, so change both together.
    /// </summary>
    private const string Call = "A4 .5 D5 1 E5 .5 B5 1 A5 1 |";
    /// <summary>
    /// A#5 lies a semitone below the B5 of the call. Both pieces that use it set this bar over Gm,
    /// whose own A# carries the changed note.
    /// </summary>
    private const string FalseCall = "A4 .5 D5 1 E5 .5 A#5 1 A5 1 |";

    // The song in three parts: a question, an answer, and a bridge.
    private const string Opening = Call + "F#5 3 - 1 | B4 .5 D5 1 E5 .5 G5 1 F#5 1 | E5 3 - 1 |";
    /// <summary>
    /// Four bars of opening, the call and three more make eight. It stops on E5, a note of both
    /// chords in the closing "Asus+A", and so leaves the tune open.
    /// </summary>
    private const string Asks = Opening + Call + "F#5 1.5 E5 .5 D5 1 F#5 1 | G5 1.5 F#5 .5 E5 1 B4 1 | E5 3 - 1";
    /// <summary>
    /// Parts from Asks in the last three bars, just where AnswersChords parts from AsksChords, so
    /// each melody needs its own chords. It comes to rest on D5 over D.
    /// </summary>
    private const string Answers = Opening + Call + "G5 1.5 F#5 .5 E5 1 D5 1 | E5 1.5 F#5 .5 E5 1 C#5 1 | D5 3 - 1";
    /// <summary>
    /// Eight bars with no line at the end, as in Asks and Answers, so it can go to Melody as it is.
    /// To append a bar, put a line between.
    /// </summary>
    private const string Bridge = "B5 2 F#5 2 | A5 1.5 G5 .5 D5 2 | F#5 1.5 E5 .5 A4 2 | B4 1 C#5 1 E5 2 | B5 2 F#5 2 | A5 1 B5 1 D6 2 | B5 1.5 A5 .5 G5 1 E5 1 | E5 3 - 1";
    /// <summary>
    /// One name fills a bar and "Asus+A" gives two beats to each chord, so eight names last eight
    /// bars. The space at the end keeps the last name apart from whatever is appended; without it a
    /// following "D" would make "Asus+AD", and the lookup in the chord table would throw.
    /// </summary>
    private const string AsksChords = "D F#m G A D Bm7 Em7 Asus+A ";
    /// <summary>
    /// The suspended chord comes one bar sooner than in AsksChords, which frees the last bar for D.
    /// </summary>
    private const string AnswersChords = "D F#m G A D G Asus+A D ";
    /// <summary>
    /// A slash is part of a name in the chord table and changes just the bass, as D/F# puts F#2
    /// under the upper notes of D; a plus splits the bar.
    /// </summary>
    private const string BridgeChords = "Bm G D/F# A/C# Bm7 G Em7 Asus+A ";

    // Under the song: long notes, and short ones that fill its rests.
    private const string Under = "F#4 4 | E4 2 C#4 2 | D4 4 | C#4 2 E4 2 | F#4 4 | D4 2 B3 2 | D4 2 C#4 2 | A3 3 - 1";
    /// <summary>
    /// The figures enter on the third beat of bars two and four, where Answers holds a note for
    /// three beats and then rests, and on the second beat of bar eight. They fit only if they start
    /// at the same bar as Answers.
    /// </summary>
    private const string Echoes = "- 4 | - 2 A4 .5 C#5 .5 E5 1 | - 4 | - 2 C#5 .5 A4 .5 E4 1 | - 4 | - 4 | - 4 | - 1 F#4 .5 A4 .5 D5 .5 E5 .5 A5 1";

    /// <summary>Evening on the beach. It also plays through the first log-in and the tutorial.</summary>
    public static SoundBuffer Title()
    {
        // shore lasts four bars and open eight; the bar numbers below are counted from these
        // lengths.
        const string shore = "D G9 D G9 ", open = "G9 D/F# Em7 G D/F# D/A Em7 Asus+A ";
        // 4 + 7 * 8 + 4 names fill the 64 bars of the Score, so sections start at bars 0, 4, 12,
        // 20, 28, 36, 44, 52 and 60. If one section grows, the bar arguments of all later ones
        // have to move with it.
        const string chords = shore + AsksChords + AnswersChords + BridgeChords + AnswersChords + open + BridgeChords + AnswersChords + "Bm7 G9 D/F# Asus";
        // A beat lasts 60 / 80 = 0.75 s, so the loop takes 192 s. Hold has no bar argument and
        // starts at bar 0, so it needs the chords of the whole piece, while Pick and Ground get
        // just the stretch they play. Beats of 15 bars leave bars 35 and 59 without shaker and
        // drum before a new section. Surf starts a wave every 8 beats, 6 s apart and 7.5 s long,
        // so each overlaps the next, and the last runs on into the start of the loop.
        return new Score(80, 64)
            .Hold(Pad, chords, gain: 0.085f)
            .Pick(Guitar, shore + AsksChords, "0.2.4.3.", gain: 1.05f, pan: -0.25f)
            .Pick(Guitar, AnswersChords + BridgeChords + AnswersChords, "02341432", bar: 12, gain: 0.8f, pan: -0.25f)
            .Pick(Guitar, open, "0.13..42", bar: 36, gain: 1.1f, pan: -0.25f)
            .Pick(Guitar, BridgeChords + AnswersChords, "02341432", bar: 44, gain: 0.8f, pan: -0.25f)
            .Pick(Guitar, "Bm7 G9 D/F# Asus", "0.2.4...", bar: 60, gain: 1.1f, pan: -0.25f)
            .Ground(Bass, AnswersChords + BridgeChords + AnswersChords, "1....1..", bar: 12, gain: 0.42f)
            .Ground(Bass, open, "1.......", bar: 36, gain: 0.35f)
            .Ground(Bass, BridgeChords + AnswersChords, "1....1..", bar: 44, gain: 0.42f)
            .Melody(Kalimba, Asks, bar: 4, gain: 0.42f, pan: 0.15f)
            .Melody(Kalimba, Answers, bar: 12, gain: 0.4f, pan: 0.15f)
            .Melody(Flute, Under, bar: 12, gain: 0.15f, pan: -0.3f, echo: 0.7f)
            .Melody(Flute, Bridge, bar: 20, gain: 0.27f, pan: 0.1f, echo: 0.6f)
            .Melody(Kalimba, Answers, bar: 28, gain: 0.42f, pan: 0.15f)
            .Melody(Guitar, Echoes, bar: 28, gain: 1.1f, pan: -0.35f)
            // The call at half its pace, as from far away
            .Melody(Glass, "A4 1 D5 2 E5 1 | B5 2 A5 2 | B4 1 D5 2 E5 1 | G5 2 F#5 2 | A4 1 D5 2 E5 1 | B5 2 A5 2 | G5 2 F#5 1 D5 1 | E5 4",
                bar: 36, gain: 0.26f, pan: 0.25f, echo: 0.7f)
            .Melody(Kalimba, Bridge, bar: 44, gain: 0.45f, pan: 0.15f)
            .Melody(Flute, "D5 2 B4 2 | B4 4 | D5 2 A4 2 | E4 4 | D5 2 B4 2 | B4 2 G4 2 | G4 4 | A4 2 C#5 2", bar: 44, gain: 0.14f, pan: -0.3f, echo: 0.7f)
            .Melody(Flute, Answers, bar: 52, gain: 0.25f, pan: 0.1f, echo: 0.6f)
            .Melody(Kalimba, Echoes, bar: 52, gain: 0.3f, pan: -0.3f)
            .Beat(Shaker, 5200, "..5...53", 20, 15, 0.3f, 0.4f)
            .Beat(Shaker, 5200, "..5...53", 44, 15, 0.3f, 0.4f)
            .Beat(Drum, 82, "5.....3.", 20, 15, 0.6f)
            .Beat(Drum, 82, "5.....3.", 44, 15, 0.6f)
            .Surf(8, 0.5f)
            .Finish();
    }

    /// <summary>The camp by day: what to do next?</summary>
    public static SoundBuffer Home()
    {
        // idle and work take eight bars each, start four. As start both opens and closes the
        // piece, the loop joins the two into eight bars of pad and guitar alone.
        const string idle = "G9 D/F# Em7 D G9 D/F# Em7 Asus+A ", work = "G A Bm D/F# G A D D ", start = "D C G D ";
        // Sections begin at bar 0 with start, 4 Asks, 12 Answers, 20 idle, 28 Bridge, 36 Answers,
        // 44 work, 52 Answers and 60 start.
        const string chords = start + AsksChords + AnswersChords + idle + BridgeChords + AnswersChords + work + AnswersChords + start;
        // Gains balance the parts against each other; they don't set the final loudness, because
        // Finish scales the mix. In a Strum figure a digit is both force and direction: 5 goes
        // upwards at 5/9, 4 downwards at 4/9, so raising a digit by one also turns the stroke.
        // From bar 44 marimba and kalimba take turns for six bars, then play the call together in
        // bar 50.
        return new Score(100, 64)
            .Hold(Pad, chords, gain: 0.055f)
            .Strum(Guitar, start + AsksChords + AnswersChords, "5..45.4.", gain: 0.7f, pan: -0.3f)
            .Pick(Guitar, idle, "0.3241.3", bar: 20, gain: 0.9f, pan: -0.3f)
            .Strum(Guitar, BridgeChords + AnswersChords, "5..45.4.", bar: 28, gain: 0.6f, pan: -0.3f)
            .Strum(Guitar, work, "5...5...", bar: 44, gain: 0.7f, pan: -0.3f)
            .Strum(Guitar, AnswersChords, "5..45.4.", bar: 52, gain: 0.6f, pan: -0.3f)
            .Pick(Guitar, start, "0.3241.3", bar: 60, gain: 1.2f, pan: -0.3f)
            .Ground(Bass, AsksChords + AnswersChords, "1..1..5.", bar: 4, gain: 0.3f)
            .Ground(Bass, idle, "1.......", bar: 20, gain: 0.3f)
            .Ground(Bass, BridgeChords + AnswersChords + work + AnswersChords, "1..1..1.", bar: 28, gain: 0.3f)
            .Melody(Marimba, Asks, bar: 4, gain: 0.42f, pan: 0.15f)
            .Melody(Marimba, Answers, bar: 12, gain: 0.42f, pan: 0.15f)
            .Melody(Kalimba, Echoes, bar: 12, gain: 0.32f, pan: -0.2f)
            .Melody(Kalimba, "- 4 | - 1 A5 .5 F#5 .5 D5 2 | - 4 | - 1 F#5 .5 E5 .5 A4 2 | - 4 | - 1 A5 .5 F#5 .5 D5 2 | - 4 | - 4", bar: 20, gain: 0.35f, pan: 0.25f)
            .Melody(Flute, Bridge, bar: 28, gain: 0.2f, pan: 0.1f, echo: 0.5f)
            .Melody(Kalimba, Answers, bar: 36, gain: 0.36f, pan: 0.15f)
            .Melody(Marimba, Under, bar: 36, gain: 0.35f, pan: -0.2f)
            // One instrument calls, the others answer.
            .Melody(Marimba, "B3 .5 D4 1 E4 .5 G4 1 D4 1 | - 4 | B3 .5 D4 1 F#4 .5 B4 1 F#4 1 | - 4 | B3 .5 D4 1 E4 .5 G4 1 D4 1 | - 4 |"
                + Call + "F#5 3 - 1", bar: 44, gain: 0.4f, pan: 0.1f)
            .Melody(Kalimba, "- 4 | - 1 E5 .5 C#5 .5 A4 2 | - 4 | - 1 F#5 .5 D5 .5 A4 2 | - 4 | - 1 E5 .5 C#5 .5 A4 2 |" + Call + "D5 3 - 1", bar: 44, gain: 0.3f, pan: 0.3f)
            .Melody(Marimba, Answers, bar: 52, gain: 0.42f, pan: 0.15f)
            .Melody(Flute, Under, bar: 52, gain: 0.13f, pan: -0.2f, echo: 0.5f)
            .Beat(Shaker, 5600, "3.5.3.5.", 4, 16, 0.35f, 0.4f)
            .Beat(Shaker, 5600, "3.5.3.53", 28, 32, 0.35f, 0.4f)
            .Beat(Drum, 84, "6.....4.", 4, 15, 0.4f)
            .Beat(Drum, 84, "6..3..4.", 28, 15, 0.4f)
            .Beat(Drum, 84, "6...6...", 44, 7, 0.5f)
            .Beat(Drum, 84, "6..3..4.", 52, 7, 0.4f)
            .Beat(Block, 880, "4..4.4..", 44, 7, 0.4f, -0.4f)
            .Finish();
    }

    /// <summary>The search for wood and rope. A third of it has no tune, so that one can listen.</summary>
    public static SoundBuffer Island()
    {
        // Six bars, of which the first, third and fifth have the rhythm of the call with other
        // notes. The closing line lets an ending follow directly.
        const string seek = "F#4 .5 B4 1 C#5 .5 G5 1 F#5 1 | D5 3 - 1 | G4 .5 B4 1 D5 .5 F#5 1 E5 1 | C#5 3 - 1 | F#4 .5 B4 1 C#5 .5 G5 1 F#5 1 | A5 1.5 F#5 .5 E5 1 D5 1 |";
        // Each ending adds two bars to make eight: one hangs on C#5 over the A of seekChords, the
        // other rests on B4 over the Bm of homeChords.
        const string seekAsks = seek + "E5 1.5 G5 .5 F#5 1 E5 1 | C#5 3 - 1", seekAnswers = seek + "D5 1.5 E5 .5 D5 1 C#5 1 | B4 3 - 1";
        // homeChords changes only the last two bars of seekChords, to G and Bm. Where wait sounds,
        // from bars 0 and 40, no Melody is set against it.
        const string seekChords = "Bm G Em F#m Bm D Em A ", homeChords = "Bm G Em F#m Bm D G Bm ", wait = "Bm Bm7 G9 G9 Bm Bm7 Em7 F#m ";
        // Eight stretches of eight bars, so a section starts at each multiple of 8. The Gm falls
        // in bar 38, where Glass reaches the false call after six bars of rest from bar 32; move
        // one and the other must follow.
        const string chords = wait + seekChords + "G A Bm Bm G A D F#m " + homeChords + "G9 G9 Em7 Em7 G9 G9 Gm Asus+A " + wait + AsksChords + homeChords;
        // A figure of 16 signs steps by a quarter of a beat, one of 8 by half a beat. The bass
        // strings and beats are cut so that bars 32 to 39 have neither bass, shaker nor drum. Drum
        // counts of 23 and 15 both stop short of bars 31 and 63, a breath before the quiet part
        // and before the loop turns.
        return new Score(108, 64)
            .Hold(Pad, chords, gain: 0.06f)
            .Pick(Marimba, wait + seekChords, "1.3.2.4.1.3.2.3.", gain: 0.2f, pan: -0.3f)
            .Pick(Guitar, "G A Bm Bm G A D F#m " + homeChords, "0..3.2.4", bar: 16, gain: 0.9f, pan: -0.3f)
            .Pick(Guitar, "G9 G9 Em7 Em7 G9 G9 Gm Asus+A", "0...3.4.", bar: 32, gain: 1.1f, pan: -0.3f)
            .Pick(Marimba, wait, "1.3.2.4.1.3.2.3.", bar: 40, gain: 0.2f, pan: -0.3f)
            .Pick(Guitar, AsksChords + homeChords, "0..3.2.4", bar: 48, gain: 0.85f, pan: -0.3f)
            .Ground(Bass, wait + seekChords + "G A Bm Bm G A D F#m " + homeChords, "1..1....", gain: 0.36f)
            .Ground(Bass, wait + AsksChords + homeChords, "1..1..1.", bar: 40, gain: 0.36f)
            .Melody(Kalimba, seekAsks, bar: 8, gain: 0.34f, pan: 0.2f)
            .Melody(Flute, "B4 2 D5 2 | C#5 2 E5 2 | D5 4 | - 4 | B4 2 D5 2 | E5 2 C#5 2 | F#5 4 | - 4", bar: 16, gain: 0.2f, pan: 0.2f, echo: 0.6f)
            .Melody(Guitar, seekAnswers, bar: 24, gain: 1.3f, pan: 0.2f)
            // Drums rest; once the call is false.
            .Melody(Glass, "- 4 | - 4 | - 4 | - 4 | - 4 | - 4 |" + FalseCall + "E5 3 - 1", bar: 32, gain: 0.2f, pan: 0.3f, echo: 0.7f)
            // In the middle of the search the song of the camp, in full sun
            .Melody(Kalimba, Asks, bar: 48, gain: 0.36f, pan: 0.2f)
            .Melody(Flute, seekAnswers, bar: 56, gain: 0.22f, pan: 0.15f, echo: 0.5f)
            .Beat(Shaker, 5400, "3...5..3", 0, 16, 0.36f, 0.4f)
            .Beat(Shaker, 5400, "3.3.5.53", 16, 16, 0.36f, 0.4f)
            .Beat(Shaker, 5400, "3.3.5.53", 40, 23, 0.36f, 0.4f)
            .Beat(Drum, 78, "7.....4.....4...", 8, 23, 0.45f)
            .Beat(Drum, 150, "....5.......5..3", 16, 15, 0.32f, 0.3f)
            .Beat(Drum, 78, "7.....4.....4...", 40, 23, 0.45f)
            .Beat(Drum, 150, "....5.......5..3", 48, 15, 0.32f, 0.3f)
            .Finish();
    }

    /// <summary>The raft floats, and time runs out.</summary>
    public static SoundBuffer HurryUp()
    {
        // The call twice a bar, as fast as one can pull.
        const string pull = "F#4 .25 B4 .5 C#5 .25 G5 .5 F#5 .5 F#4 .25 B4 .5 C#5 .25 D5 .5 C#5 .5 |";
        // Keeps the rhythm of pull: twice .25 + .5 + .25 + .5 + .5 beats. Quarters and halves add
        // up exactly in a float, which matters because Melody compares the sum with 4 without any
        // tolerance.
        const string higher = "G4 .25 B4 .5 D5 .25 G5 .5 F#5 .5 G4 .25 B4 .5 D5 .25 E5 .5 D5 .5 |";
        // Two bars, and no closing line, unlike pull and higher. So it comes last, or has a line
        // put after it, as the final marimba part does behind drive.
        const string home = "F#4 .25 A4 .5 C#5 .25 F#5 .5 E5 .5 F#4 .25 A4 .5 C#5 .25 E5 .5 C#5 .5 | F#4 .25 A4 .5 C#5 .25 F#5 .5 E5 .5 C#5 1 A4 1";
        // 2 + 4 + 2 bars that follow run chord by chord: pull over Bm, higher over G and Em7, home
        // over F#m. Reorder one and the other has to change too.
        const string drive = pull + pull + higher + higher + higher + higher + home;
        // run goes with drive and sail with tune, bar for bar. sun lies under the call in bars 34
        // to 41.
        const string run = "Bm Bm G G Em7 Em7 F#m F#m ", sail = "Bm G D A/C# Bm G Em7 F#m ", sun = "D A/C# Bm G D A/C# G A ";
        // Ends on C#5, the fifth of the F#m that closes sail, and so leads on to the Bm that
        // follows sail each time.
        const string tune = "F#5 1 B5 2 A5 1 | G5 1 D5 3 | F#5 1 A5 2 F#5 1 | E5 4 | F#5 1 B5 2 A5 1 | G5 1 B5 3 | G5 1 F#5 1 E5 1 D5 1 | C#5 3 - 1";
        // 2 + 7 * 8 + 6 chords give 64 bars, with sections from bars 2, 10, 18, 26, 34, 42, 50 and
        // 58. The last six chords are a shortened run, and the marimba matches them after drive
        // with one bar of pull, three of higher and two of home. Shaker and low drum stop after
        // bar 61, while the block knocks on to the end.
        return new Score(140, 64)
            .Hold(Pad, "Bm Bm " + run + sail + sail + run + sun + sail + run + "Bm G Em7 Em7 F#m F#m", gain: 0.05f)
            .Ground(Bass, "Bm Bm", "1.......", gain: 0.34f)
            .Ground(Bass, run + sail + sail + run + sun + sail + run + "Bm G Em7 Em7 F#m F#m", "1.11.1.1", bar: 2, gain: 0.27f)
            .Melody(Marimba, drive, bar: 2, gain: 0.28f, pan: -0.2f)
            .Strum(Guitar, sail + sail, "5.45.45.", bar: 10, gain: 0.42f, pan: -0.3f)
            .Melody(Kalimba, tune, bar: 10, gain: 0.36f, pan: 0.2f)
            .Melody(Flute, tune, bar: 18, gain: 0.26f, pan: 0.15f, echo: 0.4f)
            .Melody(Marimba, drive, bar: 26, gain: 0.28f, pan: -0.2f)
            .Strum(Guitar, sun, "5.45.45.", bar: 34, gain: 0.5f, pan: -0.3f)
            .Melody(Kalimba, Call + "E5 3 - 1 | B4 .5 D5 1 F#5 .5 B5 1 A5 1 | G5 3 - 1 |" + Call + "E5 2 A5 2 | B5 1.5 A5 .5 G5 1 D5 1 | E5 3 - 1", bar: 34, gain: 0.34f, pan: 0.2f)
            .Strum(Guitar, sail, "5.45.45.", bar: 42, gain: 0.42f, pan: -0.3f)
            .Melody(Flute, tune, bar: 42, gain: 0.24f, pan: 0.15f, echo: 0.4f)
            .Melody(Kalimba, tune, bar: 42, gain: 0.22f, pan: 0.2f)
            .Melody(Marimba, drive + "|" + pull + higher + higher + higher + home, bar: 50, gain: 0.24f, pan: -0.2f)
            .Beat(Block, 740, "4.......", 0, 2, 0.4f, -0.4f)
            .Beat(Shaker, 5600, "5353535353535353", 2, 60, 0.2f, 0.4f)
            .Beat(Drum, 78, "8..5..5.", 2, 60, 0.45f)
            .Beat(Drum, 160, "..6...6.", 10, 16, 0.24f, 0.3f)
            .Beat(Drum, 160, "..6...64", 34, 16, 0.24f, 0.3f)
            .Beat(Block, 740, "4.4.4.4.", 26, 8, 0.4f, -0.4f)
            .Beat(Block, 740, "4.4.4.4.", 50, 14, 0.4f, -0.4f)
            .Finish();
    }

    /// <summary>The raft has left the island.</summary>
    public static SoundBuffer Win() => new Score(116, 3, afterwards: 0.8)
        .Melody(Kalimba, Call + "F#5 .5 A5 1 B5 .5 E5 1 A5 1 | D6 4", gain: 0.55f)
        .Melody(Marimba, "F#4 .5 A4 1 B4 .5 D5 1 D5 1 | D5 .5 E5 1 G5 .5 C#5 1 E5 1 | F#5 4", gain: 0.42f, pan: 0.2f)
        .Strum(Guitar, "D G+A D", "5..45.5.", gain: 0.3f, pan: -0.25f)
        .Ground(Bass, "D G+A D", "1..1....", gain: 0.4f)
        .Hold(Pad, "D G+A D", gain: 0.07f)
        .Beat(Drum, 80, "7..57.7.", 0, 2, 0.5f)
        .Beat(Drum, 80, "8.......", 2, 1, 0.5f)
        .Finish();

    /// <summary>The raft has left without them: the call with the hunter's note.</summary>
    public static SoundBuffer Lose() => new Score(84, 2, afterwards: 1)
        .Melody(Flute, FalseCall + "F#5 3 - 1", gain: 0.3f, echo: 0.6f)
        .Pick(Guitar, "Gm D", "0234....", gain: 0.55f, pan: -0.2f)
        .Hold(Pad, "Gm D", gain: 0.09f)
        .Finish();
}
