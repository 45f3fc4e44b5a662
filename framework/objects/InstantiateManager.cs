namespace Quoll;

/// <summary>
/// Spreads the copying of templates over frames. Requests are carried out strictly in their order; each takes its weight
/// out of what a frame may cost.
/// </summary>
public sealed partial class InstantiateManager : ComponentSingleton<InstantiateManager>
{
    // A little more than 1, so that ten requests of a tenth fit.
    private const float frameBudget = 1.000001f;

    public static float defaultWeight = 0.5f;
    public static float weightCoef = 1;

    /// <summary>The request that has just been carried out, while its callback runs; null otherwise.</summary>
    public static RequestData current;

    /// <summary>The parent of copies that are given none.</summary>
    [Saved] public Transform inavtiveRoot;

    private readonly List<RequestData> requestList = new();

    public bool isRequesting => requestList.count > 0;

    /// <summary>
    /// Asks for a copy. It is made at once when <paramref name="isImmediate"/> is set or no manager is at work, and never
    /// when the requester or the template is gone by then. The callback finds the copy in <see cref="current"/>.
    /// </summary>
    /// <param name="layer">For the copy and all below it; -1 leaves the template's layers.</param>
    /// <param name="weight">From 0 to 1 frame; negative for the usual one.</param>
    public static void Request(EngineObject master, EngineObject original, Action onComplete = null, Transform parent = null,
        int layer = -1, float weight = -1, bool isImmediate = false)
    {
        var request = RequestData.Get();
        request.master = master;
        request.originalObject = original;
        request.onComplete = onComplete;
        request.instantiatedParent = parent == null && isValid ? instance.inavtiveRoot : parent;
        request.instantiatedLayer = layer;
        request.weight = weight;
        if (isValid && instance.ActiveAndEnabled && !isImmediate) instance.requestList.Add(request);
        else DoInstantiate(request);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        current = null;
    }

    protected override void OnStart()
    {
        if (inavtiveRoot == null) inavtiveRoot = InactiveObject.transform;
    }

    protected override void OnFrame()
    {
        float sum = 0;
        while (isRequesting)
        {
            var request = requestList.Front();
            float cost = (request.weight < 0 ? defaultWeight : request.weight) * weightCoef;
            // A request heavier than one frame still gets a frame, or it would block the queue for ever.
            if (sum > 0 && sum + cost > frameBudget) break;
            sum += cost;
            requestList.PopFront();
            DoInstantiate(request);
        }
    }

    private static void DoInstantiate(RequestData request)
    {
        if (request.master != null && request.originalObject != null)
        {
            request.instantiatedObject = InstantiateUtility.Instantiate(request.originalObject, request.instantiatedParent);
            request.instantiatedSceneObject = request.instantiatedObject as SceneObject;
            if (request.instantiatedSceneObject != null && request.instantiatedLayer != -1)
                request.instantiatedSceneObject.SetLayerDeep(request.instantiatedLayer);
            Complete(request);
        }
        RequestData.Release(ref request);
    }

    private static void Complete(RequestData request)
    {
        // Restored afterwards, because a callback may request an immediate copy itself.
        var outer = current;
        current = request;
        try
        {
            request.onComplete?.Invoke();
        }
        finally
        {
            current = outer;
        }
    }

    /// <summary>A copy that is asked for, and then the copy.</summary>
    public sealed class RequestData : PoolableObject<RequestData>
    {
        /// <summary>The object that asked for the copy. If it is destroyed first, no copy is made.</summary>
        public EngineObject master;

        public EngineObject originalObject;
        public EngineObject instantiatedObject;

        /// <summary>The copy, when it is a scene object.</summary>
        public SceneObject instantiatedSceneObject;

        public int instantiatedLayer = -1;
        public Transform instantiatedParent;
        public Action onComplete;
        public float weight = -1;

        protected override void OnPool()
        {
            master = originalObject = instantiatedObject = instantiatedSceneObject = null;
            instantiatedParent = null;
            onComplete = null;
            instantiatedLayer = -1;
            weight = -1;
        }
    }
}
