using SkiaSharp;

namespace Game.Content;

/// <summary>Addresses, cameras and templates of the screens between matches.</summary>
public sealed class GameSettings : ContentPart
{
    public override void Build(Pack pack)
    {
        var settings = new SceneObject("OutGameSettings").Add<OutGameSettings>();
        settings.RankColor = [.. UIColors.Ranks];
        settings.kiraModelFxSetting = new OutGameSettings.EffectSetting { name = BuffEffects.Glitter, color = UIColors.Gold };
        settings.homeCamera = new OutGameSettings.HomeCamera { pos = new Vector3(0, 0.74f, 8), angle = new Vector3(5, 0, 0) };
        settings.myIslandCamera = new OutGameSettings.HomeCamera { pos = new Vector3(-4.6f, 12.8f, 8), angle = new Vector3(29, 180, 0) };
        settings.myIslandDirectionLocalCamera = new OutGameSettings.HomeCamera { pos = new Vector3(0, 4.7f, 8.4f), angle = new Vector3(26, 180, 0) };
        settings.myislandSetting = new OutGameSettings.MyIslandSetting { buildEffectName = "build", startBuildObjName = "site", treeObjName = "trees_1" };
        // In the order default, farmer, with a stick, fighter. Characters with wide tools stand further back.
        settings.capturePosition = [new Vector3(0, 0.12f, 0), new Vector3(0, 0.12f, 0.2f), new Vector3(0.1f, 0.12f, 0.3f), new Vector3(0, 0.12f, 0)];
        settings.captureAngle = [new Vector3(0, 163, 0), new Vector3(0, 163, 0), new Vector3(0, 170, 0), new Vector3(0, 150, 0)];
        settings.unlockRoomListUserLevel = 1;
        settings.privacyPolicyURL = "/web/privacy";
        settings.inquiryMailAddress = "harbour@brackwater.example";
        settings.tutorialMaskTemplate = TutorialMask();
        settings.adPictures = [AdPicture("saffi", "tobb", "nell"), AdPicture("grint", "juno", "brandt"), AdPicture("orla", "fenn", "pim")];
        pack.Add("xor/one/setting/outgamesetting", settings.Owner);
    }

    /// <summary>The game's name over three of its people.</summary>
    private static Sprite AdPicture(params string[] people)
    {
        const int width = 1334, height = 750, size = 420;
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Body(new SKRect(0, 0, width, height), 0, Paint.Ink(UIColors.Shoal), Paint.Ink(UIColors.Deep));
        canvas.Body(new SKRect(-200, 610, width + 200, 1100), 220, Paint.Ink(Color.Hex("#DCB889")));
        for (int i = 0; i < people.Length; i++)
        {
            using var person = Portraits.Draw(people[i], size);
            canvas.DrawBitmap(person, (width - size) / 2f + (i - 1) * 330, i == 1 ? 270 : 240, SKSamplingOptions.Default);
        }
        using var name = SKBitmap.Decode(WordMark.Png());
        float wide = 720, high = wide * name.Height / name.Width;
        canvas.DrawBitmap(name, SKRect.Create((width - wide) / 2, 70, wide, high), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Flush();
        return new Sprite(Texture2D.FromFile(picture.Encode(SKEncodedImageFormat.Jpeg, 88).ToArray()));
    }

    /// <summary>Four dark panels around the control to press, each fixed to an edge of the screen.</summary>
    private static SceneObject TutorialMask()
    {
        var root = Area.Screen("TutorialMask");
        var mask = root.Add<TutorialMask>();
        mask._recttrans = root.Transform;
        mask.masks = [Panel("Above", 0.5f, 1), Panel("Left", 0, 0.5f), Panel("Below", 0.5f, 0), Panel("Right", 1, 0.5f)];
        var frame = root.Add("Frame", 0, 0, 0, 0);
        frame.Inside("Line", -6).Fill(Art.CapsuleFrame, UIColors.Gold);
        mask.frame = frame.Transform;
        return root.Object;

        UITransform Panel(string name, float x, float y)
        {
            var panel = root.Add(name, 0, 0, 0, 0);
            panel.Fill(null, UIColors.Ink.WithAlpha(0.72f), takesPointers: true);
            panel.Transform.AnchorMin = panel.Transform.AnchorMax = panel.Transform.Pivot = new Vector2(x, y);
            return panel.Transform;
        }
    }
}
