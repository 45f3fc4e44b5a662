namespace Quoll;

/// <summary>A button of the system, with a picture for each of its two states.</summary>
public partial class QolButtonView : QolPlatformView
{
    public const int TEXTURE_ARRAY_NUM = 2;

    [Saved] public Texture2D[] textureArray = new Texture2D[TEXTURE_ARRAY_NUM];

    /// <summary>How much of each picture is shown; 0 for all.</summary>
    [Saved] public Rect[] textureRectArray = new Rect[TEXTURE_ARRAY_NUM];

    public Action cbClick;

    public virtual void Init() => InitAndSettings(textureArray, textureRectArray, manualWidth, manualHeight, show: true);

    public virtual bool InitAndSettings(Texture2D[] textures, Rect[] rects, int manual_width, int manual_height, bool show)
    {
        if (isInit) return false;
        // Content may bring fewer pictures than the button has states.
        Array.Resize(ref textureArray, TEXTURE_ARRAY_NUM);
        Array.Resize(ref textureRectArray, TEXTURE_ARRAY_NUM);
        textures.AsSpan(0, int.Min(textures.Length, TEXTURE_ARRAY_NUM)).CopyTo(textureArray);
        rects.AsSpan(0, int.Min(rects.Length, TEXTURE_ARRAY_NUM)).CopyTo(textureRectArray);
        MakePlugin("jp.brackwater.quoll.QolButtonViewPlugin");
        for (int i = 0; i < TEXTURE_ARRAY_NUM; i++) SendTexture(i);
        pluginObject?.Call("Init", Owner.Name);
        return InitCommonParam(manual_width, manual_height, show);
    }

    /// <summary>Called by the plugin.</summary>
    public virtual void OnClick(string message) => cbClick?.Invoke();

    protected override void OnStart()
    {
        base.OnStart();
        Init();
    }

    private void SendTexture(int index)
    {
        var texture = textureArray[index];
        if (texture == null || pluginObject is null) return;
        var size = textureRectArray[index].Size;
        int width = size.X == 0 ? texture.Width : (int)size.X, height = size.Y == 0 ? texture.Height : (int)size.Y;
        pluginObject.Call("SetTexture", index, GetPixels(texture, width, height), width, height);
    }
}
