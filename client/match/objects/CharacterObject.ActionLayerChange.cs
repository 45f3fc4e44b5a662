namespace Game;

public partial class CharacterObject
{
    /// <summary>Puts a character on another physics layer for as long as an action lasts.</summary>
    public class ActionLayerChange
    {
        public SceneObject target { get; private set; }
        public int defaultLayer { get; private set; } = MatchLayers.Player;
        public int changeLayer { get; private set; } = MatchLayers.Player;
        public int changeLayerActionID { get; private set; } = ActionID.chageDefault;

        private bool isChanged => changeLayerActionID != ActionID.chageDefault;

        public void SetTarget(SceneObject target)
        {
            this.target = target;
            if (!isChanged) defaultLayer = target.Layer;
        }

        public void Chnage(int layer, int actionID)
        {
            if (actionID == changeLayerActionID) return;
            if (!isChanged) (defaultLayer, changeLayer) = (target.Layer, layer);
            target.Layer = layer;
            changeLayerActionID = actionID;
        }

        /// <summary>Called when another action begins.</summary>
        public void Reset(int actionID)
        {
            if (actionID == changeLayerActionID || !isChanged) return;
            // A layer that somebody else has set since, such as that of the dead, stays.
            if (target.Layer == changeLayer) target.Layer = defaultLayer;
            changeLayerActionID = ActionID.chageDefault;
        }
    }
}
