namespace Game.Content;

/// <summary>
/// The stage behind the home screen: the beach, and on the other shore of the same island the player's own place. The home
/// screen looks away from it until he wants to build there.
/// </summary>
public sealed class HomeStage : ContentPart
{
    /// <summary>Where the areas lie, in the order of their numbers.</summary>
    private static readonly Vector2[] areas = [new(2.6f, -12), new(1.9f, -15.2f), new(-0.95f, -12.2f), new(4.9f, -15.2f), new(-3.8f, -13.9f), new(-1.5f, -16.2f)];

    private readonly record struct Spot(int Area, Vector2 Place, float Turn, string Motion);

    // Where people stand beside a building, seen from its middle. Whose turn is 0 looks at the player.
    private static readonly Spot[] spots =
    [
        new(0, new(0.9f, -0.3f), -72, "sit"), new(0, new(-0.9f, -0.4f), 66, "idle"), new(0, new(-0.1f, -1.1f), 5, "idle"),
        new(1, new(1.15f, -0.3f), -75, "idle"), new(1, new(-1.15f, -0.4f), 70, "idle"),
        new(2, new(1.45f, 0.8f), -35, "idle"), new(2, new(-1.45f, 0.9f), 30, "sit"),
        new(3, new(1.15f, -0.2f), -70, "gacha"), new(3, new(-1.15f, -0.3f), 70, "idle"),
        new(4, new(1, 0), -80, "idle"), new(4, new(-1, -0.2f), 75, "idle"),
        new(5, new(2, -0.9f), -85, "facility_raft"), new(5, new(-2, -0.3f), 70, "idle"),
    ];

    public override void Build(Pack pack)
    {
        var home = StageBuilder.Build("home", areas, withPeople: false);
        home.GetInChildren<StageCamera>(inactiveToo: true).holdsCamera = false;
        pack.AddScene("off/one/stage/stg_00_home", home);
        pack.AddScene("off/one/stage/myisland_01", Island());
    }

    private static SceneObject Island()
    {
        var root = new SceneObject("MyIsland");
        var island = root.Add<MyIsland>();
        island.loader = root.Add<AssetLoader>();
        island.placementPoints = [.. areas.Select((place, i) => Put(root, "Area" + i, place, 180))];
        island.peoplePoints = [.. spots.Select(spot => new MyIsland.PeoplePointData
        {
            _tras = Put(root, "Spot", areas[spot.Area] + spot.Place, spot.Turn),
            motionName = spot.Motion, areaIndex = spot.Area, conditionLv = 1, conditionLvLimit = 99,
        })];
        return root;
    }

    private static Transform Put(SceneObject root, string name, Vector2 place, float turn)
    {
        var point = new SceneObject(name).Transform;
        point.SetParent(root.Transform, keepWorld: false);
        (point.LocalPosition, point.LocalEuler) = (new Vector3(place.X, 0, place.Y), new Vector3(0, turn, 0));
        return point;
    }
}
