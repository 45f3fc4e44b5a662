namespace Game;

public partial class CharacterObject
{
    /// <summary>Puts a character on another physics layer for as long as an action lasts.</summary>
    public class ActionLayerChange
    {
        public SceneObject target;
        public int defaultLayer = 10, changeLayer = 10, changeLayerActionID = ActionID.chageDefault;

        public void Chnage(int layer, int actionID) { }
        public void Reset(int actionID) { }
    }
}
