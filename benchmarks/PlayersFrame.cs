/*
 * Drives five player objects through the calls that notices would make, then runs an engine frame.
 * SetUp creates the managers, builds one character as a template and copies it under the root of
 * each player. Its 600 frames bring the scene into its steady course before measuring.
 */
using BenchmarkDotNet.Attributes;
using Game.Content;

namespace Benchmarks;

/// <summary>
/// A headless frame of five players who run in circles and box, led by ten notices a second. Aim: under 0.1 ms, and no
/// garbage.
/// </summary>
public class PlayersFrame
{
    private readonly PlayerObject[] players = new PlayerObject[5];
    private int frame;

    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        ProceduralEventFormat.InitializeID();
        MatchLayers.Apply();
        var match = new SceneObject("Match");
        match.Add<ActionObjectUpdater>();
        match.Add<InGameSettingsManager>();
        match.Add<PlayerManager>();
        // The switch is on only while the character is made, so that the player roots below are
        // ordinary objects.
        SceneObject.MakeTemplates = true;
        var template = Characters.Make("runner", "fighter", "");
        SceneObject.MakeTemplates = false;
        for (int i = 0; i < players.Length; i++)
        {
            var root = new SceneObject("player_root");
            EngineObject.Copy(template, root.Transform);
            players[i] = root.Add<PlayerObject>();
            players[i].Initialize(PlayerMotionEvents.All);
        }
        for (int i = 0; i < 600; i++) Frame();
    }

    [Benchmark]
    public void Frame()
    {
        frame++;
        for (int i = 0; i < players.Length; i++)
        {
            // Every third frame for each player; in frame 3 it is the turn of players 0 and 3.
            if ((frame + i) % 3 == 0)
            {
                float angle = frame / 30f;
                var place = new Vector3(i * 3 + MathF.Cos(angle), 0, MathF.Sin(angle)) * 3;
                players[i].ActMoveVelocitySync(place, 0.13f, -angle * 180 / MathF.PI, CharacterObject.EndMoveState.Run);
            }
            // The shift of 7 keeps the punches apart: player 0 boxes in frame 30, player 1 in
            // frame 23, player 4 in frame 2.
            if ((frame + i * 7) % 30 == 0) players[i].ActPlaySelectSlotEnd();
        }
        Runtime.Frame();
    }
}
