namespace Game;

/// <summary>A stamp in its bubble over a player, or as a button of the HUD.</summary>
public partial class StampObject : Component, IStampObject
{
    private const int HALF_LENGTH = 4;

    [Saved] public CanvasGroup group;
    [Saved] public SplitAlphaImage icon;
    [Saved] public TextEx text;
    [Saved] public TweenGroup popTween, depopTween;
    [Saved] public ButtonEx btn;

    /// <summary>The part that shows and hides; null for the whole object.</summary>
    [Saved] public SceneObject uiRoot;

    /// <summary>Shows that the stamp accuses somebody.</summary>
    [Saved] public SceneObject go_PsychopathIs;

    /// <summary>While it can't be used.</summary>
    [Saved] public Color offColor = Color.Black, offTextColor = new(0.5f, 0.5f, 0.5f);

    private float lifeTime;
    private bool hasLifeTime, removed;
    private int iconId = -1;
    private Color textColor = Color.White, plainColor;

    /// <summary>Null for a button.</summary>
    public IStamp stamp { get; private set; }

    public SceneObject sceneObject => Owner;

    /// <summary>A bubble that goes when its time is over.</summary>
    public void Initialize(IStamp stamp, AssetLoader loader, string buttonEventName, int buttonEventId)
    {
        this.stamp = stamp;
        (lifeTime, hasLifeTime) = (stamp.displayTime, true);
        iconId = -1; // it may have said something else before
        text.Color = plainColor;
        textColor = plainColor;
        depopTween.StopTweens();
        Fill(stamp.iconId, stamp.targetId, loader, buttonEventName, buttonEventId, stamp.displayText);
        popTween.PlayTweens();
    }

    /// <summary>A button that stays.</summary>
    public void Initialize(int iconId, int targetId, AssetLoader loader, string buttonEventName, int buttonEventId, string displayText)
    {
        stamp = null;
        (lifeTime, hasLifeTime) = (-1, false);
        Fill(iconId, targetId, loader, buttonEventName, buttonEventId, displayText);
    }

    public void SetActive(bool isActive) => (uiRoot != null ? uiRoot : Owner).ActiveSelf = isActive;

    public void SetIconId(int iconId, AssetLoader loader)
    {
        if (iconId == this.iconId) return;
        this.iconId = iconId;
        Hide();
        TextureUtility.LoadStampIcon(loader, iconId, (sprite, id) =>
        {
            if (icon == null || id != this.iconId) return;
            icon.spriteData = sprite;
            Show();
            // A bubble has popped up unseen meanwhile.
            if (hasLifeTime) popTween.PlayTweens();
        });
    }

    /// <param name="targetId">Whom it names; 0 to show the text.</param>
    public void SetTargetId(int targetId, string displayText)
    {
        if (targetId == 0 || TutorialSetup.isValid) text.Content = CheckHalfFold(displayText);
        else if (RoomManager.instance.GetRoomMemberInfo(targetId) is { } member) text.Content = CheckHalfFold(member.name);
        else text.Content = TextIds.Somebody.text;
        // 0 is somebody's id in the tutorial.
        var player = targetId != 0 ? PlayerManager.instance?.GetPlayer(targetId) : null;
        go_PsychopathIs.ActiveSelf = player is not null;
        if (player is not null && player.chara != null) text.Color = textColor = player.chara.color;
    }

    public void Show() => group.Alpha = 1;
    public void Hide() => group.Alpha = 0;

    /// <summary>Any of these keeps the player from using it.</summary>
    public void UpdateUI(bool isInvalid, bool isWeakness, bool isDead, bool isAnger)
    {
        bool isOff = isInvalid || isWeakness || isDead || isAnger;
        btn.Interactable = !isDead; // a ghost has nothing more to say
        btn.Image.Color = isOff ? offColor : Color.White;
        text.Color = isOff ? offTextColor : textColor;
    }

    /// <summary>Breaks a long word after its fourth sign, or before that when the sign takes two characters.</summary>
    public static string CheckHalfFold(string text)
    {
        if (text is null || text.Length <= HALF_LENGTH || text.Contains('\n')) return text;
        return text.Insert(char.IsLowSurrogate(text[HALF_LENGTH]) ? HALF_LENGTH - 1 : HALF_LENGTH, "\n");
    }

    protected override void OnCreate() => textColor = plainColor = text.Color;

    protected override void OnFrame()
    {
        if (!hasLifeTime || removed) return;
        lifeTime -= Time.Delta;
        if (lifeTime >= 0) return;
        removed = true;
        depopTween.PlayTweens(() => StampScreenManager.instance.stampManager.RemoveStamp(stamp.senderId));
    }

    private void Fill(int iconId, int targetId, AssetLoader loader, string buttonEventName, int buttonEventId, string displayText)
    {
        removed = false;
        SetIconId(iconId, loader);
        SetTargetId(targetId, displayText);
        if (!string.IsNullOrEmpty(buttonEventName)) btn.clickEventName = buttonEventName;
        if (buttonEventId != 0) btn.clickEventID = buttonEventId;
    }
}
