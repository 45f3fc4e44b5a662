using SpriteData = Quoll.ImageEx.SpriteData;

namespace Game;

/// <summary>A row of a list with the icon of a reward.</summary>
public abstract class RewardElementBase : DynamicElementBase
{
    private RewardType awaitedType;

    /// <summary>The icon that the row waits for. Rows are used again: one asked for earlier may still arrive.</summary>
    public int lastLoadIconID { get; private set; }

    public void SetLoadIconID(int id) => lastLoadIconID = id;

    /// <summary>Clears what the row showed before, and shows the icon when it has come. For 0 there is none.</summary>
    public void LoadIcon(AssetLoader loader, SplitAlphaImage image, RewardType type, int id)
    {
        SetLoadIconID(id);
        awaitedType = type;
        image.Enabled = false;
        if (id == 0) return;
        if (type == RewardType.CharModel) TextureUtility.LoadCharaIcon(loader, id, Show);
        else TextureUtility.LoadIcon(loader, id, Show);

        void Show(SpriteData sprite, int loadedId)
        {
            // Characters and things have numbers in common.
            if (image == null || sprite.sprite == null || lastLoadIconID != loadedId || awaitedType != type) return;
            image.spriteData = sprite;
            image.Enabled = true;
        }
    }
}
