namespace Game;

/// <summary>The events by which things on the island speak to the match's page.</summary>
public static class HudEvents
{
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
