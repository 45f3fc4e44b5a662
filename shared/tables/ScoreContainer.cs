namespace Game;

/// <summary>What earns points in a match.</summary>
[Table]
public partial class ScoreContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string score_comment,
        ScoreAddPattern score_pattern,
        PlayerType player_type,
        int param_0,
        int score,                          // of one occurrence
        int rank,
        int sort);
}
