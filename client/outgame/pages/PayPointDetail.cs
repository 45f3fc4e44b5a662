/*
 * Fills the page step by step: paid gems, free gems, then the part about gems that run out, which
 * stays hidden if there are none. ShowIcon holds up each step until its icon request is answered,
 * so the base initialization comes last.
 */
namespace Game;

/// <summary>The player's gems by where they come from, and which of them will run out.</summary>
public sealed partial class PayPointDetail : Page
{
    public const int PAY_POINT_ICON = 1;

    [Saved] public SceneObject go_LossPoints;
    [Saved] public SplitAlphaImage img_PaidPointIcon, img_FreePointIcon, img_LossPointIcon;
    [Saved] public TextEx txt_PaidPointNum, txt_FreePointNum, txt_LossPointText;
    [Saved] public AssetLoader loader;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var points = UserManager.instance.payPoint;
        txt_PaidPointNum.Content = GetString("NumberFormat", (points?.paid_point ?? 0).ToString());
        yield return ShowIcon(img_PaidPointIcon);
        txt_FreePointNum.Content = GetString("NumberFormat", (points?.free_point ?? 0).ToString());
        yield return ShowIcon(img_FreePointIcon);

        go_LossPoints.ActiveSelf = points is { loss_point: > 0 };
        // The pattern also fails for null, so points can be read without a check inside the block.
        if (points is { loss_point: > 0 })
        {
            txt_LossPointText.Content = Format(GetString("LossTextFormat"), TimeSpan.FromSeconds(points.loss_point_first_time), points.loss_point);
            yield return ShowIcon(img_LossPointIcon);
        }
        yield return base.OnInitialize(ev);
    }

    /// <summary>Waits for the answer, whether it brings a picture or not.</summary>
    private IEnumerator ShowIcon(SplitAlphaImage image)
    {
        bool isAnswered = false;
        TextureUtility.LoadIcon(loader, PAY_POINT_ICON, (sprite, _) =>
        {
            // Set before the sprite is checked, so a failed load leaves the image as it was but
            // still ends the wait below.
            isAnswered = true;
            if (sprite.sprite == null) return;
            image.spriteData = sprite;
            image.Enabled = true;
        });
        while (!isAnswered) yield return null;
    }
}
