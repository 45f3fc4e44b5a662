namespace Game;

public partial class RenderManager
{
    /// <summary>A running shake of the camera.</summary>
    public partial struct Shake
    {
        public bool isValid;
        public Param param;
        public float elapsedTime;

        public void Play(float duration, float power, float frequency)
        {
            param = new Param { duration = duration, power = power, freq = frequency };
            isValid = duration > 0;
            elapsedTime = 0;
        }

        /// <summary>Advances the shake and returns how far it lifts the camera.</summary>
        public float Update(float dt)
        {
            elapsedTime = float.Min(elapsedTime + dt, param.duration);
            if (elapsedTime >= param.duration) isValid = false;
            return float.Sin(elapsedTime / param.duration * float.Tau * param.freq) * param.power;
        }

        /// <summary>Duration in seconds, height, and number of swings.</summary>
        [Saved]
        public partial struct Param
        {
            public float duration, power, freq;
        }
    }
}
