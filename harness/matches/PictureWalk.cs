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
            foreach (int character in (int[])[CharModelIds.Nell, CharModelIds.Tobb, CharModelIds.Rusk, CharModelIds.Fenn, CharModelIds.Orla]) player.GiveModel(character);
        });
        Wait(3);
        Save("home");

        MatchPlayer.EnterBattle();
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
        for (float end = Time.Now + seconds; Time.Now < end;)
        {
            act?.Invoke();
            GameWorld.Frame();
        }
    }
}
