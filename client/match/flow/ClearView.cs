/*
 * Hides what stands in the camera's way by casting a sphere towards the place and switching off
 * the renderers of the objects it meets. Clear begins by undoing its last call, so a separate End
 * is needed only when the view closes.
 */
namespace Game;

/// <summary>Hides players, animals and things between the camera and a place that it shows from nearby.</summary>
public sealed class ClearView
{
    private const float radius = 0.4f;

    private readonly CastHit[] hits = new CastHit[16];
    private readonly System.Collections.Generic.List<Renderer> hidden = [];

    /// <summary>In every frame, because players and animals move.</summary>
    public void Clear(Vector3 camera, Vector3 place)
    {
        End();
        var way = place - camera;
        // The cast ends 0.8 short of the place, so the sphere's front stops 0.4 before it: at a
        // distance of 5 it travels 4.2. Hits beyond the sixteenth are dropped.
        int count = Physics.SphereCast(camera, radius, Vectors.Normalize(way), hits, way.Length() - radius * 2, MatchLayers.StruckMask, hitTriggers: true);
        for (int i = 0; i < count; i++)
        {
            var thing = hits[i].Collider.GetInParents<ActionObject>();
            if (thing == null || hits[i].Collider.IsTrigger && thing is not EnemyModelBase) continue;
            thing.Owner.GetAllInChildren(Temporary.rendererList);
            foreach (var renderer in Temporary.rendererList)
            {
                // Leaves out renderers that are already off, or End would switch on what others
                // had hidden.
                if (!renderer.Enabled) continue;
                renderer.Enabled = false;
                hidden.Add(renderer);
            }
            Temporary.rendererList.Clear();
        }
    }

    public void End()
    {
        foreach (var renderer in hidden)
            if (renderer != null) renderer.Enabled = true;
        hidden.Clear();
    }
}
