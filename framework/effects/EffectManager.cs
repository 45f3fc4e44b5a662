namespace Quoll;

/// <summary>
/// Plays effects by their names and keeps them for the next time. An effect has to be loaded ahead; a page change forgets
/// them all, so every screen asks for its own.
/// </summary>
public partial class EffectManager : ComponentSingleton<EffectManager>
{
    /// <summary>Gives the address of an effect's template.</summary>
    public static NameToPath nameToPath;

    /// <summary>Effects sorted at or above it stay out of the UI's own layers; 0 for no limit.</summary>
    [Saved] public int limitUIEffectSortingOrder;

    private readonly Dictionary<string, SceneObject> effectPrefabs = new();
    private readonly System.Collections.Generic.HashSet<string> requested = [];
    private SpareObjects<string> spare;

    /// <summary>The running effects. One that ends leaves a gap until the next update.</summary>
    private readonly List<EffectCtrl> effects = new();

    private readonly Action loadComplate;
    private readonly Action<EffectCtrl> onEnd;

    public EffectManager()
    {
        loadComplate = OnLoadComplate;
        onEnd = OnEnd;
    }

    public delegate void NameToPath(string name, out AssetPath path);

    public AssetLoader loader { get; private set; }

    public bool isLoading => loader != null && loader.isLoading;

    /// <summary>Destroys effects that have ended.</summary>
    [Saved] public bool disableEffectRecycling { get; set; }

    public void LoadAhead(string name)
    {
        if (nameToPath is null || name.IsNullOrEmpty() || !requested.Add(name)) return;
        nameToPath(name, out var path);
        loader.Load<SceneObject>(path, 0, loadComplate);
    }

    public bool IsLoaded(string name) => !name.IsNullOrEmpty() && effectPrefabs.ContainsKey(name);

    /// <summary>Plays an effect under a parent; null when it isn't loaded. Arguments of -1 keep the template's value.</summary>
    public EffectCtrl Create(string name, Transform parent = null, int layer = -1, int sortingLayerId = -1, int sortingOrder = -1, bool isUpdatePhysics = false)
    {
        if (!IsLoaded(name)) return null;
        var effect = TakeOrMake(name);
        effects.Add(effect);
        var transform = effect.Transform;
        transform.SetParent(parent == null ? _transform : parent, keepWorld: false);
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
        effect.SetRenderersLayer(layer);
        effect.SetRenderersSortingLayerID(sortingLayerId, sortingOrder);
        AddUIRenderers(effect, sortingOrder);
        effect.isUpdatePhysics = isUpdatePhysics;
        effect.OnDelete = onEnd;
        effect.Activate();
        return effect;
    }

    public void PlayOneShot(Vector3 localPosition, string name, Transform parent = null,
        int layer = -1, int sortingLayerId = -1, int sortingOrder = -1, bool isUpdatePhysics = false)
    {
        var effect = Create(name, parent, layer, sortingLayerId, sortingOrder, isUpdatePhysics);
        if (effect != null) effect.Transform.LocalPosition = localPosition;
    }

    public void PlayOneShot(Vector3 position, Quaternion rotation, string name, Transform parent = null,
        int layer = -1, int sortingLayerId = -1, int sortingOrder = -1, bool isUpdatePhysics = false)
    {
        var effect = Create(name, parent, layer, sortingLayerId, sortingOrder, isUpdatePhysics);
        if (effect == null) return;
        effect.Transform.Position = position;
        effect.Transform.Rotation = rotation;
    }

    /// <summary>Ends the effects right below an object that is about to be destroyed: they would go with it, and be missing next time.</summary>
    public void TakeBack(Transform parent)
    {
        for (int i = 0; i < effects.count; i++)
        {
            var effect = effects.datas[i];
            if (effect != null && effect.Transform.Parent == parent) OnEnd(effect);
        }
    }

    /// <summary>Destroys all effects and forgets their templates.</summary>
    public void Clear()
    {
        for (int i = effects.count - 1; i >= 0; i--)
        {
            var effect = effects.datas[i];
            if (effect == null) continue;
            RemoveUIRenderers(effect);
            Destroy(effect.Owner);
        }
        effects.Clear();
        spare.DestroyAll();
        requested.Clear();
        effectPrefabs.Clear();
        ClearLoader();
    }

    /// <summary>Also destroys those that are kept.</summary>
    public void SetDisableEffectRecycling(bool disable)
    {
        disableEffectRecycling = disable;
        spare.DestroyAll();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        spare = new SpareObjects<string>(_transform);
        AddLoader();
    }

    protected override void OnRemove()
    {
        Clear();
        loader = null;
        base.OnRemove();
    }

    protected override void OnFrame() => UpdateEffects(isPhysics: false);

    protected override void OnPhysicsStep() => UpdateEffects(isPhysics: true);

    protected virtual void AddLoader()
    {
        loader = Get<AssetLoader>();
        if (loader == null) loader = Add<AssetLoader>();
    }

    protected virtual void ClearLoader()
    {
        if (loader != null) loader.ReleaseAllAssetLoadObjects();
    }

    protected virtual void OnLoadComplate()
    {
        var template = AssetLoadManager.current.GetAsset<SceneObject>();
        if (template == null) return;
        if (template.Get<EffectCtrl>() == null) template.Add<EffectCtrl>().Reset();
        effectPrefabs.Add(template.Name, template, overwrite: true);
        // One waits from now on, so that nothing has to be made when it first plays.
        if (disableEffectRecycling) return;
        var first = Make(template.Name);
        foreach (var particle in first.particles) particle.MakeRoom();
        spare.Keep(template.Name, first.Owner);
    }

    private EffectCtrl TakeOrMake(string name)
    {
        if (spare.Take(name) is var kept && kept != null)
        {
            var effect = kept.Get<EffectCtrl>();
            effect.speed = 1;
            return effect;
        }
        return Make(name);
    }

    private EffectCtrl Make(string name)
    {
        // The copy stays inactive until it has its place.
        var copy = InstantiateUtility.Instantiate(effectPrefabs[name], InactiveObject.transform);
        copy.Name = name;
        copy.ActiveSelf = false;
        return copy.Get<EffectCtrl>();
    }

    private void UpdateEffects(bool isPhysics)
    {
        for (int i = effects.count - 1; i >= 0; i--)
        {
            var effect = effects.datas[i];
            if (effect == null)
            {
                effects.RemoveAt(i);
                continue;
            }
            if (effect.isUpdatePhysics != isPhysics) continue;
            if (effect.isActivateOnUpdate) effect.Activate();
            if (!effect.Enabled) continue;
            effect.OnUpdate();
            if (effect.isEnd) OnEnd(effect);
        }
    }

    /// <summary>Takes an effect back. One that has ended before may belong to somebody else by now.</summary>
    private void OnEnd(EffectCtrl effect)
    {
        int index = effect == null ? -1 : effects.IndexOf(effect);
        if (index < 0) return;
        effects.datas[index] = null;
        effect.Owner.ActiveSelf = false;
        RemoveUIRenderers(effect);
        if (disableEffectRecycling)
        {
            Destroy(effect.Owner);
            return;
        }
        effect.OnEnd = null;
        spare.Keep(effect.Name, effect.Owner);
    }

    // Effects among the canvases go below an effect of the UI, as the canvases do.

    private void AddUIRenderers(EffectCtrl effect, int sortingOrder)
    {
        if (!IsAmongCanvases(effect, sortingOrder)) return;
        foreach (var renderer in effect.GetRenderers()) UISystemManager.instance.rendererList.Add(renderer);
    }

    private void RemoveUIRenderers(EffectCtrl effect)
    {
        if (!UISystemManager.isEffectedLayerEnabled) return;
        var top = effect.GetTopRenderer();
        if (top == null || !IsAmongCanvases(effect, top.SortingOrder)) return;
        foreach (var renderer in effect.GetRenderers()) UISystemManager.instance.rendererList.Remove(renderer);
    }

    private bool IsAmongCanvases(EffectCtrl effect, int sortingOrder)
    {
        if (sortingOrder <= 0 || !UISystemManager.isEffectedLayerEnabled) return false;
        if (limitUIEffectSortingOrder > 0 && sortingOrder >= limitUIEffectSortingOrder) return false;
        var top = effect.GetTopRenderer();
        return top != null && UISystemManager.IsUILayer(top.Owner.Layer);
    }
}
