namespace Game.Content;

/// <summary>The echo of a friendly room, in which all sounds of the game are played.</summary>
internal static class Reverb
{
    // Delays in samples, without common divisors, so that no frequency stands out.
    private static readonly int[] paths = [887, 1013, 1193, 1373, 1559, 1777, 2011, 2281];

    /// <summary>Adds the reverb. On a looping buffer the tail of the end continues at the beginning.</summary>
    /// <param name="seconds">Seconds until the echo has died away.</param>
    public static void Answer(SoundBuffer buffer, SoundBuffer sent, float gain, float seconds)
    {
        var lines = Array.ConvertAll(paths, length => new float[length]);
        var kept = Array.ConvertAll(paths, length => MathF.Pow(0.001f, length / (seconds * SoundBuffer.Rate)));
        var dull = new float[paths.Length];
        int before = buffer.Loops ? (int)Math.Min(sent.Length, seconds * SoundBuffer.Rate) : 0;
        for (int i = -before; i < sent.Length; i++)
        {
            int now = i < 0 ? i + sent.Length : i;
            float sum = 0, left = 0, right = 0;
            for (int k = 0; k < lines.Length; k++)
            {
                // Walls swallow the high tones first.
                dull[k] += (lines[k][(i + before) % lines[k].Length] - dull[k]) * 0.55f;
                sum += dull[k];
                if (k % 2 == 0) left += k % 4 == 0 ? dull[k] : -dull[k];
                else right += k % 4 == 1 ? dull[k] : -dull[k];
            }
            // Each wall sends on to all the others.
            for (int k = 0; k < lines.Length; k++)
                lines[k][(i + before) % lines[k].Length] = (k % 2 == 0 ? sent.Left[now] : sent.Right[now]) + (dull[k] - sum / 4) * kept[k];
            if (i < 0) continue;
            buffer.Left[i] += left * gain;
            buffer.Right[i] += right * gain;
        }
    }
}
