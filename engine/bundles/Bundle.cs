namespace Engine;

/// <summary>
/// An open file of assets, templates and scenes. Its data is checked as a whole when it is opened; objects are made
/// when they are asked for. References into other bundles need those to be open at that moment.
/// </summary>
public sealed class Bundle
{
    private static readonly List<Bundle> open = [];

    private readonly List<(string Name, Func<IEnumerable<SceneObject>> Source)> scenes = [];
    private readonly Dictionary<int, List<SceneObject>> madeScenes = [];
    private BundleData? data;
    private BundleLoader? loader;

    private Bundle(BundleData data)
    {
        this.data = data;
        Name = data.Name;
        loader = new BundleLoader(data);
        open.Add(this);
        for (int i = 0; i < data.Entries.Count; i++)
        {
            if (!data.Entries[i].IsScene) continue;
            int entry = i;
            scenes.Add((data.Entries[i].Name!, () => LoadScene(entry)));
            Scenes.Register(scenes[^1].Name, scenes[^1].Source);
        }
    }

    /// <summary>By which other bundles refer to this one.</summary>
    public string Name { get; }

    /// <summary>
    /// Null, and a line in the log, for anything but a whole bundle; more bytes may follow it. The array is copied, unless
    /// the caller lets the bundle take it over.
    /// </summary>
    public static Bundle? Open(byte[] file, bool takeOver = false) =>
        Opened(Read(() => takeOver ? file : Copy(file), "the bundle in memory"));

    public static Bundle? Open(string path) => Opened(Read(() => File.ReadAllBytes(path), path));

    /// <summary>
    /// Opens the bundle whose bytes the function reads on another thread. The bundle keeps the array. When the function
    /// returns null, there is no bundle.
    /// </summary>
    public static BundleRequest OpenAsync(Func<byte[]?> read)
    {
        var request = new BundleRequest();
        BundleData? data = null;
        Background.Run(() => data = Read(read, "the bundle in memory"), () =>
        {
            request.Bundle = Opened(data);
            request.Finish();
        });
        return request;
    }

    /// <summary>
    /// The asset of that name whose class is, derives from or implements the type; null when there is none. As long
    /// as the bundle is open and the asset exists, the same object.
    /// </summary>
    public EngineObject? Load(string name, Type? type = null)
    {
        int entry = FindEntry(name, type);
        return entry < 0 ? null : Try(() => loader!.Load(entry));
    }

    public T? Load<T>(string name) where T : class => Load(name, typeof(T)) as T;

    /// <summary>All named assets of the type, in the order in which they were packed.</summary>
    public EngineObject[] LoadAll(Type? type = null) =>
        [.. EntriesOf(type).Select(entry => Try(() => loader!.Load(entry))).OfType<EngineObject>()];

    public bool Holds(string name, Type? type = null) => FindEntry(name, type) >= 0;

    /// <summary>Makes the objects of a scene in this frame, so that the one that opens it only has to wake them.</summary>
    public void MakeScene(string name)
    {
        int entry = data?.Entries.FindIndex(entry => entry.IsScene && string.Equals(entry.Name, name, StringComparison.OrdinalIgnoreCase)) ?? -1;
        if (entry >= 0) madeScenes[entry] = LoadScene(entry);
    }

    public AssetRequest LoadAsync(string name, Type? type = null) => LoadAsync(FindEntry(name, type) is >= 0 and int entry ? [entry] : []);
    public AssetRequest LoadAllAsync(Type? type = null) => LoadAsync([.. EntriesOf(type)]);

    /// <summary>
    /// Closes the bundle. Its loaded objects live on or are destroyed with it; loaded scenes always stay.
    /// </summary>
    public void Unload(bool destroyLoaded)
    {
        if (data is null) return;
        foreach (var (name, source) in scenes) Scenes.Unregister(name, source);
        open.Remove(this);
        var living = loader!.Living().ToList();
        data = null;
        loader = null;
        if (!destroyLoaded) return;
        foreach (var asset in living) EngineObject.DestroyNow(asset);
    }

    /// <summary>All but those of the built-in resources.</summary>
    public static void UnloadAll(bool destroyLoaded)
    {
        foreach (var bundle in open.ToArray())
            if (!BuiltIn.Holds(bundle)) bundle.Unload(destroyLoaded);
    }

    internal static EngineObject? Find(BundleLink link) =>
        open.FindLast(bundle => bundle.Name == link.Bundle) is { } other ? other.Try(() => other.loader!.Find(link)) : null;

    /// <summary>Releases loaded objects that nothing else refers to. The next load makes them again.</summary>
    internal static void DropUnused()
    {
        foreach (var bundle in open) bundle.loader!.Loosen();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (var bundle in open) bundle.loader!.Tighten();
    }

    internal static void UnloadAll()
    {
        foreach (var bundle in open.ToArray()) bundle.Unload(destroyLoaded: false);
    }

    private List<SceneObject> LoadScene(int entry)
    {
        if (madeScenes.Remove(entry, out var made)) return made;
        var fresh = BundleLoader.Fresh = [];
        var roots = Try(() => loader?.LoadScene(entry)) ?? [];
        BundleLoader.Fresh = null;
        GpuUploads.AddScene(fresh);
        return roots;
    }

    private IEnumerable<int> EntriesOf(Type? type, string? name = null)
    {
        for (int i = 0; i < data?.Entries.Count; i++)
        {
            if (data.Entries[i].Name is not { } itsName || loader!.TypeOf(i) is not { } itsType) continue;
            if (name is not null && !itsName.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            if (type is null || itsType.IsAssignableTo(type)) yield return i;
        }
    }

    private int FindEntry(string name, Type? type) => EntriesOf(type, name).FirstOrDefault(-1);

    private AssetRequest LoadAsync(int[] entries)
    {
        var request = new AssetRequest();
        var fresh = BundleLoader.Fresh = [];
        request.Assets = [.. entries.Select(entry => Try(() => loader!.Load(entry))).OfType<EngineObject>()];
        request.Asset = request.Assets.FirstOrDefault();
        BundleLoader.Fresh = null;
        Background.Run(() =>
        {
            for (int i = 0; i < fresh.Count; i++)
            {
                fresh[i].Prepare();
                request.Done = (i + 1f) / fresh.Count;
            }
        }, () => GpuUploads.Add(fresh, request));
        return request;
    }

    private static Bundle? Opened(BundleData? data) => data is null ? null : new Bundle(data);

    private static BundleData? Read(Func<byte[]?> file, string what)
    {
        try
        {
            return file() is { } bytes ? new BundleData(bytes) : null;
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException
            or ArgumentException or NotSupportedException or OutOfMemoryException)
        {
            Log.Error($"Can't open {what} as a bundle: {exception.Message}");
            return null;
        }
    }

    // Without what follows the bundle.
    private static byte[] Copy(byte[] file) => file[..Math.Min(file.Length, BundleData.LengthOf(file))];

    // Constructors and readers of the game's classes run in here.
    private T? Try<T>(Func<T?> load) where T : class
    {
        try
        {
            return load();
        }
        catch (Exception exception)
        {
            Log.Error($"Can't load from the bundle \"{Name}\": {exception}");
            return null;
        }
    }
}
