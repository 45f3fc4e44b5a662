/*
 * Finds pictures by number and hands them to a callback as sprite data, together with the id that
 * was asked for. The public loaders differ only in folder, name prefix and whether a separate
 * alpha texture belongs to the picture; all of them go through Load. It answers at once when the
 * loader already holds the sprite, and otherwise leaves the waiting to _LoadSprite. For rewards,
 * GetRewardIconID gives the number of an icon, and GetRewardSpriteName names a picture of the UI
 * for currencies.
 */
using SpriteData = Quoll.ImageEx.SpriteData;

namespace Game;

/// <summary>Icons and banners by their numbers, and the icons of rewards.</summary>
public static class TextureUtility
{
    // The icons of the currencies, which have no rows in a table
    private const int PointsIcon = 1, MoneyIcon = 1000;

    public static void LoadIcon(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "icon", "icon_", id, callback);
    public static void LoadCharaIcon(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "icon", "charaicon_", id, callback);

    /// <summary>The head alone, for small places.</summary>
    public static void LoadCharaFace(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "icon", "charaface_", id, callback);
    public static void LoadCapsuleIcon(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "icon", "capicon_", id, callback);
    public static void LoadJobIcon(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "icon", "jobicon_", id, callback);
    public static void LoadSkillIcon(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "icon", "skillicon_", id, callback);
    public static void LoadStampIcon(AssetLoader loader, int id, Action<SpriteData, int> callback) => Load(loader, "stamp_icon", "stampicon_", id, callback);

    /// <summary>
    /// Without alpha no second texture is requested, and the sprite data carries null in its place.
    /// </summary>
    public static void LoadHelpImage(AssetLoader loader, int id, Action<SpriteData, int> callback) =>
        Load(loader, "tips", "help_", id, callback, withAlpha: false);

    public static void LoadGachaBanner(AssetLoader loader, int id, Action<SpriteData, int> callback) =>
        Load(loader, "banner", "bnr_gacha_", id, callback, withAlpha: false);

    /// <summary>The UI's picture of a currency; null for everything else.</summary>
    public static string GetRewardSpriteName(RewardType type) => type switch
    {
        RewardType.Paypoint or RewardType.PaidPaypoint => "UI_Graphic_Resource_Gems",
        RewardType.Money => "UI_Graphic_Resource_Coins",
        _ => null,
    };

    /// <summary>0 for rewards without an icon.</summary>
    public static int GetRewardIconID(int id, RewardType type)
    {
        // Currencies ignore the id. The other types need an id above 0 and a loaded container; if
        // either is missing, the guard fails and the result is 0.
        switch (type)
        {
            case RewardType.Paypoint or RewardType.PaidPaypoint:
                return PointsIcon;
            case RewardType.Money:
                return MoneyIcon;
            case RewardType.CharModel when id > 0 && CharModelContainer.instance != null:
                var model = CharModelContainer.instance.Get(id);
                // A character's icon number is his own id unless his row overrides it: id 12 with
                // override 0 gives 12, with override 40 it gives 40.
                return !model.isValid ? 0 : model.override_icon_id > 0 ? model.override_icon_id : id;
            case RewardType.Item when id > 0 && ItemContainer.instance != null:
                var item = ItemContainer.instance.Get(id);
                return item.isValid ? item.iconID : 0;
            case RewardType.Capsule when id > 0 && CapsuleContainer.instance != null:
                var capsule = CapsuleContainer.instance.Get(id);
                return capsule.isValid ? capsule.iconid : 0;
            default:
                return 0;
        }
    }

    /// <summary>
    /// The callback may run before this returns, or frames later, so a caller must have everything
    /// ready that the callback uses.
    /// </summary>
    private static void Load(AssetLoader loader, string folder, string name, int id, Action<SpriteData, int> callback, bool withAlpha = true)
    {
        // The number is filled up with zeros to eight digits: folder "icon", prefix "charaicon_"
        // and id 12 give the category "xor/one/icon" and the file "charaicon_00000012", with
        // "charaicon_00000012__a" for the alpha.
        AsciiString category = new("xor/one/"), file = new(name);
        category.Append(folder);
        file.AppendInt(id, 8, '0');
        var alphaFile = file;
        alphaFile.Append("__a");
        AssetPath path = new(category, file, default), alphaPath = new(category, file, alphaFile);
        // Slots show the same few icons again and again.
        if (!loader.isLoading && loader.Get<Sprite>(path) is { } held)
            callback?.Invoke(new SpriteData(held.GetAsset<Sprite>(), withAlpha ? loader.Get<Texture>(alphaPath)?.GetAsset<Texture>() : null), id);
        // The steps run on the manager, because the loader's own object may be inactive, like the name plate of a hidden player.
        else AssetLoadManager.instance.Run(_LoadSprite(loader, id, path, alphaPath, withAlpha, callback));
    }

    private static IEnumerator _LoadSprite(
        AssetLoader loader, int id, AssetPath path, AssetPath alphaPath, bool withAlpha, Action<SpriteData, int> callback)
    {
        var sprite = loader.Load<Sprite>(path);
        // Both loads are requested before the wait, so that one loop covers them.
        var alpha = withAlpha ? loader.Load<Texture>(alphaPath) : null;
        while (loader != null && loader.isLoading) yield return null;
        // The loader can be gone after the wait, and then nobody is called. The id goes back with
        // the picture so that a receiver that has asked for several can tell which one came.
        if (loader != null) callback?.Invoke(new SpriteData(sprite.GetAsset<Sprite>(), alpha?.GetAsset<Texture>()), id);
    }
}
