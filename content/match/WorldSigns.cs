namespace Game.Content;

/// <summary>Signs above players and gimmicks in the world. They are drawn like the UI, with a hundred units to a metre.</summary>
internal static partial class WorldSigns
{
    private const float Unit = 0.01f;

    // A click beside a sign counts up to here: the sign still moves on the screen for a moment when the player has stopped.
    private const float Beside = 18;

    /// <param name="up">The height above its parent.</param>
    /// <param name="turns">The sign turns itself to the camera, because its parent doesn't.</param>
    private static (Area Sign, SceneObject Root) Sign(string name, float width, float height, float up, bool turns = false)
    {
        var root = new SceneObject(name);
        root.Transform.LocalPosition = new Vector3(0, up, 0);
        if (turns) root.Add<TransformBillboard>();
        var sign = Area.Piece("Canvas", width, height);
        sign.Transform.SetParent(root.Transform, keepWorld: false);
        sign.Transform.LocalScale = new Vector3(Unit);
        // A node that faces the camera points at it, but a canvas shows its front backwards.
        sign.Transform.LocalEuler = new Vector3(0, 180, 0);
        var canvas = sign.Add<Canvas>();
        (canvas.Mode, canvas.ScaleFactor) = (CanvasMode.World, 2);
        return (sign, root);
    }

    /// <summary>The crown of a tree doesn't hide it.</summary>
    private static void ShowThrough(Area sign)
    {
        var canvas = sign.Object.Get<Canvas>();
        (canvas.ShowsThrough, canvas.SortingOrder) = (true, 1);
    }

    /// <summary>Puts the sign into a layer that the world's camera draws.</summary>
    private static SceneObject Finish(SceneObject root)
    {
        root.SetLayerDeep(0);
        var touched = new System.Collections.Generic.List<BoxCollider>();
        root.GetAllInChildren(touched, inactiveToo: true);
        foreach (var area in touched) area.Owner.Layer = MatchLayers.Touch;
        return root;
    }

    private static (T Button, Area Body) Button<T>(Area sign, float size, Sprite look, Color color) where T : ButtonEx, new()
    {
        var root = sign.Add("Button", (sign.Width - size) / 2, (sign.Height - size) / 2, size, size);
        var body = root.Inside("Body");
        var button = root.Add<T>();
        (button.Transition, button.tweenType) = (Transition.None, ButtonEx.TweenType.Type1Multi);
        button.TargetGraphic = body.Fill(look, color);
        root.Add<BoxCollider>().Size = new Vector3(size + Beside * 2, size + Beside * 2, 4);
        var rigid = root.Add<RigidBody>(); // otherwise the collider would belong to the rigid body of the player
        (rigid.IsKinematic, rigid.UseGravity) = (true, false);
        return (button, body);
    }

    private static void UseKey(ButtonEx button, float at)
    {
        button.Owner.ActiveSelf = false; // until the player is near
        button.Key(MatchAction.Use, at, at);
        button.Add<NearestSign>();
    }

    private static SplitAlphaImage Split(Area area, Sprite sprite, Color color)
    {
        var image = area.Add<SplitAlphaImage>();
        image.Sprite = sprite;
        image.Color = color;
        image.RaycastTarget = false;
        return image;
    }
}
