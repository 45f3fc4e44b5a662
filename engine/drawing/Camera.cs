namespace Engine;

/// <summary>What a camera does to its target before it draws.</summary>
public enum ClearMode { Sky, Color, Depth, Nothing }

/// <summary>The moments of a camera's drawing at which command lists run.</summary>
public enum CameraEvent { AfterOpaque, AfterEverything }

/// <summary>
/// Draws what its mask lets it see, from its object's place along the forward axis. Cameras draw one after another,
/// the lowest depth first.
/// </summary>
public sealed partial class Camera : Component
{
    private static List<Camera> enabled = [];

    [Saved] private float depth;
    [Saved] private float fieldOfView = 60, near = 0.3f, far = 1000;
    [Saved] private RenderTexture? target;

    private readonly List<(CameraEvent When, CommandList List)> commands = [];

    /// <summary>The first enabled camera on an object with the tag "MainCamera".</summary>
    public static Camera? Main => enabled.Find(static camera => camera.Owner.Tag == "MainCamera");

    /// <summary>The camera that is drawing now.</summary>
    public static Camera? Current { get; internal set; }

    /// <summary>All enabled cameras in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> All => enabled;

    /// <summary>Cameras with a lower depth draw first.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (enabled.Remove(this)) Insert();
        }
    }

    /// <summary>One bit for each layer that is drawn.</summary>
    [Saved] public int CullingMask { get; set; } = -1;
    [Saved] public ClearMode ClearMode { get; set; }
    [Saved] public Color Background { get; set; } = Color.Black;

    [Saved] public bool Orthographic { get; set; }
    /// <summary>Half the height of the view of an orthographic camera, in world units.</summary>
    [Saved] public float OrthographicSize { get; set; } = 5;
    /// <summary>Upright, in degrees.</summary>
    public float FieldOfView { get => fieldOfView; set => fieldOfView = value; }
    /// <summary>
    /// Width by height. On narrower targets the camera still sees as much to the sides as at this shape, and more above and
    /// below.
    /// </summary>
    [Saved] public float NarrowestAspect { get; set; }
    public float Near { get => near; set => near = value; }
    public float Far { get => far; set => far = value; }

    /// <summary>The texture that the camera draws into; null for the screen.</summary>
    public RenderTexture? Target { get => target == null ? null : target; set => target = value; }

    public int PixelWidth => Target?.Width ?? Screen.Width;
    public int PixelHeight => Target?.Height ?? Screen.Height;
    public float Aspect => (float)PixelWidth / PixelHeight;

    /// <summary>Half the height of what the camera sees at a distance of 1.</summary>
    public float Rise => MathF.Tan(fieldOfView * (MathF.PI / 360)) * Math.Max(1, NarrowestAspect / Aspect);

    public Matrix4x4 WorldToCamera
    {
        get
        {
            // The scale of the camera's object has no part in the view.
            var rotation = Quaternion.Conjugate(Transform.Rotation);
            var matrix = Matrix4x4.CreateFromQuaternion(rotation);
            matrix.Translation = Vector3.Transform(-Transform.Position, rotation);
            return matrix;
        }
    }

    public Matrix4x4 Projection => Orthographic
        ? Orthographics(OrthographicSize * 2 * Aspect, OrthographicSize * 2, near, far)
        : Perspective(Rise, Aspect, near, far);

    /// <summary>Pixels of the target from its lower left corner; z is the distance ahead, below 0 behind the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, WorldToCamera);
        var clip = Vector4.Transform(seen, Projection);
        float w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new Vector3((clip.X / w * 0.5f + 0.5f) * PixelWidth, (clip.Y / w * 0.5f + 0.5f) * PixelHeight, seen.Z);
    }

    /// <summary>The inverse of <see cref="WorldToScreen"/>.</summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        float x = point.X / PixelWidth * 2 - 1, y = point.Y / PixelHeight * 2 - 1;
        float half = Orthographic ? OrthographicSize : Rise * point.Z;
        return Transform.Position + Vector3.Transform(new Vector3(x * half * Aspect, y * half, point.Z), Transform.Rotation);
    }

    /// <summary>The ray from the near plane through a pixel.</summary>
    public Ray ScreenToRay(Vector2 point)
    {
        var origin = ScreenToWorld(new Vector3(point, near));
        var direction = Orthographic ? Transform.Forward : Vectors.Normalize(ScreenToWorld(new Vector3(point, near + 1)) - origin);
        return new Ray(origin, direction);
    }

    public void AddCommands(CameraEvent when, CommandList list) => commands.Add((when, list));
    public void RemoveCommands(CommandList list) => commands.RemoveAll(entry => entry.List == list);
    public void RemoveAllCommands() => commands.Clear();

    internal List<(CameraEvent When, CommandList List)> Commands => commands;

    protected internal override void OnEnabled() => Insert();
    protected internal override void OnDisabled() => enabled.Remove(this);

    private void Insert()
    {
        int index = enabled.Count;
        while (index > 0 && enabled[index - 1].depth > depth) index--;
        enabled.Insert(index, this);
    }

    // .NET's projections map the depth to 0 … 1, OpenGL expects -1 … 1.
    internal static Matrix4x4 Perspective(float rise, float aspect, float near, float far)
    {
        float y = 1 / rise, d = far - near;
        return new(y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, (far + near) / d, 1, 0, 0, -2 * far * near / d, 0);
    }

    internal static Matrix4x4 Orthographics(float width, float height, float near, float far) =>
        new(2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1);
}
