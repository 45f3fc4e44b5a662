namespace Engine;

/// <summary>A picture of a web page. Its place is a dark field until it has come, and stays one if it doesn't.</summary>
internal sealed class WebPicture : Component
{
    private const int Corner = 10, Finer = 2; // for screens on which a unit is more than a pixel

    private WebRequest? request;

    public static void Add(Transform parent, Uri address, Vector2 place, Vector2 size)
    {
        var image = SystemPanels.AddField(parent, SystemLook.Current.Field, SystemPanels.Body.WithAlpha(0.6f));
        image.UITransform.Put(new Vector2(0, 1), size, place);
        image.Add<WebPicture>().request = new WebRequest(address.AbsoluteUri);
    }

    protected internal override void OnFrame()
    {
        if (request is not { IsDone: true } done) return;
        request = null;
        if (done.Error != "") return;
        var image = Get<Image>()!;
        var size = image.UITransform.Rect.Size * Finer;
        var texture = new Texture2D((int)size.X, (int)size.Y) { Filter = TextureFilter.Layered };
        bool isPicture = false;
        Background.Run(() =>
        {
            isPicture = ImageCodec.Fill(done.Bytes, texture, Corner * Finer);
            texture.MakeLayers();
        }, () =>
        {
            if (isPicture && image != null) (image.Sprite, image.Color) = (new Sprite(texture), Color.White);
        });
    }

    protected internal override void OnRemove() => request?.Dispose();
}
