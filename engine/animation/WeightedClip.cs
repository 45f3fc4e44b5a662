namespace Engine;

/// <summary>A clip at a point of time, with its weight in a mix.</summary>
internal readonly record struct WeightedClip(AnimationClip Clip, double Seconds, float Weight);
