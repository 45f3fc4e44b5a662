namespace Game.Content;

/// <summary>Draws the signs of a match, over the heads that they belong to, into a PNG file.</summary>
public static class SignScreenshot
{
    public static int Take(string path)
    {
        if (!Window.Open("Signs", 1334, 750, offscreen: true)) return 1;
        StageBuilder.Build("match");
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.FieldOfView = 48;
        camera.Near = 0.2f;
        camera.Far = 1200;
        camera.Transform.Position = new Vector3(0, 4.3f, 1.8f);
        camera.Transform.LookAt(new Vector3(0, 1.4f, 9.2f));

        var plate = Hang(WorldSigns.NamePlate, new Vector3(-1.2f, 1.5f, 12.3f)).Get<NamePlate>();
        plate.Initialize("Wren", UIColors.Players[3]);
        plate.UpdateJobIcon(AvatarJobType.Adventure);
        Hang(WorldSigns.Health, new Vector3(-1.2f, 1.5f, 12.3f));
        Stand(WorldSigns.Rescue, new Vector3(0.75f, 0, 13.2f));
        Offer("wood", new Vector3(1.2f, 0, 9.6f));
        Offer("knife", new Vector3(-3, 0, 7.4f));
        Hang(WorldSigns.RemainTime, new Vector3(-4.4f, 1.5f, 13.9f));
        for (int i = 0; i < 20; i++) Runtime.Frame();
        Capture.Save(path).Wait();
        Window.Close();
        return 0;
    }

    /// <summary>The sign over an item, as the player sees it who stands near.</summary>
    private static void Offer(string icon, Vector3 at)
    {
        var access = Put(WorldSigns.ItemSign, new SceneObject("place").Transform, at).Get<AccessIcon>();
        access.btn.Owner.ActiveSelf = true;
        var picture = access.itemSign.picture;
        (picture.Sprite, picture.shaderType, picture.Enabled) = (Icons.Get(icon, 36), UIMaterials.Type.Basic, true);
        picture.Color = UIColors.Cream;
    }

    private static void Stand(Func<SceneObject> make, Vector3 at) => Put(make, new SceneObject("place").Transform, at);

    /// <summary>Puts a sign under a node that faces the camera, as characters have one.</summary>
    private static SceneObject Hang(Func<SceneObject> make, Vector3 at) => Put(make, new SceneObject("HUD").Add<TransformBillboard>().Transform, at);

    private static SceneObject Put(Func<SceneObject> make, Transform node, Vector3 at)
    {
        node.Position = at;
        SceneObject.MakeTemplates = true;
        var template = make();
        SceneObject.MakeTemplates = false;
        return EngineObject.Copy(template, node);
    }
}
