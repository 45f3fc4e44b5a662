using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The shadow map: depths as seen from the sun, which lit shaders compare with.</summary>
internal sealed unsafe class ShadowMap
{
    // Maps everything outside the shadow map, where shaders treat it as lit.
    public static readonly Matrix4x4 Nowhere = new(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 9, 9, 9, 1);

    private uint frame, texture;

    /// <summary>Its pixels in each direction. A change takes new memory, which is slow with software drivers.</summary>
    public int Resolution { get; private set; }

    /// <summary>From the world into the map, -1 to 1 on each axis.</summary>
    public Matrix4x4 Matrix { get; private set; } = Nowhere;

    public void Skip() => Matrix = Nowhere;

    /// <summary>Draws what throws a shadow into the camera's view.</summary>
    public void Draw(Light light, int mask, DrawList list, CameraRenderer cameraRenderer)
    {
        Begin(Place(light), light.ShadowResolution);
        var frustum = new Frustum(Matrix);
        var fall = light.Transform.Forward;
        foreach (var renderer in Drawing.Renderers)
        {
            if (!renderer.CastsShadow || (mask & 1 << renderer.Owner.Layer) == 0) continue;
            var bounds = renderer.Bounds;
            // How far its shadow falls, down to the lowest thing in view
            float length = fall.Y < -0.1f ? (bounds.Max.Y - list.Lowest) / -fall.Y : light.ShadowDepth;
            if (frustum.Sees(bounds) && list.View.Sees(bounds, fall * length)) cameraRenderer.DrawShadow(renderer);
        }
        End();
    }

    public void Begin(in Matrix4x4 worldToMap, int resolution)
    {
        if (Resolution != resolution) Make(resolution);
        Matrix = worldToMap;
        Gpu.BindTexture(Gpu.ShadowUnit, 0);
        Gpu.BindTarget(frame, Resolution, Resolution);
        Gpu.Clear(null);
        Gpu.SetState(Blend.Off, Cull.Nothing, true, true);
        Gpu.GL.Enable(EnableCap.PolygonOffsetFill);
        Gpu.GL.PolygonOffset(2, 3);
        new FrameValues { WorldToClip = Matrix, Time = Time.Now }.Upload();
    }

    public void End()
    {
        Gpu.GL.Disable(EnableCap.PolygonOffsetFill);
        Gpu.BindTexture(Gpu.ShadowUnit, texture);
    }

    private Matrix4x4 Place(Light light)
    {
        float half = light.ShadowSize, texel = half * 2 / light.ShadowResolution;
        var toLight = Quaternion.Conjugate(light.Transform.Rotation);
        var place = Vector3.Transform(light.Transform.Position, toLight);
        // Snapped to whole pixels of the map, or the edges of all shadows would crawl when the square moves.
        place.X = MathF.Round(place.X / texel) * texel;
        place.Y = MathF.Round(place.Y / texel) * texel;
        var view = Matrix4x4.CreateFromQuaternion(toLight);
        view.Translation = new Vector3(-place.X, -place.Y, light.ShadowDistance - place.Z);
        return view * Camera.Orthographics(half * 2, half * 2, 1, light.ShadowDepth);
    }

    private void Make(int resolution)
    {
        Resolution = resolution;
        var gl = Gpu.GL;
        if (frame == 0) (frame, texture) = (gl.GenFramebuffer(), gl.GenTexture());
        Gpu.EditTexture(texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)resolution, (uint)resolution, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        Gpu.EditTexture(0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
        Gpu.RebindTarget();
    }
}
