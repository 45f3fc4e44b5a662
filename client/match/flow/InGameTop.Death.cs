namespace Game;

// Deaths: who it was, the last look at oneself, and the view of a ghost.
public partial class InGameTop
{
    private const float deathSeconds = 4, fallenLength = 1.2f;

    private StepFunction deadCameraDirectionStep;

    /// <summary>The player whom the ghost watches, by the place in the match's list; -1 before there is one.</summary>
    private int ghostIndex = -1;

    public void UpdateOtherPlayer(IngameMsgPackGen.PlayerData data)
    {
        if (PlayerManager.instance.GetPlayer(data.userid) is { isDead: true } player) ShowDeadCause(player);
    }

    /// <summary>Ends the last look at once, with everything as it was before.</summary>
    public void FinishDeadCameraDirection()
    {
        if (deadCameraDirectionStep is null) return;
        deadCameraDirectionStep.Stop();
        EndDeadDirection();
    }

    /// <summary>Takes a ghost to the next player, or to the one before. Players aboard only look there.</summary>
    public void WarpGhostPosition(int direction)
    {
        if (deadCameraDirectionStep is not null || InGameManager.instance.isSendRetire || cameraController == null || self is not { } player) return;
        if (FindNextPlayer(player, direction) is not { } next) return;
        if (player.isDead) PlayerWarpWorker.instance.RequestWarpPlayer(player.id, next.chara._position);
        else cameraController.SetTarget(next.chara, immediate: true);
    }

    /// <summary>Once for each death that concerns the player of this client.</summary>
    private void ShowDeadCause(PlayerManager.PlayerInfo dead)
    {
        if (InGameManager.instance.isSendRetire || dead.lastAttackerType == DamageCauseType.None || dead.showDeadCause) return;
        if (dead == self)
        {
            if (IsDeadCauseByPlayer(dead) && dead.lastAttackerId == dead.id) return;
            txt_DeadCause.Content = GetString("DeadCauseMessage", GetLastAttackerName(dead));
            deadCameraDirectionStep = Run(DeadDirection());
        }
        else
        {
            if (!IsDeadCauseByPlayer(dead) || dead.lastAttackerId != self?.id || GetMemberName(dead.id) is not { } name) return;
            txt_DeadCause.Content = GetString("KillMessage", name);
        }
        dead.showDeadCause = true;
        tw_NoticeDeadCauseTween.PlayTweens();
    }

    private static bool IsDeadCauseByPlayer(PlayerManager.PlayerInfo dead) => dead.lastAttackerType == DamageCauseType.Player;

    private static string GetLastAttackerName(PlayerManager.PlayerInfo dead) => dead.lastAttackerType switch
    {
        DamageCauseType.Player => GetMemberName(dead.lastAttackerId), // also for arrows, except those that have hit something else on this client
        DamageCauseType.Gimmick => GimmickContainer.instance.Get(dead.lastAttackerId) is { isValid: true } gimmick ? gimmick.name : null,
        _ => null,
    } ?? TextIds.Somebody.text;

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
        lens.LookAt(character._position - character.Transform.Forward * fallenLength / 2);
        PlayerManager.instance.ShowSelfMark(false);
        rt_CompassRoot.Owner.ActiveSelf = false;
        yield return Wait.Seconds(deathSeconds);
        EndDeadDirection();
        if (self.controller is SelfController controller && controller != null) controller.OnDeadDirectionEnd();
    }

    private void EndDeadDirection()
    {
        deadCameraDirectionStep = null;
        if (self is { } player && player.chara != null) player.chara.animator.Speed = 1;
        PlayerManager.instance?.ShowSelfMark(true);
        rt_CompassRoot.Owner.ActiveSelf = true;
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
            var next = PlayerManager.instance.GetPlayer(startData.playerData.datas[ghostIndex].userid);
            // Who waits aboard can look back at the raft.
            bool canWatch = next == player ? !player.isDead
                : next is { data.escape_state: PlayerEscapeState.None } && next.chara != null && next.chara.Owner.Active;
            if (canWatch) return next;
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
