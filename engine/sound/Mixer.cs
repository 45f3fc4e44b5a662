using System.Threading;

namespace Engine;

/// <summary>
/// Mixes all playing sources. A separate thread feeds the sound device, so that neither a slow
/// frame nor the garbage collector interrupts the sound. Without a device only the playback positions advance, once per frame.
/// </summary>
public static partial class Mixer
{
    public const int Frequency = 48000;

    // Block size of a hundredth of a second, over which volume changes are smoothed.
    private const int Block = Frequency / 100;

    // Buffered samples: enough to bridge a full garbage collection.
    private const int Ahead = Frequency * 60 / 1000;

    // Samples below this are not changed.
    private const float Knee = 0.8f;

    private static readonly Lock gate = new();
    private static readonly List<Voice> voices = [];
    private static readonly List<AudioSource> sources = [];
    private static readonly float[] block = new float[Block * 2];
    private static double due;
    [SurvivesReset] private static Thread? thread;
    [SurvivesReset] private static volatile bool closing;

    /// <summary>Is given all that is played, as stereo samples. With a device it is called on the mixer's thread.</summary>
    public static Action<ReadOnlySpan<float>>? Heard { get; set; }

    /// <summary>False while no samples are needed, since there is no device and nobody else who takes them.</summary>
    internal static bool IsHeard => thread is not null || Heard is not null;

    /// <summary>
    /// Starts to be heard. False, with a line in the log, when there is no sound device: then all goes on silently.
    /// </summary>
    public static bool Open()
    {
        if (thread is not null) return true;
        if (!SoundDevice.Open(Frequency)) return false;
        closing = false;
        thread = new Thread(Supply) { Name = "Mixer", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        thread.Start();
        return true;
    }

    public static void Close()
    {
        if (thread is null) return;
        closing = true;
        thread.Join();
        thread = null;
        SoundDevice.Close();
    }

    internal static void Add(AudioSource source)
    {
        if (!sources.Contains(source)) sources.Add(source);
    }

    /// <summary>Only within <see cref="Frame"/>.</summary>
    internal static void Begin(Voice voice) => voices.Add(voice);

    /// <summary>Updates volumes, and starts and ends voices, once per frame.</summary>
    internal static void Frame()
    {
        if (sources.Count > 0)
        {
            var listener = Camera.Main is { } camera ? camera.Transform : null;
            lock (gate)
            {
                int kept = 0;
                for (int i = 0; i < sources.Count; i++)
                    if (sources[i].Refresh(listener)) sources[kept++] = sources[i];
                sources.RemoveRange(kept, sources.Count - kept);
            }
        }
        if (thread is not null) return;
        for (due += Time.UnscaledDelta * Frequency; due >= Block; due -= Block) MixBlock();
    }

    internal static void Clear()
    {
        lock (gate)
        {
            voices.Clear();
            sources.Clear();
        }
    }

    private static void Supply()
    {
        while (!closing)
        {
            for (int missing = Ahead - SoundDevice.Waiting; missing > 0; missing -= Block)
            {
                MixBlock();
                SoundDevice.Put(block);
            }
            Thread.Sleep(10);
        }
    }

    private static void MixBlock()
    {
        bool isHeard = IsHeard;
        if (isHeard) Array.Clear(block);
        lock (gate)
        {
            int kept = 0;
            for (int i = 0; i < voices.Count; i++)
            {
                if (isHeard) voices[i].Mix(block);
                else voices[i].Pass(Block);
                if (!voices[i].IsDone) voices[kept++] = voices[i];
            }
            voices.RemoveRange(kept, voices.Count - kept);
        }
        if (!isHeard) return;
        foreach (ref float sample in block.AsSpan())
            if (MathF.Abs(sample) > Knee) sample = Soften(sample);
        Heard?.Invoke(block);
    }

    // Bends the sum of many loud sounds to stay below 1. If it were cut off there, it would crackle.
    private static float Soften(float sample) =>
        MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((MathF.Abs(sample) - Knee) / (1 - Knee)), sample);
}
