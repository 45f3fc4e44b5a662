namespace Game;

/// <summary>
/// Calls a player who is still ashore, right before his eyes: so many seconds are left, and there lies the raft. Who works or fights doesn't
/// look up at the notices.
/// </summary>
public partial class RaftCall : Component
{
    /// <summary>It shows in the first and in the last seconds of the count. In between it would be in the way.</summary>
    private const int firstSeconds = 3, lastSeconds = 5;

    [Saved] public TextEx txt_Seconds;
    [Saved] public TweenGroup tick;

    /// <summary>Points to the raft.</summary>
    [Saved] public Transform arrow;

    private int lastOfFirst;

    public static bool isPlayerAshore => PlayerManager.isValid && PlayerManager.instance.selfPlayer is { isDead: false, isAboard: false } player && player.chara != null;

    /// <param name="seconds">Until the raft sails; -1 while it waits.</param>
    /// <param name="isFirst">The count begins.</param>
    public void Count(int seconds, bool isFirst)
    {
        if (isFirst) lastOfFirst = seconds - firstSeconds + 1;
        Owner.ActiveSelf = seconds > 0 && (seconds >= lastOfFirst || seconds <= lastSeconds);
        if (!Owner.ActiveSelf) return;
        txt_Seconds.Content = seconds.ToString();
        tick.PlayTweens();
        Point();
    }

    protected override void OnFrame()
    {
        if (isPlayerAshore) Point();
        else Owner.ActiveSelf = false;
    }

    private void Point()
    {
        var raft = FacilityManager.instance.GetFacilityObject(FacilityType.Raft);
        arrow.Owner.ActiveSelf = raft != null;
        if (arrow.Owner.ActiveSelf)
        {
            var way = raft.Transform.Position - PlayerManager.instance.selfPlayer.chara._position;
            arrow.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Z, way.X)));
        }
    }
}
