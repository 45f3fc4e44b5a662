/*
 * Builds one short sound by mixing parts into a dry buffer and, more faintly, into a second one
 * that feeds the reverb. The building methods return the same object, so a sound is one chain of
 * calls, with times in seconds from its start. Finish closes the chain and hands out the dry
 * buffer with the echo mixed in.
 */
namespace Game.Content;

/// <summary>A short sound of the game, put together from notes, air and knocks.</summary>
internal sealed class SoundEffect(double seconds, bool loops = false)
{
    /// <summary>
    /// Start times, in beats, of the notes in Music's call, whose lengths are .5, 1, .5, 1 and 1.
    /// </summary>
    private static readonly float[] callBeats = [0, 0.5f, 1.5f, 2, 3];

    private readonly SoundBuffer buffer = new(seconds, loops), room = new(seconds, loops);

    /// <summary>Notes one after another, <paramref name="step"/> seconds apart, or all at once.</summary>
    public SoundEffect Notes(Instrument instrument, string notes, float step = 0, float at = 0, float gain = 1, float force = 0.75f, float held = 0.25f)
    {
        // Names need exactly one space between them: two would yield an empty name, on which
        // Pitch.Of throws.
        foreach (string note in notes.Split(' '))
        {
            Put(instrument(Pitch.Of(note), held, force), at, gain, 0.3f);
            at += step;
        }
        return this;
    }

    /// <summary>The five notes of the game's call in their rhythm, or others in that rhythm.</summary>
    /// <param name="beat">Its length in seconds.</param>
    public SoundEffect Call(Instrument instrument, float beat, float at = 0, float gain = 1, string notes = "A4 D5 E5 B5 A5")
    {
        string[] names = notes.Split(' ');
        // Takes five names at most, as a sixth has no entry in callBeats and would throw. With a
        // beat of 0.22 s the fifth note starts at 3 * 0.22 = 0.66 s.
        for (int i = 0; i < names.Length; i++) Notes(instrument, names[i], at: at + callBeats[i] * beat, gain: gain);
        return this;
    }

    public SoundEffect Hit(Instrument instrument, float hz, float at = 0, float gain = 1, float force = 0.8f) => Put(instrument(hz, 0.02f, force), at, gain, 0.12f);

    public SoundEffect Air(float length, float from, float to, float at = 0, float gain = 1, float peak = 0.4f, float width = 0.9f) =>
        Put(Instruments.Air(length, from, to, 1, peak, width), at, gain, 0.1f);

    /// <summary>A tone that slides.</summary>
    public SoundEffect Slide(string from, string to, float length, float gain)
    {
        var sound = new float[(int)(length * SoundBuffer.Rate)];
        float low = Pitch.Of(from), high = Pitch.Of(to), phase = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float part = (float)i / sound.Length;
            // Adds up cycles sample by sample, so the wave stays unbroken while its pitch moves.
            // The eased curve bends the ratio of the pitches: from D4 to A5, 19 semitones, half
            // the time brings 9.5.
            phase += low * MathF.Pow(high / low, part * part * (3 - 2 * part)) / SoundBuffer.Rate;
            // Swells over the first twelfth and then falls to almost nothing, so that neither end
            // clicks.
            float loud = MathF.Min(part * 12, 1) * (1 - part) * (1 - part) * 1.6f;
            sound[i] = loud * (MathF.Sin(phase * MathF.Tau) + 0.15f * MathF.Sin(phase * MathF.Tau * 2));
        }
        return Put(sound, 0, gain, 0.25f);
    }

    public SoundBuffer Finish()
    {
        // The echo comes before the fade, so that its tail fades too, and the level is measured on
        // what remains. Call Finish once: it works in place, and a second call would add the echo
        // again.
        Reverb.Answer(buffer, room, 0.4f, 0.9f);
        // A loop keeps its end, since a fade would leave a dip at each turn.
        if (!buffer.Loops) FadeOut();
        Loudness.Level(buffer, Loudness.Effect);
        return buffer;
    }

    /// <summary>
    /// What runs past the end is cut off, or in a loop continues at the start.
    /// </summary>
    private SoundEffect Put(float[] sound, float at, float gain, float echo)
    {
        buffer.Add(sound, at, gain);
        room.Add(sound, at, gain * echo);
        return this;
    }

    private void FadeOut()
    {
        // The last third, but at most 6400 samples or 0.2 s: a sound of 0.03 s, 960 samples, fades
        // over 320. The very last sample becomes 0.
        int length = Math.Min(buffer.Length / 3, SoundBuffer.Rate / 5);
        foreach (var channel in (float[][])[buffer.Left, buffer.Right])
            for (int i = 0; i < length; i++) channel[^(i + 1)] *= MathF.Pow((float)i / length, 1.5f);
    }
}
