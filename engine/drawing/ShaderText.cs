namespace Engine;

/// <summary>
/// Declarations that every shader can use, and building blocks for the shaders of content.
/// </summary>
public static class ShaderText
{
    /// <summary>
    /// Values of the camera and the scene, the same for everything a camera draws. Colours of light are linear:
    /// shaders square a colour before lighting it and take the root at the end.
    /// </summary>
    internal const string Common = """
        layout(std140) uniform Frame {
            mat4 worldToClip, clipToWorld;
            mat4 shadowMat;                     // from the world to the shadow map, -1 to 1; everything outside is lit
            vec3 eye; float time;               // of the camera; game time
            vec3 sun, light;                    // direction toward the sun and strength of its light
            vec3 sky, ground;                   // strength of the ambient light from above and below
            vec3 horizon, zenith, halo;
            vec4 haze;
            vec2 view;                          // size of the target in pixels
        };
        uniform sampler2D shadowMap;

        """;

    /// <summary>What a vertex text finds: the corner's values and the way to the screen.</summary>
    internal const string VertexOnly = """
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec4 color;
        layout(location = 2) in vec2 uv;
        layout(location = 3) in vec3 normal;
        layout(location = 4) in vec4 clip;      // canvases: the rectangle a corner is cut to
        layout(location = 5) in uvec4 boneIndex;
        layout(location = 6) in vec4 boneWeight;
        uniform mat4 objectToWorld;
        #ifdef SKINNED
        uniform mat4 bones[32];                 // OpenGL promises room for 64 matrices, but other uniforms need some of it
        mat4 placement() {
            return bones[boneIndex.x] * boneWeight.x + bones[boneIndex.y] * boneWeight.y
                + bones[boneIndex.z] * boneWeight.z + bones[boneIndex.w] * boneWeight.w;
        }
        #else
        mat4 placement() { return objectToWorld; }
        #endif

        """;

    /// <summary>Passes colour and texture coordinates to the fragment shader.</summary>
    public const string PlainVertex = """
        out vec4 tint;
        out vec2 at;
        uniform vec4 _MainTexPlace = vec4(1, 1, 0, 0);
        void main() {
            tint = color;
            at = uv * _MainTexPlace.xy + _MainTexPlace.zw;
            gl_Position = worldToClip * (placement() * vec4(position, 1));
        }
        """;

    /// <summary>For the sky, which covers the whole view behind everything: hands on the direction of each pixel.</summary>
    public const string SkyVertex = """
        out vec3 direction;
        void main() {
            vec4 p = clipToWorld * vec4(position.xy, 1, 1);
            direction = p.xyz / p.w - eye;
            gl_Position = vec4(position.xy, 1, 1);
        }
        """;

    /// <summary>For canvases: also hands on what the fragment's <c>clipped()</c> needs.</summary>
    public const string CanvasVertex = """
        out vec4 tint, edges;
        out vec2 at, place;
        void main() {
            tint = color;
            at = uv;
            place = position.xy;
            edges = clip;
            gl_Position = worldToClip * (placement() * vec4(position, 1));
        }
        """;

    /// <summary>Start of a fragment text for canvases: <c>clipped()</c> is the share of a pixel that masks leave.</summary>
    public const string CanvasFragment = """
        in vec4 tint, edges;
        in vec2 at, place;
        out vec4 result;
        uniform sampler2D _MainTex;
        uniform vec4 _ClipRectSoft;             // 1 / width of the soft border on each side; left and bottom below 0
        float clipped() {
        #ifdef CLIPPING
            vec4 inside = vec4(place - edges.xy, edges.zw - place);
        #ifdef SOFT_CLIPPING
            vec4 share = clamp(inside * abs(_ClipRectSoft), 0., 1.);
            return share.x * share.y * share.z * share.w;
        #else
            return min(min(inside.x, inside.y), min(inside.z, inside.w)) < 0. ? 0. : 1.;
        #endif
        #else
            return 1.;
        #endif
        }

        """;
}
