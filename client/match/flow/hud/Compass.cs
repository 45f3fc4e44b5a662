namespace Game;

/// <summary>A mark at the edge of the screen, in the direction of something important out of sight.</summary>
public partial class Compass : Component
{
    /// <summary>The arrow of the mark.</summary>
    [Saved] public Image img_CompassDirection;

    /// <summary>One for each <see cref="CompassChecker.CompassType"/>.</summary>
    [Saved] public Image[] img_CompassIcons = [];

    [Saved] public UITransform recttrans;

    private CompassChecker.CompassInfo info;
    private bool isShow;

    public void UpdateInfo(CompassChecker.CompassInfo info)
    {
        this.info = info;
        // Of marks that would cover each other, the first one shows.
        if (info.type == CompassChecker.CompassType.BaseCamp) Transform.SetAsFirst();
        for (int i = 0; i < img_CompassIcons.Length; i++) img_CompassIcons[i].Enabled = i == (int)info.type;
        if (info.isOn && UpdateUI()) Show();
        else Hide();
    }

    /// <summary>Moves the mark to its place for this frame. False when there is nothing to show.</summary>
    public bool UpdateUI()
    {
        var watched = InGameTop.watched;
        if (!IsWanted() || info.transform == null || watched == null) return false;
        var way = info.transform.Position - watched._position;
        float longest = float.Max(float.Abs(way.X), float.Abs(way.Z));
        if (longest == 0) return false;
        // On the border of the area. The camera always looks along z.
        var place = (new Vector2(way.X, way.Z) / longest + Vector2.One) / 2;
        recttrans.AnchorMin = recttrans.AnchorMax = recttrans.Pivot = place;
        recttrans.AnchoredPosition = Vector2.Zero;
        img_CompassDirection.Transform.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Z, way.X)));
        return true;
    }

    public void Show()
    {
        isShow = true;
        Owner.ActiveSelf = true;
    }

    public void Hide()
    {
        isShow = false;
        Owner.ActiveSelf = false;
    }

    protected override void OnCreate() => Hide();

    protected override void OnFrame()
    {
        if (isShow && !UpdateUI()) Hide();
    }

    /// <summary>Fog and the like take the compass from the players.</summary>
    private bool IsWanted()
    {
        var match = InGameManager.instance;
        return match != null && PlayerManager.isValid && match.questProgress <= QuestProgress.StandbyEscape
            && match.questProgress >= info.showProgressMore && match.questProgress < info.hideProgressMore
            && !(match.globalEventData is { noticeType: GlobalEventNoticeType.Occur } weather && weather.IsIncludeParam(GlobalEventParameterType.OffCompass));
    }
}
