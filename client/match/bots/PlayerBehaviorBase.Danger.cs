namespace Game;

// Whom the bot flees: players near it whom it takes for the psychopath; as the psychopath, a group. How it flees: PlayerTaskBase.Flight.cs
public partial class PlayerBehaviorBase
{
    private const float DANGER_UPDATE_INTERVAL = 2;

    private float dangerUpdateInterval;

    /// <summary>The places of players whom the bot takes for the psychopath. To him everybody is a danger.</summary>
    public List<Vector3> dangerPosList { get; } = new(8);

    /// <summary>Degrees between the way that the bot flees and the straight one, which is blocked.</summary>
    public float flightTurn;

    /// <summary>Where the bot flees to; null until it has decided.</summary>
    public Vector3? refuge;

    public void SearchDanger()
    {
        if (!IsDue(ref dangerUpdateInterval, DANGER_UPDATE_INTERVAL)) return;
        dangerPosList.Clear();
        refuge = null;
        for (int i = 0; i < PlayerManager.mostPlayers; i++)
        {
            if (GetStanding(i) is not { } other || !isPsychopathSelf && !IsPsychopathRegard(other.data.apparentUserId)) continue;
            var place = other.chara._position;
            if (Vector3.Distance(place, player._position) <= botSettings.dangerSeachRange) dangerPosList.Add(place);
        }
        if (dangerPosList.count == 0) flightTurn = 0;
    }

    private bool IsInDanger(Vector3 place)
    {
        foreach (var danger in dangerPosList)
            if (Vector3.Distance(danger, place) < botSettings.dangerSeachRange) return true;
        return false;
    }
}
