namespace Game;

/// <summary>The events that the HUD and objects on the island send to the match's page.</summary>
public static class HudEvents
{
    // Controls of the HUD
    public const string UseSkill = "UseSkill", UseCapsule = "UseCapsule", Stamp = "Stamp", NameStamp = "NameStamp", ClickEscape = "Click_Escape";

    // Signs over things and players
    public const string FieldItemGet = "FieldItemGet", StartRecover = "StartRecover", EndRecover = "EndRecover", FacilityRaft = "FacilityRaft";
    public const string RaftGimmick = "RaftGimmick", RestGimmick = "RestGimmick", CoopGimmick = "CoopGimmick";
    public const string FireCampGimmick = "FireCampGimmick", WaterDistilationGimmick = "WaterDistilationGimmick";

    // Gimmicks
    public const string GimmickNotifyEnter = "GimmickNotifyEnter", GimmickNotifyExit = "GimmickNotifyExit", CreateRaftGimmick = "CreateRaftGimmick";

    /// <summary>The open page of the match, also of one that is played alone: its texts are those of the players.</summary>
    public static Page hud => TutorialSetup.isValid ? TutorialTop.current : InGameTop.current;

    /// <summary>Sends an event to the HUD, even if other pages lie above it. If the HUD is busy, it gets the event later.</summary>
    public static void Send(string name, int id)
    {
        var page = hud;
        if (page != null) page.DeliverEvent(name, id);
    }
}
