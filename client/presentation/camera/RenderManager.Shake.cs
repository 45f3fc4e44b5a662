namespace Game;

public partial class RenderManager
{
    /// <summary>A shake of the camera on its way.</summary>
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

        /// <summary>How far the camera is lifted now.</summary>
        public float Update(float dt)
        {
            elapsedTime = float.Min(elapsedTime + dt, param.duration);
            if (elapsedTime >= param.duration) isValid = false;
            return float.Sin(elapsedTime / param.duration * float.Tau * param.freq) * param.power;
        }

        /// <summary>Seconds, height, and swings in all.</summary>
        [Saved]
        public partial struct Param
        {
            public float duration, power, freq;
        }
    }
}
