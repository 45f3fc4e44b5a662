/*
 * Plays one clip by moving a fractional position through its samples and adding interpolated
 * values to the mixer's block. Start must come first, as it sets the clip and clears IsDone. After
 * that the mixer calls Mix, or Pass when nobody listens, once per block; both move the position
 * and the volumes, then let FindEnd decide whether the mixer drops the voice. Aim, Ends and Loops
 * steer it meanwhile.
 */
namespace Engine;

/// <summary>
/// A clip that the mixer plays. The game sets target volumes, which the mixer's thread approaches without
/// a jump that could be heard.
/// </summary>
internal sealed class Voice
{
    private AudioClip? clip;
    private int channels, length;
    private double position, step, frequency;
    private float left, right, leftAim, rightAim;

    public volatile bool IsDone = true;

    /// <summary>Fades out over the next block.</summary>
    public volatile bool Ends;

    public volatile bool Loops;

    public double Seconds => position / frequency;

    public void Start(AudioClip clip, float leftVolume, float rightVolume)
    {
        this.clip = clip;
        channels = clip.Channels;
        // Counted per channel, like the position: 1000 stereo values give 500.
        length = clip.Count / channels;
        frequency = clip.Frequency;
        // Clip samples per output sample: 0.5 for a clip of 24000 Hz. A variation of 0.1 scales
        // that by 0.9 to 1.1.
        step = frequency / Mixer.Frequency * (1 + clip.PitchVariation * (Random.Shared.NextSingle() * 2 - 1));
        position = 0;
        (left, right) = (leftAim, rightAim) = (leftVolume, rightVolume);
        Ends = false;
        // Written last: a thread that reads false here also sees the fields set above.
        IsDone = false;
    }

    public void Aim(float leftVolume, float rightVolume) => (leftAim, rightAim) = (leftVolume, rightVolume);

    /// <summary>Adds its samples to a stereo block, with the volume gliding to its target.</summary>
    public void Mix(Span<float> block)
    {
        // Read once, so that a voice told to end during this block still gets a whole block to
        // fade.
        bool ending = Ends;
        short[] samples = clip!.Data;
        int count = block.Length / 2;
        float leftEnd = ending ? 0 : leftAim, rightEnd = ending ? 0 : rightAim;
        float leftStep = (leftEnd - left) / count, rightStep = (rightEnd - right) / count;
        const float scale = 1f / short.MaxValue;
        for (int i = 0; i < count; i++)
        {
            int at = (int)position;
            if (at >= length)
            {
                if (!Loops || length == 0) break;
                // Keeps the fraction, so the loop has no jump in time: 100.5 of 100 becomes 0.5.
                position %= length;
                at = (int)position;
            }
            // The last sample blends into the first when looping, otherwise into itself.
            int next = at + 1 < length ? at + 1 : Loops ? 0 : at;
            float part = (float)(position - at);
            left += leftStep;
            right += rightStep;
            if (channels == 1)
            {
                float value = (samples[at] + (samples[next] - samples[at]) * part) * scale;
                block[i * 2] += value * left;
                block[i * 2 + 1] += value * right;
            }
            else
            {
                at *= channels;
                next *= channels;
                block[i * 2] += (samples[at] + (samples[next] - samples[at]) * part) * scale * left;
                block[i * 2 + 1] += (samples[at + 1] + (samples[next + 1] - samples[at + 1]) * part) * scale * right;
            }
            position += step;
        }
        (left, right) = (leftEnd, rightEnd);
        FindEnd(ending);
    }

    /// <summary>Goes on by so many stereo samples that nobody hears.</summary>
    public void Pass(int count)
    {
        bool ending = Ends;
        position += count * step;
        if (Loops && length > 0) position %= length;
        (left, right) = ending ? (0, 0) : (leftAim, rightAim);
        FindEnd(ending);
    }

    private void FindEnd(bool ending)
    {
        if (ending || length == 0 || (!Loops && position >= length)) IsDone = true;
    }
}
