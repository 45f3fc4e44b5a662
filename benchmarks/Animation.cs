/*
 * Measures what blended skeletal motion costs, alone and inside a whole headless frame. The set-up
 * gives each model a tree of bones, a skin and an animator, lets one frame pass, then starts a
 * fade to the second motion. Both benchmarks work on this shared state: one only steps the
 * animators, the other runs a frame and reads the bones' world matrices.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A frame of 40 characters of 20 bones, each in a cross-fade between two looping motions. Aim: under 0.5 ms.</summary>
[MemoryDiagnoser]
public class Animation
{
    private const int Bones = 20;

    private readonly Animator[] animators = new Animator[40];
    private SkinnedMeshRenderer[] skins;

    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        var controller = new AnimationController
        {
            Layers = [new MotionLayer { States = [new MotionState { Name = "a", Clip = Clip(1) }, new MotionState { Name = "b", Clip = Clip(2) }] }],
        };
        skins = new SkinnedMeshRenderer[animators.Length];
        for (int i = 0; i < animators.Length; i++)
        {
            var model = new SceneObject("model");
            var bones = new Transform[Bones];
            for (int bone = 0; bone < Bones; bone++)
            {
                // These names must match those that Clip gives its channels.
                bones[bone] = new SceneObject("bone" + bone).Transform;
                // Bones form a binary tree below the model: bones 1 and 2 hang on bone 0, bones 3
                // and 4 on bone 1.
                bones[bone].SetParent(bone == 0 ? model.Transform : bones[(bone - 1) / 2], keepWorld: false);
                bones[bone].LocalPosition = new Vector3(0, 0.1f, 0);
            }
            skins[i] = model.Add<SkinnedMeshRenderer>();
            skins[i].SetBones(bones);
            animators[i] = model.Add<Animator>();
            animators[i].Controller = controller;
        }
        Runtime.Frame();
        // A fade that outlasts the measurement.
        foreach (var animator in animators) animator.CrossFade("b", 1e9f);
        Runtime.Frame();
    }

    [Benchmark]
    public void Evaluate()
    {
        foreach (var animator in animators) animator.Evaluate(1 / 30f);
    }

    /// <summary>The whole headless frame, and every bone's place in the world read once, as drawing does.</summary>
    [Benchmark]
    public float FrameWithBones()
    {
        Runtime.Frame();
        float sum = 0;
        foreach (var skin in skins)
            foreach (var bone in skin.BoneTransforms) sum += bone.LocalToWorld.M41;
        // Returning the sum keeps the matrix reads from being optimized away.
        return sum;
    }

    private static AnimationClip Clip(float speed)
    {
        // Channels 0 to 19 turn the bones; the extra one, index 20, moves bone0.
        var channels = new ClipChannel[Bones + 1];
        for (int i = 0; i < Bones; i++) channels[i] = new ClipChannel("bone" + i, ChannelKind.Rotation);
        channels[Bones] = new ClipChannel("bone0", ChannelKind.Position);
        return new AnimationClip("clip", 1, true, channels, (channel, time) =>
        {
            if (channel == Bones) return new Vector4(0, MathF.Sin(time * 6), 0, 0);
            // Adding the channel shifts each bone's swing, and the speed, 1 or 2, makes the two
            // motions differ.
            var turn = Rotation3.Euler(MathF.Sin(time * speed + channel) * 40, channel * 10, 0);
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
    }
}
