namespace CustomTimeline;

/// <summary>Shows an object of the cutscene exactly while a clip runs.</summary>
public sealed partial class ActivationTrack : Engine.ActivationTrack, IRuntimeBindableTrack
{
    [Saved] public int bindId { get; set; }
}
