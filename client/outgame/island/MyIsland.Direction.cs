namespace Game;

// Something new is built: the camera flies there and watches
public partial class MyIsland
{
    private IEnumerator Direction(SceneObject before, SceneObject made, Transform parent, int areaIndex)
    {
        if (EffectManager.isValid)
        {
            CameraSetting(isDirection: true, parent);
            var effect = EffectManager.instance.Create(BUILD_EFF_NAME, parent);
            GameUtility.PlaySE2D(SOUND_ID.SE_AdsResult);
            if (effect != null) yield return Wait.Seconds(effect.time);
        }
        Replace(before, made, areaIndex);
        yield return Wait.Seconds(0.5f);
        CameraSetting(isDirection: false, null);
        directionCounter--;
    }

    /// <summary>Moves the camera near an area, or back to the view from home.</summary>
    private static void CameraSetting(bool isDirection, Transform parent)
    {
        var pose = !OutGameSettings.isValid ? null : isDirection ? OutGameSettings.instance.myIslandDirectionLocalCamera : OutGameSettings.instance.homeCamera;
        if (RenderManager.isValid) pose?.Take(parent == null ? default : parent.Position);
    }
}
