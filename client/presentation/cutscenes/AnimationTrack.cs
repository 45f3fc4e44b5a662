namespace CustomTimeline;

/// <summary>Moves an object of the cutscene by clips.</summary>
public sealed partial class AnimationTrack : Engine.AnimationTrack, IRuntimeBindableTrack
{
    [Saved] public int bindId { get; set; }
}

/// <summary>Plays motions of a player during the cutscene.</summary>
public sealed partial class PlayerAnimationTrack : Engine.AnimationTrack, IRuntimePlayerBindableTrack
{
    [Saved] public int playerIndex { get; set; }
    [Saved] public EventSceneManager.PlayerFilter playerFilter { get; set; }
}
