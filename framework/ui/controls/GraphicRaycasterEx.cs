namespace Quoll;

/// <summary>
/// Finds the graphics under a pointer on a pooled canvas, within the safe area only. A pressed button is still hit where it was
/// pressed, though its tween may have shrunk it away from there.
/// </summary>
public partial class GraphicRaycasterEx : GraphicRaycaster
{
    // Pixels, squared
    private const float NearPress = 16;

    public static bool enableSafeArea = true;

    public bool ignoreSafeArea;

    public override void Raycast(PointerData pointer, System.Collections.Generic.List<PointerHit> hits)
    {
        if (!enableSafeArea || ignoreSafeArea || UIUtility.safeArea.Contains(pointer.Position)) base.Raycast(pointer, hits);
        if (ButtonEx.downList.count > 0 && Canvas != null) AddPressedButtons(pointer, hits);
    }

    private void AddPressedButtons(PointerData pointer, System.Collections.Generic.List<PointerHit> hits)
    {
        for (int i = 0; i < ButtonEx.downList.count; i++)
        {
            ref readonly var down = ref ButtonEx.downList.datas[i];
            if (down.button == null || down.reycastResult.Raycaster != this) continue;
            var graphic = down.button.TargetGraphic;
            if (graphic == null) continue;
            int index = IndexOf(hits, graphic.Owner);
            if (index >= 0) hits[index] = down.reycastResult;
            else if (Vector2.DistanceSquared(pointer.Position, down.reycastResult.ScreenPosition) < NearPress) hits.Add(down.reycastResult);
        }
    }

    private int IndexOf(System.Collections.Generic.List<PointerHit> hits, SceneObject wanted)
    {
        for (int i = 0; i < hits.Count; i++)
            if (hits[i].Raycaster == this && hits[i].Object == wanted) return i;
        return -1;
    }
}
