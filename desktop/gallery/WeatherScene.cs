/*
 * Shows an island with buttons that switch between its weathers. A weather button removes the last
 * weather, starts a copy of its page's template and adds particles if there are any. The closures
 * share over and around, which hold what the next click must remove, while one bolt is made at the
 * start and replayed.
 */
using Engine;
using Game;

namespace Desktop;

/// <summary>The weathers of a match over a piece of the island.</summary>
internal static class WeatherScene
{
    private const string Pages = "xor/one/ui_prefab/globalevent";

    public static void Weather(GalleryArea area)
    {
        area.Tell("Fetching the island …");
        IslandView.Open(area, [Pages + "fog", Pages + "thunderstorm", Pages + "trunade"], island =>
        {
            area.Tell("");
            SceneObject? over = null, around = null;
            var storm = island.Template(Pages + "thunderstorm").Get<GlobalEventThunderstorm>()!;
            var bolt = island.Add(storm.effThunderBoltPrefab, Vector3.Zero).Get<ThunderBolt>()!;

            Button("Fog", 0, "fog", static _ => null);
            Button("Thunderstorm", 1, "thunderstorm", _ => storm.effPerticleRainPrefab);
            Button("Whirlwind", 2, "trunade", template => template.Get<GlobalEventTrunade>()!.effectStormPrefab);
            area.Button("Bolt", 690, 510, onClick: () =>
            {
                bolt.Transform.Position = new Vector3(RandomNumbers.Range(-4f, 4f), 0, RandomNumbers.Range(7f, 12f));
                bolt.StartEffect();
            });
            area.Button("Sun", 860, 510, onClick: Clear);

            // Columns lie 230 apart, so column 2 starts at 460 and Bolt, at 690, follows as the
            // fourth.
            void Button(string name, int column, string page, Func<SceneObject, SceneObject?> particles) => area.Button(name, column * 230, 510, 220, onClick: () =>
            {
                Clear();
                var template = island.Template(Pages + page);
                over = EngineObject.Copy(template, island.Transform);
                over.Get<GlobalEventBase>()!.Init(null, new InGameManager.GlobalEventInfo { restTime = 600 }, null);
                // Fog yields null, so around stays null after Clear. Otherwise the prefab keeps
                // its own offset, moved 8 along z.
                if (particles(template) is { } prefab) around = island.Add(prefab, prefab.Transform.LocalPosition + new Vector3(0, 0, 8));
            });

            void Clear()
            {
                // Null is ignored, so this also works before the first weather. Old objects last
                // until the frame ends.
                EngineObject.Destroy(over);
                EngineObject.Destroy(around);
                (over, around) = (null, null);
            }
        });
    }
}
