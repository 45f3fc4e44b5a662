namespace Game.Content;

/// <summary>Plays one note: its frequency, how long it is held in seconds, and how hard, from 0 to 1.</summary>
internal delegate float[] Instrument(float hz, float held, float force);

/// <summary>The small band that plays all music and most effects: wood, strings, breath and a few drums.</summary>
internal static class Instruments
{
    private readonly record struct Mode(float Ratio, float Gain, float Decay);

    // Anything that is struck rings in a few tones, each of which fades at its own pace.
    private static readonly Mode[] marimba = [new(1, 1, 0.5f), new(3.93f, 0.2f, 0.12f), new(9.2f, 0.05f, 0.04f)];
    private static readonly Mode[] kalimba = [new(1, 1, 0.85f), new(2, 0.08f, 0.4f), new(5.4f, 0.1f, 0.1f), new(8.9f, 0.03f, 0.05f)];
    private static readonly Mode[] glass = [new(1, 1, 0.7f), new(2, 0.28f, 0.45f), new(3.01f, 0.12f, 0.3f), new(5.2f, 0.05f, 0.14f)];
    private static readonly Mode[] block = [new(1, 1, 0.05f), new(2.6f, 0.35f, 0.03f), new(4.9f, 0.1f, 0.015f)];
    private static readonly Mode[] stone = [new(1, 1, 0.05f), new(1.83f, 0.7f, 0.04f), new(3.4f, 0.5f, 0.025f), new(5.3f, 0.3f, 0.02f)];
    private static readonly Mode[] metal = [new(1, 1, 0.3f), new(1.51f, 0.6f, 0.24f), new(2.76f, 0.5f, 0.18f), new(4.07f, 0.25f, 0.12f), new(5.4f, 0.15f, 0.08f)];

    // Overtones of held notes.
    private static readonly float[] warm = Cycle(1, 0.42f, 0.2f, 0.1f, 0.06f, 0.03f);
    private static readonly float[] breath = Cycle(1, 0.16f, 0.1f, 0.02f);
    private static readonly float[] round = Cycle(1, 0.5f, 0.14f, 0.05f);

    public static readonly Instrument Marimba = (hz, _, force) => Struck(marimba, hz, force, 1.8f);
    public static readonly Instrument Kalimba = (hz, _, force) => Struck(kalimba, hz, force, 2.6f);
    public static readonly Instrument Glass = (hz, _, force) => Struck(glass, hz, force, 2.4f);
    public static readonly Instrument Block = (hz, _, force) => Struck(block, hz, force, 0.3f);
    public static readonly Instrument Stone = (hz, _, force) => Struck(stone, hz, force, 0.3f);
    public static readonly Instrument Metal = (hz, _, force) => Struck(metal, hz, force, 1.2f);

    /// <summary>A string with soft gut, plucked near its middle.</summary>
    public static float[] Guitar(float hz, float held, float force)
    {
        float period = SoundBuffer.Rate / hz - 0.5f;
        int length = (int)period;
        float part = period - length, tune = (1 - part) / (1 + part);
        var line = new float[length];
        // Each note has its own noise, so that no two plucks sound the same.
        var noise = new Noise((uint)(hz * 8 + force * 1000));
        float soft = 0, softer = 0, offset = 0, energy = 0, bright = 1 - MathF.Exp(-hz * (9 + 12 * force) * MathF.Tau / SoundBuffer.Rate);
        for (int i = 0; i < length; i++)
        {
            soft += (noise.Next() - soft) * bright;
            offset += line[i] = softer += (soft - softer) * bright;
        }
        for (int i = 0; i < length; i++) energy += (line[i] -= offset / length) * line[i];
        float loud = force * 0.4f / MathF.Sqrt(energy / length);

        // A finger damps it soon after the note.
        float kept = MathF.Pow(0.001f, 1 / (hz * 3.2f)), damped = MathF.Pow(0.001f, 1 / (hz * 0.35f));
        var sound = new float[(int)((held + 0.5f) * SoundBuffer.Rate)];
        float last = 0, before = 0, after = 0;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == length ? 0 : at + 1)
        {
            float now = line[at];
            sound[i] = (now + line[(at + length / 3) % length] * 0.5f) * loud;
            float mean = (now * 0.55f + last * 0.45f) * (i < held * SoundBuffer.Rate ? kept : damped);
            last = now;
            // Interpolates the fractional part of the delay.
            after = tune * (mean - after) + before;
            before = mean;
            line[at] = after;
        }
        return Shaped(sound, 0.004f, 0.05f);
    }

    /// <summary>A deep string, felt more than heard.</summary>
    public static float[] Bass(float hz, float held, float force) =>
        Held(round, hz, held, 0.012f, 0.12f, (time, _) => force * (0.35f + 0.65f * MathF.Exp(-time * 2.2f)));

    /// <summary>Three slightly detuned voices that swell and fade.</summary>
    public static float[] Pad(float hz, float held, float force)
    {
        var sound = Held(warm, hz, held, 0.7f, 1.3f, (_, _) => force * 0.4f);
        foreach (float detune in (float[])[0.9975f, 1.0027f])
        {
            var other = Held(warm, hz * detune, held, 0.9f, 1.3f, (_, _) => force * 0.4f);
            for (int i = 0; i < sound.Length; i++) sound[i] += other[i];
        }
        return sound;
    }

    /// <summary>A clay flute, with air in it and a tremble on long notes.</summary>
    public static float[] Flute(float hz, float held, float force)
    {
        var sound = Held(breath, hz, held, 0.05f, 0.16f, (time, _) => force * (0.8f + 0.2f * MathF.Min(time * 3, 1)),
            time => 1 + 0.0045f * MathF.Min(time * 1.2f, 1) * MathF.Sin(time * MathF.Tau * 4.8f));
        var noise = new Noise((uint)hz);
        var air = new Filter();
        for (int i = 0; i < sound.Length; i++)
        {
            air.Next(noise.Next(), hz * 2, 0.5f);
            sound[i] += air.Band * 0.05f * MathF.Abs(sound[i]) + air.Band * 0.012f * force * MathF.Exp(-i / (0.05f * SoundBuffer.Rate));
        }
        return sound;
    }

    /// <summary>A hand on a hollow box; the pitch falls as it gives way.</summary>
    public static float[] Drum(float hz, float held, float force)
    {
        var sound = new float[(int)((0.25f + held) * SoundBuffer.Rate)];
        var noise = new Noise((uint)(hz * 8 + force * 1000));
        var skin = new Filter();
        float phase = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = (float)i / SoundBuffer.Rate;
            phase += hz * (1 + 0.9f * MathF.Exp(-time * 45)) / SoundBuffer.Rate;
            skin.Next(noise.Next(), 900);
            sound[i] = force * (MathF.Sin(phase * MathF.Tau) * MathF.Exp(-time * 14) + skin.Low * 0.5f * MathF.Exp(-time * 90));
        }
        return Shaped(sound, 0.002f, 0.03f);
    }

    /// <summary>Seeds in a gourd.</summary>
    public static float[] Shaker(float hz, float held, float force) =>
        Air(0.02f + held, hz, hz, force * 2, 0.3f, seed: (uint)(force * 1000));

    /// <summary>Moving air: a blade, a leap, a wave. Its colour goes from one frequency to another.</summary>
    /// <param name="peak">When it is loudest, from 0 to 1.</param>
    public static float[] Air(float seconds, float from, float to, float force, float peak = 0.4f, float width = 0.9f, uint seed = 3)
    {
        var sound = new float[(int)(seconds * SoundBuffer.Rate)];
        var noise = new Noise(seed);
        Filter once = new(), twice = new();
        for (int i = 0; i < sound.Length; i++)
        {
            float part = (float)i / sound.Length;
            float hz = from * MathF.Pow(to / from, part);
            once.Next(noise.Next(), hz, width);
            twice.Next(once.Band, hz, width);
            float rise = MathF.Min(part / peak, 1), fall = MathF.Min((1 - part) / (1 - peak), 1);
            sound[i] = twice.Band * force * 2 * rise * rise * fall * fall;
        }
        return sound;
    }

    private static float[] Struck(Mode[] modes, float hz, float force, float seconds)
    {
        // High notes are short, as they are on wood and metal.
        float pace = MathF.Pow(440 / hz, 0.45f);
        var sound = new float[(int)(seconds * Math.Clamp(pace, 0.4f, 1.6f) * SoundBuffer.Rate)];
        foreach (var mode in modes)
        {
            float tone = hz * mode.Ratio;
            if (tone > SoundBuffer.Rate * 0.42f) continue;
            float gain = mode.Gain * force * (mode.Ratio > 1 ? 0.4f + 0.6f * force : 1);
            // Each step turns the tone a little further and lets it fade.
            float fade = MathF.Exp(-1 / (mode.Decay * pace * SoundBuffer.Rate));
            var (sin, cos) = MathF.SinCos(tone / SoundBuffer.Rate * MathF.Tau);
            float x = gain, y = 0;
            for (int i = 0; i < sound.Length; i++)
            {
                sound[i] += y;
                (x, y) = ((x * cos - y * sin) * fade, (x * sin + y * cos) * fade);
            }
        }
        return Shaped(sound, 0.003f, 0.05f);
    }

    private static float[] Held(float[] cycle, float hz, float held, float attack, float release, Func<float, float, float> loudness, Func<float, float> tremble = null)
    {
        var sound = new float[(int)((held + release) * SoundBuffer.Rate)];
        float at = hz % 1 * cycle.Length;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = (float)i / SoundBuffer.Rate;
            int index = (int)at;
            float part = at - index;
            float value = cycle[index] + (cycle[(index + 1) % cycle.Length] - cycle[index]) * part;
            float rise = MathF.Min(time / attack, 1), fall = MathF.Min((held + release - time) / release, 1);
            sound[i] = value * loudness(time, held) * rise * rise * (3 - 2 * rise) * fall * fall;
            at += hz * (tremble?.Invoke(time) ?? 1) * cycle.Length / SoundBuffer.Rate;
            if (at >= cycle.Length) at -= cycle.Length;
        }
        return sound;
    }

    /// <summary>Fades the sound in and out, so that it neither begins nor ends with a click.</summary>
    private static float[] Shaped(float[] sound, float attack, float release)
    {
        int rise = (int)(attack * SoundBuffer.Rate), fall = Math.Min((int)(release * SoundBuffer.Rate), sound.Length / 2);
        for (int i = 0; i < rise; i++) sound[i] *= Ease((float)i / rise);
        for (int i = 0; i < fall; i++) sound[^(i + 1)] *= Ease((float)i / fall);
        return sound;

        static float Ease(float part) => part * part * (3 - 2 * part);
    }

    private static float[] Cycle(params float[] overtones)
    {
        var cycle = new float[1024];
        for (int i = 0; i < cycle.Length; i++)
            for (int k = 0; k < overtones.Length; k++)
                cycle[i] += overtones[k] * MathF.Sin(MathF.Tau * (k + 1) * i / cycle.Length);
        return cycle;
    }
}
