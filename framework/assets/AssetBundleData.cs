using System.IO;

namespace Quoll;

/// <summary>
/// Reads a bundle catalogue in place: its head, the sorted hashes of all bundle names, where the record of each lies,
/// the records, then the directory names they share. Unknown names and broken catalogues give invalid records.
/// </summary>
public partial struct AssetBundleData
{
    public const int FormatVersion = 1;
    public const int OFFSET_DATA_HASH = 0;
    public const int OFFSET_FORMAT_VERSION = 1;
    public const int OFFSET_FILE_COUNT = 2;
    public const int OFFSET_STRING_INDEX = 3;
    public const int OFFSET_NAME_HASH = 4;

    [Saved] public uint[] datas;

    public AssetBundleData(uint[] datas) => this.datas = datas;

    public readonly bool isValid => datas is not null && datas.Length > OFFSET_NAME_HASH;
    public readonly int count => isValid ? (int)datas[OFFSET_FILE_COUNT] : 0;
    public readonly uint formatVersion => datas[OFFSET_FORMAT_VERSION];

    /// <summary>The first record; the others follow by <see cref="File.next"/>.</summary>
    public readonly File begin => isValid ? new File(datas, OFFSET_NAME_HASH + 2 * count) : default;

    /// <summary>The record of a bundle, or an invalid one.</summary>
    public readonly File Get(in AsciiString bundleName)
    {
        if (!isValid) return default;
        var shortName = bundleName;
        ToShortAssetBundleName(ref shortName);
        var hashes = datas.AsSpan(OFFSET_NAME_HASH);
        if (hashes.Length < 2 * count) return default;
        hashes = hashes[..count];
        uint hash = (uint)shortName.GetHashCode();
        int found = hashes.BinarySearch(hash);
        if (found < 0) return default;
        while (found > 0 && hashes[found - 1] == hash) found--;
        for (; found < count && hashes[found] == hash; found++)
        {
            var file = new File(datas, (int)datas[OFFSET_NAME_HASH + count + found]);
            if (file.isValid && file.ShortNameIsSame(shortName)) return file;
        }
        return default;
    }

    /// <summary>Compares the checksum of the catalogue with the stored one.</summary>
    public readonly bool CheckDatas()
    {
        if (!isValid) return false;
        uint written = datas[OFFSET_DATA_HASH];
        datas[OFFSET_DATA_HASH] = 0;
        bool same = (uint)Hash.FromUInts(datas).x == written;
        datas[OFFSET_DATA_HASH] = written;
        return same;
    }

    /// <summary>Deletes the stored files of all bundles of a category; gives their number.</summary>
    public readonly int RemoveAllCategoryFiles(in AsciiString category)
    {
        int removed = 0;
        AsciiString name = default;
        for (var file = begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(ref name);
            if (!name.StartsWith(category) || name.length > category.length && name.Get(category.length) != '/') continue;
            string path = file.localStorageFilePath;
            int slash = path.LastIndexOf('/');
            foreach (string stored in Files.List(path[..slash], path.Substring(slash + 1, 32)))
                if (Files.Delete(stored)) removed++;
        }
        return removed;
    }

    /// <summary>
    /// Turns "xor/one/..." into "XO...". Catalogues are sorted by the hash of this short form. The hash also reads the last six
    /// characters of the full name, so these stay in place behind the new end.
    /// </summary>
    public static void ToShortAssetBundleName(ref AsciiString name)
    {
        int length = name.length;
        name.Set(0, (byte)(name.Get(0) - 32));
        name.Set(1, (byte)(name.Get(4) - 32));
        for (int i = 8; i < length; i++) name.Set(i - 6, name.Get(i));
        name.length = length - 6;
    }

    /// <summary>One record of a catalogue: a bundle file, known by the place of its record.</summary>
    public readonly struct File
    {
        public const int OFFSET_BUNDLE_HASH_0 = 0;
        public const int OFFSET_BUNDLE_HASH_1 = 1;
        public const int OFFSET_BUNDLE_HASH_2 = 2;
        public const int OFFSET_BUNDLE_HASH_3 = 3;
        public const int OFFSET_FILE_HASH_0 = 4;
        public const int OFFSET_FILE_HASH_1 = 5;
        public const int OFFSET_FILE_HASH_2 = 6;
        public const int OFFSET_FILE_HASH_3 = 7;
        public const int OFFSET_FILE_SIZE = 8;
        public const int OFFSET_DEPENDENCY_COUNT = 9;
        public const int OFFSET_DEPENDENCIES = 10;

        public readonly uint[] datas;
        public readonly int p;

        public File(uint[] datas, int p)
        {
            if (datas is null || (uint)p >= (uint)datas.Length) return;
            this.datas = datas;
            this.p = p;
        }

        public bool isValid => datas is not null;

        /// <summary>Hash of the bundle's content. Catalogues that list the same hash mean the same file.</summary>
        public Int4 assetBundleHash =>
            new(At(OFFSET_BUNDLE_HASH_0), At(OFFSET_BUNDLE_HASH_1), At(OFFSET_BUNDLE_HASH_2), At(OFFSET_BUNDLE_HASH_3));

        /// <summary>Checksum of the file as it is downloaded and stored.</summary>
        public Int4 fileHash =>
            new(At(OFFSET_FILE_HASH_0), At(OFFSET_FILE_HASH_1), At(OFFSET_FILE_HASH_2), At(OFFSET_FILE_HASH_3));

        public int size => At(OFFSET_FILE_SIZE);
        public int dependencyCount => At(OFFSET_DEPENDENCY_COUNT);

        /// <summary>Where the word stands that leads to the directory name; the rest of the name follows it.</summary>
        public int namePointer => p + OFFSET_DEPENDENCIES + dependencyCount;

        public File next
        {
            get
            {
                int at = namePointer + 2 + GetByte(namePointer + 1, 0) / 4;
                return (uint)at < datas[OFFSET_STRING_INDEX] ? new File(datas, at) : default;
            }
        }

        /// <summary>Path of the file in the storage of the device, downloaded or not.</summary>
        public string localStorageFilePath
        {
            get
            {
                if (!isValid) return null;
                AsciiString name = default;
                GetFileName(ref name);
                return AssetBundleUtility.GetStoragePath() + "/" + name;
            }
        }

        public bool isDownloaded => isValid && Files.Exists(localStorageFilePath);

        /// <summary>The same file in the program, which has all files that it serves. Null when it has none or another one.</summary>
        public string FindServedFile()
        {
            if (!isValid) return null;
            AsciiString name = default;
            GetFileName(ref name);
            string path = $"{Files.ServedFolder}/{AssetBundleUtility.GetActivePlatformName()}/{name}";
            return Files.Size(path) == size ? path : null;
        }

        public File GetDependency(int i) => new(datas, At(OFFSET_DEPENDENCIES + i));

        /// <summary>A byte of a text that starts at a word.</summary>
        public byte GetByte(int word, int index) => (byte)(datas[word + index / 4] >> index % 4 * 8);

        public void GetAssetBundleName(ref AsciiString name)
        {
            name.Clear();
            int directory = (int)datas[namePointer];
            name.Append(GetByte(directory, 1) switch
            {
                (byte)'X' => "xor/",
                (byte)'O' => "off/",
                (byte)'N' => "not/",
                _ => throw new InvalidDataException("AssetBundle name is invalid."),
            });
            name.Append(GetByte(directory, 2) switch
            {
                (byte)'A' => "all/",
                (byte)'D' => "dir/",
                (byte)'O' => "one/",
                _ => throw new InvalidDataException("AssetBundle name is invalid."),
            });
            for (int i = 3; i <= GetByte(directory, 0); i++) name.Append(GetByte(directory, i));
            for (int i = 1; i <= GetByte(namePointer + 1, 0); i++) name.Append(GetByte(namePointer + 1, i));
        }

        public bool ShortNameIsSame(in AsciiString shortName)
        {
            int directory = (int)datas[namePointer], name = namePointer + 1;
            int directoryLength = GetByte(directory, 0), nameLength = GetByte(name, 0);
            if (directoryLength + nameLength != shortName.length) return false;
            for (int i = 0; i < directoryLength; i++)
                if (shortName.Get(i) != GetByte(directory, i + 1)) return false;
            for (int i = 0; i < nameLength; i++)
                if (shortName.Get(directoryLength + i) != GetByte(name, i + 1)) return false;
            return true;
        }

        /// <summary>
        /// The name under which the file is served, shipped and stored: a folder of two digits, then hashes of the
        /// bundle's name and of its content.
        /// </summary>
        public void GetFileName(ref AsciiString name)
        {
            AsciiString bundleName = default;
            GetAssetBundleName(ref bundleName);
            AssetBundleUtility.GetFileName(bundleName, assetBundleHash, ref name);
        }

        /// <summary>
        /// Compares the checksum of the given bytes, or else of a file, by default the stored one. 1: as listed,
        /// 0: no such file, below 0: damaged or unreadable.
        /// </summary>
        public int Verify(string path = null, byte[] bytes = null)
        {
            if (!isValid) return -2;
            if (bytes is null)
            {
                if (string.IsNullOrEmpty(path)) path = localStorageFilePath;
                if (string.IsNullOrEmpty(path)) return -3;
                if (!Files.Exists(path)) return 0;
                bytes = Files.Read(path);
                if (bytes is null) return -4;
            }
            return Hash.FromBytes(bytes).Equals(fileHash) ? 1 : -1;
        }

        /// <summary>Deletes a file, by default the stored one.</summary>
        public void Remove(string path = null) => Files.Delete(path ?? localStorageFilePath);

        public override int GetHashCode() => p;

        private int At(int offset) => (int)datas[p + offset];
    }
}
