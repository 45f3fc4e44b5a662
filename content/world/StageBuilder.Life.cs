/*
 * Adds the rafts, the ropes with pennants and the figures that a layout asks for. AddRaft records
 * each raft in the shared list, where AddFigure looks for one under a figure's feet, so a raft's
 * line must come before the lines of its crew. AddGround reads the same list afterwards to tell
 * the water where the rafts lie. AddFigure also enters its place in taken, which keeps plants away
 * from people.
 */
namespace Game.Content;

/// <summary>Everything on a stage that moves by itself: rafts, pennants and characters.</summary>
public sealed partial class StageBuilder
{
    /// <summary>
    /// A raft's outline seen from above: Vector2.Y is the world's Z, Half is already scaled, and
    /// Turn is in degrees. People aboard become children of Deck.
    /// </summary>
    private readonly record struct Raft(Vector2 Center, Vector2 Half, float Turn, Transform Deck)
    {
        public bool Carries(Vector2 place)
        {
            // Turns the offset back into the raft's own axes. With Turn 90, a place 2 along the
            // world's Z becomes (-2, 0), so it is measured against Half.X. The edge itself counts
            // as outside.
            var (sin, cos) = MathF.SinCos(Turn * MathF.PI / 180);
            var way = place - Center;
            var across = Vector2.Abs(new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos));
            return across.X < Half.X && across.Y < Half.Y;
        }
    }

    private void AddRaft(string name, Vector3 place, float turn, float size, Vector2 half)
    {
        var raft = AddEmpty(name);
        raft.LocalPosition = place;
        raft.LocalEuler = new Vector3(0, turn, 0);
        raft.LocalScale = new Vector3(size);
        var boat = raft.Add<BoatStayNew>();
        boat.BoatHigh = place.Y;
        boat.angleX = 0.008f;
        boat.angleZ = 0.014f;
        var deck = PropTemplate.AddModel(raft.Owner, "deck", name).Transform;
        raft.Add<Animator>().Controller = MotionClips.Alone(new AnimationClip("float", 11, true, [new("deck", ChannelKind.Position)], static (_, time) =>
        {
            // Two and three whole waves fit in 11, so the loop closes smoothly. Only the deck bobs
            // in this clip, by less than 0.045, and its children go with it.
            float wave = time / 11 * MathF.Tau;
            return new Vector4(0, 0.03f * MathF.Sin(2 * wave) + 0.015f * MathF.Sin(3 * wave), 0, 0);
        }));
        rafts.Add(new Raft(new Vector2(place.X, place.Z), half, turn, deck));
    }

    private void AddPennants(Vector3 start, Vector3 end)
    {
        const int marks = 16;
        const float sag = 0.62f;
        // A parabola that is 0 at both ends and deepest in the middle: at t = 0.5 the rope hangs 4
        // * 0.62 * 0.25 = 0.62 below the straight line.
        Vector3 On(float t) => Vector3.Lerp(start, end, t) - new Vector3(0, 4 * sag * t * (1 - t), 0);
        var builder = new ModelBuilder(5);
        var rope = new ModelPart { Shape = "tube", Colors = [Palette.Get("drift")], Sides = 4 };
        // Sixteen pieces need seventeen points, hence the <=.
        for (int i = 0; i <= marks; i++)
        {
            var p = On((float)i / marks);
            rope.Sizes.Add([p.X, p.Y, p.Z, 0.014f]);
        }
        builder.Add(rope);
        var place = new Vector3(from.X, 0, from.Y);
        for (int i = 0; i < marks; i++)
        {
            var p = On((i + 0.5f) / marks);
            // Every fourth mark carries a lamp, so a rope has 12 pennants and 4 lamps. Subtracting
            // i / 4 numbers the pennants 0 to 11 without gaps, so the colours keep their order
            // across a lamp.
            if (i % 4 != 3)
            {
                AddPennant(place + p, i - i / 4);
                continue;
            }
            var lamp = ModelPart.Parse("use lamp");
            // Relative to the model, which is moved to its place as a whole below. Pennants are
            // objects of their own and need place added.
            lamp.Place = p;
            builder.Add(lamp);
        }
        scenery.Add(Scenery.Kind.Thing, builder.Result, Place(place));
    }

    /// <summary>A piece of cloth that hangs on a rope and swings in the wind, none quite as the one beside it.</summary>
    private void AddPennant(Vector3 place, int number)
    {
        const float length = 0.24f;
        string[] cloth = ["cream", "teal", "mustard", "red"];
        var model = new ModelBuilder(5);
        // The pennant's only bone moves its tip.
        model.Add(ModelPart.Parse($"plate .012 -.11,0 .11,0 0,{-length} {cloth[number % 4]} ^ @0,{length},0"));
        var knot = AddEmpty("pennant");
        knot.LocalPosition = place;
        var tip = Add("cloth", WorldMeshes.From(model.Result, "pennant_" + cloth[number % 4]), WorldMaterials.Solid).Transform;
        tip.SetParent(knot, keepWorld: false);
        tip.LocalPosition = new Vector3(0, -length, 0);
        var swinger = knot.Add<SwingerRoot>();
        swinger.enableGravity = false;
        swinger.radius = 0.01f;
        // Remainders by 5 and by 3 repeat together only after 15 pennants, so no two of a rope's
        // 12 share both force and drag.
        swinger.force = new Vector3(0, -0.12f - number % 5 * 0.02f, 0);
        (swinger.stiffness, swinger.drag) = (0.1f, 0.12f + number % 3 * 0.04f);
    }

    private void AddFigure(string[] words, string job, string changes)
    {
        float[] at = DataFile.Numbers(words[1]);
        string face = "calm", tool = null;
        string[] load = null, moment = words[2].Split('@');
        Color? accent = null;
        bool own = false;
        // These words may come in any order. The last case takes whatever the others leave as the
        // face, so a new option needs its own case before it.
        foreach (string word in words.AsSpan(3))
        {
            if (word is "knife" or "axe" or "bow" or "hammer") tool = word;
            else if (word is ['p', >= '1' and <= '5']) accent = Palette.Get(word);
            else if (word == "own") own = true;
            else if (word[0] == '+') load = word[1..].Split('*');
            else if (word.Contains('=')) changes += " " + word;
            else face = word;
        }
        var figure = new Figure(words[0], job, changes, face);
        if (accent is { } color) figure.Tint(color);
        if (tool is not null) figure.Hold(tool);
        // "+log*0.5" carries "log" with 0.5 and 0; a third part replaces that 0. The second part
        // is required.
        if (load is not null) figure.Carry(load[0], DataFile.Number(load[1]), load.Length > 2 ? DataFile.Number(load[2]) : 0);
        figure.Animator.Controller = Motions(moment[0], DataFile.Number(moment[1]), tool is not null);

        var place = from + new Vector2(at[0], at[1]);
        figure.Root.Transform.SetParent(Root.Transform, keepWorld: false);
        figure.Root.Transform.LocalPosition = at.Length > 4 ? new Vector3(place.X, at[4], place.Y) : OnGround(place);
        figure.Root.Transform.LocalEuler = new Vector3(0, at.Length > 2 ? at[2] : 0, 0);
        taken.Add((place, 0.35f));
        // World place is kept when the figure moves to the deck. It gets no shade or ring, because
        // those are fixed to the ground and would not follow the raft.
        int aboard = rafts.FindIndex(raft => raft.Carries(place));
        if (aboard >= 0)
        {
            figure.Root.Transform.SetParent(rafts[aboard].Deck, keepWorld: true);
            return;
        }
        AddSpot(place, 0.34f, WorldMeshes.Shade);
        if (own) AddSpot(place, 0.42f, WorldMeshes.Disc(Palette.Get("cream"), hole: 0.78f));
    }

    /// <summary>
    /// Starts a motion at some moment, so that not all move in time. Motions that don't loop repeat after a pause.
    /// </summary>
    private static AnimationController Motions(string motion, float from, bool holding)
    {
        bool rests = motion is "idle" or "walk" or "run";
        var clip = MotionClips.Whole(motion, holding && rests, from);
        return clip.Loops || motion == "dead" ? MotionClips.Alone(clip) : new AnimationController
        {
            Layers =
            [
                new MotionLayer
                {
                    // Only "first" starts at the chosen moment. After each pause the state named
                    // after the motion plays, and that one has no start moment or holding variant.
                    States =
                    [
                        new() { Name = "first", Clip = clip, Transitions = [new() { To = "pause", Duration = 0.3f }] },
                        new() { Name = "pause", Clip = MotionClips.Whole("idle", holding), Transitions = [new() { To = motion, ExitTime = 2, Duration = 0.3f }] },
                        new() { Name = motion, Clip = MotionClips.Whole(motion), Transitions = [new() { To = "pause", Duration = 0.3f }] },
                    ],
                },
            ],
        };
    }
}
