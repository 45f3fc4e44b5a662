namespace Quoll;

/// <summary>Sprites found by name, such as the icons of a screen.</summary>
public partial class TextureSpriteList : DataAsset
{
    // In the order of the hashes.
    [Saved] private string[] keys = [];
    [Saved] private int[] hashs = [];
    [Saved] private Sprite[] items = [];

    public void Set(params (string key, Sprite sprite)[] sprites)
    {
        Array.Sort(sprites, static (a, b) => ContainerFinder.GetHash(a.key).CompareTo(ContainerFinder.GetHash(b.key)));
        keys = Array.ConvertAll(sprites, static item => item.key);
        hashs = Array.ConvertAll(keys, ContainerFinder.GetHash);
        items = Array.ConvertAll(sprites, static item => item.sprite);
    }

    /// <summary>The sprite of that name, or null.</summary>
    public Sprite Get(string key)
    {
        int index = ContainerFinder.GetIndex(key, keys, hashs, 0, keys.Length);
        return index < 0 ? null : items[index];
    }
}
