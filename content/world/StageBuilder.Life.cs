namespace Game.Content;

/// <summary>What moves on a stage by itself: rafts on the water, and characters.</summary>
public sealed partial class StageBuilder
{
    private readonly record struct Raft(Vector2 Center, Vector2 Half, float Turn, Transform Deck)
    {
        public bool Carries(Vector2 place)
        {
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
        var deck = PropTemplate.AddModel(raft.Owner, "deck", name).Transform;
        raft.Add<Animator>().Controller = Always(new AnimationClip("float", 11, true,
            [new("deck", ChannelKind.Position), new("deck", ChannelKind.Rotation)], static (channel, time) =>
            {
                float wave = time / 11 * MathF.Tau;
                if (channel == 0) return new Vector4(0, 0.03f * MathF.Sin(2 * wave) + 0.015f * MathF.Sin(3 * wave), 0, 0);
                var turn = Rotation3.Euler(0.8f * MathF.Sin(2 * wave + 1), 0, 1.3f * MathF.Sin(wave) + 0.5f * MathF.Sin(3 * wave));
                return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
            }));
        rafts.Add(new Raft(new Vector2(place.X, place.Z), half, turn, deck));
    }

    private void AddFigure(string[] words, string job, string changes)
    {
        float[] at = DataFile.Numbers(words[1]);
        string face = "calm", tool = null;
        string[] load = null, moment = words[2].Split('@');
        Color? accent = null;
        bool own = false;
        foreach (string word in words.AsSpan(3))
        {
            if (word is "knife" or "axe" or "bow" or "hammer") tool = word;
            else if (word is ['p', >= '1' and <= '5']) accent = Palette.Get(word);
            else if (word == "own") own = true;
            else if (word[0] == '+') load = word[1..].Split('*');
            else if (word.Contains('=')) changes += " " + word;
            else face = word;
        }
        var figure = new Figure(words[0], job, changes, face == "calm" ? ["calm", "closed"] : [face]);
        if (accent is { } color) figure.Tint(color);
        if (tool is not null) figure.Hold(tool);
        if (load is not null) figure.Carry(load[0], DataFile.Number(load[1]), load.Length > 2 ? DataFile.Number(load[2]) : 0);
        figure.Animator.Controller = Motions(moment[0], DataFile.Number(moment[1]), tool is not null, blinks: face == "calm");

        var place = from + new Vector2(at[0], at[1]);
        figure.Root.Transform.SetParent(Root.Transform, keepWorld: false);
        figure.Root.Transform.LocalPosition = at.Length > 4 ? new Vector3(place.X, at[4], place.Y) : OnGround(place);
        figure.Root.Transform.LocalEuler = new Vector3(0, at.Length > 2 ? at[2] : 0, 0);
        taken.Add((place, 0.35f));
        int aboard = rafts.FindIndex(raft => raft.Carries(place));
        if (aboard >= 0)
        {
            figure.Root.Transform.SetParent(rafts[aboard].Deck, keepWorld: true);
            return;
        }
        AddSpot(place, 0.34f, WorldMeshes.Shade);
        if (own) AddSpot(place, 0.42f, WorldMeshes.Disc(Palette.Get("cream"), hole: 0.78f));
    }

    /// <summary>Begins at a moment, so that not all move as one. What doesn't loop comes again after a while.</summary>
    private static AnimationController Motions(string motion, float from, bool holding, bool blinks)
    {
        bool rests = motion is "idle" or "walk" or "run";
        var clip = MotionClips.Whole(motion, holding && rests, from);
        var body = clip.Loops || motion == "dead" ? Always(clip) : new AnimationController
        {
            Layers =
            [
                new MotionLayer
                {
                    States =
                    [
                        new() { Name = "first", Clip = clip, Transitions = [new() { To = "pause", Duration = 0.3f }] },
                        new() { Name = "pause", Clip = MotionClips.Whole("idle", holding), Transitions = [new() { To = motion, ExitTime = 2, Duration = 0.3f }] },
                        new() { Name = motion, Clip = MotionClips.Whole(motion), Transitions = [new() { To = "pause", Duration = 0.3f }] },
                    ],
                },
            ],
        };
        if (blinks) body.Layers = [.. body.Layers, new MotionLayer { Name = "Face", States = [new() { Name = "calm", Clip = FigureMotions.Blinking(from * 7) }] }];
        return body;
    }

    private static AnimationController Always(AnimationClip clip) =>
        new() { Name = clip.Name, Layers = [new MotionLayer { States = [new() { Name = clip.Name, Clip = clip }] }] };
}
