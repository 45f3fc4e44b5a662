namespace Engine;

/// <summary>A moment of a clip and its part in a mix.</summary>
internal readonly record struct WeightedClip(AnimationClip Clip, double Seconds, float Weight);
