namespace Game.Content;

/// <summary>
/// A stereo buffer in which sounds and music are mixed. In a looping buffer everything past the end continues
/// at the beginning, so that the loop is seamless.
/// </summary>
internal sealed class SoundBuffer(double seconds, bool loops = false)
{
    public const int Rate = 32000;

    public readonly float[] Left = new float[(int)Math.Round(seconds * Rate)], Right = new float[(int)Math.Round(seconds * Rate)];
    public readonly bool Loops = loops;

    public int Length => Left.Length;

    /// <param name="pan">From -1, left, to 1.</param>
    public void Add(float[] sound, double at, float gain = 1, float pan = 0)
    {
        float left = gain * MathF.Sqrt(1 - pan), right = gain * MathF.Sqrt(1 + pan);
        int start = (int)(at * Rate);
        for (int i = 0; i < sound.Length; i++)
        {
            int to = start + i;
            if (to >= Length)
            {
                if (!Loops) return;
                to %= Length;
            }
            Left[to] += sound[i] * left;
            Right[to] += sound[i] * right;
        }
    }
}
