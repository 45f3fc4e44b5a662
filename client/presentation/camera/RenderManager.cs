namespace Game;

/// <summary>
/// Owner of the main camera. The game moves <see cref="mainCameraTransform"/>; the camera follows smoothly, sways a little on
/// the way and shakes when asked to. It draws into a texture that the UI shows behind everything.
/// </summary>
[HookOrder(HookOrders.RenderManager)]
public partial class RenderManager : ComponentSingleton<RenderManager>
{
    // A target that moves less in a frame stands still.
    private const float restingDistance = 0.01f;

    [Saved] public Camera mainCamera;

    /// <summary>Set while something else, such as a cutscene, moves the camera.</summary>
    [Saved] public bool disableTrackPlayer;

    /// <summary>The camera sways while its target moves.</summary>
    [Saved] public bool enablePerlinNoiseCamera;

    [Saved] public SmoothParam smoothParam = new();
    [Saved] public NoiseParam noiseParam = new();
    [Saved] private bool _enabledCameraSmooth = true;

    private float tmpSmoothRate = -1; // while another one is set
    private Shake shake;
    private Vector3 smoothPosition; // without the shake

    /// <summary>The place that the camera moves to.</summary>
    public Transform mainCameraTransform { get; private set; }

    /// <summary>The camera itself, for timelines that move it.</summary>
    public Transform forTimeline { get; private set; }

    public RenderTexture renderTex { get; private set; }

    /// <summary>Tells others when the main camera is about to draw.</summary>
    public CameraEventSender cameraEventSender { get; private set; }

    /// <summary>The camera controller of the running match; null outside of one.</summary>
    public CameraController cameraController { get; set; }

    /// <summary>The player has second sight.</summary>
    public bool isFromAbove => cameraController != null && cameraController.clairvoyance;

    /// <summary>When off, the camera stays exactly on its target.</summary>
    public bool enabledCameraSmooth
    {
        get => _enabledCameraSmooth;
        set
        {
            _enabledCameraSmooth = value;
            if (value)
            {
                forTimeline.SetParent(_transform, keepWorld: true);
                OnLateFrame();
                return;
            }
            forTimeline.SetParent(mainCameraTransform, keepWorld: false);
            forTimeline.LocalPosition = Vector3.Zero;
            forTimeline.LocalRotation = Quaternion.Identity;
        }
    }

    public Camera GetMainCamera() => mainCamera;

    /// <summary>Up and down, with the height <paramref name="power"/> and so many swings in all.</summary>
    public void ShakeCamera(float duration, float power, float frequency) => shake.Play(duration, power, frequency);

    /// <summary>Moves the camera to its target at once, for example after the target has jumped.</summary>
    public void ResetSmoothPosition()
    {
        smoothParam.prevTargetPos = smoothPosition = forTimeline.Position = mainCameraTransform.Position;
        forTimeline.Rotation = mainCameraTransform.Rotation;
    }

    /// <summary>Sets how quickly the camera follows, until <see cref="ResetSmoothRate"/>.</summary>
    public void SetSmoothRate(float rate)
    {
        if (rate == smoothParam.attenRate) return;
        tmpSmoothRate = smoothParam.attenRate;
        smoothParam.attenRate = rate;
    }

    public void ResetSmoothRate()
    {
        if (tmpSmoothRate < 0) return;
        smoothParam.attenRate = tmpSmoothRate;
        tmpSmoothRate = -1;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        renderTex = new RenderTexture(Screen.Width, Screen.Height, samples: 4) { Name = "MainCamera" };
        Screen.Resized += OnScreenResized;
        mainCamera.Target = renderTex;
        mainCamera.RemoveAllCommands();
        cameraEventSender = mainCamera.Owner.GetOrAdd<CameraEventSender>();
        forTimeline = mainCamera.Transform;
        mainCameraTransform = new SceneObject("MainCameraMove").Transform;
        mainCameraTransform.SetParent(_transform, keepWorld: false);
        mainCameraTransform.Position = forTimeline.Position;
        mainCameraTransform.Rotation = forTimeline.Rotation;
        smoothParam.defaultFov = mainCamera.FieldOfView;
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        Screen.Resized -= OnScreenResized;
        Destroy(renderTex);
    }

    protected override void OnLateFrame()
    {
        if (disableTrackPlayer) return;
        var sway = GetSway();
        if (!enabledCameraSmooth) return;

        if (!shake.isValid) smoothPosition = forTimeline.Position;
        float rate = smoothParam.attenRate * Time.Delta;
        var target = mainCameraTransform.Position;
        smoothPosition = Vectors.Lerp(smoothPosition, target, rate);
        var rotation = Rotation3.Slerp(forTimeline.Rotation, mainCameraTransform.Rotation, rate);
        bool isMoving = Vector3.Distance(smoothParam.prevTargetPos, target) > restingDistance;
        smoothParam.prevTargetPos = target;
        if (isMoving)
        {
            rotation *= Rotation3.Euler(sway);
            noiseParam.nowRot = sway;
        }
        var shaken = smoothPosition;
        if (shake.isValid) shaken.Y += shake.Update(Time.Delta);
        forTimeline.Position = shaken;
        forTimeline.Rotation = rotation;
        // With second sight the camera sees far enough already.
        bool isWide = isMoving && !isFromAbove;
        mainCamera.FieldOfView = Vectors.Lerp(mainCamera.FieldOfView, isWide ? smoothParam.movedFov : smoothParam.defaultFov, Time.Delta);
    }

    private void OnScreenResized() => renderTex.Resize(Screen.Width, Screen.Height);

    private Vector3 GetSway()
    {
        if (!enablePerlinNoiseCamera) return Vector3.Zero;
        float t = Time.Now * noiseParam.noiseSpeed;
        var wanted = new Vector3(RandomNumbers.Noise(t, t + 5), RandomNumbers.Noise(t + 10, t + 15), RandomNumbers.Noise(t + 25, t + 20) * 0.5f);
        noiseParam.tmpRot = MathUtility.AngleClamp(wanted * noiseParam.noiseCoeff);
        return Vectors.Lerp(noiseParam.nowRot, noiseParam.tmpRot, Time.Delta * noiseParam.angleAttenRate);
    }

    /// <summary>How the camera follows.</summary>
    [Saved]
    public partial class SmoothParam
    {
        /// <summary>The share of the remaining distance that the camera covers in a second.</summary>
        public float attenRate = 3;

        // Fields of view: while the target moves, and at rest, which is the camera's own
        public float movedFov = 80;
        public float defaultFov = 60;

        [NotSaved] internal Vector3 prevTargetPos;
    }

    /// <summary>How the camera sways.</summary>
    [Saved]
    public partial class NoiseParam
    {
        public float angleAttenRate = 5;
        public float noiseSpeed = 0.5f;

        /// <summary>In degrees.</summary>
        public float noiseCoeff = 1.3f;

        [NotSaved] internal Vector3 nowRot, tmpRot;
    }
}
