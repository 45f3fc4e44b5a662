namespace Quoll;

/// <summary>
/// The shaders of the UI. All take the keywords CLIPPING and SOFT_CLIPPING and are multiplied with the colours of the
/// mesh; canvases draw them in their order, from both sides.
/// </summary>
public static class UIShaders
{
    private const string Folder = "Hidden/Quoll/UI/";

    /// <summary>A shader by its full name, as in "Hidden/Quoll/UI/AlphaBlend"; made when it is first asked for.</summary>
    public static Shader Find(string name)
    {
        var known = Shader.Find(name);
        return known != null || !name.StartsWith(Folder, StringComparison.Ordinal) ? known : Make(name, name[Folder.Length..]);
    }

    private static Shader Make(string name, string kind) => kind switch
    {
        // With one texture for colour and alpha the shape of the sprite makes no difference.
        "AlphaBlend" or "SplitAlphaBlendOneTexU" or "SplitAlphaBlendOneTexV" => New(name, Blend.Alpha, """
            void main() {
                result = texture(_MainTex, at) * tint;
                result.a *= clipped();
            }
            """),
        "Font" => New(name, Blend.Alpha, """
            void main() { result = vec4(tint.rgb, tint.a * texture(_MainTex, at).a * clipped()); }
            """),
        "SplitAlphaBlend" => New(name, Blend.Alpha, """
            uniform sampler2D _AlphaTex;
            void main() {
                result = texture(_MainTex, at) * tint;
                result.a *= texture(_AlphaTex, at).r * clipped();
            }
            """),
        // A camera's picture already holds its colours times their alpha.
        "AddAttenuation" => New(name, Blend.Premultiplied, """
            void main() {
                vec4 picture = texture(_MainTex, at);
                result = vec4(picture.rgb * tint.rgb, picture.a) * (tint.a * clipped());
            }
            """),
        "Opaque" => New(name, Blend.Off, """
            void main() {
                if (clipped() < .5) discard;
                result = vec4(texture(_MainTex, at).rgb * tint.rgb, 1);
            }
            """),
        // Letters of signs in the world are smooth already, and would smudge.
        "SmoothEdges" => New(name, Blend.Off, "#define HAS_EDGES own.a > .9\n" + SmoothEdges),
        "SmoothPicture" => New(name, Blend.Alpha, "#define HAS_EDGES true\n" + SmoothEdges),
        "Additive" => New(name, Blend.Add, """
            void main() {
                result = texture(_MainTex, at) * tint;
                result.a *= clipped();
            }
            """),
        "SolidColor" => New(name, Blend.Alpha, """
            void main() { result = vec4(tint.rgb, tint.a * clipped()); }
            """),
        "Bokeh" => new Shader
        {
            Name = name,
            DepthTest = false,
            DepthWrite = false,
            Cull = Cull.Nothing,
            Fragment = Blur,
        },
        _ => null,
    };

    private static Shader New(string name, Blend blend, string main) => new()
    {
        Name = name,
        Vertex = ShaderText.CanvasVertex,
        Fragment = ShaderText.CanvasFragment + main,
        Blend = blend,
        Cull = Cull.Nothing,
        DepthWrite = false,
        RenderQueue = RenderQueue.Transparent,
    };

    /// <summary>
    /// Shows a picture that was drawn without multisampling: where brightness leaps, colours are mixed along the edge. The
    /// reads along it are in a loop: a software driver runs both sides of a branch, but skips a loop without passes.
    /// </summary>
    private const string SmoothEdges = """
        // Green counts most for brightness.
        void main() {
            ivec2 size = textureSize(_MainTex, 0), p = clamp(ivec2(at * vec2(size)), ivec2(1), size - 2);
            vec4 own = texelFetch(_MainTex, p, 0);
            vec3 color = own.rgb;
            bool hasEdges = HAS_EDGES;
            // How the next points within the same block of four differ
            vec2 side = 1. - 2. * mod(floor(gl_FragCoord.xy), 2.);
            vec3 beside = dFdx(color) * side.x, above = dFdy(color) * side.y;
            float m = color.g,
                a = texelFetch(_MainTex, p + ivec2(-1, 1), 0).g, b = texelFetch(_MainTex, p + ivec2(1, 1), 0).g,
                c = texelFetch(_MainTex, p + ivec2(-1, -1), 0).g, d = texelFetch(_MainTex, p + ivec2(1, -1), 0).g;
            float low = min(m, min(min(a, b), min(c, d))), high = max(m, max(max(a, b), max(c, d)));
            bool edge = hasEdges && high - low > max(.06, high * .14);
            vec2 along = vec2(a + b - c - d, a + c - b - d);
            float least = max((a + b + c + d) * .03, .008);
            along = clamp(along / (min(abs(along.x), abs(along.y)) + least), -6., 6.) / vec2(size);
            vec2 here = (vec2(p) + .5) / vec2(size);
            vec3 near = vec3(0), far = vec3(0);
            int reads = edge ? 4 : 0;
            for (int i = 0; i < reads; i++) {
                vec3 read = texture(_MainTex, here + along * (i == 0 ? -1. / 6. : i == 1 ? 1. / 6. : i == 2 ? -.5 : .5)).rgb;
                if (i < 2) near += .5 * read;
                else far += .5 * read;
            }
            vec3 wide = .5 * (near + far);
            if (edge) color = wide.g < low || wide.g > high ? near : wide; // the far reads may already lie beyond the edge

            // A leaf too thin for a pixel leaves single dots, which differ from all around them.
            float darkest = min(min(a, b), min(c, d)), brightest = max(max(a, b), max(c, d));
            vec3 around = vec3(0);
            reads = hasEdges && (m < darkest - .06 || m > brightest + .06) ? 4 : 0;
            bool isDot = reads > 0;
            for (int i = 0; i < reads; i++) {
                vec3 read = texelFetch(_MainTex, p + (i < 2 ? ivec2(i * 2 - 1, 0) : ivec2(0, i * 2 - 5)), 0).rgb;
                around += .25 * read;
                isDot = isDot && (m < darkest ? m < read.g - .06 : m > read.g + .06);
            }
            if (isDot) color = around;

            // Things that are half see-through leave out every other point, as on a chessboard.
            if (hasEdges && !edge && dot(beside, above) > .0025) color += .25 * (beside + above);
            result = vec4(color * tint.rgb, tint.a);
        }
        """;

    /// <summary>A disc of 13 samples, as wide as "_Rate" says: at 1 a hundredth of the picture's height.</summary>
    private const string Blur = """
        in vec4 tint;
        in vec2 at;
        out vec4 result;
        uniform sampler2D _MainTex;
        uniform float _Rate;
        void main() {
            vec2 size = vec2(textureSize(_MainTex, 0));
            vec2 reach = vec2(size.y / size.x, 1) * _Rate * .01;
            vec4 sum = texture(_MainTex, at);
            for (int i = 0; i < 12; i++) {
                // Equal shares of the disc, each turned by the golden angle against the last.
                float turn = float(i) * 2.39996;
                sum += texture(_MainTex, at + vec2(cos(turn), sin(turn)) * sqrt((float(i) + 1.) / 12.) * reach);
            }
            result = sum / 13.;
        }
        """;
}
