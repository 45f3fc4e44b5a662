namespace Game.Content;

/// <summary>
/// Lets a model come apart into its own parts: they fly, bounce, lie for a while and shrink away. How each one flies is
/// worked out here, so that the game only plays a clip.
/// </summary>
internal static class Breakage
{
    private const float Seconds = 2.2f, Rests = 1.75f, Gravity = 9.81f;

    // Pieces smaller than this are left out.
    private const float Smallest = 0.12f;

    /// <summary>The pieces below an object that is animated whenever it is switched on.</summary>
    /// <param name="speed">How fast they fly from the middle.</param>
    public static SceneObject Make(string model, float speed)
    {
        var random = new Random(ModelBuilder.Seed(model));
        var flights = new List<Flight>();
        var root = new SceneObject("pieces");
        foreach (var piece in PiecesOf(model))
        {
            var bounds = piece.Bounds;
            if (bounds.Size.Length() < Smallest) continue;
            var owner = PropTemplate.AddChild(root, "piece" + flights.Count);
            owner.Transform.LocalPosition = bounds.Center;
            var renderer = owner.Add<MeshRenderer>();
            renderer.Mesh = WorldMeshes.From(piece.Moved(Matrix4x4.CreateTranslation(-bounds.Center)), $"{model}_{owner.Name}");
            renderer.SharedMaterial = WorldMaterials.Solid;
            flights.Add(new Flight(bounds, speed, random));
        }
        root.Add<Animator>().Controller = MotionClips.Alone(new AnimationClip(model + "_breaks", Seconds, false, Channels(flights.Count), (channel, time) =>
        {
            var (place, turn) = flights[channel / 3].At(time);
            return (channel % 3) switch
            {
                0 => new Vector4(place, 0),
                1 => new Vector4(turn.X, turn.Y, turn.Z, turn.W),
                _ => new Vector4(new Vector3(Math.Clamp((Seconds - time) / (Seconds - Rests), 0.001f, 1)), 0),
            };
        }));
        return root;
    }

    /// <summary>
    /// A tree that falls forward, springs back a little and sinks into the grass. A stump stays until then.
    /// </summary>
    public static SceneObject Fell(string model, float stump)
    {
        const float hits = 0.95f;
        var root = new SceneObject("felled");
        var tree = PropTemplate.AddModel(PropTemplate.AddChild(root, "tree"), "model", model);
        tree.Get<MeshRenderer>().SharedMaterial = WorldMaterials.Solid;
        PropTemplate.SeeThrough(tree); // its crown may fall before the camera
        tree.Get<SeeThrough>().hasTrunk = false;
        var builder = new ModelBuilder(1);
        builder.Add(ModelPart.Parse($"cyl {stump * 1.08f},{stump * 0.95f},.24 bark/cut"));
        var rest = PropTemplate.AddChild(root, "stump").Add<MeshRenderer>();
        (rest.Mesh, rest.SharedMaterial) = (WorldMeshes.From(builder.Result, model + "_stump"), WorldMaterials.Solid);

        root.Add<Animator>().Controller = MotionClips.Alone(new AnimationClip(model + "_falls", Seconds, false,
            [new("tree", ChannelKind.Rotation), new("tree", ChannelKind.Position), new("stump", ChannelKind.Scale)], (channel, time) =>
            {
                // Slow at first, like something that loses its balance. After the impact it springs back once.
                float fall = MathF.Min(time / hits, 1), back = Math.Clamp((time - hits) / 0.3f, 0, 1);
                float angle = 84 * MathF.Pow(fall, 3) - 7 * MathF.Sin(back * MathF.PI), sinks = Math.Clamp((time - Rests) / (Seconds - Rests), 0, 1);
                var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, angle * (MathF.PI / 180));
                return channel switch
                {
                    0 => new Vector4(turn.X, turn.Y, turn.Z, turn.W),
                    1 => new Vector4(0, 0.2f * fall - 1.2f * sinks * sinks, 0, 0),
                    _ => new Vector4(new Vector3(MathF.Max(1 - sinks, 0.001f)), 0),
                };
            }));
        return root;
    }

    private static ClipChannel[] Channels(int pieces)
    {
        var channels = new ClipChannel[pieces * 3];
        for (int i = 0; i < channels.Length; i++)
            channels[i] = new ClipChannel("piece" + i / 3, (i % 3) switch { 0 => ChannelKind.Position, 1 => ChannelKind.Rotation, _ => ChannelKind.Scale });
        return channels;
    }

    /// <summary>One model for each part, and for each side of a mirrored one.</summary>
    private static IEnumerable<Model> PiecesOf(string model)
    {
        foreach (string line in ModelBuilder.LinesOf(model))
        {
            var part = ModelPart.Parse(line);
            var builder = new ModelBuilder(1);
            builder.Add(part);
            var corners = builder.Result.Corners;
            if (!part.Mirrored)
            {
                yield return builder.Result;
                continue;
            }
            // Each triangle is followed by its mirrored one.
            Model right = new(), left = new();
            for (int i = 0; i < corners.Count; i += 6)
            {
                right.Corners.AddRange(corners[i..(i + 3)]);
                left.Corners.AddRange(corners[(i + 3)..(i + 6)]);
            }
            yield return right;
            yield return left;
        }
    }

    /// <summary>The path of one piece: it is thrown out and up, then bounces a few times until it lies flat.</summary>
    private sealed class Flight
    {
        private const float Step = 1 / 120f;

        private readonly List<(Vector3 Place, Quaternion Turn)> steps = [];

        public Flight(in Bounds piece, float speed, Random random)
        {
            float Between(float a, float b) => a + (b - a) * random.NextSingle();
            var place = piece.Center;
            var outward = new Vector3(place.X + Between(-0.12f, 0.12f), 0, place.Z + Between(-0.12f, 0.12f));
            outward = outward.LengthSquared() < 1e-4f ? Vector3.UnitX : Vector3.Normalize(outward);
            var velocity = outward * speed * Between(0.5f, 1.1f) + new Vector3(0, speed * Between(0.9f, 1.5f), 0);
            var spin = new Vector3(Between(-9, 9), Between(-6, 6), Between(-9, 9));
            var turn = Quaternion.Identity;

            // The piece ends up on its widest side.
            var size = piece.Size;
            var thin = size.X < size.Y && size.X < size.Z ? Vector3.UnitX : size.Y < size.Z ? Vector3.UnitY : Vector3.UnitZ;
            float lies = Vector3.Dot(size, thin) / 2, falls = 0;
            for (float time = 0; time <= Seconds + Step; time += Step)
            {
                steps.Add((place, turn));
                velocity.Y -= Gravity * Step;
                place += velocity * Step;
                turn = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Vector3.Normalize(spin + new Vector3(1e-4f)), spin.Length() * Step) * turn);
                if (falls > 0) turn = Quaternion.Slerp(turn, Flat(turn, thin), falls += Step * 0.8f);
                if (place.Y > lies || velocity.Y > 0) continue;
                place.Y = lies;
                velocity *= new Vector3(0.5f, -0.32f, 0.5f);
                spin *= 0.35f;
                if (falls == 0) falls = 0.04f;
                if (velocity.Y < 0.25f) (velocity, spin) = (velocity with { Y = 0 } * 0.8f, Vector3.Zero);
            }
        }

        public (Vector3 Place, Quaternion Turn) At(float time) => steps[Math.Min((int)(time / Step), steps.Count - 1)];

        private static Quaternion Flat(Quaternion turn, Vector3 thin)
        {
            var now = Vector3.Transform(thin, turn);
            var goal = now.Y < 0 ? -Vector3.UnitY : Vector3.UnitY;
            var axis = Vector3.Cross(now, goal);
            return axis.LengthSquared() < 1e-6f ? turn
                : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Clamp(Vector3.Dot(now, goal), -1, 1))) * turn;
        }
    }
}
