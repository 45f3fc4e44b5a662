namespace Game;

// Who stops beside a campfire or a still reads how long it takes until there is food, and that it is there.
public partial class InGameTop
{
    /// <summary>The food that a source has made lies within this distance.</summary>
    private const float sourceReach = 3;

    // Who runs past has stood there for less than this many seconds.
    private const float stopTime = 0.6f;

    private int sourceKey; // its gimmick; 0 while he stands at none
    private FacilityContainer.Access source;
    private Vector3 stoodAt;
    private float stoodSince;
    private bool hasStopped;
    private int shownWait = -1;

    /// <summary>False for gimmicks that make no food.</summary>
    private bool StandAtSource(int gimmickKey)
    {
        var facility = FacilityContainer.instance.Get(GimmickContainer.instance.Get(gimmickKey).breakFacilityId);
        if (facility is not { isValid: true, elapsedTime: > 0 }) return false;
        (sourceKey, source, hasStopped) = (gimmickKey, facility, false);
        return true;
    }

    private bool LeaveSource(int gimmickKey)
    {
        if (gimmickKey != sourceKey) return false;
        sourceKey = 0;
        return true;
    }

    private void UpdateSource()
    {
        int wait = GetWait();
        if (wait == shownWait) return;
        if (wait < 0) gimmickMessageCloseTween.PlayTweens();
        else if (shownWait < 0) gimmickMessageOpenTween.PlayTweens();
        shownWait = wait;
        if (wait >= 0)
            txt_GimmickMessage.Content = wait == 0 ? StringContainer.GetText("GimmickNotifyMessage", sourceKey)
                : GetString("FoodComes", ItemContainer.instance.Get(source.elapsedItemid).name, $"{wait}");
    }

    /// <summary>In seconds: 0 when the food is there, -1 for a player who doesn't stand at a source, or has other worries.</summary>
    private int GetWait()
    {
        if (sourceKey == 0 || shownLying != Lying.None || self.isDead || InGameManager.instance.questProgress != QuestProgress.Raft) return -1;
        if (self.chara._position != stoodAt) (stoodAt, stoodSince) = (self.chara._position, Time.Now);
        hasStopped |= Time.Now - stoodSince > stopTime;
        if (!hasStopped) return -1;
        var food = ItemManager.instance.GetFieldItems().list;
        for (int i = 0; i < food.count; i++)
            if (food.datas[i].value is var item && item.itemID == source.elapsedItemid && Vector3.Distance(item.Transform.Position, self.chara._position) < sourceReach) return 0;
        return source.elapsedTime - (Limits.MatchLength - ingametopRemainTime) % source.elapsedTime;
    }
}
