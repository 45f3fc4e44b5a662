namespace Game.Content;

/// <summary>Notes by name, as "F#4". All sounds of the game keep to D major, so that each fits the music under it.</summary>
internal static class Pitch
{
    /// <summary>Cycles a second.</summary>
    public static float Of(string note)
    {
        int tone = note[0] switch { 'C' => 0, 'D' => 2, 'E' => 4, 'F' => 5, 'G' => 7, 'A' => 9, 'B' => 11, _ => throw new ArgumentException($"No note is called \"{note}\".") };
        if (note[1] == '#') tone++;
        int octave = note[^1] - '0';
        return 440 * MathF.Pow(2, (tone - 9) / 12f + octave - 4);
    }
}
