namespace Game.Content;

/// <summary>The beach at sunset, which the game opens with.</summary>
public sealed class Beach : ContentPart
{
    public override void Build(Pack pack) => pack.AddScene("xor/one/scene/beach", Stage.Build("title"));
}
