namespace Game;

/// <summary>A mark at the edge of the screen, in the direction of something important out of sight.</summary>
public partial class Compass : Component
{
    /// <summary>The arrow of the mark.</summary>
    [Saved] public Image img_CompassDirection;

    /// <summary>One for each <see cref="CompassChecker.CompassType"/>.</summary>
    [Saved] public Image[] img_CompassIcons = [];

    [Saved] public UITransform recttrans;
    [Saved] public CanvasGroup group;

    /// <summary>
    /// The upper left end of the buttons in the lower right corner, as parts of the area. Marks keep beside them.
    /// </summary>
    [Saved] public Vector2 controls = new(1, 0);

    /// <summary>On an upright part of the edge.</summary>
    public bool isOnSide => recttrans.AnchorMin.X is 0 or 1 || recttrans.AnchorMin.X == controls.X;

    // A mark fades where it would cover a player, a chest or a thing nearby. The way to the raft and to shelter stays faintly visible.
    private const float faint = 0.3f;

    private bool isUrgent => info.type is CompassChecker.CompassType.BaseCamp or CompassChecker.CompassType.Refuge;

    /// <summary>In weather such as fog nobody knows the way.</summary>
    public static bool isHidden =>
        InGameManager.instance.globalEventData is { noticeType: GlobalEventNoticeType.Occur } weather && weather.IsIncludeParam(GlobalEventParameterType.OffCompass);

    private CompassChecker.CompassInfo info;
    private bool isShow;

    private MoveFloat alpha = new(1, 1, 6);

    /// <summary>Turns an arrow that points to the right. The camera always looks along z.</summary>
    public static void Turn(Transform arrow, Vector3 way) => arrow.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Z, way.X)));

    public void UpdateInfo(CompassChecker.CompassInfo info)
    {
        this.info = info;
        for (int i = 0; i < img_CompassIcons.Length; i++) img_CompassIcons[i].Enabled = i == (int)info.type;
        if (info.type == CompassChecker.CompassType.BaseCamp) Transform.SetAsLast(); // nothing covers the way to the raft
        if (info.isOn && UpdateUI()) Show();
        else Hide();
    }

    /// <summary>Moves the mark to its place for this frame. False when there is nothing to show.</summary>
    public bool UpdateUI()
    {
        if (!IsWanted() || info.transform == null || PlayerManager.instance.selfPlayer is not { } player || player.chara == null) return false;
        // A ghost may be looking at somebody else.
        var seen = InGameTop.current != null && InGameTop.current.cameraController != null ? InGameTop.current.cameraController.target : null;
        var way = info.transform.Position - (seen != null ? seen : player.chara)._position;
        float longest = float.Max(float.Abs(way.X), float.Abs(way.Z));
        if (longest == 0) return false;
        // On the border of the area. The camera always looks along z.
        var place = (new Vector2(way.X, way.Z) / longest + Vector2.One) / 2;
        if (place.X > controls.X && place.Y < controls.Y) place = place.X < 1 ? place with { X = controls.X } : place with { Y = controls.Y };
        recttrans.AnchorMin = recttrans.AnchorMax = recttrans.Pivot = place;
        recttrans.AnchoredPosition = Vector2.Zero;
        Turn(img_CompassDirection.Transform, way);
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

    protected override void OnLateFrame()
    {
        alpha.target = HudPlate.IsOver(recttrans) ? 0 : !SignCrowd.IsOverNear(recttrans) ? 1 : isUrgent ? faint : 0;
        if (alpha.isMoving) group.Alpha = alpha.Update(Time.UnscaledDelta);
    }

    /// <summary>Of those who watch, only the raft still concerns anybody.</summary>
    private bool IsWanted()
    {
        var match = InGameManager.instance;
        return match != null && PlayerManager.isValid && match.questProgress <= QuestProgress.StandbyEscape
            && match.questProgress >= info.showProgressMore && match.questProgress < info.hideProgressMore
            && (info.type == CompassChecker.CompassType.BaseCamp || PlayerManager.instance.selfPlayer is { isDead: false, isAboard: false })
            && !isHidden;
    }
}
