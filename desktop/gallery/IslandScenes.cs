/*
 * Fills an island with scenery and characters to watch them walk, fight and fall. Life lists all
 * templates it needs and builds everything in the callback of IslandView.Open, once they are
 * there. The walkers are steered by the Walker component, while the fighter and the hunted one
 * stand apart and get their motions on a timer from Repeat. The buttons act on the crew as a whole
 * or change the ground it walks on.
 */
using Engine;

namespace Desktop;

/// <summary>Characters of the game on the first area.</summary>
internal static class IslandScenes
{
    private const string Things = "xor/one/gimmick_object/", Cast = "xor/one/character/", Items = "xor/one/item_model/item_0000";
    private const string Axe = Items + "2003", Knife = Items + "2001", Puffs = "xor/one/ef_prefab/run_puffs";

    private static readonly string[] walkers = ["perry", "nell", "tobb", "saffi", "grint"];

    private static readonly (string Thing, float X, float Z, float Turn)[] things =
    [
        ("palm", -5.2f, 12.5f, 200), ("tree", 4.4f, 12.8f, 40), ("rock", 1.9f, 10.6f, 160), ("rock", -1.7f, 8, 30), ("crate", 3.3f, 7.6f, 20),
        ("fire", -2.2f, 11.5f, 0), ("machine", -4.2f, 8.6f, 60), ("distiller", 5.8f, 9.8f, 0),
    ];

    /// <summary>They find their way from side to side, also round a barricade that comes and goes; others swing and die.</summary>
    public static void Life(GalleryArea area)
    {
        var templates = new List<string> { Axe, Knife, Puffs, Things + "barricade", Cast + "rusk", Cast + "fenn" };
        foreach (string name in walkers) templates.Add(Cast + name);
        foreach (var (thing, _, _, _) in things)
            if (!templates.Contains(Things + thing)) templates.Add(Things + thing);
        area.Tell("Fetching the island …");
        IslandView.Open(area, [.. templates], island =>
        {
            area.Tell("");
            foreach (var (thing, x, z, turn) in things) island.Add(Things + thing, new Vector3(x, 0, z), turn);
            var barricades = new SceneObject("Barricades");
            barricades.Transform.SetParent(island.Root!.Transform, keepWorld: false);
            // Three barricades at z = 7, 8.9 and 10.8 form a wall across the middle, between the
            // walkers' starting places. They share one parent, so a single switch shows or hides
            // them all.
            for (int i = 0; i < 3; i++) island.Add(Things + "barricade", new Vector3(0.1f, 0, 7f + i * 1.9f), 90, barricades.Transform);
            barricades.ActiveSelf = false;

            var crew = new List<Walker>();
            // Odd and even walkers start on opposite sides: index 3 stands at x = 4 and z = 9.5,
            // index 2 at x = -4 and z = 8.5.
            for (int i = 0; i < walkers.Length; i++) crew.Add(Walker.Make(island, Cast + walkers[i], Puffs, new Vector3(i % 2 * 8 - 4, 0, 6.5f + i)));
            var fighter = Actor(island, "rusk", new Vector3(3.5f, 0, 12.1f), 70, Axe);
            var hunted = Actor(island, "fenn", new Vector3(-0.6f, 0, 12.4f), 170, null);
            var swings = fighter.Add<Repeat>();
            (swings.Every, swings.Act) = (1.5f, turn => Swing(fighter));
            // Goes round three states, 2.4 seconds each: dead, wakeup, idle_weakness, then dead
            // again.
            var deaths = hunted.Add<Repeat>();
            (deaths.Every, deaths.Act) = (2.4f, turn => hunted.CrossFade((turn % 3) switch { 0 => "dead", 1 => "wakeup", _ => "idle_weakness" }, 0.2f));

            area.Button("Barricades", 0, 510, 200, onClick: () =>
            {
                barricades.ActiveSelf = !barricades.ActiveSelf;
                // Has to follow the switch, so that the surface is built with the barricades as
                // they now are; otherwise the walkers would find their way by the old state.
                island.Surface.Build();
            });
            area.Button("Run / walk", 220, 510, 200, onClick: () => crew.ForEach(walker => walker.Runs = !walker.Runs));
            area.Button("Swing", 440, 510, onClick: () => crew.ForEach(walker => Swing(walker.Body)));
            area.Button("Die", 620, 510, onClick: () => crew.ForEach(walker => walker.IsDead = !walker.IsDead));
        });
    }

    private static void Swing(Animator body)
    {
        // Plays on layer 1, apart from the motion of the body on the default layer, so a walker
        // can swing without leaving its walk.
        body.CrossFade("attack_axe", 0.2f, layer: 1);
        body.Set("attack_end", true);
    }

    /// <summary>
    /// Makes a character and, if a tool is given, hangs it on the right hand and sets the tool
    /// value. The path to the hand must match the joints of the model. Without a tool the body is
    /// returned with that value untouched.
    /// </summary>
    private static Animator Actor(IslandView island, string name, Vector3 place, float turn, string? tool)
    {
        var body = island.Add(Cast + name, place, turn).Get<Animator>()!;
        if (tool is null) return body;
        island.Add(tool, Vector3.Zero, 0, body.Transform.FindChild("root/hips/spine/armR/foreR/handR/hand"));
        body.Set("tool", 1f);
        return body;
    }

    /// <summary>Does something again and again.</summary>
    private sealed class Repeat : Component
    {
        public float Every;
        public Action<int> Act = null!;

        private int turn;
        private float waited;

        protected override void OnFrame()
        {
            waited += Time.Delta;
            if (waited < Every) return;
            // Keeps what is left over, so the rhythm doesn't drift: with 1.5 wanted and 1.52
            // waited, 0.02 counts towards the next turn. The first call comes after one full wait,
            // with turn 0. A frame makes one call at most, so a long one is caught up over the
            // frames after it.
            waited -= Every;
            Act(turn++);
        }
    }
}
