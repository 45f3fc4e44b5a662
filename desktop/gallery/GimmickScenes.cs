/*
 * Lays out the objects of the islands in three rows and offers buttons to hit, break and restore
 * them. Breakage first collects the paths of all objects and effects and has IslandView fetch
 * them; the objects and buttons are made only in its callback. From then on, shown and gimmicks
 * run in step: the object at an index takes its effects from the entry at the same index.
 */
using Game;

namespace Desktop;

/// <summary>The things on the islands, and how they take a blow and break.</summary>
internal static class GimmickScenes
{
    private const string Things = "xor/one/gimmick_object/", Effects = "xor/one/ef_prefab/";

    // In rows of five from the back
    private static readonly (string Thing, string Hit, string Break)[] gimmicks =
    [
        ("palm", "hit_wood", "fall_palm"), ("tree", "hit_wood", "fall_tree"), ("rest", "", ""), ("distiller", "", ""), ("fire", "", ""),
        ("rock", "hit_stone", "break_rock"), ("machine", "hit_machine", "break_wreck"), ("crate_for_two", "hit_wood", "break_chest"), ("barricade", "hit_wood", "break_fence"), ("smoke", "", ""),
        ("crate", "hit_wood", "break_crate"), ("powder_keg", "hit_wood", "explosion"), ("trap", "hit_machine", "break_trap"), ("mine", "", "explosion"), ("false_treasure", "hit_wood", "explosion"),
    ];

    public static void Breakage(GalleryArea area)
    {
        var templates = new List<string>();
        foreach (var (thing, hit, destroy) in gimmicks)
        {
            templates.Add(Things + thing);
            // Many entries share an effect, such as hit_wood, so each is listed once, and empty
            // names are left out.
            foreach (string effect in (string[])[hit, destroy])
                if (effect != "" && !templates.Contains(Effects + effect)) templates.Add(Effects + effect);
        }
        area.Tell("Fetching the island …");
        IslandView.Open(area, [.. templates], island =>
        {
            area.Tell("");
            island.Add<ActionObjectUpdater>();
            var shown = new GimmickObject[gimmicks.Length];
            for (int i = 0; i < shown.Length; i++)
            {
                // Rows come nearer and closer together as they go. Index 0 stands at x = -2 * 2.5
                // = -5 and z = 13.4, index 10 at x = -2 * 1.9 = -3.8 and z = 8.4.
                int row = i / 5, column = i % 5;
                shown[i] = island.Add(Things + gimmicks[i].Thing, new Vector3((column - 2) * (2.5f - row * 0.3f), 0, 13.4f - row * 2.5f), 180).Get<GimmickObject>()!;
            }
            // The effect starts 0.4 in front of the object and becomes its child, so it stays with
            // it.
            area.Button("Hit", 0, 510, onClick: () => ForAll(gimmick => gimmick.Hit, (thing, effect) =>
                island.Add(effect, thing.Transform.Position + new Vector3(0, 0, -0.4f)).Transform.SetParent(thing.Transform, keepWorld: true)));
            // This effect is left without the object as parent, since a child would vanish with
            // the object that is switched off here.
            area.Button("Break", 180, 510, onClick: () => ForAll(gimmick => gimmick.Break, (thing, effect) =>
            {
                thing.Owner.ActiveSelf = false;
                island.Add(effect, thing.Transform.Position, 180);
            }));
            area.Button("Again", 360, 510, onClick: () => Array.ForEach(shown, thing => thing.Owner.ActiveSelf = true));

            // Skips entries with no such effect and objects already broken. The mine, for one,
            // ignores Hit but can be broken.
            void ForAll(Func<(string Thing, string Hit, string Break), string> effectOf, Action<GimmickObject, string> act)
            {
                for (int i = 0; i < shown.Length; i++)
                    if (effectOf(gimmicks[i]) is { Length: > 0 } effect && shown[i].Owner.Active) act(shown[i], Effects + effect);
            }
        });
    }
}
