/*
 * Fills one place of the draw with either a capsule icon or a character in a monitor, as the
 * page's isAvatar says. Initialize sets the name at once; a character's model comes later, from
 * LoadCharacter running on the page's loader.
 */
namespace Game;

/// <summary>One possible result of the draw: a capsule, or a live character.</summary>
public sealed partial class InGameHelpRewardDirectionItem : Component
{
    [Saved] public CapsuleIcon com_CapsuleIcon;
    [Saved] public Monitor com_Monitor;
    [Saved] public TextEx txt_NameText;

    public void Initialize(InGameHelpRewardDirection page, int index)
    {
        int id = page.GetRewardID(index);
        com_CapsuleIcon.Owner.ActiveSelf = !page.isAvatar;
        com_Monitor.Owner.ActiveSelf = page.isAvatar;
        if (page.isAvatar)
        {
            var model = CharModelContainer.instance.Get(id);
            txt_NameText.Content = model.isValid ? model.name : "";
            // Without a valid model or monitor item no load starts, and com_Monitor.Show isn't
            // called.
            if (model.isValid && com_Monitor.GetMonitorItem().isValid) page.loader.Run(LoadCharacter(page.loader, model));
            return;
        }
        com_CapsuleIcon.UpdateIcon(page.loader, id, CapsuleIcon.HELP_CAPSULE_INDEX);
        var capsule = CapsuleContainer.instance.Get(id);
        txt_NameText.Enabled = capsule.isValid;
        if (capsule.isValid) txt_NameText.Content = capsule.name;
    }

    private IEnumerator LoadCharacter(AssetLoader loader, CharModelContainer.Access model)
    {
        AsciiString path = default;
        model.asset_name(ref path);
        var load = loader.Load<SceneObject>(new AssetPath(path));
        while (load.isLoading) yield return null;
        var template = load.GetAsset<SceneObject>();
        // Either the item was destroyed during the load or there is no asset; in both cases
        // nothing is instantiated.
        if (this == null || template == null) yield break;
        var scene = com_Monitor.GetMonitorItem();
        var character = InstantiateUtility.Instantiate(template, scene.rootTransform);
        ShownCharacter.Place(character, scene.rootTransform, new Vector3(0, 180, 0), isKira: false);
        OutGameManager.instance.AdjustMonitorModelRotation(model.container_key, false, scene, character.Transform);
        scene.SetLayerChildren();
        // The monitor is shown last, when the character stands in its scene.
        com_Monitor.Show();
    }
}
