/*
 * Keeps instances only for the elements that the view touches. UpdateView swaps the two
 * dictionaries, collects the keys now in view from the buckets, and fills the gaps with instances
 * of the view before, idle ones, lent ones or new copies; what is left over is released.
 * ApplyElements has to run first, since it makes the dictionaries, the buckets and the content
 * size used here.
 */
namespace Quoll;

// Instances for the visible elements
public partial class DynamicElements
{
    /// <summary>
    /// A round plus 128 has to fit into the top 8 bits of a key, so rounds go from -128 to 127.
    /// Element 5 in round -1 has the key 0x7F000005.
    /// </summary>
    private const int farthestRound = 127;

    /// <summary>Where idle instances wait.</summary>
    private static readonly Vector3 away = new(999999, 999999, 0);

    /// <summary>
    /// The instances in view, and those of the view before. A key is the index of an element, and above that the round of
    /// the loop, from 128.
    /// </summary>
    private UIntKeyDictionary<DynamicElementBase> instanceDict0, instanceDict1;

    /// <summary>Idle instances by their models. The one that became idle last is used first.</summary>
    private IntKeyDictionary<List<DynamicElementBase>> cacheDict;

    /// <summary>
    /// The dictionaries change places in each update, so fetch this anew instead of keeping it. A
    /// value is null where no instance could be had.
    /// </summary>
    public UIntKeyDictionary<DynamicElementBase> elementInstances => instanceDict0;

    /// <summary>Gives every newly visible element an instance, if possible one that has left the view.</summary>
    protected virtual void UpdateView()
    {
        if (instanceDict0 is null) return;
        (instanceDict0, instanceDict1) = (instanceDict1, instanceDict0);
        instanceDict0.Clear();
        var view = elementViewRect;
        if (!enabledLoop) CollectElements(view, 0);
        else CollectRounds(view);

        // Runs only after all keys are collected: by then the elements that stay in view have
        // claimed their own instances, and TakeFromBefore can't give those away.
        for (int i = 0; i < instanceDict0.list.count; i++)
        {
            uint key = instanceDict0.list.datas[i].key;
            // An element that stayed in view keeps its instance as it is, without another Setup or
            // Refresh.
            if (instanceDict0.list.datas[i].value != null) continue;
            int index = ElementIndex(key), model = elements.datas[index].modelIndex;
            var instance = TakeFromBefore(model);
            if (instance == null) instance = GetInstance(model);
            // The key stays with a null value, so the next update tries again.
            if (instance == null) continue;
            instanceDict0.list.datas[i].value = instance;
            int round = (int)(key >> 24) - 128;
            // With a content length of 1000, an element at 50 is placed at 2050 in round 2 and at
            // -950 in round -1.
            instance.Setup(this, index, contentSize * (Horizontal ? new Vector2(round, 0) : new Vector2(0, round)));
            RefreshInstance(index, instance);
        }
        Release(instanceDict1);
    }

    protected virtual DynamicElementBase GetInstance(int modelIndex)
    {
        if (EngineObject.Exists(elementInstanceListener)) return elementInstanceListener.GetDynamicElementInstance(this, modelIndex);
        if (modelIndex < 0 || modelIndex >= elementModels.Length || elementModels[modelIndex] == null) return null;
        var instance = cacheDict[modelIndex]?.PopBack();
        if (instance == null) instance = InstantiateUtility.Instantiate(elementModels[modelIndex], Content);
        instance.Owner.ActiveSelf = true;
        return instance;
    }

    /// <summary>
    /// Reads the model from the element, so it has to run while the elements that the keys refer to
    /// are still in the list.
    /// </summary>
    protected virtual void ReleaseInstance(int elementIndex, DynamicElementBase instance)
    {
        if (instance == null) return;
        ButtonEx.LetGo(instance.Transform);
        if (EngineObject.Exists(elementReleaseListener)) elementReleaseListener.ReleaseDynamicElement(this, elementIndex, instance);
        else instance.Release(this, elementIndex);
        int model = elements.datas[elementIndex].modelIndex;
        if (EngineObject.Exists(elementInstanceListener))
        {
            // A lent instance goes back to its lender and never enters the cache.
            elementInstanceListener.ReleaseDynamicElementInstance(this, model, instance);
            return;
        }
        if (isCacheWithDisabled) instance.Owner.ActiveSelf = false;
        else instance.Transform.LocalPosition = away;
        if (!cacheDict.TryGetValue(model, out var idle)) cacheDict[model] = idle = new List<DynamicElementBase>();
        idle.Add(instance);
    }

    protected virtual void RefreshInstance(int elementIndex, DynamicElementBase instance)
    {
        // Passed on by reference, so what a listener or an instance writes to the element stays in
        // the list.
        ref var element = ref elements.datas[elementIndex];
        if (EngineObject.Exists(elementRefreshListener)) elementRefreshListener.RefreshDynamicElement(this, elementIndex, instance, ref element);
        else instance.Refresh(this, elementIndex, ref element);
    }

    /// <summary>
    /// The lower 24 bits; an index above 16,777,215 would run into the round.
    /// </summary>
    private static int ElementIndex(uint key) => (int)(key & 0xFFFFFF);

    /// <summary>The rounds of a loop that the view reaches into, each for its own part.</summary>
    private void CollectRounds(Rect view)
    {
        int axis = Horizontal ? 0 : 1;
        float length = contentSize[axis];
        // With a length of 1000, a view from 900 to 1200 gives 900 to 1000 in round 0 and 0 to 200
        // in round 1. SizeContent allows a loop only for a positive length, so the division holds.
        int first = (int)float.Floor(view.Min[axis] / length), last = (int)float.Floor(view.Max[axis] / length);
        for (int round = int.Max(first, -farthestRound - 1); round <= int.Min(last, farthestRound); round++)
        {
            Vector2 min = view.Min, max = view.Max;
            min[axis] = float.Max(min[axis] - round * length, 0);
            max[axis] = float.Min(max[axis] - round * length, length);
            // A view that ends exactly on a border counts the next round in, but with an empty
            // part, which is skipped here.
            if (max[axis] > min[axis]) CollectElements(new Rect(min, max - min), round);
        }
    }

    private void CollectElements(Rect rect, int round)
    {
        uint flags = (uint)(round + 128) << 24;
        var (first, last) = GetSDRange(rect);
        // The slots of neighbouring buckets adjoin, so one run covers them all. After
        // ClearElements sdLen is 0 and nothing is collected.
        for (int i = first * sdCapa, end = int.Min((last + 1) * sdCapa, sdLen); i < end; i++)
        {
            if (sdData[i] == 0) continue;
            uint index = sdData[i] - 1;
            // A bucket is only a rough choice, and an element that spans several buckets turns up
            // in each, hence both tests.
            if (!Touches(elements.datas[index].rect, rect) || instanceDict0.ContainsKey(flags | index)) continue;
            // The last argument takes the instance out of the old view; otherwise the release at
            // the end of UpdateView would hit it too.
            instanceDict1.TryGetValue(flags | index, out var instance, true);
            instanceDict0.Add(flags | index, instance);
        }
    }

    private static bool Touches(Rect a, Rect b) => a.XMin <= b.XMax && a.XMax >= b.XMin && a.YMin <= b.YMax && a.YMax >= b.YMin;

    private DynamicElementBase TakeFromBefore(int model)
    {
        var before = instanceDict1.list;
        for (int i = 0; i < before.count; i++)
        {
            if (before.datas[i].value == null || elements.datas[ElementIndex(before.datas[i].key)].modelIndex != model) continue;
            var instance = before.PopAt(i).value;
            // This instance moves on without passing through ReleaseInstance, so the call is made
            // here as well.
            ButtonEx.LetGo(instance.Transform);
            return instance;
        }
        return null;
    }

    private void ReleaseAll()
    {
        // UpdateView leaves instanceDict1 empty, so only the current view holds instances.
        if (instanceDict0 is not null) Release(instanceDict0);
    }

    // From the last to the first: a list that is filled again then has the same instance in each row.
    private void Release(UIntKeyDictionary<DynamicElementBase> instances)
    {
        for (int i = instances.list.count - 1; i >= 0; i--)
            ReleaseInstance(ElementIndex(instances.list.datas[i].key), instances.list.datas[i].value);
        instances.Clear();
    }
}
