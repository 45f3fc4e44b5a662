using Fact = (string Text, float Number, float Tolerance);

namespace Harness;

/// <summary>
/// What the HUD shows, part by part: texts, pictures and colours. After a return the HUD is new. Where the two differ, the old one still showed
/// something that was over.
/// </summary>
public static class HudSight
{
    private const float Faintest = 0.03f;

    /// <summary>Parts that change while the player is away.</summary>
    private static readonly string[] passing = ["Compass", "Notices", "Start", "Time"];

    public static Dictionary<string, Fact> Look()
    {
        var facts = new Dictionary<string, Fact>();
        Look(InGameTop.current.Transform, "HUD", facts);
        return facts;
    }

    private static void Look(Transform part, string path, Dictionary<string, Fact> facts)
    {
        if (!part.Owner.ActiveSelf || passing.Contains(part.Owner.Name)) return;
        if (part.Owner.Get<Graphic>() is { Enabled: true } graphic && CanvasGroup.AlphaAt(part) * graphic.Color.A > Faintest)
        {
            string content = graphic is Text text ? text.Content : graphic is Image { Sprite: { } sprite } ? sprite.Name : "";
            facts[path] = ($"{content} {graphic.Color.R:0.0} {graphic.Color.G:0.0} {graphic.Color.B:0.0}", 0, 0);
        }
        var names = new Dictionary<string, int>();
        for (int i = 0; i < part.ChildCount; i++)
        {
            string name = part.Child(i).Owner.Name;
            int number = names[name] = names.GetValueOrDefault(name) + 1;
            Look(part.Child(i), $"{path}/{name} {number}", facts);
        }
    }
}
