namespace Game;

/// <summary>A short message over a player's head.</summary>
public interface IStamp
{
    int senderId { get; }
    int stampId { get; }

    /// <summary>The player whom the stamp names; 0 for nobody.</summary>
    int targetId { get; }

    int iconId { get; }
    IStampObject stampObject { get; set; }
    float displayTime { get; }
    string displayText { get; }
}

/// <summary>The stamps on the screen; each sender has one at most.</summary>
public interface IStampManager
{
    bool enable { get; set; }
    bool AddStamp(int senderId, IStamp stamp);
    void RemoveStamp(int senderId);
    IStampEventReceiver stampEventReceiver { get; set; }
    IStampManagerEventReceiver managerEventReceiver { get; set; }

    /// <summary>Somebody names this player right now.</summary>
    bool IsShowNameStamp(int userId);
}

public interface IStampDictionary
{
    IStamp GetStamp(int senderId);
    bool TryGetStamp(int senderId, out IStamp stamp);
}

public interface IStampEventReceiver
{
    void OnAddStamp(int senderId, IStamp stamp);
    void OnRemoveStamp(int senderId, IStamp stamp);
}

public interface IStampManagerEventReceiver
{
    void OnStampEnabled();
    void OnStampDisabled();
}

/// <summary>Shows one stamp.</summary>
public interface IStampObject
{
    void Initialize(IStamp stamp, AssetLoader loader, string buttonEventName, int buttonEventId);
    SceneObject sceneObject { get; }
    void Show();
    void Hide();
}

public interface IStampScreen
{
    UITransform rectTransform { get; }
    void Open();
    void Close();
}
