namespace Game;

/// <summary>The events by which the HUD and things on the island speak to the match's page.</summary>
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

    /// <summary>To the page on top: now, or as soon as it has time.</summary>
    public static void Send(string name, int id)
    {
        var context = PageSystemManager.isValid ? PageSystemManager.instance.mainContext : null;
        if (context is not null && !context.SendEvent(name, id)) context.PostEvent(name, id);
    }

    /// <summary>To the HUD itself, whatever lies above it.</summary>
    public static void SendToHud(string name, int id)
    {
        var hud = InGameTop.current;
        if (hud != null) hud.SendEvent(name, id);
    }
}
