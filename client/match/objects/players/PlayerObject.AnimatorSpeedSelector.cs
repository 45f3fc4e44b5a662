namespace Game;

public partial class PlayerObject
{
    /// <summary>Speeds that several sources want for the animation; the last type counts.</summary>
    public class AnimatorSpeedSelector
    {
        private readonly IntKeyDictionary<float> typeSpeeds = new((int)Type.Max);

        public enum Type { Act, SubAct, HitStop, Max }

        public void Set(Type type, float speed) { }
        public void Remove(Type type) { }
        public float Select() => 1;
    }
}
