using Game.Content.Stages;

namespace Game.Content;

/// <summary>The scenes of the world.</summary>
public sealed class StageScenes : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddScene("off/one/stage/stg_title", StageBuilder.Build("title"));
        pack.AddScene("off/one/stage/stg_01", StageBuilder.Build("stg_01",
            MangroveCove.gimmicks.Select(static row => new Vector2(row.x_position, row.z_position))
                .Concat(MangroveCove.facilities.Select(static row => new Vector2(row.x_position, row.z_position)))));
    }
}
