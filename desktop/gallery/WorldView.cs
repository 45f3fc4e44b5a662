/*
 * Renders a separate little scene into a texture that a picture on the area displays. Open makes
 * the picture, the target, the root, the camera, a light and the ground; callers then fill the
 * scene through Add and AddBox. The camera sees just one layer, which Add gives to what it makes.
 * The root does not hang under the picture, so OnRemove has to destroy it along with the texture.
 */
using Engine;

namespace Desktop;

/// <summary>A small world of its own, shown in a picture on the area and gone with it.</summary>
internal sealed class WorldView : Component
{
    public const int Layer = 9;

    /// <summary>
    /// Squaring the tint and taking the root after lighting makes light add up in roughly linear
    /// space; a tint of 0.5 under a total light of 1 comes out as 0.5 again.
    /// </summary>
    private static readonly Shader solid = new()
    {
        Name = "Gallery/Solid",
        Vertex = """
            out vec3 tint, up;
            void main() {
                tint = color.rgb;
                up = mat3(placement()) * normal;
                gl_Position = worldToClip * (placement() * vec4(position, 1));
            }
            """,
        Fragment = """
            in vec3 tint, up;
            out vec4 result;
            void main() {
                vec3 n = normalize(up);
                result = vec4(sqrt(tint * tint * (mix(ground, sky, n.y * .5 + .5) + light * max(dot(n, sun), 0.))), 1);
            }
            """,
    };

    private RenderTexture target = null!;

    public SceneObject Root { get; private set; } = null!;
    public Camera Camera { get; private set; } = null!;

    /// <summary>What solid things are made of.</summary>
    public Material Solid { get; } = new(solid);

    public static WorldView Open(GalleryArea area, float x, float y, float width, float height)
    {
        var picture = area.Add<RawImage>(x, y, width, height);
        var view = picture.Add<WorldView>();
        // Two pixels per unit each way: a 300 by 200 picture gets a 600 by 400 target. The cast
        // comes first, so a fraction of the width is dropped before doubling.
        picture.Texture = view.target = new RenderTexture((int)width * 2, (int)height * 2, samples: 4);
        // Must exist before the first Add, which falls back to it as the parent.
        view.Root = new SceneObject("World");
        view.Camera = view.Add<Camera>("Camera", new Vector3(0, 1.6f, -5));
        view.Camera.Target = view.target;
        view.Camera.CullingMask = 1 << Layer;
        view.Camera.Depth = -1;
        view.Camera.ClearMode = ClearMode.Color;
        view.Camera.Background = Color.Hex("#2E6A75");
        view.Camera.FieldOfView = 40;
        view.Camera.Transform.LookAt(new Vector3(0, 0.7f, 0));
        var light = view.Add<Light>("Sun", Vector3.Zero);
        (light.Color, light.Transform.Euler) = (new Color(1.1f, 0.9f, 0.7f), new Vector3(45, 30, 0));
        // The box is 0.1 high and starts at -0.1, so its top lies at y = 0, where things stand.
        view.AddBox("Ground", new Vector3(0, -0.1f, 0), new Vector3(14, 0.1f, 14), Color.Hex("#DCB889"));
        return view;
    }

    public T Add<T>(string name, Vector3 place, Transform? parent = null) where T : Component, new()
    {
        var thing = new SceneObject(name) { Layer = Layer };
        thing.Transform.SetParent(parent ?? Root.Transform, keepWorld: false);
        thing.Transform.LocalPosition = place;
        return thing.Add<T>();
    }

    /// <summary>Stands on its place.</summary>
    public MeshRenderer AddBox(string name, Vector3 place, Vector3 size, Color color, Transform? parent = null)
    {
        // The colour sits in the vertices, so boxes of all colours share one material.
        var box = Add<MeshRenderer>(name, place, parent);
        (box.Mesh, box.SharedMaterial) = (MakeBox(size, color), Solid);
        return box;
    }

    public static Mesh MakeBox(Vector3 size, Color color)
    {
        var vertices = new List<MeshVertex>();
        var triangles = new List<int>();
        // Each face has four vertices of its own so that its normal stays flat across the edges:
        // 24 vertices and 36 indices in all.
        foreach (var normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            // The Y faces need another axis, because the cross product of UnitY with a parallel
            // normal is zero.
            var right = normal.Y != 0 ? Vector3.UnitX : Vector3.Cross(Vector3.UnitY, normal);
            var up = Vector3.Cross(normal, right);
            int first = vertices.Count;
            foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
                vertices.Add(new MeshVertex(((normal + right * x + up * y) / 2 + new Vector3(0, 0.5f, 0)) * size, normal, color));
            // Both triangles wind the same way about the normal; with first = 4 they are 4, 6, 5
            // and 4, 7, 6.
            triangles.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
        }
        var mesh = new Mesh();
        mesh.SetVertices([.. vertices]);
        mesh.SetTriangles([.. triangles]);
        return mesh;
    }

    protected override void OnRemove()
    {
        EngineObject.Destroy(Root);
        EngineObject.Destroy(target);
    }
}
