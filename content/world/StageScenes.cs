/*
 * Puts the title stage and a scene for each entry of StagePlaces.All into the pack, under one
 * common address prefix.
 */
using Game.Content.Stages;

namespace Game.Content;

/// <summary>The scenes of the world.</summary>
public sealed class StageScenes : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddScene("off/one/stage/stg_title", StageBuilder.Build("title"));
        foreach (var stage in StagePlaces.All) pack.AddScene("off/one/stage/" + stage.Scene, StageBuilder.Build(stage.Scene, stage.Occupied));
    }
}
