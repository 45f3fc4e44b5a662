using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a UI mesh, in the local space of its graphic.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct UIVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector4 Tangent;
    public Color32 Color;
    public Vector2 UV0, UV1, UV2, UV3;

    public static readonly UIVertex Default = new()
    {
        Normal = new Vector3(0, 0, -1),
        Tangent = new Vector4(1, 0, 0, -1),
        Color = Color32.White,
    };

    public UIVertex(Vector3 position, Color32 color, Vector2 uv)
    {
        this = Default;
        Position = position;
        Color = color;
        UV0 = uv;
    }
}
