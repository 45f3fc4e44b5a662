using proto;

namespace Game;

/// <summary>
/// What a draw has brought. A bottle falls, its cork flies off, and out of it comes a character, whom the player may play
/// at once, or a capsule. This part is the course of the page.
/// </summary>
public sealed partial class GachaResult : Page, INotificationReceiver
{
    // Events
    public const string FinishEvent = "Finish", SetAvatarEvent = "SetAvatar", ToHomeEvent = "ToHome";

    /// <summary>Shows the presentation.</summary>
    [Saved] public Monitor cmp_DirectionMonitor;

    /// <summary>Holds the button that skips the presentation and later leaves.</summary>
    [Saved] public SceneObject go_Finish;
    [Saved] public TextEx txt_Finish;

    private GachaResultRewardInfo reward;
    private AssetLoader loader;
    private Director director;

    /// <summary>True when the presentation is over and the player has read all messages.</summary>
    private bool isDirectionEnd;

    private bool isRevealed, isTutorialGacha;

    private bool IsCharacter => reward?.out_lineup.reward.type == RewardType.CharModel;

    /// <summary>Like the button: first it skips, then it leaves.</summary>
    public override string sendBackKeyEventName => FinishEvent;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        loader = Owner.GetOrAdd<AssetLoader>();
        reward = ev.GetObject(0) is GachaResultInfo { gacha_result_rewards: [{ } first, ..] } ? first : null;
        isTutorialGacha = ev is { id: 1 };
        // Without a result there is nothing to present.
        if (reward is not null)
        {
            SetupGachaDirection(GetRewardRarity());
            SetupRewardUI();
        }
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        if (reward is null)
        {
            PostEvent(PageEvent.Back);
            return;
        }
        isDirectionEnd = false;
        director.Stopped += OnStopped;
        director.Play();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case FinishEvent when isDirectionEnd:
                PostEvent(PageEvent.Back);
                break;
            case FinishEvent when director != null:
                director.Time = director.Duration;
                director.Evaluate();
                break;
            case SetAvatarEvent when IsCharacter:
                AskToSetAvatar();
                break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>A moment of the presentation.</summary>
    public void OnNotify(Director origin, Marker notification, object context)
    {
        switch (notification)
        {
            case SignalEmitter { Name: "Open" }:
                Reveal();
                break;
            case PlaySEMaker sound:
                GameUtility.PlaySE2D(sound.seID);
                break;
        }
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        if (director != null)
        {
            director.Stopped -= OnStopped;
            Destroy(director.Owner);
        }
        RenderManager.instance?.disableTrackPlayer = false;
        return base.OnFinalize(ev);
    }

    /// <summary>Decides how splendid the presentation is. 0 for prizes without a rarity.</summary>
    private Rarity GetRewardRarity() => reward.out_lineup.reward switch
    {
        { type: RewardType.CharModel, id: var id } => CharModelContainer.instance.Get(id) is { isValid: true } model ? model.rarity : Rarity.None,
        { type: RewardType.Capsule } => Rarity.Normal,
        _ => Rarity.None,
    };

    private void SetupGachaDirection(Rarity rarity)
    {
        var item = cmp_DirectionMonitor.GetMonitorItem();
        var direction = InstantiateUtility.Instantiate(GetTemplate("GachaResultDirection"), item.rootTransform);
        item.SetLayerChildren();
        var reference = direction.Get<GachaDirectionReference>();
        director = direction.Get<Director>();
        int index = (int)rarity - 1;
        SceneObject box = At(reference.boxObjects), light = At(reference.radialEffects);
        foreach (var track in director.Asset.Tracks)
        {
            switch (track)
            {
                case SignalTrack { Name: "Signal Track" }: director.SetBinding(track, this); break;
                case ActivationTrack { Name: "BoxActivate" }: director.SetBinding(track, box); break;
                case ActivationTrack { Name: "RadialEffectActivate" }: director.SetBinding(track, light); break;
                case Engine.AnimationTrack { Name: "BoxAnimation" }: director.SetBinding(track, box); break;
            }
        }
        director.Evaluate();
        cmp_DirectionMonitor.Show();

        SceneObject At(SceneObject[] objects) => (uint)index < (uint)objects.Length ? objects[index] : null;
    }

    private void OnStopped(Director stopped)
    {
        if (this == null) return;
        // Shows the reward even when the presentation lacked its markers.
        Reveal();
        if (IsCharacter) go_Finish.ActiveSelf = false;
        txt_Finish.Content = GetString("Leave");
        ButtonEx.LetGo(go_Finish.Transform); // a double click on "Skip" would leave, too
        if (isTutorialGacha) TutorialGuideMessage(TextIds.FirstCharacter.text, TextIds.FirstCharacterTitle.text, isUnder: true, End);
        else End();

        void End()
        {
            if (this == null) return;
            go_SetAvatarRoot.ActiveSelf = IsCharacter;
            isDirectionEnd = true;
        }
    }

    private void AskToSetAvatar()
    {
        var current = CharModelContainer.instance.Get(UserManager.instance.userInfo?.modelid ?? 0);
        var drawn = CharModelContainer.instance.Get(reward.out_lineup.reward.id);
        if (!current.isValid || !current.is_help || !drawn.isValid)
        {
            SendSetAvater();
            return;
        }
        PageManager.instance.OpenSystemYesNo(GetString("ChangeHaveHelpAvater", current.name, drawn.name), isYes =>
        {
            if (this == null) return;
            if (isYes) SendSetAvater();
            else PostEvent(FinishEvent);
        });
    }

    private void SendSetAvater()
    {
        Busy();
        SocialsvProtoGen.Send(new SetUserModelSendData { modelid = reward.out_lineup.reward.id }, _ =>
        {
            Unbusy();
            PostEvent(ToHomeEvent);
        }, Unbusy);
    }
}
