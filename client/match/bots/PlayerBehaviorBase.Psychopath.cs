namespace Game;

// When the psychopath begins to attack openly: late in the match, or when the raft is nearly ready. In the first battles of a new
// player he follows a script.
public partial class PlayerBehaviorBase
{
    private readonly EquatableValueList<int> attackedPlayerList = new();

    public bool isPsychopathSelf => botController != null && botController.playerType == PlayerType.Psychopath;

    public bool isPsychopathMode => IsMode(isEndTutorialAction_A, botSettings.tutorial1ActionAProgress, botSettings.tutorial2ActionAProgress,
        botSettings.psychopathModeProgress, botSettings.psychopathModeRemainTime);

    public bool isPsychopathSuperMode => IsMode(isEndTutorialAction_B, botSettings.tutorial1ActionBProgress, botSettings.tutorial2ActionBProgress,
        botSettings.psychopathSuperModeProgress, botSettings.psychopathSuperModeRemainTime);

    public bool isPsychopathShipAttackMode => isPsychopathSelf && InGameManager.instance.questProgress == QuestProgress.Raft
        && InGameManager.instance.repairGaugeProgress >= botSettings.psychopathShipAttackModeProgress;

    /// <summary>The psychopath leaves this player alone: he has escaped, or was hurt enough once.</summary>
    public bool isAttackedPlayer(int userId)
    {
        if (player.isAnger && (PlayerTaskBase.isTutorial_1 || PlayerTaskBase.isTutorial_2)) return true;
        if (attackedPlayerList.Contains(userId)) return true;
        if (PlayerManager.instance.GetPlayer(userId) is not { data: { } data } other || other.chara == null) return false;
        if (data.escape_state == PlayerEscapeState.None && data.hp > data.hpMax * 0.5f) return false;
        attackedPlayerList.Add(userId);
        return true;
    }

    private bool IsMode(bool isEnded, int tutorial1Progress, int tutorial2Progress, int progress, int remainTime)
    {
        int repaired = InGameManager.instance.repairGaugeProgress;
        if (PlayerTaskBase.isTutorial_1) return repaired >= 100 || !isEnded && repaired >= tutorial1Progress;
        if (PlayerTaskBase.isTutorial_2) return repaired >= 100 || !isEnded && repaired >= tutorial2Progress;
        return isPsychopathSelf && (repaired >= progress || InGameManager.instance.remainTime <= remainTime);
    }
}
