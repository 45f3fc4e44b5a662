namespace Game.Content;

/// <summary>The pictures on the game's web pages.</summary>
public sealed class WebPictures : ContentPart
{
    public override void Build(Pack pack)
    {
        // News have their pictures beside the text, characters on top of their cards.
        StagePicture[] pictures =
        [
            .. Enumerable.Range(1, 3).Select(static i => new StagePicture("news" + i, 272, 153)),
            .. Enumerable.Range(1, 3).Select(static i => new StagePicture("who" + i, 286, 240)),
        ];
        byte[][] files = StagePicture.Paint(pictures);
        for (int i = 0; i < files.Length; i++) pack.AddFile($"pictures/{pictures[i].Stage}.webp", files[i]);
    }
}
