namespace Quoll;

/// <summary>
/// Moves a value from a start to an end: after a delay, once or repeatedly, along a curve if it has one. Its owner
/// updates it every frame and reads <see cref="value"/>.
/// </summary>
public partial class Tween
{
    public enum AnimType
    {
        Once,
        Loop,
        PingPong,
    }

    /// <summary>How the value is computed. The tens digit tells the number of its components.</summary>
    public enum ValueType
    {
        None = 0,
        Float = 1010,
        Vector2 = 1020,
        Vector3 = 1030,
        Vector4 = 1040,

        /// <summary>Between two rotations, along the shorter arc.</summary>
        Quaternion = 2010,

        /// <summary>Between two rotations that are given as Euler angles. The value is a quaternion.</summary>
        EulerAnglesSlerp = 2020,

        /// <summary>Angles in degrees, the shorter way round.</summary>
        Angle1 = 3010,
        Angle2 = 3020,
        Angle3 = 3030,

        /// <summary>Clamped to 0 and 1, even if the curve overshoots.</summary>
        Clamp01_1 = 4010,
        Clamp01_2 = 4020,
        Clamp01_3 = 4030,
        Clamp01_4 = 4040,

        /// <summary>A ramp of four colours. "from" holds them, packed as bytes in its components; "to" holds their times.</summary>
        FourKeyColor32 = 5010,
    }

    /// <summary>The tween whose callback is running.</summary>
    public static Tween current;

    /// <summary>The tween pauses while this is false.</summary>
    [Saved] public bool active = true;

    [Saved] public Float4 from, to;
    [Saved] public float duration = 1;
    [Saved] public float delay;
    [Saved] public AnimType animType;

    /// <summary>Ignored if it has fewer than two keys. Tweens share their curves: don't change one.</summary>
    [Saved] public Curve animationCurve;

    /// <summary>Runs on real time instead of the game's.</summary>
    [Saved] public bool realTime;

    /// <summary>Called after every new value.</summary>
    public Action onUpdate;

    /// <summary>Called at the end of a tween that runs once. The callback may play it again.</summary>
    public Action onComplete;

    [NotSaved] public Float4 value;
    public float speed = 1;

    /// <summary>Seconds since the beginning of the delay.</summary>
    public float time;

    public bool isPlayingFlag, isForwardFlag = true;

    [Saved] private ValueType _valueType;

    public Tween() { }

    public Tween(ValueType valueType) => _valueType = valueType;

    /// <summary>Plays at once.</summary>
    public Tween(ValueType valueType, Float4 from, Float4 to, float duration, float delay) : this(valueType) =>
        Play(from, to, duration, delay);

    public Tween(Tween src) => CopyParams(src);

    public bool isPlaying => isPlayingFlag;
    public bool isForward => isForwardFlag;
    public bool isDelayTime => time < delay;

    /// <summary>Setting another type stops the tween and rewinds it.</summary>
    public ValueType valueType
    {
        get => _valueType;
        set
        {
            if (value == _valueType) return;
            _valueType = value;
            Rewind();
        }
    }

    /// <summary>Copies the settings, but neither the callbacks nor the progress.</summary>
    public virtual void CopyParams(Tween src)
    {
        valueType = src.valueType;
        active = src.active;
        from = src.from;
        to = src.to;
        duration = src.duration;
        delay = src.delay;
        animType = src.animType;
        animationCurve = src.animationCurve;
        realTime = src.realTime;
    }

    public virtual void Play()
    {
        Rewind();
        isPlayingFlag = true;
    }

    /// <summary>A curve or callback that is not given stays as it was.</summary>
    public virtual void Play(Float4 from, Float4 to, float duration, float delay, Curve curve = null,
        Action onComplete = null, Action onUpdate = null)
    {
        this.from = from;
        this.to = to;
        this.duration = duration;
        this.delay = delay;
        animationCurve = curve ?? animationCurve;
        this.onComplete = onComplete ?? this.onComplete;
        this.onUpdate = onUpdate ?? this.onUpdate;
        Play();
    }

    /// <summary>The value stays where it is.</summary>
    public virtual void Stop() => isPlayingFlag = false;

    /// <summary>Rewinds and applies the start value now; with isApplyDelayed even if there is a delay.</summary>
    public virtual void Reset(bool isApplyDelayed)
    {
        Rewind();
        ShowStart(isApplyDelayed);
    }

    /// <summary>Applies the start value now, without rewinding; with isApplyDelayed even if there is a delay.</summary>
    public void ShowStart(bool isApplyDelayed)
    {
        value = Start();
        float kept = delay;
        if (isApplyDelayed) delay = 0;
        var outer = current;
        current = this;
        try
        {
            OnValue();
        }
        finally
        {
            current = outer;
            delay = kept;
        }
    }

    public void Update() => Update(realTime ? Time.UnscaledDelta : Time.Delta);

    public void Update(float dt)
    {
        if (!isPlayingFlag || !active || _valueType == ValueType.None) return;
        if (duration <= 0)
        {
            isPlayingFlag = false;
            return;
        }
        float end = delay + duration;
        Advance(speed * dt, end);
        if (time < delay) return;

        float factor = (time - delay) / duration;
        if (animationCurve is { Keys.Length: > 1 }) factor = animationCurve.At(factor);
        Calculate(factor);

        var outer = current;
        current = this;
        try
        {
            OnValue();
            if (time != end || animType != AnimType.Once) return;
            isPlayingFlag = false;
            onComplete?.Invoke();
        }
        finally
        {
            current = outer;
        }
    }

    public void ClearReference() => onComplete = null;

    /// <summary>Called after each new value.</summary>
    protected virtual void OnValue() => onUpdate?.Invoke();

    private void Rewind()
    {
        value = Start();
        time = 0;
        isForwardFlag = true;
        isPlayingFlag = false;
    }

    // Two types store "from" in another form than their value: as Euler angles, and as packed colours.
    private Float4 Start() => _valueType switch
    {
        ValueType.EulerAnglesSlerp => Rotation3.Euler(from),
        ValueType.FourKeyColor32 => ColorOf(from.x),
        _ => from,
    };

    private void Advance(float step, float end)
    {
        // A tween reverses or restarts one update after it has reached its end, so that its end value is seen.
        if (animType != AnimType.Once)
        {
            if (!isForwardFlag && time <= delay)
            {
                isForwardFlag = true;
                time = delay;
            }
            else if (isForwardFlag && time >= end)
            {
                if (animType == AnimType.PingPong) isForwardFlag = false;
                else value = Start();
                time = animType == AnimType.PingPong ? end : delay;
            }
        }
        time = isForwardFlag ? float.Min(time + step, end) : float.Max(time - step, delay);
    }

    private void Calculate(float factor)
    {
        int components = (int)_valueType / 10 % 10;
        Vector4 start = from, end = to, line = start + (end - start) * factor;
        switch (_valueType)
        {
            case ValueType.Quaternion:
                value = Rotation3.Slerp(from, to, factor);
                break;
            case ValueType.EulerAnglesSlerp:
                value = Rotation3.Slerp(Rotation3.Euler(from), Rotation3.Euler(to), factor);
                break;
            case ValueType.FourKeyColor32:
                Ramp(factor);
                break;
            case >= ValueType.Clamp01_1:
                Set(Vector4.Clamp(line, Vector4.Zero, Vector4.One), components);
                break;
            case >= ValueType.Angle1:
                factor = float.Clamp(factor, 0, 1);
                Set(new Vector4(Angle(start.X, end.X, factor), Angle(start.Y, end.Y, factor), Angle(start.Z, end.Z, factor), 0), components);
                break;
            default:
                Set(line, components);
                break;
        }
    }

    // Components beyond those of the type keep their start value.
    private void Set(Vector4 all, int components)
    {
        value.x = all.X;
        if (components > 1) value.y = all.Y;
        if (components > 2) value.z = all.Z;
        if (components > 3) value.w = all.W;
    }

    private void Ramp(float factor)
    {
        if (factor < to.x) return;
        value = factor < to.y ? Between(from.x, from.y, to.x, to.y)
            : factor < to.z ? Between(from.y, from.z, to.y, to.z)
            : factor < to.w ? Between(from.z, from.w, to.z, to.w)
            : ColorOf(from.w);

        Color Between(float color, float next, float time, float nextTime) =>
            Color.Lerp(ColorOf(color), ColorOf(next), (factor - time) / (nextTime - time));
    }

    private static Color ColorOf(float bytes) => new Byte4(bytes).ToColor32();

    private static float Angle(float from, float to, float factor)
    {
        float difference = to - from;
        difference -= MathF.Floor(difference / 360) * 360;
        return from + (difference > 180 ? difference - 360 : difference) * factor;
    }
}
