namespace Game.Content;

/// <summary>The scenes of the world.</summary>
public sealed class StageScenes : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddScene("off/one/stage/stg_title", Stage.Build("title"));
        pack.AddScene("off/one/stage/stg_01", Stage.Build("stg_01"));
    }
}
