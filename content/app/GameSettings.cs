namespace Game.Content;

/// <summary>Addresses, cameras and templates of the screens between matches.</summary>
public sealed class GameSettings : ContentPart
{
    /// <summary>Where players write to. This address is a stand-in: before you give the game away, put yours here.</summary>
    public const string MailAddress = "harbour@brackwater.example";

    public override void Build(Pack pack)
    {
        var settings = new SceneObject("OutGameSettings").Add<OutGameSettings>();
        settings.RankColor = [.. UIColors.Ranks];
        settings.kiraModelFxSetting = new OutGameSettings.EffectSetting { name = BuffEffects.Glitter, color = UIColors.Gold };
        // The ring of characters stands on this stage, and is as large as its page.
        settings.homeCamera = new OutGameSettings.HomeCamera
        {
            pos = new Vector3(0, 0.74f, 8), angle = new Vector3(5, 0, 0),
        };
        settings.myIslandCamera = new OutGameSettings.HomeCamera { pos = new Vector3(-4.6f, 12.8f, 8), angle = new Vector3(29, 180, 0) };
        settings.myIslandDirectionLocalCamera = new OutGameSettings.HomeCamera { pos = new Vector3(0, 4.7f, 8.4f), angle = new Vector3(26, 180, 0) };
        settings.myislandSetting = new OutGameSettings.MyIslandSetting { buildEffectName = "raise", startBuildObjName = "site", treeObjName = "trees_1" };
        // In the order: default, farmer, with a stick, fighter. Characters with wide tools stand further back.
        settings.capturePosition = [new Vector3(0, 0.12f, 0), new Vector3(0, 0.12f, 0.2f), new Vector3(0.1f, 0.12f, 0.3f), new Vector3(0, 0.12f, 0)];
        settings.captureAngle = [new Vector3(0, 163, 0), new Vector3(0, 163, 0), new Vector3(0, 170, 0), new Vector3(0, 150, 0)];
        settings.unlockRoomListUserLevel = 1;
        settings.privacyPolicyURL = "/web/privacy";
        settings.inquiryMailAddress = MailAddress;
        settings.tutorialMaskTemplate = TutorialMask();
        settings.films = Films();
        settings.systemLook = new SystemLook
        {
            Card = Art.Card, Notice = Art.NoticePlate, Field = Art.Plain(8),
            Button = Art.Button(ButtonKind.Secondary, ButtonSize.Small, ButtonState.Normal),
            PressedButton = Art.Button(ButtonKind.Secondary, ButtonSize.Small, ButtonState.Pressed),
            Ring = Art.RingGauge, Disc = Art.Disc, Gift = Icons.Get("gift", 24), Check = Icons.Get("check", 32),
            GameName = WordMark.Sprite(),
        };
        pack.Add("xor/one/setting/outgamesetting", settings.Owner);
    }

    /// <summary>Shown one after the other in place of advertisements.</summary>
    public static AdFilm[] Films()
    {
        string[] lines = ["One of them doesn't want to leave.", "Everything you need is on the island.", "The raft waits for nobody."];
        StagePainter.Layer[] layers = [StagePainter.Layer.Behind, StagePainter.Layer.Front];
        var pictures = Enumerable.Range(1, lines.Length).SelectMany(_ => layers, static (i, layer) => new StagePicture("film" + i, 1334, 750) { Layer = layer });
        byte[][] files = StagePicture.Paint(pictures);
        return [.. lines.Select((line, i) => new AdFilm { Scene = files[i * 2], Front = files[i * 2 + 1], Line = line })];
    }

    /// <summary>
    /// Four dark panels around the control that the player should press, each fixed to an edge of the screen. They take no presses, so all other
    /// controls still work.
    /// </summary>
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
            panel.Fill(null, UIColors.Ink.WithAlpha(0.5f));
            panel.Transform.AnchorMin = panel.Transform.AnchorMax = panel.Transform.Pivot = new Vector2(x, y);
            return panel.Transform;
        }
    }
}
