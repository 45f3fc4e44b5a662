/*
 * Leaves a trail of prints and smoke behind the player, from two sets of particle systems that
 * hang under his transform. CreateFootPrints fills both arrays, and until then they may be null,
 * which playing, stopping and turning pass over. A warp stops the trail without clearing it, moves
 * the player and then plays it again, so that no prints join the two places.
 */
namespace Game;

public partial class PlayerObject
{
    // Just above the ground
    private const float printHeight = 0.01f;

    /// <summary>Hidden players leave none, whatever happens to them.</summary>
    public void PlayFootPrints()
    {
        if (isStealth) return;
        Play(footPrintsFxs);
        Play(footPrintsSmokeFxs);

        static void Play(ParticleSystem[] systems)
        {
            if (systems is null) return;
            foreach (var system in systems) system.Play();
        }
    }

    /// <param name="isClear">Also the prints that are there.</param>
    public void StopFootPrints(bool isClear)
    {
        Stop(footPrintsFxs, isClear);
        Stop(footPrintsSmokeFxs, isClear);

        static void Stop(ParticleSystem[] systems, bool isClear)
        {
            if (systems is null) return;
            foreach (var system in systems) system.Stop(withChildren: true, isClear);
        }
    }

    private void CreateFootPrints()
    {
        footPrintsFxs = Create(playerSetting.footprintsEffectPrefab, printHeight);
        footPrintsSmokeFxs = Create(playerSetting.footprintsSmokeEffectPrefab, 0);
    }

    private ParticleSystem[] Create(SceneObject template, float height)
    {
        var made = InstantiateUtility.Instantiate(template, _transform);
        // Null here leaves the player without this trail, and the other methods then skip it.
        if (made == null) return null;
        made.Transform.LocalPosition = new Vector3(0, height, 0);
        var systems = new System.Collections.Generic.List<ParticleSystem>();
        made.GetAllInChildren(systems);
        return [.. systems];
    }

    /// <summary>New prints lie flat and point the way the player faces.</summary>
    private void TurnFootPrints()
    {
        // Only the prints are turned, not the smoke.
        if (footPrintsFxs is null) return;
        var turn = new Vector3(90, _transform.Euler.Y, 0);
        foreach (var print in footPrintsFxs) print.StartRotation = turn;
    }
}
