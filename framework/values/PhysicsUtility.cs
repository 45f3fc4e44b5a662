namespace Quoll;

/// <summary>Casts into the physics world that give the nearest hit.</summary>
public static partial class PhysicsUtility
{
    /// <summary>How many hits the shared buffer holds, once it is made.</summary>
    public static int raycastHitsLength = 8;

    /// <summary>Null until the first cast.</summary>
    public static CastHit[] raycastHits;

    public static CastHit[] GetRaycastHitArray() => raycastHits ??= new CastHit[raycastHitsLength];

    public static void ClearRaycastHitArray()
    {
        if (raycastHits is not null) Array.Clear(raycastHits);
    }

    /// <summary>Picks the nearest of the first hits in a buffer, on demand without what the cast was inside of from the start.</summary>
    public static bool GetNearRaycastHit(out CastHit hit, int count, bool ignoreOverlap = true, CastHit[] hits = null)
    {
        hits ??= GetRaycastHitArray();
        int nearest = -1;
        for (int i = 0; i < count; i++)
        {
            if (ignoreOverlap && hits[i].Distance == 0) continue;
            if (nearest < 0 || hits[i].Distance < hits[nearest].Distance) nearest = i;
        }
        hit = nearest < 0 ? default : hits[nearest];
        return nearest >= 0;
    }

    public static bool RayCast(out CastHit hit, Vector3 origin, Vector3 direction, int layerMask, bool ignoreOverlap = true,
        float maxDistance = float.PositiveInfinity, bool hitTriggers = false, CastHit[] hits = null)
    {
        hits ??= GetRaycastHitArray();
        return GetNearRaycastHit(out hit, Physics.RayCast(origin, direction, hits, maxDistance, layerMask, hitTriggers), ignoreOverlap, hits);
    }

    public static bool SphereCast(out CastHit hit, Vector3 origin, float radius, Vector3 direction, int layerMask,
        bool ignoreOverlap = true, float maxDistance = float.PositiveInfinity, bool hitTriggers = false, CastHit[] hits = null)
    {
        hits ??= GetRaycastHitArray();
        return GetNearRaycastHit(
            out hit, Physics.SphereCast(origin, radius, direction, hits, maxDistance, layerMask, hitTriggers), ignoreOverlap, hits);
    }

    /// <summary>The capsule is given by the two ends of its axis.</summary>
    public static bool CapsuleCast(out CastHit hit, Vector3 end1, Vector3 end2, float radius, Vector3 direction, int layerMask,
        bool ignoreOverlap = true, float maxDistance = float.PositiveInfinity, bool hitTriggers = false, CastHit[] hits = null)
    {
        hits ??= GetRaycastHitArray();
        return GetNearRaycastHit(
            out hit, Physics.CapsuleCast(end1, end2, radius, direction, hits, maxDistance, layerMask, hitTriggers), ignoreOverlap, hits);
    }
}
