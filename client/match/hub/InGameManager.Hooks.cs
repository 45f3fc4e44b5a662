namespace Game;

// Callbacks for the HUD
public partial class InGameManager
{
    public Action<QuestProgress> noticeQuestProgress;

    /// <summary>Somebody else is using the gimmick. Passes the id of that player.</summary>
    public Action<int> noticeNotOperationOccupied;

    /// <summary>A message for the player. Passes its row in the texts, and the id of whom it is about.</summary>
    public Action<int, int> noticeMessage;

    public Action noticeNotOperationPsychopath;
    public Action<GlobalEventInfo> noticeStartGlobalEvent;
    public Action noticeGlobalSubEvent;

    /// <summary>True when there is one target more.</summary>
    public Action<bool> onUpdateCompass;

    /// <summary>The items that broke.</summary>
    public Action<List<int>> noticeBreakSlot;

    public Action noticeMission;
    public Action<int> noticeGetFacilityRepairPoint;
    public Action noticeRecvDeathSkill;
    public Action noticeRecvHitTrap;

    /// <summary>The progress in percent, and the points towards the next step.</summary>
    public Action<int, int> noticeFacilityInfomation;

    public Action<FacilityObject.BonusInfo> noticeFacilityBonus;
    public Action<RecvDamageData> noticeDamageFacility;
    public Action<SvErr> noticeFailedUseSkill;
}
