namespace Engine;

public enum DirectorWrap { Hold, Loop, None }

/// <summary>What a track of a timeline acts on.</summary>
public partial record struct TrackBinding
{
    [Saved] public TimelineTrack? Track;
    [Saved] public EngineObject? Target;
}

/// <summary>
/// Plays a timeline. Its tracks are set up when it begins to play or is first evaluated: until then the asset and the
/// bindings may be changed.
/// </summary>
public sealed partial class Director : Component
{
    private static List<Director> enabled = [];

    [Saved] private TimelineAsset? asset;
    [Saved] private List<TrackBinding> bindings = [];

    private readonly Dictionary<string, EngineObject> references = [];
    private readonly List<TrackPlayer> players = [];
    private readonly List<(Marker Marker, TimelineTrack Track)> due = [];
    private double time, told;
    private bool isSetUp, isUnderWay, isFresh;

    /// <summary>Raised inside <see cref="Play"/>.</summary>
    public event Action<Director>? Played;

    /// <summary>
    /// Raised inside <see cref="Stop"/>, at the end unless the wrap mode says otherwise, and when the object goes.
    /// </summary>
    public event Action<Director>? Stopped;

    public TimelineAsset? Asset
    {
        get => asset == null ? null : asset;
        set
        {
            if (ReferenceEquals(asset, value)) return;
            Stop();
            asset = value;
        }
    }

    [Saved] public DirectorWrap Wrap { get; set; }
    [Saved] public bool PlaysWhenEnabled { get; set; }
    public double Duration => Asset?.Duration ?? 0;
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds. A new value shows with the next evaluation, which also reports the markers in between.</summary>
    public double Time { get => time; set => time = Math.Clamp(value, 0, Duration); }

    /// <summary>Binds a track to a scene object, a transform or a component; null leaves it without effect.</summary>
    public void SetBinding(TimelineTrack track, EngineObject? target)
    {
        bindings.RemoveAll(binding => binding.Track == track);
        if (target != null) bindings.Add(new TrackBinding { Track = track, Target = target });
    }

    public EngineObject? GetBinding(TimelineTrack track)
    {
        foreach (var binding in bindings)
            if (binding.Track == track) return binding.Target == null ? null : binding.Target;
        return null;
    }

    /// <summary>Names an object of the scene for the clips, which can't refer to it themselves.</summary>
    public void SetReference(string name, EngineObject target) => references[name] = target;

    public EngineObject? GetReference(string name) => references.TryGetValue(name, out var target) && target != null ? target : null;

    /// <summary>Goes on from where it is; from the start after a stop. The first frame shows the picture it stands at.</summary>
    public void Play()
    {
        if (Asset is null || IsPlaying || !ActiveAndEnabled) return;
        SetUp();
        IsPlaying = isUnderWay = isFresh = true;
        foreach (var player in players) player.Begin();
        Played?.Invoke(this);
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Ends a play that was begun, also one that is paused, and goes back to the start.</summary>
    public void Stop()
    {
        bool tell = isUnderWay;
        IsPlaying = isUnderWay = false;
        if (isSetUp)
        {
            isSetUp = false;
            foreach (var player in players) player.End();
            players.Clear();
        }
        time = told = 0;
        if (tell) Stopped?.Invoke(this);
    }

    /// <summary>Shows the moment that <see cref="Time"/> stands at.</summary>
    public void Evaluate()
    {
        if (Asset is null) return;
        SetUp();
        foreach (var player in players) player.Prepare((float)time, (float)Duration);
        foreach (var player in players) player.Mix(this);
        Tell();
    }

    internal static void Frame()
    {
        for (int i = enabled.Count - 1; i >= 0; i--)
            if (i < enabled.Count && enabled[i].IsPlaying) LifeCycle.Guard(enabled[i], static director => ((Director)director).Advance());
    }

    protected internal override void OnEnabled()
    {
        enabled.Add(this);
        if (PlaysWhenEnabled) Play();
    }

    protected internal override void OnDisabled()
    {
        enabled.Remove(this);
        Stop();
    }

    private void SetUp()
    {
        if (isSetUp) return;
        isSetUp = true;
        // Includes markers at time 0.
        told = -1;
        foreach (var track in asset!.Tracks)
            if (track != null) players.Add(new TrackPlayer(this, track));
    }

    private void Advance()
    {
        double end = Duration;
        if (!isFresh) time += Engine.Time.Delta;
        isFresh = false;
        if (time < end)
        {
            Evaluate();
            return;
        }
        double beyond = time - end;
        time = end;
        Evaluate();
        // A listener may have stopped the director or changed its time.
        if (!IsPlaying || time != end) return;
        switch (Wrap)
        {
            case DirectorWrap.None: Stop(); break;
            case DirectorWrap.Loop when end > 0:
                time = beyond % end;
                told = -1;
                Evaluate();
                break;
        }
    }

    /// <summary>Notifies the targets of all markers since the last evaluation, earliest first.</summary>
    private void Tell()
    {
        if (time > told)
        {
            foreach (var player in players)
                foreach (var marker in player.Track.Markers)
                    if (marker != null && marker.Time > told && marker.Time <= time) due.Add((marker, player.Track));
        }
        told = time;
        if (due.Count == 0) return;
        due.Sort(static (a, b) => a.Marker.Time.CompareTo(b.Marker.Time));
        var telling = due.ToArray();
        due.Clear();
        foreach (var (marker, track) in telling)
        {
            switch (GetBinding(track))
            {
                case INotificationReceiver receiver: receiver.OnNotify(this, marker, null); break;
                case SceneObject owner: Tell(owner, marker); break;
                case Component component: Tell(component.Owner, marker); break;
            }
        }
    }

    private void Tell(SceneObject target, Marker marker)
    {
        for (int i = 0; i < target.ComponentCount; i++)
            if (target.ComponentAt(i) is INotificationReceiver receiver) receiver.OnNotify(this, marker, null);
    }
}
