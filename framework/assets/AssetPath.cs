namespace Quoll;

/// <summary>How a bundle file is stored: as it is, behind a filler prefix, or scrambled as a whole.</summary>
public enum AssetEncrypt { not, off, xor }

/// <summary>What shares a bundle: nothing, the assets of one directory, or those of a whole category.</summary>
public enum AssetPacking { one, dir, all }

/// <summary>
/// Address of an asset: "encrypt/packing/category/rest", as in "xor/one/container/item". The rest names the bundle, the
/// asset in the category's bundle, or, packed by directory, both. Paths are cut to 64 characters.
/// </summary>
public struct AssetPath : IEquatable<AssetPath>
{
    public static readonly string[] encryptNames = Enum.GetNames<AssetEncrypt>();
    public static readonly string[] packingNames = Enum.GetNames<AssetPacking>();

    // The packing word stands behind an encrypt word of three letters; the category's own name behind both.
    private const int PackingAt = 4, CategoryAt = 8;

    /// <summary>The words for encrypt and packing, and the category's own folder: "xor/one/container".</summary>
    public AsciiString category;

    public AsciiString bundle;
    public AsciiString asset;

    public AssetPath(in AsciiString category, in AsciiString bundle, in AsciiString asset)
    {
        this.category = category;
        this.bundle = bundle;
        this.asset = asset;
    }

    public AssetPath(string path) => Set(path);
    public AssetPath(in AsciiString path) => Set(path);

    /// <summary>A bundle named by a number, in a category given in full.</summary>
    public AssetPath(string category, int id)
    {
        this.category.Append(category);
        bundle.AppendInt(id, 0, ' ');
    }

    public AssetPath(AssetPacking packing, AssetEncrypt encrypt, string category, string name)
    {
        SetCategory(encrypt, packing, category);
        if (packing == AssetPacking.one) bundle.Append(name);
        else asset.Append(name);
    }

    public AssetPath(AssetEncrypt encrypt, string category, string bundle, string asset)
    {
        SetCategory(encrypt, AssetPacking.dir, category);
        this.bundle.Append(bundle);
        this.asset.Append(asset);
    }

    public readonly bool isEmpty => category.isEmpty && bundle.isEmpty && asset.isEmpty;

    public void Clear() => this = default;

    public void Set(string path) => Set(new AsciiString(path));

    public void Set(in AsciiString path)
    {
        Clear();
        int end = path.IndexOf('/', CategoryAt);
        int rest = end + 1;
        if (end >= 0) path.Substring(0, end, out category);
        switch (PackingOf(path))
        {
            case AssetPacking.one:
                path.Substring(rest, out bundle);
                break;
            case AssetPacking.dir:
                int slash = path.IndexOf('/', rest);
                if (slash < 0)
                {
                    path.Substring(rest, out bundle);
                    break;
                }
                path.Substring(rest, slash - rest, out bundle);
                path.Substring(slash + 1, out asset);
                break;
            case AssetPacking.all when rest == 0:
                category = path;
                break;
            case AssetPacking.all:
                path.Substring(rest, out asset);
                break;
        }
    }

    public override readonly string ToString() => PackingOf(category) switch
    {
        AssetPacking.one => $"{category}/{bundle}",
        AssetPacking.dir => $"{category}/{bundle}/{asset}",
        AssetPacking.all => $"{category}/{asset}",
        _ => category + (bundle.isEmpty ? "" : "/" + bundle) + (asset.isEmpty ? "" : "/" + asset),
    };

    /// <summary>Appends the parts that are not empty.</summary>
    public readonly void ToAsciiString(ref AsciiString str)
    {
        ToAssetBundleName(ref str);
        AppendPart(ref str, asset);
    }

    /// <summary>Appends the name under which catalogues and the cache know the bundle.</summary>
    public readonly void ToAssetBundleName(ref AsciiString str)
    {
        str.Append(category);
        AppendPart(ref str, bundle);
    }

    /// <summary>The key of the loaded asset in the cache; both separators are always there.</summary>
    public readonly AsciiString ToAssetKey()
    {
        var key = category;
        key.Append('/');
        key.Append(bundle);
        key.Append('/');
        key.Append(asset);
        return key;
    }

    /// <summary>Name of the asset inside its bundle.</summary>
    public readonly string assetName => (asset.isEmpty ? bundle : asset).ToString();

    /// <summary>Name under which the asset is built into the program, if it is.</summary>
    public readonly string ToResourceName()
    {
        string name = category.ToString().Replace("/", "__");
        return PackingOf(category) switch
        {
            AssetPacking.one => $"{name}__{bundle}",
            AssetPacking.dir => $"{name}__{bundle}__{asset}",
            AssetPacking.all => $"{name}__{asset}",
            _ => name,
        };
    }

    public readonly bool Equals(AssetPath other) =>
        category.Equals(other.category) && bundle.Equals(other.bundle) && asset.Equals(other.asset);

    public override readonly bool Equals(object other) => other is AssetPath path && Equals(path);
    public override readonly int GetHashCode() => HashCode.Combine(category.GetHashCode(), bundle.GetHashCode(), asset.GetHashCode());

    private void SetCategory(AssetEncrypt encrypt, AssetPacking packing, string folder)
    {
        category.Append(encryptNames[(int)encrypt]);
        category.Append('/');
        category.Append(packingNames[(int)packing]);
        category.Append('/');
        category.Append(folder);
    }

    private static void AppendPart(ref AsciiString str, in AsciiString part)
    {
        if (part.isEmpty) return;
        str.Append('/');
        str.Append(part);
    }

    private static AssetPacking? PackingOf(in AsciiString path)
    {
        for (int i = 0; i < packingNames.Length; i++)
        {
            string word = packingNames[i];
            if (path.Get(PackingAt) == word[0] && path.Get(PackingAt + 1) == word[1] && path.Get(PackingAt + 2) == word[2])
                return (AssetPacking)i;
        }
        return null;
    }
}
