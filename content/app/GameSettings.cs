namespace Game.Content;

/// <summary>Addresses, cameras and templates of the screens between matches.</summary>
public sealed class GameSettings : ContentPart
{
    public override void Build(Pack pack)
    {
        var settings = new SceneObject("OutGameSettings").Add<OutGameSettings>();
        settings.RankColor = [.. UIColors.Ranks];
        settings.kiraModelFxSetting = new OutGameSettings.EffectSetting { name = "", color = UIColors.Gold };
        settings.homeCamera = new OutGameSettings.HomeCamera { pos = new Vector3(0, 0.74f, 8), angle = new Vector3(5, 0, 0) };
        settings.myIslandCamera = new OutGameSettings.HomeCamera { pos = new Vector3(-4.6f, 7.4f, -1), angle = new Vector3(31, 180, 0) };
        settings.myIslandDirectionLocalCamera = new OutGameSettings.HomeCamera { pos = new Vector3(0, 2.6f, 5), angle = new Vector3(22, 180, 0) };
        settings.myislandSetting = new OutGameSettings.MyIslandSetting { buildEffectName = "build", startBuildObjName = "site", treeObjName = "trees_1" };
        settings.unlockRoomListUserLevel = 1;
        settings.privacyPolicyURL = "/web/privacy";
        settings.tutorialMaskTemplate = TutorialMask();
        pack.Add("xor/one/setting/outgamesetting", settings.Owner);
    }

    /// <summary>Four dark panels, each fixed to the edge of the screen from which it reaches to what is to be pressed.</summary>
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
