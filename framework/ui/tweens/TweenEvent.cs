namespace Quoll;

/// <summary>
/// Something that happens at a set time while a tween group plays, mostly a sound. It fires once, or once in every pass of
/// a loop and on both ways of a ping-pong.
/// </summary>
public partial struct TweenEvent
{
    /// <summary>Receives the events that have no handler of their own.</summary>
    public static IHandler handler = new BasicHandler();

    [Saved] public bool isActive;

    /// <summary>The second at which it fires.</summary>
    [Saved] public float eventTime;

    /// <summary>The second at which a ping-pong that runs back turns forward again.</summary>
    [Saved] public float loopTime;

    /// <summary>The length of a pass in seconds. If it is 0 or before the event time, the event fires only once.</summary>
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

    /// <summary>The first of the strings; empty if there is none.</summary>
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
        // If both turning points were the same, the loop below would never end.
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

    // isExecuted is set before the call, because the receiver may replay the events.
    private void Execute()
    {
        isExecuted = true;
        var receiver = EngineObject.Exists(data.handler) ? data.handler : handler;
        if (EngineObject.Exists(receiver)) receiver.OnTweenEvent(in this);
    }

    /// <summary>What an event tells its receiver.</summary>
    public partial struct Data
    {
        /// <summary>The event's name, followed by its numbers.</summary>
        [Saved] public string[] strings;

        /// <summary>In a sound event the first one is the clip.</summary>
        [Saved] public EngineObject[] objects;

        /// <summary>The component that plays the event.</summary>
        public object data;

        public IHandler handler;

        /// <summary>The number at an index of <see cref="strings"/>, where the name is 0.</summary>
        public readonly int GetInt(int index, int def) =>
            index >= 1 && index < strings?.Length && int.TryParse(strings[index], out int value) ? value : def;

        public readonly EngineObject GetObject(int index) => index < objects?.Length ? objects[index] : null;
    }
}
