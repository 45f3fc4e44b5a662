namespace Game;

/// <summary>Sits on an object of the stage. The compass points to it while the camera doesn't see it.</summary>
public partial class CompassChecker : Component
{
    /// <summary>Also the index of the mark's icon.</summary>
    public enum CompassType { Caution, BaseCamp, Treasure }

    [Flags]
    public enum PlayerTypeFlag { Drifters = 1, Psychopath = 2, ALL = 3 }

    [Saved] public CompassType compassType;
    [Saved] public PlayerTypeFlag showPlayerType = PlayerTypeFlag.ALL;

    /// <summary>The mark shows from the first progress on, and no more from the second.</summary>
    [Saved] public QuestProgress _showProgressMore = QuestProgress.Raft, _hideProgressMore = QuestProgress.Escape;

    /// <summary>The mark disappears together with the object.</summary>
    [Saved] public bool isHideOnDisable;

    // Seen in this picture, and in the one before
    private bool _isRenderNow = true, _isRenderOld = true;

    public CompassInfo compassInfo { get; private set; }

    public bool isRender => _isRenderNow || _isRenderOld;

    public void UpdateCompassInfo() => compassInfo.isOn = !isRender;

    public void ChangeState()
    {
        if (!InGameManager.isValid || compassInfo is null) return;
        UpdateCompassInfo();
        InGameManager.instance.OnChangeStateCompassChecker(Id, compassInfo);
    }

    protected override void OnStart() => compassInfo = new CompassInfo
    {
        instanceID = Id, type = compassType, transform = Transform, showPlayerTypeFlag = showPlayerType,
        showProgressMore = _showProgressMore, hideProgressMore = _hideProgressMore,
    };

    protected override void OnBeforeRender(Camera camera)
    {
        if (camera.Owner.Tag == "MainCamera") OnSeen();
    }

    protected override void OnFrame()
    {
        // Between two pictures nothing comes into sight or leaves it.
        if (!Runtime.IsFrameDrawn) return;
        bool wasSeen = _isRenderOld;
        (_isRenderOld, _isRenderNow) = (_isRenderNow, false);
        if (wasSeen && !_isRenderOld) ChangeState();
    }

    protected override void OnDisabled()
    {
        if (isHideOnDisable && InGameManager.instance?.questProgress <= QuestProgress.StandbyEscape) OnSeen();
    }

    private void OnSeen()
    {
        bool isNew = !isRender;
        _isRenderNow = true;
        if (isNew) ChangeState();
    }

    public class CompassInfo
    {
        public int instanceID;
        public CompassType type;
        public Transform transform;

        /// <summary>True while the object is out of sight, so that the mark may show.</summary>
        public bool isOn;

        public PlayerTypeFlag showPlayerTypeFlag;
        public QuestProgress showProgressMore;
        public QuestProgress hideProgressMore = QuestProgress.Escape;
    }
}
