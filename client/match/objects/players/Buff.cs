namespace Game;

/// <summary>A timed effect that the server has put on a player, with what shows it. The visible part thins out towards the end.</summary>
public class Buff : PoolableObject<Buff>
{
    public FieldMsgPackGen.BuffInfo info;
    public EffectCtrl fx;
    public EffectCtrl fx2;

    /// <summary>Seconds; 0 or less: until the server takes it away.</summary>
    public float duration;

    public DateTime endTime = DateTime.UnixEpoch;

    public void Initialize(FieldMsgPackGen.BuffInfo info, float duration) { }

    /// <summary>Starts what shrinks the effects, so that it ends with the buff.</summary>
    public void InitializeFx(FieldMsgPackGen.BuffInfo info, float duration) { }

    public bool IsExpired() => default;
    public void Update() { }
    public void ShowEffect(bool show) { }

    protected override void OnPool() { }
}
