using Servers.Players;

namespace Harness;

/// <summary>Takes pictures of the game for the README: home, and a match every few seconds, to choose from.</summary>
public static class PictureWalk
{
    private const int Pictures = 24, SecondsBetween = 8;

    public static void Take(string folder)
    {
        Window.Open("Pictures", 1334, 750, offscreen: true);
        using var game = new GameWorld();
        game.BeginAtHome(static player =>
        {
            player.User.level = 5; // the battles of new players are scripted
            for (int character = CharModelIds.Nell; character <= CharModelIds.Orla; character++) player.GiveModel(character);
        });
        Wait(3);
        Save("home");

        MatchRunner.EnterBattle();
        var person = new ScriptedPerson();
        for (int i = 1; i <= Pictures && InGameManager.instance.recvResultNotice is null; i++)
        {
            Wait(SecondsBetween, person.Play);
            Save($"match-{i:00}");
        }

        void Save(string name) => Capture.Save(Path.Combine(folder, name + ".png")).Wait();
    }

    private static void Wait(float seconds, Action act = null)
    {
        var camera = RenderManager.instance.GetMainCamera();
        for (float end = Time.Now + seconds; Time.Now < end;)
        {
            camera.Enabled = end - Time.Now < 0.5f; // only the last frames are looked at, and drawing is slow without a graphics card
            act?.Invoke();
            GameWorld.Frame();
        }
    }
}
