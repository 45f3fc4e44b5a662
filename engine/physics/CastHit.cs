namespace Engine;

/// <summary>What a ray or a moving shape met. The distance is exactly 0 when it was inside from the start; then there is no normal.</summary>
public record struct CastHit(float Distance, Vector3 Point, Vector3 Normal, Collider? Collider);
