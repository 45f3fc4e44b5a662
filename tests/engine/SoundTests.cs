/*
 * Checks playback by listening to what the mixer puts out, without a sound device. The constructor
 * hooks Mixer.Heard, which splits the interleaved samples into left and right. Frames empties both
 * lists and then runs the engine, so assertions see only the latest batch. Most clips come from
 * Level and hold one constant value, which makes volume, gaps and jumps readable straight from the
 * samples.
 */
namespace EngineTests;

public sealed class SoundTests : IDisposable
{
    private readonly List<float> left = [], right = [];

    public SoundTests()
    {
        Runtime.Reset();
        // Set after the reset, so that the reset cannot undo it. Samples come in pairs, left
        // before right, hence the step of 2.
        Mixer.Heard = samples =>
        {
            for (int i = 0; i < samples.Length; i += 2)
            {
                left.Add(samples[i]);
                right.Add(samples[i + 1]);
            }
        };
    }

    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// One channel at 24000 samples a second: half a second makes 12000 equal samples.
    /// </summary>
    private static AudioClip Level(float seconds, float level = 0.5f) =>
        new(Enumerable.Repeat(level, (int)(seconds * 24000)).ToArray(), 1, 24000);

    private static AudioSource Source(AudioClip clip)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = clip;
        return source;
    }

    private void Frames(int count)
    {
        left.Clear();
        right.Clear();
        for (int i = 0; i < count; i++) Runtime.Frame();
    }

    [Fact]
    public void PlaysToTheEndWithoutADevice()
    {
        var source = Source(Level(0.5f));
        source.Play();
        Assert.True(source.IsPlaying);
        Frames(10);
        Assert.InRange(source.Position, 0.3f, 0.34f);
        Assert.Equal(0.5f, left[2000], 3);
        // 17 frames are 0.57 seconds, past the clip's 0.5, so the source has stopped and the last
        // sample is silence.
        Frames(7);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, left[^1]);

        source.Loops = true;
        source.Play();
        // Two seconds cross the end of the clip several times. Any gap at the seam would show as a
        // sample other than 0.5.
        Frames(60);
        Assert.True(source.IsPlaying);
        Assert.All(left, sample => Assert.Equal(0.5f, sample, 3));
    }

    [Fact]
    public void BlowsDifferALittleInPitch()
    {
        var clip = Level(5);
        clip.PitchVariation = 0.1f;
        var sources = Enumerable.Range(0, 9).Select(_ => Source(clip)).ToArray();
        foreach (var source in sources) source.Play();
        Frames(30);
        // After one second the position equals the speed, about 0.9 to 1.1 with a variation of
        // 0.1; the lower bound leaves room for a late start.
        Assert.All(sources, source => Assert.InRange(source.Position, 0.85f, 1.11f));
        // The pitch differs by chance, so nine sources are compared; they are very unlikely to lie
        // this close together.
        Assert.True(sources.Max(source => source.Position) - sources.Min(source => source.Position) > 0.01f);
    }

    [Fact]
    public void ManyLoudSoundsAreBentAndNotCutOff()
    {
        float before = 0;
        for (int count = 1; count <= 4; count++)
        {
            // Earlier sources still play, as 40 frames are shorter than two seconds. Four together
            // sum to -1.2, beyond full scale, yet each new one must add loudness while the peak
            // stays below 1.
            Source(Level(2, -0.3f)).Play();
            Frames(10);
            float loudest = -left.Min();
            Assert.InRange(loudest, before + 0.001f, 0.9999f);
            before = loudest;
        }
    }

    [Fact]
    public void StopsAndVolumesAreNeverHeardAsAJump()
    {
        var source = Source(Level(9));
        source.Volume = 1.3f;
        // Volume is limited to 1 when set.
        Assert.Equal(1, source.Volume);
        source.Play();
        Frames(2);
        source.Volume = 0.5f;
        Frames(2);
        Assert.Equal(0.25f, left[^1], 3);
        source.Stop();
        // The source counts as stopped at once, while its sound still fades in the mixer.
        Assert.False(source.IsPlaying);
        Frames(2);
        Assert.Equal(0, left[^1]);
        // Covers the two frames since the stop. A fall from 0.25 in steps of at most 0.001 takes
        // at least 250 samples, so a hard cut would fail.
        for (int i = 1; i < left.Count; i++) Assert.InRange(left[i - 1] - left[i], -0.001f, 0.001f);
    }

    [Fact]
    public void PositionalSourcesAreHeardFromTheMainCamera()
    {
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        // Turned half round, the camera has world -X on its right, so a source at -5 must be
        // louder on the right. This fails if the camera's rotation is ignored.
        camera.Transform.Euler = new Vector3(0, 180, 0);
        var source = Source(Level(9));
        source.IsPositional = true;
        source.Play();
        // Moved after the call that started it, as those who play at a point do.
        source.Transform.Position = new Vector3(-5, 0, 0);
        Frames(1);
        Assert.InRange(right[0], left[0] * 2, 0.2f);
        source.Transform.Position = new Vector3(0, 0, 60);
        Frames(2);
        Assert.Equal((0, 0), (left[^1], right[^1]));
        source.RollOff = Curve.Line(0, 1, 2, 0);
        Frames(2);
        // A line from 1 at 0 down to 0 at 2 gives 0.4 at 1.2, so 60 units away has to be read as
        // 1.2 on the curve and not as 60.
        Assert.Equal(0.5f * 0.4f, left[^1], 3);
    }

    [Fact]
    public void NothingPlaysWithoutClipOrWhileDisabled()
    {
        var source = Source(Level(9));
        source.Enabled = false;
        source.Play();
        Assert.False(source.IsPlaying);
        source.Enabled = true;
        source.Play();
        // Destroying the clip ends playback immediately, and Play without a living clip does
        // nothing.
        EngineObject.DestroyNow(source.Clip);
        Assert.False(source.IsPlaying);
        Frames(2);
        source.Play();
        Assert.False(source.IsPlaying);
        Assert.Equal(0, left[^1]);
    }

    [Fact]
    public void ClipsComeOutOfBundlesAsTheyWere()
    {
        var random = new Random(1);
        // Two channels with equal values, as i / 2 is the same for both samples of a pair.
        short[] smooth = [.. Enumerable.Range(0, 9000).Select(i => (short)(9000 * MathF.Sin(i / 2 * 0.05f)))];
        // The hardest input for packing: 700 random samples, then jumps between the extremes. The
        // fixed seed repeats them in each run.
        short[] wild = [.. Enumerable.Range(0, 1333).Select(i => i < 700 ? (short)random.Next(short.MinValue, short.MaxValue + 1) : i % 2 == 0 ? short.MaxValue : short.MinValue)];
        var writer = new BundleWriter("sounds", _ => null);
        writer.Add("smooth", new AudioClip(smooth, 2, 32000));
        writer.Add("wild", new AudioClip(wild, 1, 32000));
        writer.Add("empty", new AudioClip());
        byte[] file = writer.Write();
        // Smooth sound must shrink to about one byte a sample from two, while wild sound may grow
        // to three. The comparisons below demand that no sample changes.
        Assert.True(file.Length < smooth.Length + wild.Length * 3);

        var bundle = Bundle.Open(file)!;
        Assert.Equal(smooth, bundle.Load<AudioClip>("smooth")!.Samples);
        Assert.Equal(wild, bundle.Load<AudioClip>("wild")!.Samples);
        Assert.Equal(0, bundle.Load<AudioClip>("empty")!.Length);
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(3)]
    public void TheShortestLoopPlaysOn(int length)
    {
        var source = Source(new AudioClip(new float[length], 1, 192000));
        source.Loops = true;
        source.Play();
        Frames(3);
        source.Stop();
        Frames(3);
        Assert.False(source.IsPlaying);
    }
}
