namespace Engine;

/// <summary>
/// Moves the objects below it by the clips of a controller. It is evaluated once a frame, after the step functions. Changes show
/// then, also in <see cref="Current"/> and <see cref="Next"/>. A disabled animator holds its pose. It starts again when its object
/// is activated.
/// </summary>
public sealed partial class Animator : Component
{
    private const int FirstHash = unchecked((int)2166136261);

    private static List<Animator> enabled = [];
    private static Vector4[] scratch = new Vector4[192];

    [Saved] private AnimationController? controller;

    private readonly List<(int Name, float Value, bool IsTrigger)> parameters = [];
    private readonly Dictionary<MotionBehaviour, MotionBehaviour> behaviours = [];
    private LayerPlayer[] layers = [];
    private AnimationController? playing;
    private AnimatorPose? pose;
    private bool isDriven;

    public AnimationController? Controller { get => controller == null ? null : controller; set => controller = value; }

    /// <summary>Factor on all clips and fades; 0 freezes them where they are.</summary>
    [Saved] public float Speed { get; set; } = 1;

    /// <summary>Lets clips with root motion carry the object, unless a component beside the animator takes that over.</summary>
    [Saved] public bool AppliesRootMotion { get; set; }

    /// <summary>Root motion of the last evaluation: the way in the world, the turn in the object's own axes.</summary>
    public Vector3 DeltaPosition { get; private set; }
    public Quaternion DeltaRotation { get; private set; } = Quaternion.Identity;

    /// <summary>Null for an index without a layer.</summary>
    public string? LayerName(int layer) => Layer(layer)?.Name;
    public MotionInfo Current(int layer = 0) => Layer(layer)?.Current ?? default;

    /// <summary>The target state of a running cross-fade; empty without one.</summary>
    public MotionInfo Next(int layer = 0) => Layer(layer)?.Next ?? default;
    public bool IsFading(int layer = 0) => Layer(layer) is { IsFading: true };

    /// <summary>
    /// Fades to a state in so many seconds and enters it at an offset in seconds. Also the state that plays is entered
    /// again. An unknown one changes nothing.
    /// </summary>
    public void CrossFade(int state, float seconds, int layer = 0, float offset = 0)
    {
        if (Layer(layer) is { } found && found.Find(state) is { } target) found.Ask(target, seconds, offset);
    }

    public void CrossFade(string state, float seconds, int layer = 0, float offset = 0) => CrossFade(Hash(state), seconds, layer, offset);

    /// <summary>Goes over to a state without a fade.</summary>
    public void Play(string state, int layer = 0) => CrossFade(Hash(state), 0, layer);

    public void Set(string parameter, bool value) => Set(Hash(parameter), value ? 1 : 0, false);
    public void Set(string parameter, int value) => Set(Hash(parameter), value, false);
    public void Set(string parameter, float value) => Set(Hash(parameter), value, false);

    /// <summary>Sets a parameter to true until a transition has used it.</summary>
    public void SetTrigger(string parameter) => Set(Hash(parameter), 1, true);

    /// <summary>
    /// The number that stands for a state's name: the same in every run, so that assets may hold it, and 0 only for "".
    /// </summary>
    public static int Hash(string name) => name == "" ? 0 : Hash(FirstHash, name) is var hash && hash != 0 ? hash : 1;

    /// <summary>The same for a state's name behind that of its layer, with a dot between them.</summary>
    public static int Hash(string layer, string state) => Hash(Hash(Hash(FirstHash, layer), "."), state);

    /// <summary>This animator's own behaviours of a class. The list is cleared first.</summary>
    public void GetBehaviours<T>(List<T> found) where T : MotionBehaviour
    {
        found.Clear();
        FollowController();
        foreach (var own in behaviours.Values)
            if (own is T wanted) found.Add(wanted);
    }

    /// <summary>Advances the animation by some seconds of game time and applies the pose now.</summary>
    public void Evaluate(float seconds)
    {
        var players = Layers;
        // Without a controller the objects stay where a timeline has left them.
        if (isDriven || pose is null || players.Length == 0) return;
        seconds *= Speed;
        foreach (var player in players) player.Advance(seconds);

        var result = Scratch(out var first, out var second);
        foreach (var player in players) player.Cover(pose, result, first, second);
        bool travels = players[0].HasRootMotion;
        pose.Write(result, withRoot: !travels);
        if (travels) Travel(players[0]);
        for (int i = 0; i < players.Length && !Gone; i++) players[i].CallOut();
    }

    /// <summary>Shows clips from outside in place of the controller's, until <see cref="HandBack"/>.</summary>
    internal void Show(ReadOnlySpan<WeightedClip> clips, Vector3 offset)
    {
        isDriven = true;
        pose ??= new AnimatorPose(Transform);
        foreach (var share in clips) pose.PlacesOf(share.Clip);
        var result = Scratch(out var first, out _);
        float total = 0;
        foreach (var share in clips)
        {
            if (share.Weight <= 0) continue;
            result.CopyTo(first);
            share.Clip.Sample(share.Seconds, pose.PlacesOf(share.Clip), first);
            pose.MoveRoot(first, offset, share.Clip);
            total += share.Weight;
            pose.Mix(result, first, share.Weight / Math.Max(total, 1));
        }
        pose.Write(result, withRoot: true);
    }

    /// <summary>Hands the objects back to the controller; without one they stay as they were shown last.</summary>
    internal void HandBack() => isDriven = false;

    internal static void Frame()
    {
        for (int i = 0; i < enabled.Count; i++) LifeCycle.Guard(enabled[i], static animator => ((Animator)animator).Evaluate(Time.Delta));
    }

    protected internal override void OnEnabled() => enabled.Add(this);

    protected internal override void OnDisabled()
    {
        enabled.Remove(this);
        if (Owner.Active) return;
        // Reset now, not at the next activation, so that requests made while inactive count.
        foreach (var player in layers) player.Begin();
    }

    /// <summary>The clip of a state with overrides, its objects found.</summary>
    internal AnimationClip? Bind(MotionState state)
    {
        var clip = playing!.ClipOf(state);
        if (clip is not null) pose!.PlacesOf(clip);
        if (state.Variant is { } variant && variant != null) pose!.PlacesOf(variant);
        return clip;
    }

    internal float VariantShare(MotionState? state) => state?.Variant is null ? 0 : Get(state.ShareHash);

    internal bool Holds(MotionCondition[] conditions)
    {
        foreach (ref var condition in conditions.AsSpan())
        {
            float value = Get(condition.Hash);
            bool holds = condition.Test switch
            {
                ParameterTest.IsTrue => value != 0,
                ParameterTest.IsFalse => value == 0,
                ParameterTest.Above => value > condition.Value,
                ParameterTest.Below => value < condition.Value,
                _ => value == condition.Value,
            };
            if (!holds) return false;
        }
        return true;
    }

    internal void UseTriggers(MotionCondition[] conditions)
    {
        foreach (ref var condition in conditions.AsSpan())
        {
            int index = Find(condition.Hash);
            if (index >= 0 && parameters[index].IsTrigger) parameters.RemoveAt(index);
        }
    }

    internal void CallBehaviours(MotionState state, bool enters, in MotionInfo info, int layer)
    {
        foreach (var behaviour in state.Behaviours)
        {
            if (!behaviours.TryGetValue(behaviour, out var own)) continue;
            if (enters) own.OnMotionStateEnter(this, info, layer);
            else own.OnMotionStateUpdate(this, info, layer);
        }
    }

    private LayerPlayer[] Layers
    {
        get
        {
            FollowController();
            return layers;
        }
    }

    private LayerPlayer? Layer(int index) => (uint)index < (uint)Layers.Length ? layers[index] : null;

    /// <summary>Creates new layers and behaviours if the controller has changed.</summary>
    private void FollowController()
    {
        if (ReferenceEquals(playing, controller)) return;
        playing = controller;
        behaviours.Clear();
        layers = [];
        if (playing == null) return;
        pose ??= new AnimatorPose(Transform);
        layers = new LayerPlayer[playing.Layers.Length];
        for (int i = 0; i < layers.Length; i++)
        {
            layers[i] = new LayerPlayer(this, playing.Layers[i], i);
            layers[i].Begin();
            foreach (var state in playing.Layers[i].States)
                foreach (var behaviour in state.Behaviours)
                    if (behaviour != null) behaviours[behaviour] = Copy(behaviour);
        }
    }

    private void Travel(LayerPlayer player)
    {
        var (way, turn) = player.Travelled();
        DeltaPosition = Transform.DirectionToWorld(way * Transform.WorldScale);
        DeltaRotation = turn;
        bool taken = false;
        for (int i = 0; i < Owner.ComponentCount; i++)
        {
            var component = Owner.ComponentAt(i);
            if (!component.Hooks.RootMotion || !component.Running) continue;
            taken = true;
            LifeCycle.Guard(component, static c => c.OnRootMotion());
        }
        if (taken || !AppliesRootMotion) return;
        Transform.Position += DeltaPosition;
        Transform.Rotation = Quaternion.Normalize(Transform.Rotation * turn);
    }

    /// <summary>
    /// Room for three poses; the first is filled with the pose at rest. Animators are evaluated one by one, so they share it.
    /// </summary>
    private Span<Vector4> Scratch(out Span<Vector4> first, out Span<Vector4> second)
    {
        int count = pose!.Count;
        if (scratch.Length < count * 3) scratch = new Vector4[count * 6];
        var result = scratch.AsSpan(0, count);
        first = scratch.AsSpan(count, count);
        second = scratch.AsSpan(count * 2, count);
        pose.TakeRest(result);
        return result;
    }

    private static int Hash(int hash, string text)
    {
        foreach (char c in text) hash = (hash ^ c) * 16777619;
        return hash;
    }

    private int Find(int parameter)
    {
        for (int i = 0; i < parameters.Count; i++)
            if (parameters[i].Name == parameter) return i;
        return -1;
    }

    private float Get(int parameter) => Find(parameter) is >= 0 and var index ? parameters[index].Value : 0;

    private void Set(int parameter, float value, bool isTrigger)
    {
        int index = Find(parameter);
        if (index < 0) parameters.Add((parameter, value, isTrigger));
        else parameters[index] = (parameter, value, isTrigger);
    }
}
