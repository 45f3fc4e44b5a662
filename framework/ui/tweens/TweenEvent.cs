namespace Quoll;

/// <summary>
/// Something that happens at a moment of a tween group's run: a sound, as a rule. It fires once, or once in every pass of
/// a loop and on both ways of a ping-pong.
/// </summary>
public partial struct TweenEvent
{
    /// <summary>Gets the events that have no receiver of their own.</summary>
    public static IHandler handler = new BasicHandler();

    [Saved] public bool isActive;

    /// <summary>When it fires, in seconds of its clock.</summary>
    [Saved] public float eventTime;

    /// <summary>Where a ping-pong turns forward again.</summary>
    [Saved] public float loopTime;

    /// <summary>How long a pass takes. Without it, or with a later event time, the event fires once.</summary>
    [Saved] public float totalTime;

    [Saved] public Tween.AnimType animType;

    /// <summary>Runs on real time instead of the game's.</summary>
    [Saved] public bool realTime;

    [Saved] public Data data;

    public float speed;

    public TweenEvent(bool isActive, bool isPlay, object data, float eventTime, float speed)
    {
        this.isActive = isActive;
        this.data.data = data;
        this.eventTime = eventTime;
        this.speed = speed;
        isPlaying = isActive && isPlay;
    }

    public interface IHandler
    {
        void OnTweenEvent(in TweenEvent ev);
    }

    /// <summary>Empty when there is none.</summary>
    public readonly string name => data.strings is [{ } first, ..] ? first : "";

    public float nowTime { get; private set; }
    public bool isPlaying { get; private set; }
    public bool isExecuted { get; private set; }
    public bool isTurnback { get; private set; }

    public void Play() => isPlaying = isActive;

    public void Stop() => isPlaying = false;

    public void Reset()
    {
        nowTime = 0;
        isPlaying = isExecuted = isTurnback = false;
    }

    public void Update() => Update(realTime ? Time.UnscaledDelta : Time.Delta);

    public void Update(float dt)
    {
        if (!isPlaying || !isActive) return;
        if (animType == Tween.AnimType.Once || totalTime <= 0 || eventTime > totalTime) RunOnce(speed * dt);
        else RunCycles(speed * dt);
    }

    private void RunOnce(float step)
    {
        if (isExecuted) return;
        nowTime += step;
        if (nowTime < eventTime) return;
        isPlaying = false;
        Execute();
    }

    private void RunCycles(float step)
    {
        // A ping-pong without length would never end.
        float turn = loopTime < totalTime ? loopTime : 0;
        do
        {
            if (isTurnback)
            {
                nowTime -= step;
                if (!isExecuted && nowTime <= eventTime) Execute();
                if (nowTime > turn) return;
                step = turn - nowTime;
                nowTime = turn;
                isTurnback = false;
            }
            else
            {
                nowTime += step;
                if (!isExecuted && nowTime >= eventTime) Execute();
                if (nowTime < totalTime) return;
                step = nowTime - totalTime;
                isTurnback = animType == Tween.AnimType.PingPong;
                nowTime = isTurnback ? totalTime : 0;
            }
            isExecuted = false;
        }
        while (step > 0);
    }

    // Marked before the call, because the receiver may replay the events.
    private void Execute()
    {
        isExecuted = true;
        var receiver = EngineObject.Exists(data.handler) ? data.handler : handler;
        if (EngineObject.Exists(receiver)) receiver.OnTweenEvent(in this);
    }

    /// <summary>What an event carries to its receiver.</summary>
    public partial struct Data
    {
        /// <summary>The name, then whole numbers as text.</summary>
        [Saved] public string[] strings;

        /// <summary>The sound clip of a sound event comes first.</summary>
        [Saved] public EngineObject[] objects;

        /// <summary>Who plays the event.</summary>
        public object data;

        public IHandler handler;

        /// <summary>A number by its place after the name, which is 1 for the first.</summary>
        public readonly int GetInt(int index, int def) =>
            index >= 1 && index < strings?.Length && int.TryParse(strings[index], out int value) ? value : def;

        public readonly EngineObject GetObject(int index) => index < objects?.Length ? objects[index] : null;
    }
}
