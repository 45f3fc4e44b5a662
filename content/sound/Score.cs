namespace Game.Content;

/// <summary>
/// A piece of music in four-four time. Notes are written as name and length in beats, "A4 1 D5 .5 - .5 | …", with a line
/// between the bars; chords by their names, one a bar, or two as "Em+A"; rhythms as one figure from 1 to 9 for each part of a bar.
/// </summary>
internal sealed class Score
{
    // The bass, and above it four notes that lie close to those of the next chord
    private static readonly Dictionary<string, string[]> chordNotes = new()
    {
        ["D"] = ["D3", "A3", "D4", "F#4", "A4"],
        ["D/F#"] = ["F#2", "A3", "D4", "F#4", "A4"],
        ["D/A"] = ["A2", "A3", "D4", "F#4", "A4"],
        ["A"] = ["A2", "A3", "C#4", "E4", "A4"],
        ["A/C#"] = ["C#3", "A3", "C#4", "E4", "A4"],
        ["Asus"] = ["A2", "A3", "D4", "E4", "A4"],
        ["G"] = ["G2", "G3", "B3", "D4", "G4"],
        ["G9"] = ["G2", "A3", "B3", "D4", "F#4"],
        ["Gm"] = ["G2", "G3", "A#3", "D4", "G4"],
        ["Em"] = ["E2", "G3", "B3", "E4", "G4"],
        ["Em7"] = ["E2", "G3", "B3", "D4", "G4"],
        ["Bm"] = ["B2", "F#3", "B3", "D4", "F#4"],
        ["Bm7"] = ["B2", "A3", "B3", "D4", "F#4"],
        ["F#m"] = ["F#2", "A3", "C#4", "F#4", "A4"],
        ["C"] = ["C3", "G3", "C4", "E4", "G4"],
    };

    private readonly SoundBuffer buffer, room;
    private readonly double beat; // seconds
    private readonly int bars;
    private Noise hand = new(11);

    public Score(float beatsPerMinute, int bars, double afterwards = 0)
    {
        beat = 60 / beatsPerMinute;
        this.bars = bars;
        // Music that ends has time to fade; all other loops.
        buffer = new SoundBuffer(bars * 4 * beat + afterwards, loops: afterwards == 0);
        room = new SoundBuffer(bars * 4 * beat + afterwards, loops: afterwards == 0);
    }

    public Score Melody(Instrument instrument, string notes, int bar = 0, float gain = 1, float pan = 0, float echo = 0.35f)
    {
        foreach (string measure in notes.Split('|'))
        {
            string[] words = measure.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            float at = 0;
            for (int i = 0; i < words.Length; i += 2)
            {
                float length = float.Parse(words[i + 1], System.Globalization.CultureInfo.InvariantCulture);
                // The first beat of a bar has a little weight.
                if (words[i] != "-") Play(instrument, words[i], bar * 4 + at, length * 0.95f, at == 0 ? 0.85f : 0.72f, gain, pan, echo);
                at += length;
            }
            if (at != 4) throw new FormatException($"A bar has {at} beats: {measure}");
            bar++;
        }
        return this;
    }

    /// <summary>The bass below the chords: 1 is its note, 5 the fifth above it, 8 the octave.</summary>
    public Score Ground(Instrument instrument, string chords, string pattern, int bar = 0, float gain = 1)
    {
        foreach (string chord in Names(chords))
        {
            float step = 4f / pattern.Length;
            for (int i = 0; i < pattern.Length; i++)
            {
                if (pattern[i] == '.') continue;
                // Until the next note, so that two low notes never sound at once.
                int next = i + 1;
                while (next < pattern.Length && pattern[next] == '.' && Notes(chord, next * step) == Notes(chord, i * step)) next++;
                float hz = Pitch.Of(Notes(chord, i * step)[0]) * (pattern[i] switch { '5' => 1.4983f, '8' => 2, _ => 1 });
                Strike(instrument, hz, bar * 4 + i * step, (next - i) * step * 0.9f, i == 0 ? 0.8f : 0.65f, gain, 0, 0);
            }
            bar++;
        }
        return this;
    }

    /// <summary>The notes of the chords one by one: a figure names a note from the bass, 0, upwards.</summary>
    public Score Pick(Instrument instrument, string chords, string pattern, int bar = 0, float gain = 1, float pan = 0)
    {
        foreach (string chord in Names(chords))
        {
            float step = 4f / pattern.Length;
            for (int i = 0; i < pattern.Length; i++)
            {
                if (pattern[i] == '.') continue;
                float at = i * step;
                // A string rings on, but not into the next chord.
                float held = MathF.Min(step * 2.2f, (at < Length(chord) ? Length(chord) : 4) - at);
                Play(instrument, Notes(chord, at)[pattern[i] - '0'], bar * 4 + at, held, i % 4 == 0 ? 0.8f : 0.6f, gain, pan, 0.25f);
            }
            bar++;
        }
        return this;
    }

    /// <summary>All notes of a chord but the bass, a bar long.</summary>
    public Score Hold(Instrument instrument, string chords, float gain)
    {
        int bar = 0;
        foreach (string chord in Names(chords))
        {
            for (float at = 0; at < 4; at += Length(chord))
                for (int i = 1; i < 5; i++) Play(instrument, Notes(chord, at)[i], bar * 4 + at, Length(chord), 0.6f, gain, (i - 2.5f) * 0.3f, 0.5f);
            bar++;
        }
        return this;
    }

    /// <summary>The notes of a chord almost at once, upwards or, where the figure is even, downwards.</summary>
    public Score Strum(Instrument instrument, string chords, string pattern, int bar = 0, float gain = 1, float pan = 0)
    {
        foreach (string chord in Names(chords))
        {
            float step = 4f / pattern.Length;
            for (int i = 0; i < pattern.Length; i++)
            {
                if (pattern[i] == '.') continue;
                int force = pattern[i] - '0';
                for (int k = 0; k < 4; k++)
                    Play(instrument, Notes(chord, i * step)[force % 2 == 1 ? k + 1 : 4 - k], bar * 4 + i * step + k * 0.022f, step, force / 9f, gain, pan, 0.2f);
            }
            bar++;
        }
        return this;
    }

    public Score Beat(Instrument drum, float hz, string pattern, int bar, int count, float gain, float pan = 0)
    {
        for (int end = bar + count; bar < end; bar++)
            for (int i = 0; i < pattern.Length; i++)
                if (pattern[i] != '.') Strike(drum, hz, bar * 4 + 4f * i / pattern.Length, 0.03f, (pattern[i] - '0') / 9f, gain, pan, 0.12f);
        return this;
    }

    /// <summary>Waves that roll ashore, each at its beat.</summary>
    public Score Surf(int every, float gain)
    {
        for (int at = 0; at < bars * 4; at += every)
        {
            var wave = Instruments.Air((float)(every * beat * 1.25), 420 + hand.Next() * 60, 900, 1, 0.42f, 1.6f, (uint)at + 5);
            buffer.Add(wave, at * beat, gain, hand.Next() * 0.5f);
        }
        return this;
    }

    public SoundBuffer Finish()
    {
        Reverb.Answer(buffer, room, 0.4f, 1.8f);
        Loudness.Level(buffer, Loudness.Music);
        return buffer;
    }

    private void Play(Instrument instrument, string note, float at, float length, float force, float gain, float pan, float echo) =>
        Strike(instrument, Pitch.Of(note), at, length, force, gain, pan, echo);

    // Varies time and strength a little, as a human player does.
    private void Strike(Instrument instrument, float hz, float at, float length, float force, float gain, float pan, float echo)
    {
        var sound = instrument(hz, (float)(length * beat), force * (1 + 0.07f * hand.Next()));
        double start = Math.Max(at * beat + hand.Next() * 0.005, 0);
        buffer.Add(sound, start, gain, pan);
        if (echo > 0) room.Add(sound, start, gain * echo, pan * 0.6f);
    }

    /// <summary>The notes that sound at a beat of a bar, whose name may hold two chords.</summary>
    private static string[] Notes(string chord, float beat) => chordNotes[chord.Split('+') is [var first, var second] ? beat < 2 ? first : second : chord];

    /// <summary>Beats until the chord changes.</summary>
    private static float Length(string chord) => chord.Contains('+') ? 2 : 4;

    private static string[] Names(string chords) => chords.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
