/*
 * Adds a hit for each graphic of a canvas that lies under the pointer. Raycast tests the pointer
 * against the canvas, then against each graphic's own rectangle, and last asks the filters from
 * the graphic up to the root. Hits are appended to the caller's list, and EventSystem sorts them
 * together with those of other raycasters.
 */
namespace Engine;

/// <summary>Lets a graphic, or an object above it, decide that a pointer goes through at some place.</summary>
public interface IRaycastFilter
{
    bool IsHit(Vector2 screenPoint, Camera? camera);
}

/// <summary>Finds the graphics of one canvas by their rectangles, whether or not they draw anything.</summary>
public class GraphicRaycaster : Raycaster
{
    private Canvas? canvas;

    public Canvas? Canvas
    {
        get
        {
            // Looked up again on each call until a canvas is found, then kept.
            if (canvas == null) canvas = Owner.Get<Canvas>();
            return canvas;
        }
    }

    public override Camera? EventCamera => Canvas is { } found ? found.EventCamera : null;

    /// <summary>Overlays are above everything that cameras draw.</summary>
    public override int Priority => Canvas is { RootCanvas.Mode: CanvasMode.Overlay } ? int.MaxValue : 0;

    public override void Raycast(PointerData pointer, List<PointerHit> hits)
    {
        if (Canvas is not { } found || !found.IsShown) return;
        found.Refresh();
        var camera = EventCamera;
        if (!found.UITransform.ScreenToLocal(pointer.Position, camera, out var onCanvas)) return;
        var graphics = found.Graphics;
        // The position in Graphics becomes Depth, and EventSystem puts the larger Depth first, so
        // later graphics lie on top.
        for (int i = graphics.Count - 1; i >= 0; i--)
        {
            var graphic = graphics[i];
            if (!graphic.MayReach(onCanvas) || !graphic.RaycastTarget || !graphic.Running || graphic.Slot.IsCulled || !graphic.Slot.TakesPointers) continue;
            if (!graphic.UITransform.ScreenToLocal(pointer.Position, camera, out var local)) continue;
            if (!graphic.UITransform.Rect.Contains(local) || !PassesFilters(graphic, pointer.Position, camera)) continue;
            var place = graphic.UITransform.ToWorld(new Vector3(local, 0));
            // Distance is measured along the camera's view direction, not straight to the point: 3
            // to the side and 10 ahead gives 10. Index continues from hits already in the list, so
            // earlier ones win when all else is equal.
            hits.Add(new PointerHit
            {
                Object = graphic.Owner,
                Raycaster = this,
                Distance = camera == null ? 0 : Vector3.Dot(place - camera.Transform.Position, camera.Transform.Forward),
                Index = hits.Count,
                Depth = i,
                SortingLayer = found.SortingLayer,
                SortingOrder = found.SortingOrder,
                ScreenPosition = pointer.Position,
            });
        }
    }

    private static bool PassesFilters(Graphic graphic, Vector2 point, Camera? camera)
    {
        // One running filter on the graphic or any ancestor is enough to let the pointer through.
        for (Transform? at = graphic.Transform; at is not null; at = at.Parent)
            foreach (var component in at.Owner.Components)
                if (component is IRaycastFilter filter && component.Running && !filter.IsHit(point, camera)) return false;
        return true;
    }
}
