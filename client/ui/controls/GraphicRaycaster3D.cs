namespace Game;

/// <summary>Lets the player press signs in the world behind the canvas. They lie on a layer of their own.</summary>
public partial class GraphicRaycaster3D : GraphicRaycasterEx
{
    /// <summary>
    /// The sorting order of the match's own screen. Signs in the world count as one above it. -1 outside a match.
    /// </summary>
    public static int inGameTopOrderInLayer = -1;

    public override Camera EventCamera => UISystemManager.isValid ? UISystemManager.instance.uiCamera : base.EventCamera;

    public override void Raycast(PointerData pointer, System.Collections.Generic.List<PointerHit> hits)
    {
        base.Raycast(pointer, hits);
        var camera = Camera.Main;
        if (camera == null) return;
        var ray = GameUtility.ScreenPointToRay(camera, pointer.Position);
        var found = PhysicsUtility.GetRaycastHitArray();
        int count = Physics.RayCast(ray.Origin, ray.Direction, found, layerMask: 1 << MatchLayers.Touch);
        if (!PhysicsUtility.GetNearRaycastHit(out var hit, count, ignoreOverlap: false)) return;
        // A key always presses the nearest sign, even if another one covers it.
        for (int i = 0; i < count && pointer.Id >= Input.KeyTouches; i++)
            if (NearestSign.IsNearest(found[i].Collider.Owner)) hit = found[i];
        var target = hit.Collider.Owner;
        var canvas = hit.Collider.GetInParents<Canvas>();
        if (canvas == null || Holds(hits, target)) return;
        hits.Add(new PointerHit
        {
            Object = target,
            Raycaster = this,
            Distance = hit.Distance,
            Index = pointer.PressHit.Index,
            Depth = pointer.PressHit.Depth,
            SortingLayer = canvas.SortingLayer,
            SortingOrder = inGameTopOrderInLayer < 0 ? canvas.SortingOrder : inGameTopOrderInLayer + 1,
            ScreenPosition = pointer.Position,
        });
    }

    private bool Holds(System.Collections.Generic.List<PointerHit> hits, SceneObject target)
    {
        foreach (var hit in hits)
            if (hit.Object == target && hit.Raycaster == this) return true;
        return false;
    }
}
