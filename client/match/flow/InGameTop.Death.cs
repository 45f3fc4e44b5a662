namespace Game;

// Deaths: who it was, the last look at oneself, and the view of a ghost.
public partial class InGameTop
{
    private const float deathSeconds = 4, fallenLength = 1.2f;

    private readonly ClearView clearView = new();
    private StepFunction deadCameraDirectionStep;

    /// <summary>The player of this client has died by the skill that kills at once.</summary>
    private bool isReaped;

    /// <summary>The player whom the ghost watches, by the place in the match's list; -1 before there is one.</summary>
    private int ghostIndex = -1;

    private string ghostText => GetString("EscapeFailedText" + (startData.selfPlayerType == PlayerType.Psychopath ? PlayerType.Psychopath : ""));

    public void UpdateOtherPlayer(IngameMsgPackGen.PlayerData data)
    {
        if (PlayerManager.instance.GetPlayer(data.userid) is not { } player) return;
        UpdatePresence(player);
        if (!player.isDead) return;
        if (!player.dead) ShowFallen(player);
        ShowDeadCause(player);
    }

    /// <summary>Ends the last look at once, with everything as it was before.</summary>
    public void FinishDeadCameraDirection()
    {
        if (deadCameraDirectionStep is null) return;
        deadCameraDirectionStep.Stop();
        EndDeadDirection();
    }

    /// <summary>A ghost looks at the next player, or the one before.</summary>
    public void WarpGhostPosition(int direction)
    {
        if (deadCameraDirectionStep is not null || InGameManager.instance.isSendRetire || cameraController == null || self is not { } player) return;
        // A dead player's view moves with his ghost, so it can't change before there is one.
        if (player.isDead && player.controller is SelfController dead && dead.GetDeadBodyTransform() == null) return;
        if (FindNextPlayer(player, direction) is not { } next) return;
        if (player.isDead)
        {
            PlayerWarpWorker.instance.RequestWarpPlayer(player.id, next.chara._position);
            ShowGhost(false);
        }
        cameraController.SetTarget(next.chara, immediate: true);
        txt_EscapeFailedStateText.Content = GetString("GhostWatchesText", TextMarkup.Escape(next.data.name));
    }

    /// <summary>A ghost that starts to walk does so from where it looks.</summary>
    public void EndWatching()
    {
        if (cameraController == null || self is not { isDead: true } player || cameraController.target == player.chara) return;
        PlayerWarpWorker.instance.RequestWarpPlayer(player.id, cameraController.Transform.Position);
        cameraController.SetTarget(player.chara, immediate: true);
        ShowGhost(true);
        txt_EscapeFailedStateText.Content = ghostText;
    }

    /// <summary>A ghost that watches somebody would stand right before him.</summary>
    private static void ShowGhost(bool isShown)
    {
        self.chara.model.ActiveSelf = isShown;
        PlayerManager.instance.ShowSelfMark(isShown);
    }

    /// <summary>Once for each death that concerns the player of this client.</summary>
    private void ShowDeadCause(PlayerManager.PlayerInfo dead)
    {
        if (InGameManager.instance.isSendRetire || dead.lastAttackerType == DamageCauseType.None || dead.showDeadCause) return;
        if (dead == self)
        {
            if (IsDeadCauseByPlayer(dead) && dead.lastAttackerId == dead.id) return;
            ShowOwnCause();
            deadCameraDirectionStep = Run(DeadDirection());
        }
        else
        {
            if (!IsDeadCauseByPlayer(dead) || dead.lastAttackerId != self?.id || GetMemberName(dead.id) is not { } name) return;
            txt_DeadCause.Content = GetString("KillMessage", name);
            txt_DeadHint.Owner.ActiveSelf = false;
        }
        dead.showDeadCause = true;
        tw_NoticeDeadCauseTween.PlayTweens();
    }

    private void ShowOwnCause()
    {
        txt_DeadCause.Content = GetString(isReaped ? "ReapedMessage" : "DeadCauseMessage", GetLastAttackerName(self));
        // His death gives the crew more time.
        bool isPsychopath = InGameManager.instance.selfPlayerType == PlayerType.Psychopath && InGameManager.instance.questProgress == QuestProgress.Raft;
        txt_DeadHint.Content = isPsychopath ? GetString("PsychopathDeadHint", $"{Limits.VictoryTime}") : GetString("ReapedHint");
        txt_DeadHint.Owner.ActiveSelf = isReaped || isPsychopath;
    }

    private static bool IsDeadCauseByPlayer(PlayerManager.PlayerInfo dead) => dead.lastAttackerType == DamageCauseType.Player;

    private static string GetLastAttackerName(PlayerManager.PlayerInfo dead) => dead.lastAttackerType switch
    {
        DamageCauseType.Player or DamageCauseType.Arrow => GetMemberName(dead.lastAttackerId),
        DamageCauseType.Gimmick => GimmickContainer.instance.Get(dead.lastAttackerId) is { isValid: true } gimmick ? gimmick.name : null,
        _ => null,
    } ?? StringContainer.GetText("Unknown", 0);

    private static string GetMemberName(int userId) => RoomManager.instance.GetRoomMemberInfo(userId)?.name;

    /// <summary>The world slows down, and the camera looks the player in the face.</summary>
    private IEnumerator DeadDirection()
    {
        InGameManager.instance.CloseInGameWindowPage();
        var character = self.chara;
        RenderManager.instance.disableTrackPlayer = true;
        character.animator.Speed = 0.3f;
        var lens = RenderManager.instance.mainCamera.Transform;
        lens.Position = character._position + character.Transform.Forward * 1.5f + Vector3.UnitY * 2;
        // He has fallen on his back, away from the camera.
        var fallen = character._position - character.Transform.Forward * fallenLength / 2;
        lens.LookAt(fallen);
        PlayerManager.instance.ShowSelfMark(false);
        for (float rest = deathSeconds; rest > 0; rest -= Time.Delta)
        {
            clearView.Clear(lens.Position, fallen);
            yield return null;
        }
        EndDeadDirection();
        if (self.controller is SelfController controller && controller != null) controller.OnDeadDirectionEnd();
    }

    private void EndDeadDirection()
    {
        deadCameraDirectionStep = null;
        clearView.End();
        if (self is { } player && player.chara != null) player.chara.animator.Speed = 1;
        if (PlayerManager.isValid) PlayerManager.instance.ShowSelfMark(true);
        if (!RenderManager.isValid) return;
        RenderManager.instance.disableTrackPlayer = false;
        RenderManager.instance.ResetSmoothPosition();
    }

    private PlayerManager.PlayerInfo FindNextPlayer(PlayerManager.PlayerInfo player, int direction)
    {
        int count = startData.playerData.count, start = ghostIndex;
        for (int i = 1; i < count; i++)
        {
            ghostIndex = (start + direction * i + count * i) % count;
            int id = startData.playerData.datas[ghostIndex].userid;
            if (player.isDead && id == player.id || PlayerManager.instance.GetPlayer(id) is not { data.escape_state: PlayerEscapeState.None } next) continue;
            if (next.chara != null && next.chara.Owner.Active) return next;
        }
        ghostIndex = start;
        return null;
    }

    private int IndexOf(int userId)
    {
        for (int i = 0; i < startData.playerData.count; i++)
            if (startData.playerData.datas[i].userid == userId) return i;
        return -1;
    }
}
