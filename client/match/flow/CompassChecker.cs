namespace Game;

/// <summary>On an object of the stage that the compass points to while the camera doesn't see it.</summary>
public partial class CompassChecker : Component
{
    /// <summary>Also the index of the marker's icon.</summary>
    public enum CompassType { Caution, BaseCamp, Treasure }

    [Flags]
    public enum PlayerTypeFlag { Drifters = 1, Psychopath = 2, ALL = 3 }

    [Saved] public CompassType compassType;
    [Saved] public PlayerTypeFlag showPlayerType = PlayerTypeFlag.ALL;

    /// <summary>From which progress on, and before which, it shows.</summary>
    [Saved] public QuestProgress _showProgressMore = QuestProgress.Raft, _hideProgressMore = QuestProgress.Escape;

    /// <summary>The marker goes with the object.</summary>
    [Saved] public bool isHideOnDisable;

    public CompassInfo compassInfo { get; private set; }

    public bool isRender => default;

    public void InitCompassInfo() { }
    public void UpdateCompassInfo() { }
    public void ChangeState() { }

    public class CompassInfo
    {
        public int instanceID;
        public CompassType type;
        public Transform transform;

        /// <summary>Out of sight, so the marker may show.</summary>
        public bool isOn;

        public PlayerTypeFlag showPlayerTypeFlag;
        public QuestProgress showProgressMore;
        public QuestProgress hideProgressMore = QuestProgress.Escape;
    }
}
