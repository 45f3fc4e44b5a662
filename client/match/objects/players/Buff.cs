namespace Game;

/// <summary>A state that the server has given a player for a while, with its visible effect, which fades towards the end.</summary>
public class Buff : PoolableObject<Buff>
{
    public readonly FieldMsgPackGen.BuffInfo info = new();

    /// <summary>Null without an effect, and once it has ended.</summary>
    public EffectCtrl fx, fx2;

    /// <summary>Seconds; 0 or less: until the server takes it away.</summary>
    public float duration;

    private readonly Action<EffectCtrl> onEnd;

    public Buff() => onEnd = Forget;

    /// <summary>Seconds on the server's clock.</summary>
    public double endTime => info.end_time;

    public void Initialize(FieldMsgPackGen.BuffInfo info, float duration)
    {
        this.info.buffid = info.buffid;
        this.info.uniqid = info.uniqid;
        this.info.end_time = info.end_time;
        this.duration = duration;
    }

    /// <summary>Shows the buff on a character. An effect that shrinks away at its end does so when the buff ends.</summary>
    public void InitializeFx(PlayerObject character)
    {
        var row = BuffContainer.instance.Get(info.buffid);
        if (!row.isValid || !row.is_show_fx) return;
        fx = CreateFx(character, row.param1_type(0));
        fx2 = CreateFx(character, row.param1_type(1));
        if (character.isStealth) ShowEffect(false);
    }

    public bool IsExpired() => duration > 0 && endTime < SVTime.GetNowTime();

    public void Update()
    {
        if (duration <= 0) return;
        float rate = float.Max((float)(endTime - SVTime.GetNowTime()) / duration, 0);
        Thin(fx, rate);
        Thin(fx2, rate);
    }

    public void ShowEffect(bool show)
    {
        Show(fx, show);
        Show(fx2, show);
    }

    protected override void OnPool()
    {
        End(fx);
        End(fx2);
        fx = fx2 = null;
        info.buffid = info.uniqid = 0;
        info.end_time = 0;
    }

    // Effects are pooled: one that has ended by itself will be used elsewhere.
    private void Forget(EffectCtrl ended)
    {
        if (ReferenceEquals(fx, ended)) fx = null;
        if (ReferenceEquals(fx2, ended)) fx2 = null;
    }

    private EffectCtrl CreateFx(PlayerObject character, BuffParamType type)
    {
        var settings = InGameSettingsManager.instance.playerObject.buffFxSettings;
        if (type == BuffParamType.None || (uint)type >= settings.Length) return null;
        var setting = settings[(int)type];
        var effect = character.CreateEffect(setting.name, setting.color, null);
        if (effect == null) return null;
        effect.OnEnd = onEnd;
        if (!setting.haveSizeDownTween || duration <= 0) return effect;
        float left = float.Min((float)(endTime - SVTime.GetNowTime()), duration); // less when it has begun before this client was there
        foreach (var tween in effect.tweens)
        {
            tween.tween.delay = float.Max(left - tween.tween.duration, 0);
            tween.Enabled = true;
            tween.Play();
        }
        return effect;
    }

    private static void Thin(EffectCtrl effect, float rate)
    {
        if (effect == null) return;
        foreach (var particles in effect.particles) particles.LifetimeFactor = rate;
    }

    internal static void Show(EffectCtrl effect, bool show)
    {
        if (effect == null || effect.isPlaying == show) return;
        if (show)
        {
            effect.Enabled = true;
            effect.ResetPlay();
        }
        else
        {
            effect.Stop();
            effect.Enabled = false;
        }
    }

    private static void End(EffectCtrl effect)
    {
        if (effect == null) return;
        effect.OnEnd = null;
        foreach (var tween in effect.tweens)
        {
            tween.ResetTween();
            tween.Enabled = false;
        }
        Thin(effect, 1);
        if (effect.Enabled) effect.Stop();
        else
        {
            effect.Enabled = true;
            effect.Delete();
        }
    }
}
