namespace CustomTimeline;

/// <summary>Moves an object of the cutscene by clips.</summary>
public sealed partial class AnimationTrack : Engine.AnimationTrack, IRuntimeBindableTrack
{
    [Saved] public int bindId { get; set; }
}

/// <summary>What a player does meanwhile.</summary>
public sealed partial class PlayerAnimationTrack : Engine.AnimationTrack, IRuntimePlayerBindableTrack
{
    [Saved] public int playerIndex { get; set; }
    [Saved] public EventSceneManager.PlayerFilter playerFilter { get; set; }
}
