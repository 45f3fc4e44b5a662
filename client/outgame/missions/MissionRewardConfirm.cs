namespace Game;

/// <summary>Tells in words what missions have just brought. An event with a negative id adds that some had expired.</summary>
public partial class MissionRewardConfirm : Page
{
    [Saved] public TextEx text;

    private bool isExpired;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        isExpired = ev is { id: < 0 };
        InitData();
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_RecvRewardMission);
        base.OnPageStart();
    }

    private void InitData()
    {
        if (MissionList.instance?.recvClearMissionReward is not { count: > 0 } rewards) return;
        string lines = "";
        foreach (var reward in rewards) lines += GameUtility.GetRewardName(reward.type, reward.id, reward.num) + "\n";
        text.Content = GetString("GetReward", isExpired ? lines + "\n" + GetString("MissionExpired") : lines);
    }
}
