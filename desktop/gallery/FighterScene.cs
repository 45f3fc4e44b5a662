/*
 * Builds a small world in a gallery area where a figure of boxes faces a hanging bag, with buttons
 * that call the methods of a TobrinAnimControllDemoScript. Open makes the figure and the bag
 * first, then gives the script its objects and settings, and lays out the buttons last, because
 * each step uses what the one before it made. The figure's controller comes from States, which
 * turns the table of motions into clips with Clip and links them with To. Conditions on values
 * such as Walking, Attacking and AttackInt then decide which motion follows which.
 */
using System.Linq;
using Engine;
using Game;

namespace Desktop;

/// <summary>A fighter of boxes in front of a punching bag, with a button for each of his motions.</summary>
internal static class FighterScene
{
    /// <summary>
    /// The length of each clip that Clip makes, and also the divisor that brings its time into the
    /// range 0 to 1, so a change here stretches the whole motion. The idle and walk motions come
    /// from BoxFigure and don't use it.
    /// </summary>
    private const float Blow = 0.45f;

    /// <summary>How far the joints turn at the height of each motion.</summary>
    private static readonly (string State, (string Joint, Vector3 Turn)[] Turns)[] motions =
    [
        ("Attack1", [("armR", new(-95, 0, 0)), ("spine", new(0, -20, 0))]), ("Attack2", [("armL", new(-95, 0, 0)), ("spine", new(0, 20, 0))]),
        ("Attack3", [("armR", new(-150, 0, 0)), ("spine", new(15, -30, 0))]), ("Attack4", [("armL", new(-150, 0, 0)), ("spine", new(15, 30, 0))]),
        ("Attack5", [("legR", new(-75, 0, 0)), ("spine", new(-15, 0, 0))]), ("Attack6", [("legL", new(-110, 0, 0)), ("spine", new(-25, 0, 0))]),
        ("Hit_Mid_Light", [("spine", new(20, 0, 0))]), ("Hit_Mid_Medium", [("spine", new(40, 0, 0))]), ("Hit_Mid_Hard", [("spine", new(65, 0, 0)), ("legL", new(-20, 0, 0))]),
        ("Hit_High_Light", [("head", new(-20, 0, 0))]), ("Hit_High_Medium", [("head", new(-35, 0, 0)), ("spine", new(-15, 0, 0))]),
        ("Hit_High_Hard", [("head", new(-45, 0, 0)), ("spine", new(-40, 0, 0))]),
        ("Jump", [("armR", new(-170, 0, 0)), ("armL", new(-170, 0, 0)), ("legR", new(-50, 0, 0)), ("legL", new(30, 0, 0))]),
        ("Special01", [("armR", new(-90, 0, -15)), ("armL", new(-90, 0, 15)), ("spine", new(10, 0, 0))]),
    ];

    public static void Open(GalleryArea area)
    {
        var world = WorldView.Open(area, 0, 0, 1070, 360);
        world.Camera.FieldOfView = 30;
        var fighter = BoxFigure.Add(world, new Vector3(-1, 0, 0));
        // Points the figure along x, towards the bag: it stands at x = -1 and the bag hangs at x =
        // -0.1.
        fighter.Transform.Euler = new Vector3(0, 90, 0);
        fighter.Controller = new AnimationController { Layers = [new MotionLayer { States = States() }] };

        var bag = world.Add<PunchingBag>("PunchingBag_Heavy", new Vector3(-0.1f, 1.9f, 0));
        bag.bag = bag.Transform;
        // Rope, bag and marker hang below the bag's transform as its children, so turning that
        // transform swings them together about the point at height 1.9.
        world.AddBox("Rope", new Vector3(0, -0.6f, 0), new Vector3(0.04f, 0.6f, 0.04f), GalleryArt.Sand, bag.Transform);
        world.AddBox("Bag", new Vector3(0, -1.5f, 0), new Vector3(0.36f, 0.9f, 0.36f), GalleryArt.Ember, bag.Transform);
        // With the bag at rest this is at height 1.9 - 1 = 0.9, level with the Hands marker on the
        // figure.
        world.Add<Marker>("HitLocation", new Vector3(0, -1, 0), bag.Transform);
        var hands = world.Add<Marker>("Hands", new Vector3(0, 0.9f, 0.6f), fighter.Transform);

        var script = bag.Add<TobrinAnimControllDemoScript>();
        script.character = fighter.Owner;
        script.spawnPointEnBall = hands.Owner;
        script.energyBallObj = Ball(world, 0.2f, GalleryArt.Cream);
        script.fireballObj = Ball(world, 0.16f, GalleryArt.Gold);
        script.attackTimeLimit = 0.8f;
        script.specialChargeTime = 0.7f;
        script.fireballSpeed = 0.2f;

        script.butWalking = Add("Walk", 0, 0, script.Walk);
        script.butBlock = Add("Block", 1, 0, script.Blocking);
        script.butAttacking = Add("Combo", 2, 0, script.AttackButton);
        Add("Jump", 3, 0, script.Jump);
        Add("Special", 4, 0, script.Special01);
        Add("Reset", 5, 0, script.ResetButtBool);
        Action[] attacks = [script.Attack01, script.Attack02, script.Attack03, script.Attack04, script.Attack05, script.Attack06];
        Action[] hits = [script.Hit01, script.Hit02, script.Hit03, script.Hit04, script.Hit05, script.Hit06];
        // One bound serves both arrays, so they must stay equally long. For i = 2 this adds
        // "Attack 3" with Attack03 in row 1 and "Hit 3" with Hit03 below it in row 2.
        for (int i = 0; i < attacks.Length; i++)
        {
            Add("Attack " + (i + 1), i, 1, attacks[i]);
            Add("Hit " + (i + 1), i, 2, hits[i]);
        }

        // Row 0 starts at 384, just under the view that is 360 high. The sixth column starts at 5
        // * 178 = 890 and ends at 1050, inside the width of 1070, so a seventh would not fit.
        Button Add(string name, int column, int row, Action onClick)
        {
            var button = area.Button(name, column * 178, 384 + row * 72, onClick: onClick);
            // Replaces the SpriteSwap that GalleryArea.Button has set, so the buttons show their
            // state by tint and not by another sprite.
            button.Transition = Transition.ColorTint;
            return button;
        }
    }

    private static MotionState[] States()
    {
        // One transition for each blow, shared by Idle, Walk and the blows themselves. Attacking
        // alone isn't enough: AttackInt must also equal the number of the blow, so 3 leads to
        // Attack3. The range has to cover the Attack entries in the table of motions.
        MotionTransition[] blows = [.. Enumerable.Range(1, 6).Select(i => To("Attack" + i, new("Attacking"), new("AttackInt", ParameterTest.Equal, i)))];
        var states = new List<MotionState>
        {
            new()
            {
                Name = "Idle", Clip = BoxFigure.Motion("idle"),
                Transitions =
                [
                    To("Walk", new MotionCondition("Walking")), To("Block", new MotionCondition("Blocking")),
                    To("Jump", new MotionCondition("Jump")), To("Special01", new MotionCondition("Special01")), .. blows,
                ],
            },
            new() { Name = "Walk", Clip = BoxFigure.Motion("walk"), Transitions = [To("Idle", new MotionCondition("Walking", ParameterTest.IsFalse)), .. blows] },
            new()
            {
                Name = "Block", Transitions = [To("Idle", new MotionCondition("Blocking", ParameterTest.IsFalse))],
                Clip = Clip("Block", [("armR", new(-120, 0, -25)), ("armL", new(-120, 0, 25))], static _ => 1),
            },
        };
        // No transition in this table leads to a Hit state, so one starts only when something
        // picks that state directly. Jump and Special01 are entered from Idle only.
        foreach (var (name, turns) in motions)
        {
            // The name alone decides this: an entry that starts with "Attack" holds until
            // Attacking is false or another blow is due, while any other entry goes back to Idle
            // without a condition.
            bool isBlow = name.StartsWith("Attack");
            states.Add(new()
            {
                Name = name, Clip = Clip(name, turns, static part => MathF.Sin(part * MathF.PI)),
                // The same blow again would need the fighter to stand still first.
                Transitions = isBlow
                    ? [To("Idle", new MotionCondition("Attacking", ParameterTest.IsFalse)), .. blows.Where(blow => blow.To != name)]
                    : [new() { To = "Idle", Duration = 0.1f }],
            });
        }
        return [.. states];
    }

    private static MotionTransition To(string state, params MotionCondition[] conditions) => new() { To = state, Duration = 0.08f, ExitTime = -1, Conditions = conditions };

    /// <summary>
    /// Makes a clip that turns each listed joint by its full angles times share, which gets the
    /// progress from 0 to 1. With the sine used for the motions, armR in Attack1 is at 0 at the
    /// start, at -95 degrees after 0.225 and back at 0 after 0.45; Block passes a constant 1 and so
    /// holds its pose.
    /// </summary>
    private static AnimationClip Clip(string name, (string Joint, Vector3 Turn)[] turns, Func<float, float> share)
    {
        ClipChannel[] channels = [.. turns.Select(turn => new ClipChannel(turn.Joint, ChannelKind.Rotation))];
        // The channel number indexes turns, which works because channels is built from turns in
        // the same order. The progress stops at 1, so a time past the end keeps the last pose.
        return new AnimationClip(name, Blow, false, channels, (channel, time) =>
        {
            var turn = Rotation3.Euler(turns[channel].Turn * share(float.Min(time / Blow, 1)));
            return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
        });
    }

    private static SceneObject Ball(WorldView world, float size, Color color)
    {
        // The switch is static, so it must be cleared again once the ball is made, or objects made
        // later would come out as templates too. The ball isn't added through the world, so it
        // needs its layer set by hand.
        SceneObject.MakeTemplates = true;
        var ball = new SceneObject("Ball") { Layer = WorldView.Layer };
        var renderer = ball.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (WorldView.MakeBox(new Vector3(size), color), world.Solid);
        SceneObject.MakeTemplates = false;
        return ball;
    }

    private sealed class Marker : Component;
}
