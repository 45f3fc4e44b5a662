namespace Game.Content;

/// <summary>The shaders of pictures of characters: one draws them as they are, the other as a dark shape.</summary>
public sealed class MonitorShaders : ContentPart
{
    // A camera's picture already holds its colours times their alpha.

    public static readonly Shader Character = New("World/Character", """
        void main() {
            vec4 picture = texture(_MainTex, at);
            result = vec4(picture.rgb * tint.rgb, picture.a) * (tint.a * clipped());
        }
        """);

    /// <summary>In the one colour "_Color", with just enough light left to see a body.</summary>
    public static readonly Shader Shape = New("World/Shape", """
        uniform vec4 _Color = vec4(0, 0, 0, 1);
        void main() {
            vec4 picture = texture(_MainTex, at);
            float light = dot(picture.rgb, vec3(.3, .6, .1));
            result = vec4(_Color.rgb * (.75 * picture.a + .5 * light), picture.a) * (tint.a * clipped());
        }
        """);

    public override void Build(Pack pack)
    {
        pack.Add("xor/all/ui_shader/character", Character);
        pack.Add("xor/all/ui_shader/shape", Shape);
    }

    private static Shader New(string name, string main) => new()
    {
        Name = name,
        Vertex = ShaderText.CanvasVertex,
        Fragment = ShaderText.CanvasFragment + main,
        Blend = Blend.Premultiplied,
        Cull = Cull.Nothing,
        DepthWrite = false,
        RenderQueue = RenderQueue.Transparent,
    };
}
