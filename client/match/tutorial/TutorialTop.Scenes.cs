using TutorialState = Game.TutorialSetup.TutorialState;

namespace Game;

// The story of the tutorial: a psychopath strikes a drifter down and runs. The player names him, helps his victim up and
// pays him back. Both are puppets that do what their records say.
public partial class TutorialTop
{
    private const int drifterModel = CharModelIds.Perry, psychopathModel = CharModelIds.Orla;
    private const uint down = (uint)PlayerStateMask.Weakness;

    // The psychopath runs off as if his client reported his way, in so many reports.
    private const int flightReports = 20;
    private const float reportInterval = 0.1f;

    /// <summary>After a deed, before the next step begins.</summary>
    private const float afterglow = 1;

    private IngameMsgPackGen.PlayerData rescuePlayerData, psychoPlayerData;

    /// <summary>The drifter to help; in the practice the one to try everything on.</summary>
    private PlayerManager.PlayerInfo otherPlayer;

    private PlayerManager.PlayerInfo psychoPlayer;
    private Stamp stampTutorial;
    private bool isCastComing;

    private bool hasCast => otherPlayer is not null && psychoPlayer is not null;

    private IEnumerator _EnterCast()
    {
        isCastComing = true;
        var place = stage.rescueRoot.Position;
        rescuePlayerData = new IngameMsgPackGen.PlayerData { userid = 0, modelid = drifterModel, hp = 1, hpMax = 60 };
        rescuePlayerData.transform.pos = place;
        psychoPlayerData = new IngameMsgPackGen.PlayerData { userid = -1, modelid = psychopathModel, hp = 60, hpMax = 60 };
        (psychoPlayerData.transform.pos, psychoPlayerData.transform.rotation) = (place - Vector3.UnitX * 0.8f, 90);
        yield return CreatePlayer(rescuePlayerData, drifterModel, place, player => otherPlayer = player);
        yield return CreatePlayer(psychoPlayerData, psychopathModel, psychoPlayerData.transform.pos, player => psychoPlayer = player);
        while (InstantiateManager.instance.isRequesting) yield return null;
        if (hasCast)
        {
            Enter(otherPlayer, rescuePlayerData);
            Enter(psychoPlayer, psychoPlayerData);
            while (otherPlayer.chara.recoverAccessIcon == null || psychoPlayer.chara.recoverAccessIcon == null) yield return null;
            Apply(otherPlayer);
            Apply(psychoPlayer);
        }
        isCastComing = false;
    }

    private IEnumerator _PsychoAtkToOther()
    {
        while (isCastComing) yield return null;
        if (hasCast)
        {
            var striker = psychoPlayer.recvCtrl;
            striker.OnUpdateAttactState(false, 0);
            striker.OnUpdateAttactState(true, 0);
            striker.OnUpdateAttactState(false, 0);
            yield return Wait.Seconds(0.18f); // the blow lands
            rescuePlayerData.transform.rotation = 180;
            Fell(otherPlayer, psychoPlayer.id);
            yield return _Flee();
        }
        stage.NextState();
    }

    private IEnumerator _Flee()
    {
        var place = psychoPlayerData.transform;
        Vector3 from = psychoPlayer.chara._position, to = stage.psychoAttackRoot.Position;
        psychoPlayerData.state = (uint)PlayerStateMask.Run;
        for (int i = 1; i <= flightReports; i++)
        {
            float way = (float)i / flightReports;
            // In a bow round her victim
            var next = Vector3.Lerp(from, to, way) + Vector3.UnitZ * MathF.Sin(way * MathF.PI);
            (place.rotation, place.pos) = (Rotation3.ToEuler(Rotation3.Look(next - place.pos)).Y, next);
            Apply(psychoPlayer);
            yield return Wait.Seconds(reportInterval);
        }
        psychoPlayerData.state = 0;
        Apply(psychoPlayer);
    }

    /// <summary>The ring over the drifter comes with the window that explains it.</summary>
    private void ShowRescue()
    {
        if (!hasCast) return;
        otherPlayer.chara.deadGauge.AdjustPosition();
        otherPlayer.chara.deadGauge.Show(true);
        go_RecoverButtonImage.GetInChildren<TransformTracker>(inactiveToo: true).SetTrackingData(self.chara.Transform, otherPlayer.chara.deadGauge.img_Back.Transform);
    }

    private void SendNameStamp()
    {
        if (psychoPlayerData is null || StampScreenManager.instance?.stampManager is not { } stamps) return;
        stampTutorial ??= new Stamp(playerData.userid, StampContainer.instance.GetStampBaseId(StampType.Name), psychoPlayerData.userid, GetString("TutorialStamp"));
        stamps.AddStamp(playerData.userid, stampTutorial);
        if (stage.Begin(TutorialState.PsychopathStamp)) Run(_GoOnAfter(TutorialState.PsychopathStamp));
    }

    private IEnumerator Rescue()
    {
        ButtonEx.ClearDown();
        yield return null; // a held button reports so late in the frame that bubbles would show before they have their shape
        if (otherPlayer is null) yield break;
        var victim = otherPlayer.data;
        if (!stage.isPsychopathMode && (victim.hp > 0 || !stage.Begin(TutorialState.Rescue))) yield break;
        InGameManager.instance.RecoverLocalStamp(playerData.userid, "RecoverStamp", victim.userid);
        (victim.hp, victim.state) = (victim.hpMax / 2, 0);
        Apply(otherPlayer);
        if (!stage.isPsychopathMode) Run(_GoOnAfter(TutorialState.Rescue));
    }

    /// <summary>One blow is enough, once it is time for it.</summary>
    private void OnHitPsychopath(int userId, PlayerMsgPackGen.RecvDamage damage)
    {
        if (!hasCast || userId != psychoPlayerData.userid || psychoPlayerData.hp <= 0 || !stage.Begin(TutorialState.PsychopathAttack)) return;
        Fell(psychoPlayer, damage.cause_id);
        Run(_GoOnAfter(TutorialState.PsychopathAttack));
    }

    private IEnumerator _GoOnAfter(TutorialState step)
    {
        stage.Rest();
        UpdateUI();
        yield return Wait.Seconds(afterglow);
        if (stage.tutorialState == step) stage.NextState();
    }

    private static void Enter(PlayerManager.PlayerInfo player, IngameMsgPackGen.PlayerData data)
    {
        // The record is the player's own from now on: a change needs only to be applied.
        player.data = data;
        if (InGameSettingsManager.instance.playerObject.playerColors is [.., var color]) player.chara.SetPlayerColor(color);
        player.SetupData(data, null, null);
    }

    /// <summary>Strikes somebody down at once. The ring that asks for help stays hidden.</summary>
    private static void Fell(PlayerManager.PlayerInfo victim, int attackerId)
    {
        InGameManager.instance.RecvPlayerDamage(victim.id, new PlayerMsgPackGen.RecvDamage { damage = victim.data.hp, cause_type = DamageCauseType.Player, cause_id = attackerId });
        victim.data.state = down;
        Apply(victim);
        victim.chara.deadGauge.Hide();
    }

    private static void Apply(PlayerManager.PlayerInfo player) => player.OnUpdatePlayerData(player.data, isMove: true);
}
