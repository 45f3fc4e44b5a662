/*
 * Builds the scene of a draw in code: a background, three bottles, three wheels of light and a
 * timeline of 1.8 seconds. Make puts them together and lists bottles and lights in
 * GachaDirectionReference. Motion moves glass and cork by the same time constants that Timeline
 * uses for its clips and its signal, so the two must be changed together. Flat turns the painted
 * planes towards the camera, whose place and angle GachaResultPage copies from the constants here.
 * Bottles and lights are made inactive.
 */
namespace Game.Content;

/// <summary>
/// The scene of a draw: a bottle falls, shakes, and its cork flies off before a wheel of light. The rarer
/// the prize, the finer the bottle and the warmer the light.
/// </summary>
internal static class GachaDirection
{
    // In seconds from the beginning of the scene
    private const float Landing = 0.5f, Shaking = 0.6f, Opening = 1.2f, End = 1.8f;

    /// <summary>
    /// The height at which the camera looks. Eye, the planes set by Flat and the cork's resting
    /// place are all measured from it.
    /// </summary>
    private const float Rim = 1.2f;

    /// <summary>The view: down on the bottle, which stands right of the middle.</summary>
    public const float Pitch = 10, Distance = 9.1f, FieldOfView = 18;
    private const float Aside = 0.84f;

    /// <summary>
    /// Goes back from the rim by Distance along a line that is tilted by Pitch, which gives about
    /// (0, 2.78, -8.96). Because it is derived, the camera still aims at the rim when either
    /// constant changes.
    /// </summary>
    public static readonly Vector3 Eye = new(0, Rim + Distance * MathF.Sin(Pitch * MathF.PI / 180), -Distance * MathF.Cos(Pitch * MathF.PI / 180));

    /// <summary>
    /// In the order of the bottles, from rarity 1 to 3.
    /// </summary>
    private static readonly Color[] lights = [UIColors.Foam, Color.Hex("#5FC3D6"), UIColors.Gold];

    public static SceneObject Make()
    {
        var root = new SceneObject("GachaResultDirection");
        var reference = root.Add<GachaDirectionReference>();
        // The renderer has to be there before Flat is called, which fetches it to set mesh and
        // material.
        PropTemplate.AddChild(root, "Background").Add<MeshRenderer>();
        Flat(root.Transform.FindChild("Background"), Background(), 9);
        // Index 0 holds rarity 1, here and in the list of lights, so the two lists must stay in
        // step.
        reference.boxObjects = [.. Enumerable.Range(1, 3).Select(rarity => Bottle(root, rarity))];
        reference.radialEffects = [.. lights.Select(color => Light(root, color))];
        var director = root.Add<Director>();
        (director.Asset, director.Wrap) = (Timeline(), DirectorWrap.None);
        return root;
    }

    /// <summary>
    /// The light's clip and the signal "Open" both start at Opening, 1.2 seconds, when the cork
    /// takes off in Motion. The light's clip lasts the remaining 0.6 seconds, so moving Opening
    /// shifts all three and still ends with the scene.
    /// </summary>
    private static TimelineAsset Timeline() => new()
    {
        Duration = End,
        Tracks =
        [
            new ActivationTrack { Name = "BoxActivate", Clips = [new TimelineClip { Duration = End, Asset = new PlainClip() }] },
            new Engine.AnimationTrack { Name = "BoxAnimation", Clips = [new TimelineClip { Duration = End, Asset = new AnimationClipAsset { Clip = Motion() } }] },
            new ActivationTrack { Name = "RadialEffectActivate", Clips = [new TimelineClip { Start = Opening, Duration = End - Opening, Asset = new PlainClip() }] },
            new SignalTrack
            {
                Name = "Signal Track",
                Markers = [new PlaySEMaker { seID = SOUND_ID.SE_GachaFallBox, Time = 0.02f }, new SignalEmitter { Name = "Open", Time = Opening }],
            },
        ],
    };

    /// <summary>
    /// Motion moves the glass and not the bottle itself, so the shift to the side stays untouched.
    /// The cork hangs below the glass and follows its fall, shaking and squeezing. The names
    /// "glass" and "cork" are the ones that the channels in Motion use.
    /// </summary>
    private static SceneObject Bottle(SceneObject root, int rarity)
    {
        var bottle = PropTemplate.AddChild(root, "bottle" + rarity);
        bottle.Transform.LocalPosition = new Vector3(Aside, 0, 0);
        bottle.Add<Animator>();
        PropTemplate.AddShade(bottle, 1.35f);
        var glass = PropTemplate.AddModel(bottle, "glass", "bottle" + rarity);
        var cork = PropTemplate.AddModel(PropTemplate.AddChild(glass, "round"), "cork", "cork");
        glass.Get<MeshRenderer>().SharedMaterial = cork.Get<MeshRenderer>().SharedMaterial = WorldMaterials.Figure;
        bottle.ActiveSelf = false;
        return bottle;
    }

    private static AnimationClip Motion()
    {
        // The function below gets a channel as its index in this list, so the cases must keep the
        // same order.
        ClipChannel[] channels =
        [
            new("glass", ChannelKind.Position), new("glass", ChannelKind.Rotation), new("glass", ChannelKind.Scale),
            new("cork", ChannelKind.Position), new("cork", ChannelKind.Rotation),
        ];
        return new AnimationClip("bottle", End, false, channels, static (channel, time) =>
        {
            // Both run from 0 to 1 and stay there: fall from 0.15 to 0.5 seconds, flight from 1.2
            // to 1.5.
            float fall = Math.Clamp((time - 0.15f) / (Landing - 0.15f), 0, 1), flight = Math.Clamp((time - Opening) / 0.3f, 0, 1);
            switch (channel)
            {
                // Squaring makes the bottle fall faster and faster: halfway through the time it is
                // still 2.4 of 3.2 up.
                case 0: return new Vector4(0, 3.2f * (1 - fall * fall), 0, 0);
                case 1:
                    // The bottle shakes twice, the second time harder.
                    float t = Math.Clamp((time - Shaking) / 0.5f, 0, 1);
                    // Two full swings between 0.6 and 1.1 seconds, whose reach grows from 4 to 12
                    // degrees. At t = 1 the last factor gives exactly 0, where the rounded sine
                    // would leave a trace of tilt.
                    return Turn(0, 0, 8 * (0.5f + t) * MathF.Sin(t * 4 * MathF.PI) * (t < 1 ? 1 : 0));
                case 2:
                    // The bottle is squeezed when it lands and when the cork flies off.
                    float press = 0.1f * (Bump(time - Landing) + Bump(time - Opening));
                    // The two bumps never overlap, so press is at most 0.1: the bottle is then 0.9
                    // high and 1.05 wide.
                    return new Vector4(1 + press / 2, 1 - press, 1 + press / 2, 0);
                // A straight line from just below the rim to the ground at the side, plus an arc
                // that adds 0.75 at half way. There the cork is at (0.5, 1.42, -0.25); after 1.5
                // seconds it lies still.
                case 3: return new Vector4(Vector3.Lerp(new Vector3(0, Rim - 0.1f, 0), new Vector3(1, 0.24f, -0.5f), flight) + new Vector3(0, 3 * flight * (1 - flight), 0), 0);
                default: return Turn(78 * flight, 38 * flight, -360 * flight);
            }
        });

        // Half a sine wave of 0.16 seconds, and 0 before and after it.
        static float Bump(float time) => time is > 0 and < 0.16f ? MathF.Sin(time / 0.16f * MathF.PI) : 0;
        // "is var" only gives the quaternion a name and matches every value, so default is never
        // returned.
        static Vector4 Turn(float x, float y, float z) => Rotation3.Euler(x, y, z) is var turn ? new Vector4(turn.X, turn.Y, turn.Z, turn.W) : default;
    }

    /// <summary>A wheel of rays that opens and then turns slowly, with a glow in its middle.</summary>
    private static SceneObject Light(SceneObject root, Color color)
    {
        const float opening = 0.3f, round = 36;
        var light = PropTemplate.AddChild(root, "light");
        var wheel = PropTemplate.AddChild(light, "wheel");
        wheel.Add<MeshRenderer>();
        // Sets place and tilt only, as there is no model. The wheel below it gets the mesh.
        Flat(light.Transform, null, 5);
        Flat(wheel.Transform, Rays(color), 0);
        // Must follow Flat, which overwrites the position. The light is 14.1 from the camera and
        // the bottle 9.1, about 1.55 times as far, so this wider shift makes both appear in the
        // same place across the picture.
        light.Transform.LocalPosition += new Vector3(Aside * 1.55f, 0.1f, 0);
        // The wheel already inherits the light's tilt. Without this reset, the pitch that Flat
        // gave it would count twice.
        wheel.Transform.LocalEuler = Vector3.Zero;
        // Grows to full size in 0.3 seconds, and starts at 0.01 so that the scale is never zero.
        var open = new AnimationClip("open", opening, false, [new("wheel", ChannelKind.Scale)], static (_, time) => new Vector4(Math.Max(time / opening, 0.01f)));
        // Ten degrees a second. The clip loops without a jump, because -360 degrees looks like 0.
        var turn = new AnimationClip("turn", round, true, [new("wheel", ChannelKind.Rotation)], static (_, time) =>
            Rotation3.Euler(0, 0, -time * 360 / round) is var turn ? new Vector4(turn.X, turn.Y, turn.Z, turn.W) : default);
        light.Add<Animator>().Controller = new AnimationController
        {
            Name = "light",
            Layers = [new MotionLayer { States = [new() { Name = "open", Clip = open }] }, new MotionLayer { Name = "turn", States = [new() { Name = "turn", Clip = turn }] }],
        };
        light.ActiveSelf = false;
        return light;
    }

    /// <summary>Faces the camera, so far behind the bottle.</summary>
    private static void Flat(Transform plane, Model model, float behind)
    {
        plane.LocalEuler = new Vector3(Pitch, 0, 0);
        // Continues the line from the eye through the rim: 9 behind gives a height of about -0.36
        // and a depth of 8.86. At 0 the position is left alone.
        if (behind > 0) plane.LocalPosition = new Vector3(0, Rim - behind * MathF.Sin(Pitch * MathF.PI / 180), behind * MathF.Cos(Pitch * MathF.PI / 180));
        if (model is null) return;
        var renderer = plane.Get<MeshRenderer>();
        renderer.Mesh = WorldMeshes.From(model, plane.Name);
        renderer.SharedMaterial = WorldMaterials.Disc;
        renderer.CastsShadow = false;
    }

    private static Model Background()
    {
        const float width = 12, height = 3.4f;
        var model = new Model();
        // Dark at the lower edge and light at the upper one, blending between them. Everything
        // above y = 0 gets the light colour, so the extra piece on top is plain.
        Model.Corner Corner(float x, float y) => new(new Vector3(x * width, y * height, 0), Vector3.UnitY, y > 0 ? UIColors.Lagoon : UIColors.Ink, false, 0);
        model.Corners.AddRange([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(-1, -1), Corner(1, 1), Corner(1, -1)]);
        // Fills the view above the picture on higher screens.
        model.Corners.AddRange([Corner(-1, 1), Corner(-1, 4), Corner(1, 4), Corner(-1, 1), Corner(1, 4), Corner(1, 1)]);
        return model;
    }

    private static Model Rays(Color color)
    {
        const int rays = 16;
        const float middle = 2.2f, reach = 5.2f, glow = 2.9f;
        var model = new Model();
        // One slice from the centre to the given length, with one opacity in the middle and
        // another at the rim.
        void Triangle(float from, float to, float length, float strength, float end)
        {
            model.Corners.AddRange([Corner(0, 0, strength), Corner(from, length, end), Corner(to, length, end)]);
        }
        // Turn is an angle in radians, 0 pointing up and growing towards positive x.
        Model.Corner Corner(float turn, float length, float alpha) =>
            new(new Vector3(MathF.Sin(turn), MathF.Cos(turn), 0) * length, Vector3.UnitY, color.WithAlpha(alpha), false, 0);
        for (int i = 0; i < rays; i++)
        {
            // Bright as far as the glow, then fading out
            const float strong = 0.42f, weak = 0.26f;
            // Each ray fills half of its sixteenth, 11.25 degrees, and leaves a gap of the same
            // width.
            float from = MathF.Tau * i / rays, to = from + MathF.Tau / rays / 2;
            Triangle(from, to, middle, strong, weak);
            model.Corners.AddRange([Corner(from, middle, weak), Corner(from, reach, 0), Corner(to, reach, 0)]);
            model.Corners.AddRange([Corner(from, middle, weak), Corner(to, reach, 0), Corner(to, middle, weak)]);
        }
        // 48 slices of 7.5 degrees make a closed disc, which fades from 0.62 in the centre to
        // nothing at 2.9.
        for (int i = 0; i < 48; i++) Triangle(MathF.Tau * i / 48, MathF.Tau * (i + 1) / 48, glow, 0.62f, 0);
        return model;
    }
}
