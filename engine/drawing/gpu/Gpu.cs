using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// The OpenGL context and the state it is in. All calls that change state go through here, so that state that is set
/// already is not set again: on software drivers that is most of the time a draw takes.
/// </summary>
internal static unsafe partial class Gpu
{
    private const int Units = 16;

    private static readonly string[] softwareDevices = ["llvmpipe", "softpipe", "swiftshader", "basic render", "gdi generic"];
    private static readonly uint[] textures = new uint[Units];
    [SurvivesReset] private static uint program, vertexArray;
    [SurvivesReset] private static int activeUnit;
    private static (uint Frame, int Width, int Height) target;
    private static (Blend Blend, Cull Cull, bool DepthTest, bool DepthWrite)? state;
    [SurvivesReset] private static bool isSoftware;
    [SurvivesReset] private static int waiting; // triangles since the last flush

    /// <summary>Texture units that no material uses: one holds the shadow map, in the other textures are changed.</summary>
    public const int ShadowUnit = Units - 1, EditUnit = Units - 2;

    [SurvivesReset] public static GL GL { get; private set; } = null!;
    [SurvivesReset] public static bool IsOpen { get; private set; }

    public static void Open(GL gl)
    {
        GL = gl;
        IsOpen = true;
        // Where the processor draws, smoothing would cost half of the frames.
        string device = gl.GetStringS(StringName.Renderer);
        isSoftware = Array.Exists(softwareDevices, name => device.Contains(name, StringComparison.OrdinalIgnoreCase));
        RenderTexture.MostSamples = isSoftware ? 1 : gl.GetInteger((GetPName)GLEnum.MaxSamples);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.FrontFace(FrontFaceDirection.CW);
        // Defaults for meshes without these attributes: white, and no clipping.
        gl.VertexAttrib4(VertexLayout.Color, 1f, 1f, 1f, 1f);
        gl.VertexAttrib4(VertexLayout.Clip, -1e9f, -1e9f, 1e9f, 1e9f);
        Forget();
        ReportErrors();
    }

    public static void Close()
    {
        IsOpen = false;
        GL.Dispose();
        GL = null!;
    }

    /// <summary>Forgets the cached state, after calls that bypassed this class.</summary>
    public static void Forget()
    {
        Array.Fill(textures, uint.MaxValue);
        program = vertexArray = uint.MaxValue;
        activeUnit = -1;
        state = null;
    }

    public static void UseProgram(uint id)
    {
        if (program == id) return;
        program = id;
        GL.UseProgram(id);
    }

    public static void BindVertexArray(uint id)
    {
        if (vertexArray == id) return;
        vertexArray = id;
        GL.BindVertexArray(id);
    }

    public static void BindTexture(int unit, uint id)
    {
        if (textures[unit] == id) return;
        textures[unit] = id;
        if (activeUnit != unit)
        {
            activeUnit = unit;
            GL.ActiveTexture(TextureUnit.Texture0 + unit);
        }
        GL.BindTexture(TextureTarget.Texture2D, id);
    }

    /// <summary>Binds a texture in order to change it.</summary>
    public static void EditTexture(uint id)
    {
        textures[EditUnit] = uint.MaxValue;
        BindTexture(EditUnit, id);
    }

    /// <summary>Everything is drawn there from now on.</summary>
    public static void BindTarget(uint frame, int width, int height)
    {
        if (target == (frame, width, height)) return;
        target = (frame, width, height);
        RebindTarget();
    }

    /// <summary>Restores the target after other framebuffers were bound for a copy.</summary>
    public static void RebindTarget()
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, target.Frame);
        GL.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
    }

    public static void DeleteTexture(uint id)
    {
        if (!IsOpen || id == 0) return;
        for (int i = 0; i < Units; i++)
            if (textures[i] == id) textures[i] = uint.MaxValue;
        GL.DeleteTexture(id);
    }

    public static void SetState(Blend blend, Cull cull, bool depthTest, bool depthWrite)
    {
        if (state == (blend, cull, depthTest, depthWrite)) return;
        var old = state;
        state = (blend, cull, depthTest, depthWrite);
        if (old?.Blend != blend) SetBlend(blend);
        if (old?.Cull != cull)
        {
            Switch(EnableCap.CullFace, cull != Cull.Nothing);
            if (cull != Cull.Nothing) GL.CullFace(cull == Cull.Back ? TriangleFace.Back : TriangleFace.Front);
        }
        if (old?.DepthTest != depthTest) Switch(EnableCap.DepthTest, depthTest);
        if (old?.DepthWrite != depthWrite) GL.DepthMask(depthWrite);
    }

    /// <summary>
    /// Draws triangles of the bound mesh. A software driver starts to draw only at a flush or at the end of the frame.
    /// Flushing now and then lets it draw on other cores while this one prepares the rest.
    /// </summary>
    public static void Draw(int firstIndex, int count)
    {
        const int enough = 10_000;
        GL.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(int)));
        if (!isSoftware || (waiting += count / 3) < enough) return;
        waiting = 0;
        GL.Flush();
    }

    /// <summary>Clears the depth, and the colour if there is one.</summary>
    public static void Clear(Color? color)
    {
        // Clearing obeys the depth mask.
        SetState(Blend.Off, Cull.Nothing, false, true);
        var mask = ClearBufferMask.DepthBufferBit;
        if (color is { } c)
        {
            GL.ClearColor(c.R, c.G, c.B, c.A);
            mask |= ClearBufferMask.ColorBufferBit;
        }
        GL.Clear(mask);
    }

    // Logs invalid OpenGL calls in debug builds.
    [System.Diagnostics.Conditional("DEBUG")]
    private static void ReportErrors()
    {
        if (!GL.IsExtensionPresent("GL_KHR_debug")) return;
        GL.Enable(EnableCap.DebugOutput);
        GL.Enable(EnableCap.DebugOutputSynchronous);
        GL.DebugMessageCallback(reporter, null);
    }

    private static readonly DebugProc reporter = static (_, type, _, _, length, message, _) =>
    {
        if (type == GLEnum.DebugTypeError)
            Log.Error("OpenGL: " + System.Runtime.InteropServices.Marshal.PtrToStringUTF8(message, length) + "\n" + Environment.StackTrace);
    };

    private static void SetBlend(Blend blend)
    {
        Switch(EnableCap.Blend, blend != Blend.Off);
        // Alpha is blended separately, so that translucent draws don't reduce the target's alpha.
        switch (blend)
        {
            case Blend.Alpha:
                GL.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case Blend.AlphaOut:
                GL.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.OneMinusSrcAlpha);
                break;
            case Blend.Premultiplied:
                GL.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case Blend.Add:
                GL.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }
    }

    private static void Switch(EnableCap what, bool on)
    {
        if (on) GL.Enable(what);
        else GL.Disable(what);
    }
}
