namespace Game.Content.Stages;

/// <summary>
/// What the game puts on an island for a match, and where. Things of one kind are numbered in their order, from 1. Weather, parcels and
/// all else that comes at its time stands in servers/room/match/StagePlan.cs.
/// </summary>
internal sealed record StagePlaces(int Id, string Name)
{
    public static readonly StagePlaces[] All = [MangroveCove.Places, LanternCrook.Places];

    /// <summary>x points right and z north, away from the camera; the turn is in degrees.</summary>
    public (int Kind, (float X, float Z, float Turn)[] At)[] Gimmicks { get; init; }
    public (int Kind, (float X, float Z, float Turn)[] At)[] Facilities { get; init; }
    public (int Field, float X, float Z)[] Enemies { get; init; }

    /// <summary>The name of its scene and of its layout.</summary>
    public string Scene => $"stg_{Id:D2}";

    public GimmickLocationContainer.Row[] GimmickRows =>
        [.. Gimmicks.SelectMany(kind => kind.At.Select((at, i) => new GimmickLocationContainer.Row(kind.Kind, i + 1, Id, at.X, 0, at.Z, 0, at.Turn)))];

    public FacilityLocationContainer.Row[] FacilityRows =>
        [.. Facilities.SelectMany(kind => kind.At.Select((at, i) => new FacilityLocationContainer.Row(kind.Kind, i + 1, Id, i + 1, at.X, 0, at.Z, 0, at.Turn)))];

    public EnemyLocationContainer.Row[] EnemyRows => [.. Enemies.Select((den, i) => new EnemyLocationContainer.Row(i + 1, Id, den.Field, den.X, 0, den.Z))];

    /// <summary>All that stands there, to keep the ground below it free.</summary>
    public IEnumerable<Vector2> Occupied => Gimmicks.Concat(Facilities).SelectMany(static kind => kind.At).Select(static at => new Vector2(at.X, at.Z));
}
