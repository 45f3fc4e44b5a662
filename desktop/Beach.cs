using Engine;

namespace Desktop;

/// <summary>A small lit scene: a fire and some crates on a beach, by the light of the late day.</summary>
internal static class Beach
{
    // Light falls on squared colours, and the root is taken at the end.
    private const string Lighting = """
        vec3 air(vec3 d) {
            float s = max(dot(d, sun), 0.);
            return mix(horizon, zenith, 1. - exp(-max(d.y, 0.) * haze.w)) + halo * (.45 * pow(s, 6.) + .55 * pow(s, 40.));
        }
        vec3 fade(vec3 c, vec3 v) {
            float f = clamp((length(v) - haze.x) / (haze.y - haze.x), 0., 1.);
            return mix(c, air(normalize(v)), f * (2. - f) * haze.z);
        }
        vec3 finish(vec3 c) {
            vec2 p = gl_FragCoord.xy / view - .5;
            c *= 1. - .28 * dot(p, p);
            return sqrt(clamp(c / (1. + .12 * max(c - .6, 0.)), 0., 1.));
        }
        float sunlit(vec3 p) {
            vec3 q = (shadowMat * vec4(p, 1.)).xyz * .5 + .5;
            vec2 e = smoothstep(.42, .5, abs(q.xy - .5));
            if (max(e.x, e.y) >= 1. || q.z > 1.) return 1.;
            float n = float(textureSize(shadowMap, 0).x), s = 0.;
            vec2 t = q.xy * n, f = fract(t);
            for (int y = -1; y < 2; y++) for (int x = -1; x < 2; x++)
                s += (x < 0 ? 1. - f.x : x > 0 ? f.x : 1.) * (y < 0 ? 1. - f.y : y > 0 ? f.y : 1.)
                    * step(q.z, textureLod(shadowMap, (floor(t) + .5 + vec2(x, y)) / n, 0.).r);
            return mix(s * .25, 1., max(e.x, e.y));
        }

        """;

    private static readonly Shader solid = new()
    {
        Name = "Beach/Solid",
        Vertex = """
            out vec4 tint;
            out vec3 place, up;
            void main() {
                tint = color;
                vec4 p = placement() * vec4(position, 1);
                place = p.xyz;
                up = mat3(placement()) * normal;
                gl_Position = worldToClip * p;
            }
            """,
        Fragment = Lighting + """
            in vec4 tint;
            in vec3 place, up;
            out vec4 result;
            void main() {
                vec3 v = place - eye, c = tint.rgb * tint.rgb;
                if (dot(up, up) < .01) { result = vec4(finish(fade(c * 1.25, v)), 1); return; }
                vec3 n = normalize(up);
                float a = dot(n, sun), l = max(a * .86 + .14, 0.), s = sunlit(place + n * (.09 - .07 * max(a, 0.)));
                c *= mix(ground, sky, n.y * .5 + .5) * tint.a + light * l * s;
                result = vec4(finish(fade(c, v)), 1);
            }
            """,
    };

    private static readonly Shader air = new()
    {
        Name = "Beach/Sky",
        Vertex = ShaderText.SkyVertex,
        Fragment = Lighting + """
            in vec3 direction;
            out vec4 result;
            void main() {
                vec3 d = normalize(direction);
                float disc = smoothstep(.99872, .99912, dot(d, sun));
                result = vec4(finish(mix(air(d), vec3(1.15, 1.02, .78), disc)), 1);
            }
            """,
        RenderQueue = RenderQueue.LastOpaque,
        DepthWrite = false,
    };

    private static readonly List<SceneObject> roots = [];

    private sealed class EscapeEnds : Component
    {
        protected override void OnFrame()
        {
            if (Input.KeyDown(Key.Escape)) Runtime.Quit();
        }
    }

    /// <summary>Goes the way of all content: packed as templates, opened as a bundle, loaded as a scene.</summary>
    public static void Load()
    {
        SceneObject.MakeTemplates = true;
        Build();
        SceneObject.MakeTemplates = false;
        var writer = new BundleWriter("beach");
        writer.AddScene("Beach", [.. roots]);
        if (Bundle.Open(writer.Write()) is not null) Scenes.Load("Beach");
    }

    private static void Build()
    {
        Root("Keys").Add<EscapeEnds>();

        var camera = Root("Camera").Add<Camera>();
        camera.Owner.Tag = "MainCamera";
        camera.Transform.Position = new Vector3(0, 1.75f, 5.8f);
        camera.Transform.LookAt(new Vector3(0, 1.1f, 14));
        camera.FieldOfView = 42;

        var sun = Root("Sun").Add<Light>();
        sun.Color = new Color(1.5f, 0.78f, 0.34f);
        sun.Transform.Position = new Vector3(1, 0, 15);
        sun.Transform.Euler = new Vector3(12, 163, 0);
        sun.ShadowSize = 12;

        var settings = Root("Air").Add<RenderSettings>();
        settings.SkyLight = new Color(0.36f, 0.34f, 0.44f);
        settings.GroundLight = new Color(0.34f, 0.20f, 0.17f);
        settings.Horizon = Color.Hex("#FFC283");
        settings.Zenith = Color.Hex("#756FA9");
        settings.Halo = new Color(0.62f, 0.27f, 0.05f);
        settings.Haze = new Vector4(14, 200, 0.88f, 3.8f);
        settings.Sky = new Material(air);

        var material = new Material(solid);
        Add("Sand", material, s => s.Box(Vector3.Zero, new Vector3(40, 1, 30), "#EBD5A2"), new Vector3(0, -1, 18)).CastsShadow = false;
        for (int i = 0; i < 7; i++)
        {
            float size = 0.5f + i * 37 % 10 * 0.04f;
            Add("Crate", material, s => s.Box(Vector3.Zero, new Vector3(size), i % 2 == 0 ? "#B98555" : "#D3A46E"),
                new Vector3(-4 + i * 1.5f, 0, 13 + i * i % 5), i * 40);
        }
        Add("Flame", material, s => s.Box(Vector3.Zero, new Vector3(0.3f, 0.7f, 0.3f), "#FFC04D", glows: true), new Vector3(-1, 0, 11));
    }

    private static SceneObject Root(string name)
    {
        roots.Add(new SceneObject(name));
        return roots[^1];
    }

    private static Renderer Add(string name, Material material, Action<Shapes> build, Vector3 place, float turn = 0)
    {
        var shapes = new Shapes();
        build(shapes);
        var renderer = Root(name).Add<MeshRenderer>();
        renderer.Mesh = shapes.ToMesh();
        renderer.SharedMaterial = material;
        renderer.Transform.Position = place;
        renderer.Transform.Euler = new Vector3(0, turn, 0);
        return renderer;
    }

    private sealed class Shapes
    {
        private readonly List<MeshVertex> vertices = [];
        private readonly List<int> triangles = [];

        /// <summary>A box that stands on <paramref name="foot"/>.</summary>
        public void Box(Vector3 foot, Vector3 size, string color, bool glows = false)
        {
            foreach (var normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
            {
                var right = normal.Y != 0 ? Vector3.UnitX : Vector3.Cross(Vector3.UnitY, normal);
                var up = Vector3.Cross(normal, right);
                int first = vertices.Count;
                foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
                {
                    var corner = (normal + right * x + up * y) / 2 + new Vector3(0, 0.5f, 0);
                    vertices.Add(new MeshVertex(foot + corner * size, glows ? default : normal, Color.Hex(color)));
                }
                triangles.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
            }
        }

        public Mesh ToMesh()
        {
            var mesh = new Mesh();
            mesh.SetVertices([.. vertices]);
            mesh.SetTriangles([.. triangles]);
            return mesh;
        }
    }
}
