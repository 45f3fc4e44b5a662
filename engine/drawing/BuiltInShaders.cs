namespace Engine;

/// <summary>The few shaders that the engine itself needs, by name, and the materials of those who set none.</summary>
public static partial class BuiltInShaders
{
    public const string Canvas = "Canvas", Plain = "Plain", Blended = "Blended";

    private const string Textured = """
        in vec4 tint;
        in vec2 at;
        out vec4 result;
        uniform sampler2D _MainTex;
        uniform vec4 _Color = vec4(1);
        void main() { result = texture(_MainTex, at) * tint * _Color; }
        """;

    private static Material? canvasMaterial;

    /// <summary>Texture times colour, cut to the clip rectangle: what graphics show that bring no material.</summary>
    public static Material CanvasMaterial
    {
        get
        {
            if (canvasMaterial != null) return canvasMaterial;
            canvasMaterial = new Material(Shader.Find(Canvas)) { Name = Canvas };
            canvasMaterial.SetKeyword("CLIPPING", true);
            return canvasMaterial;
        }
    }

    internal static Shader? Find(string name) => name switch
    {
        Canvas => new Shader
        {
            Name = name,
            Vertex = ShaderText.CanvasVertex,
            Fragment = ShaderText.CanvasFragment + """
                void main() {
                    result = texture(_MainTex, at) * tint;
                    result.a *= clipped();
                }
                """,
            Blend = Blend.Alpha,
            Cull = Cull.Nothing,
            DepthWrite = false,
            RenderQueue = RenderQueue.Transparent,
        },
        Plain => new Shader { Name = name, Fragment = Textured },
        // Effects, trails and what else is seen through from both sides.
        Blended => new Shader
        {
            Name = name,
            Fragment = Textured,
            Blend = Blend.Alpha,
            Cull = Cull.Nothing,
            DepthWrite = false,
            RenderQueue = RenderQueue.Transparent,
        },
        _ => null,
    };
}
