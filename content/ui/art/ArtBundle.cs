namespace Game.Content;

/// <summary>The kit's texture and sprites, shared by all pages.</summary>
public sealed class ArtBundle : ContentPart
{
    public override void Build(Pack pack) => pack.Add("xor/one/ui_texture/ui_art", Art.Atlas.Texture, [.. Art.Atlas.Sprites]);
}
