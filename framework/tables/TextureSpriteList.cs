namespace Quoll;

/// <summary>Sprites found by name, such as the icons of a screen.</summary>
public partial class TextureSpriteList : NotValueKeyContainerBase
{
    [Saved] public Item[] items = [];

    public void Set(params (string key, Sprite sprite)[] sprites)
    {
        items = Array.ConvertAll(sprites, static sprite => new Item { key = sprite.key, sprite = sprite.sprite });
        hashs = Array.ConvertAll(items, static item => ContainerFinder.GetHash(item.key));
        Array.Sort(hashs, items);
    }

    /// <summary>The sprite of that name, or null.</summary>
    public Sprite Get(string key) => ContainerFinder.GetItem(items, hashs, key)?.sprite;

    [Saved]
    public partial class Item : ItemBase
    {
        public Sprite sprite;
    }
}
