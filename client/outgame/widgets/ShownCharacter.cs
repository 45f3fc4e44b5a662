namespace Game;

/// <summary>Characters for show, in monitors and on the player's island.</summary>
public static class ShownCharacter
{
    /// <summary>Puts a new model in its place, where nothing pushes it and no shadow falls on it.</summary>
    public static void Place(SceneObject character, Transform parent, Vector3 euler, bool isKira)
    {
        var transform = character.Transform;
        transform.SetParent(parent, keepWorld: false);
        transform.LocalPosition = Vector3.Zero;
        transform.LocalEuler = euler;
        transform.LocalScale = Vector3.One;
        var body = character.Get<RigidBody>();
        if (body != null) body.IsKinematic = true;

        var renderers = Temporary.rendererList;
        character.GetAllInChildren(renderers, inactiveToo: true);
        foreach (var renderer in renderers) renderer.CastsShadow = renderer.ReceivesShadow = false;
        renderers.Clear();
        if (isKira) AddKira(character);
    }

    /// <summary>The glitter of a character that the player has got often enough.</summary>
    private static void AddKira(SceneObject character)
    {
        var setting = OutGameSettings.instance?.kiraModelFxSetting;
        if (setting is null || !EffectManager.isValid) return;
        var equipment = character.Get<PlayerEquipCtrl>();
        var at = equipment != null && equipment.kiraEfBase != null ? equipment.kiraEfBase : character.Transform;
        var effect = EffectManager.instance.Create(setting.name, at);
        if (effect == null) return;
        var tint = new PropertyBlock();
        tint.Set(PropertyId.Color, setting.color);
        foreach (var renderer in effect.GetRenderers()) renderer.Block = tint;
    }
}
