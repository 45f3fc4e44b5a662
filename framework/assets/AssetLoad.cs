using static Quoll.AssetLoadManager;

namespace Quoll;

/// <summary>
/// One load, from the request to the last callback: from the cache, from built-in resources, or out of a bundle that is
/// opened from storage or downloaded first. Whatever fails, the load ends, and tells why.
/// </summary>
internal sealed class AssetLoad(AssetLoadManager manager, AssetLoadObject handle, AssetLoadRequest request)
{
    private const int DownloadAttempts = 3;

    // Bytes. Larger files are checked and stored on another thread; for smaller ones the wait would take longer than the work.
    private const int LargeFile = 1 << 19;

    private readonly AssetPath path = request.path;
    private readonly bool isDependency = request.path.category.Equals(DependencyCategoryName);
    private readonly bool isManifest = IsManifest(request.path);
    private readonly AssetLoader loader = request.loader;

    private AssetLoadFlag flags = request.flags;
    private int id;
    private AssetLoadInfo.Info info;
    private ErrorType error;
    private string errorText = "";
    private bool repeat;

    // The bundle: its catalogue, its file and its entry
    private Manifest.ID catalogue;
    private AsciiString bundleName, fileName, lockName;
    private AssetBundleData.File record;
    private List<AssetLoadObject> dependencies;
    private string storagePath, servedPath;
    private byte[] bytes;

    private bool isRetryOfOpening, isStored;

    public IEnumerator DoLoad()
    {
        // Keeps the handle until the last retry, because the caller may release it at once.
        handle.IncRefCount();
        do
        {
            while (manager.errorBlock && !Has(AssetLoadFlag.Preferential)) yield return null;
            Begin();
            yield return Has(AssetLoadFlag.LoadResources) ? LoadResource() : LoadFromBundle();
            yield return Finish();
        }
        while (repeat);
        handle.isLoading = false;
        AssetLoadObject.Release(ref handle);
    }

    private bool Has(AssetLoadFlag flag) => (flags & flag) != 0;

    private void Begin()
    {
        manager.loadingCount++;
        if (isDependency) manager.loadingCountDependencies++;
        repeat = false;
        error = ErrorType.None;
        errorText = "";
        lockName.Clear();
        info = manager.loadInfo.GetInfo();
        isRetryOfOpening = Has(AssetLoadFlag.LoadBundleRetry);
        flags &= ~AssetLoadFlag.LoadBundleRetry;
        id = ++manager.uniqID;
        if (loader != null) loader.OnLoadStart(id, info);
    }

    private IEnumerator LoadResource()
    {
        var loading = LoadInternalAsset(path, request.type);
        manager.errorCount++;
        yield return loading;
        manager.errorCount--;
        if (loading.Asset == null)
        {
            error = ErrorType.LoadResources;
            yield break;
        }
        handle.asset = AssetObject.Get();
        handle.asset.obj = loading.Asset;
        handle.asset.isInternal = true;
    }

    private IEnumerator LoadFromBundle()
    {
        if (FindInCache())
        {
            if (Has(AssetLoadFlag.FoundCacheWillCompleteInNextFrame)) yield return null;
            yield break;
        }
        if (!FindInCatalogues()) yield break;

        while (manager.loadLock.ContainsKey(bundleName))
        {
            yield return null;
            if (FindInCache()) yield break;
        }
        manager.loadLock.Add(bundleName, true);
        lockName = bundleName;

        yield return LoadDependencies();
        if (error != ErrorType.None) yield break;
        info.isDependenciesLoadEnd = true;

        if (!Has(AssetLoadFlag.DownloadOnly))
            handle.bundle = manager.cache.GetBundle(bundleName, isDependency, takeReference: true, touch: true);
        if (handle.bundle is null)
        {
            info.isDownLoad = true;
            storagePath = manager.storageDir + fileName;
            servedPath = null;
            if (Has(AssetLoadFlag.NoSave | AssetLoadFlag.ForceDownload) || !Files.Exists(storagePath) && !FindServedFile()) yield return Download();
            info.isDownLoad = false;
            if (error == ErrorType.None && !Has(AssetLoadFlag.DownloadOnly)) yield return OpenBundle();
            bytes = null;
        }
        if (handle.bundle is not null && !isDependency) yield return LoadAsset();
    }

    private bool FindInCache() => !Has(AssetLoadFlag.DownloadOnly) && manager.GetCachedAsset(path, handle, request.type);

    private bool FindInCatalogues()
    {
        int found = manager.GetAssetBundleName(
            path, Has(AssetLoadFlag.ReferenceReserve), out bundleName, out fileName, out record, manager.isPriorityInternalBundle);
        if (found < 0)
        {
            error = ErrorType.NotFoundInManifest;
            if (manager.onNotFoundInManifest is { } ask && ask(path)) flags |= AssetLoadFlag.IgnoreError;
            return false;
        }
        catalogue = (Manifest.ID)found;
        if (catalogue == Manifest.ID.Internal && !manager.isInternalBundleSave) flags |= AssetLoadFlag.NoSave;
        return true;
    }

    // Shipped bundles are stored instead, because the title needs them even when a newer program has taken the place of this one.
    private bool FindServedFile()
    {
        if (catalogue != Manifest.ID.Internal && !isRetryOfOpening) servedPath = record.FindServedFile();
        return servedPath is not null;
    }

    // The catalogue lists all bundles that a bundle needs, also indirectly, so theirs are not looked at.
    private IEnumerator LoadDependencies()
    {
        if (isDependency || !record.isValid || record.dependencyCount == 0 || Has(AssetLoadFlag.NoDependencies)) yield break;
        const AssetLoadFlag passedOn = AssetLoadFlag.Preferential | AssetLoadFlag.ReferenceReserve | AssetLoadFlag.NoLoadAsset
            | AssetLoadFlag.DownloadOnly;
        dependencies = ObjectPool<List<AssetLoadObject>>.Get();
        AsciiString name = default;
        for (int i = 0; i < record.dependencyCount; i++)
        {
            record.GetDependency(i).GetAssetBundleName(ref name);
            dependencies.Add(manager.Load(
                new AssetLoadRequest(new AssetPath(DependencyCategoryName, name, AsciiString.empty), request.type) { flags = flags & passedOn }));
        }
        for (int i = 0; i < dependencies.count; i++)
        {
            var dependency = dependencies.datas[i];
            while (dependency.bundle is null && dependency.isLoading) yield return null;
            if (dependency.bundle is not null || Has(AssetLoadFlag.DownloadOnly)) continue;
            record.GetDependency(i).GetAssetBundleName(ref name);
            error = ErrorType.LoadBundle;
            errorText = $"{name}, on which it depends, could not be loaded.";
        }
    }

    private IEnumerator Download()
    {
        string address = manager.GetDownloadURL(catalogue, fileName, Has(AssetLoadFlag.AddCacheAvoidQuery), request.downloadName);
        if (manager.onDownloadURL is { } change) change(path, ref flags, ref address);
        bool isShipped = address.Contains(manager.streamingAssetsPath);
        if (!isShipped)
        {
            info.isWWWDownload = true;
            manager.loadInfo.IncDownloadCount();
        }

        for (int attempts = DownloadAttempts; attempts > 0;)
        {
            attempts--;
            while (manager.parallelDownloadCount >= manager.parallelDownloadMaxCount) yield return null;
            yield return Fetch(address);
            if (errorText == "")
            {
                yield return Store();
                if (isStored) break;
                attempts = 0;
            }
            else if (isShipped || attempts == 0)
            {
                error = ErrorType.DownLoad;
                attempts = 0;
            }
            if (error == ErrorType.None) yield return manager.retryWait;
            else if (!Has(AssetLoadFlag.IgnoreError))
            {
                yield return OnErrorWait();
                if (!repeat) continue;
                repeat = false;
                error = ErrorType.None;
                attempts = DownloadAttempts;
            }
        }
        if (info.isWWWDownload) manager.loadInfo.IncDownloadedCount();
    }

    // Stores either the bytes or the reason of the failure.
    private IEnumerator Fetch(string address)
    {
        manager.parallelDownloadCount++;
        manager.errorCount++;
        info.RequestDownload(address, manager.downloadTimeout);
        if (loader != null) loader.OnDownloadStart(id, info, fileName.ToString());
        do
        {
            yield return null;
            if (loader != null) loader.OnDownloading(id, info);
        }
        while (!info.isDownloadDone && !info.IsStalled(manager.downloadTimeout));
        manager.parallelDownloadCount--;
        manager.errorCount--;

        bytes = null;
        if (!info.isDownloadDone) errorText = "Timeup";
        else if (info.downloadError != "") errorText = info.downloadText != "" ? info.downloadText : info.downloadError;
        else
        {
            byte[] loaded = info.downloadedBytes;
            bool isWhole = true;
            if (record.isValid) yield return Work(loaded, () => isWhole = record.Verify(bytes: loaded) > 0);
            (bytes, errorText) = isWhole ? (loaded, "") : (null, "The file is not the one that was asked for.");
        }
        info.DisposeDownloadRequest();
    }

    private IEnumerator Store()
    {
        isStored = true;
        if (Has(AssetLoadFlag.NoSave))
        {
            if (path.category.Equals(ReserveManifestCategoryName)) manager.manifestReserveBytes = bytes;
            yield break;
        }
        // Until the new catalogue is complete, the saved one may need the older version again.
        bool keepOlder = Has(AssetLoadFlag.ReferenceReserve);
        if (isManifest) isStored = manager.SaveBundle(path.category, storagePath, bytes, keepOlder);
        else yield return Work(bytes, () => isStored = SaveFile(storagePath, bytes, keepOlder));
        if (isStored || catalogue == Manifest.ID.Internal && !Has(AssetLoadFlag.DownloadOnly)) // it lies in the program too
        {
            isStored = true;
            yield break;
        }
        error = ErrorType.SaveBundle;
        errorText = "The file could not be written.";
    }

    private static IEnumerator Work(byte[] file, Action work)
    {
        bool isDone = file is null || file.Length < LargeFile;
        if (isDone) work();
        else Background.Run(work, () => isDone = true);
        while (!isDone) yield return null;
    }

    private IEnumerator OpenBundle()
    {
        manager.errorCount++;
        Bundle bundle;
        if (enableAssetBundleLoadAsync)
        {
            while (enableSingleAsync && manager.isAsync) yield return null;
            manager.isAsync = enableSingleAsync;
            var opening = LoadBundleAsync(path, fileName, ReadBundle);
            yield return opening;
            bundle = opening.Bundle;
            manager.isAsync = false;
        }
        else bundle = LoadBundle(path, fileName, ReadBundle());
        manager.errorCount--;

        if (bundle is not null)
        {
            handle.bundle = manager.cache.AddBundle(bundleName, isDependency, bundle, record.isValid ? record.size : 0);
            yield break;
        }
        error = ErrorType.LoadBundle;
        errorText = "The file is damaged.";
        if (!manager.deleteStorageOnLoadBundleError || isRetryOfOpening) yield break;
        // Files that are not saved must not replace a stored file of the same name.
        if (!Has(AssetLoadFlag.NoSave)) Files.Delete(storagePath);
        // The saved catalogue is not downloaded here, or the start would wait for a server. The log-in brings a new one.
        if (path.category.Equals(SavedManifestCategoryName)) yield break;
        flags |= AssetLoadFlag.LoadBundleRetry;
        repeat = true;
    }

    // Downloaded bytes were checked when they arrived. Only a file from this device has to be checked here.
    private byte[] ReadBundle()
    {
        if (bytes is not null) return bytes;
        var stored = Files.Read(servedPath ?? storagePath);
        return stored is not null && record.isValid && record.Verify(bytes: stored) <= 0 ? null : stored;
    }

    private IEnumerator LoadAsset()
    {
        if (path.bundle.isEmpty && path.asset.isEmpty) yield break;
        var bundle = handle.bundle.assetBundle;
        EngineObject found = null;
        EngineObject[] all = null;
        if (!Has(AssetLoadFlag.NoLoadAsset))
        {
            while (IsOccupied()) yield return null;
            if (enableAssetLoadAsync)
            {
                var loading = bundle.LoadAsync(path.assetName, request.type);
                yield return Occupy(loading);
                found = loading.Asset;
            }
            else found = bundle.Load(path.assetName, request.type);
        }
        if (Has(AssetLoadFlag.LoadAllAssets))
        {
            while (IsOccupied()) yield return null;
            if (enableAssetLoadAsync)
            {
                var loading = bundle.LoadAllAsync();
                yield return Occupy(loading);
                all = loading.Assets;
            }
            else all = bundle.LoadAll();
            if (Has(AssetLoadFlag.NoLoadAsset)) found = Array.Find(all, request.type.IsInstanceOfType);
        }
        else if (Has(AssetLoadFlag.NoLoadAsset)) yield break;

        if (found == null || isManifest && !manager.IsUsable(path, (AssetBundleManifestInfo)found))
        {
            error = ErrorType.LoadAsset;
            errorText = $"There is no such {request.type.Name} in the bundle.";
            yield break;
        }
        handle.asset = manager.cache.AddAsset(path, found, all, handle.bundle, record.isValid ? record.size : handle.bundle.size);
    }

    private bool IsOccupied() => enableAssetLoadAsync && enableSingleAsync && manager.isAsync;

    private IEnumerator Occupy(AsyncOperation loading)
    {
        manager.isAsync = enableSingleAsync;
        info.request = loading;
        yield return loading;
        info.request = null;
        manager.isAsync = false;
    }

    private IEnumerator Finish()
    {
        if (error == ErrorType.None && Has(AssetLoadFlag.UseBundle)) handle.dependencies = dependencies;
        else
        {
            AssetLoadObject.ReleaseAll(ref dependencies);
            if (!isDependency) BundleObject.Release(ref handle.bundle);
        }
        dependencies = null;
        if (!lockName.isEmpty) manager.loadLock.Remove(lockName);
        lockName.Clear();

        if (error != ErrorType.None)
        {
            if (error != ErrorType.NotFoundInManifest || !Has(AssetLoadFlag.IgnoreError))
                Log.Warning($"{logTag}: {path}: {error}. {errorText}", manager);
            if (!Has(AssetLoadFlag.IgnoreError | AssetLoadFlag.LoadBundleRetry)) yield return OnErrorWait();
        }
        if (loader != null)
        {
            if (error == ErrorType.None) Call(request.onComplete);
            if (Has(AssetLoadFlag.WithInstantiate) && handle.asset is not null) yield return Instantiate();
        }
        if (loader != null)
        {
            if (!repeat)
            {
                loader.OnLoadComplate(error != ErrorType.None);
                loader.OnLoadComplate(id, info);
                loader.OnLoadComplate(path, handle);
            }
            loader.OnLoadEnd(id, info, repeat);
        }
        else if (isManifest) manager.SetManifest(path, handle.asset);

        manager.loadInfo.ReleaseInfo(ref info, repeat);
        manager.loadingCount--;
        if (isDependency) manager.loadingCountDependencies--;
    }

    private IEnumerator Instantiate()
    {
        var template = handle.asset.obj;
        InstantiateManager.Request(
            loader, template, handle.OnInstantiateComplate, request.parent, request.layer, request.weight);
        while (loader != null && template != null && !handle.isInstantiated) yield return null;
        if (loader != null && handle.isInstantiated) Call(request.onInstantiated);
    }

    // An exception in a callback must not end the load, or its lock and counters would never be released.
    private void Call(Action callback)
    {
        if (callback is null) return;
        var before = current;
        current = handle;
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, loader);
        }
        current = before;
    }

    /// <summary>Hands the failure to the error hook, if there is one, and sets <see cref="repeat"/> to its answer.</summary>
    private IEnumerator OnErrorWait()
    {
        if (manager.onError is null) yield break;
        while (manager.errorBlock) yield return null;
        manager.errorBlock = true;
        while (manager.errorCount != 0) yield return null;

        bool isAnswered = false;
        current = handle;
        manager.onError(again =>
        {
            repeat = again;
            isAnswered = true;
        }, error, errorText);
        while (!isAnswered) yield return null;
        if (repeat) yield return manager.retryWait;
        current = null;
        manager.errorBlock = false;
    }
}
