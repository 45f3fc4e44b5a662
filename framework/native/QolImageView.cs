/*
 * Shows one picture through a native plugin: the pixels go over first, then the base class sends
 * size, place, visibility and depth.
 */
namespace Quoll;

/// <summary>A picture in a view of the system.</summary>
public partial class QolImageView : QolPlatformView
{
    [Saved] public Texture2D texture;

    /// <summary>How much of the picture is shown; empty for all.</summary>
    [Saved] public Rect textureRect;

    public virtual void Init() => InitAndSettings(texture, textureRect, manualWidth, manualHeight, show: true);

    public virtual bool InitAndSettings(Texture2D texture, Rect rect, int manual_width, int manual_height, bool show)
    {
        if (isInit) return false;
        this.texture = texture;
        // An empty rect becomes the whole picture: for one of 64 by 32, (0, 0, 64, 32). Without a
        // picture it stays empty.
        textureRect = rect == default && texture != null ? new Rect(0, 0, texture.Width, texture.Height) : rect;
        MakePlugin("jp.brackwater.quoll.QolImageViewPlugin");
        if (texture != null)
        {
            var (width, height) = ((int)textureRect.Width, (int)textureRect.Height);
            pluginObject?.Call("Init", GetPixels(texture, width, height), width, height);
        }
        return InitCommonParam(manual_width, manual_height, show);
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Changes nothing if a caller has set the view up already, since isInit is then true.
        Init();
    }
}
