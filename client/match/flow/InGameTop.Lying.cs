namespace Game;

// A player who lies on the ground or in a shelter is told how long it lasts, and what he can do.
public partial class InGameTop
{
    /// <summary>For so many seconds after his fall the player reads what struck him.</summary>
    private const float causeTime = 5;

    private TweenGroup lyingOpenTween, lyingCloseTween;
    private Lying shownLying;
    private int shownLyingSeconds;
    private bool isShownHelped;

    /// <summary>The server has said that the fallen player doesn't get up by himself any more.</summary>
    private bool needsHelp;

    private enum Lying { None, GetsUp, NeedsHelp, Rests, HasRested, HidesFromStorm }

    private void UpdateLying()
    {
        var (lying, time) = GetLying();
        int seconds = int.Max((int)MathF.Ceiling(time), 0);
        bool isHelped = lying != Lying.None && self.chara.isHelped;
        if (lying == shownLying && seconds == shownLyingSeconds && isHelped == isShownHelped) return;
        // What a bot says comes with its request, which this client sends. A person's request goes from his own.
        if (isHelped && !isShownHelped && FindHelper() is { } helper) InGameManager.instance.RecoverLocalStamp(helper.id, "RecoverStamp", 0);
        isShownHelped = isHelped;
        if (lying == Lying.None) lyingCloseTween.PlayTweens();
        else if (shownLying == Lying.None) lyingOpenTween.PlayTweens();
        (shownLying, shownLyingSeconds) = (lying, seconds);
        if (lying == Lying.None) return;
        txt_Lying.Content = GetString("Lying" + lying, seconds.ToString());
        txt_LyingHint.Content = GetLyingHint(lying);
    }

    private string GetLyingHint(Lying lying)
    {
        if (self.chara.isHelped && FindHelper() is { } helper) return GetString("LyingHelpedHint", TextMarkup.Escape(helper.data.name));
        var skills = self.chara.GetSkillList();
        for (int i = 0; i < skills.count && self.chara.isWeakness; i++)
        {
            if (skills.datas[i] is not { skillSetting.use_condition: SkillUseCondition.Weakness, restUseCount: not 0, remainCoolTime: <= 0 } skill) continue;
            string name = skill.skillSetting.name;
            return MatchKeys.isAtHand ? GetString("LyingSkillKeyHint", MatchKeys.GetName(MatchKeys.GetAction(skill.id)), name) : GetString("LyingSkillHint", name);
        }
        if (tw_NoticeEndTween.isPlaying) return GetString("LyingAloneHint");
        if (self.chara.isWeakness && self.chara.deadGauge.weaknessTime < causeTime && GetCauseHint() is { } cause) return cause;
        if (lying == Lying.GetsUp && shownLyingSeconds > Limits.GetsUpAfter / 2) return GetString("LyingGetsUpOnceHint");
        bool isPsychopath = lying == Lying.NeedsHelp && InGameManager.instance.selfPlayerType == PlayerType.Psychopath;
        return GetString($"Lying{lying}Hint{(isPsychopath ? PlayerType.Psychopath : "")}");
    }

    /// <summary>In fog and smoke a player sees nothing of what strikes him down.</summary>
    private string GetCauseHint() => self.lastAttackerType switch
    {
        DamageCauseType.Player or DamageCauseType.Arrow when InGameManager.instance.selfPlayerType == PlayerType.Psychopath => null,
        DamageCauseType.Player or DamageCauseType.Arrow => GetString(self.wasShot ? "LyingShotHint" : "LyingAccuseHint"),
        DamageCauseType.Gimmick when GimmickContainer.instance.Get(self.lastAttackerId) is { isValid: true } trap => GetString("LyingCauseHint", trap.name),
        DamageCauseType.ThunderBolt => GetString("LyingLightningHint"),
        _ => null,
    };

    private static PlayerManager.PlayerInfo FindHelper()
    {
        PlayerManager.PlayerInfo found = null;
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value is { chara: var other } player && other != null && other.isHelping && (found is null || GetDistance(player) < GetDistance(found))) found = player;
        return found;

        static float GetDistance(PlayerManager.PlayerInfo player) => Vector3.Distance(player.chara._position, self.chara._position);
    }

    /// <summary>The player's state, and the seconds until it ends by itself.</summary>
    private (Lying, float) GetLying()
    {
        if (self is not { isDead: false } player || player.chara == null || InGameManager.instance.questProgress > QuestProgress.StandbyEscape) return default;
        if (player.chara.isWeakness && player.chara.deadGauge is var gauge && gauge != null)
            return needsHelp || gauge.weaknessTime > Limits.GetsUpAfter + 1
                ? (Lying.NeedsHelp, UserManager.instance.serverConstInfo.player_dead_time_from_weakness - gauge.weaknessTime)
                : (Lying.GetsUp, Limits.GetsUpAfter - gauge.weaknessTime);
        if (!player.chara.rest) return default;
        if (execGlobalEvent is GlobalEventThunderstorm storm && storm != null) return (Lying.HidesFromStorm, storm.remainTime);
        return (IsWell(player) ? Lying.HasRested : Lying.Rests, 0);
    }
}
