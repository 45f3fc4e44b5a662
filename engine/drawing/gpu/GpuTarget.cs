/*
 * Manages the framebuffers behind a RenderTexture: a plain one whose color is the texture itself
 * and, with more than one sample, a smooth one that cameras draw into. Of makes or resizes them on
 * demand. Bind marks the texture as unresolved if drawing goes to the smooth one, and whatever
 * reads the picture calls Resolve first, which copies the samples over once. Code that binds
 * framebuffers directly ends with Gpu.RebindTarget, so that Gpu's current target stays in force.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// The framebuffers of a render texture. With several samples the cameras draw into a multisampled buffer, which is resolved
/// to the texture before it is read.
/// </summary>
internal sealed unsafe class GpuTarget
{
    /// <summary>
    /// Zero means not made: depth stays zero without a depth buffer, the smooth pair without
    /// multisampling.
    /// </summary>
    private uint frame, depth, smoothFrame, smoothColor;
    private int width, height, samples;
    /// <summary>
    /// True while the smooth buffer may hold a newer picture than the texture.
    /// </summary>
    private bool unresolved;

    /// <summary>The buffers of a texture, as large as it is now.</summary>
    public static GpuTarget Of(RenderTexture texture)
    {
        var target = texture.Target ??= new GpuTarget();
        // A new target has size 0 x 0, so this covers the first use as well as a later change of
        // size.
        if (target.width != texture.Width || target.height != texture.Height) target.Make(texture);
        return target;
    }

    /// <summary>Makes this the target of all following draws.</summary>
    public void Bind()
    {
        unresolved = samples > 1;
        Gpu.BindTarget(unresolved ? smoothFrame : frame, width, height);
    }

    /// <summary>The same for a full-screen copy, which needs no multisampling.</summary>
    public void BindPlain()
    {
        // The copy replaces the whole picture, so older samples must not be resolved over it.
        unresolved = false;
        Gpu.BindTarget(frame, width, height);
    }

    /// <summary>Resolves the samples into the texture. Called before anything reads it.</summary>
    public void Resolve()
    {
        if (!unresolved) return;
        unresolved = false;
        Copy(smoothFrame, frame, width, height, width, height);
    }

    public void CopyTo(GpuTarget other)
    {
        Resolve();
        // Otherwise a later Resolve of the other target would cover the copy with its old samples.
        other.unresolved = false;
        Copy(frame, other.frame, width, height, other.width, other.height);
    }

    /// <summary>Shows the picture in the window.</summary>
    public void CopyToWindow(int windowWidth, int windowHeight)
    {
        Resolve();
        // Framebuffer 0 is the window's own.
        Copy(frame, 0, width, height, windowWidth, windowHeight);
    }

    /// <summary>
    /// Needs room for width * height * 4 bytes, 8192 for 64 x 32. OpenGL gives the bottom row
    /// first.
    /// </summary>
    public void Read(byte[] pixels)
    {
        Resolve();
        Gpu.GL.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        fixed (byte* to = pixels)
            Gpu.GL.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, to);
        Gpu.RebindTarget();
    }

    /// <summary>
    /// Leaves the color texture alone, whose id is kept in the RenderTexture. OpenGL ignores a
    /// depth of 0.
    /// </summary>
    public void Delete()
    {
        if (!Gpu.IsOpen) return;
        Gpu.GL.DeleteFramebuffer(frame);
        Gpu.GL.DeleteRenderbuffer(depth);
        if (smoothFrame == 0) return;
        Gpu.GL.DeleteFramebuffer(smoothFrame);
        Gpu.GL.DeleteRenderbuffer(smoothColor);
    }

    private void Make(RenderTexture texture)
    {
        var gl = Gpu.GL;
        (width, height) = (texture.Width, texture.Height);
        // Ids and the number of samples are settled once; a change of size only gives the same ids
        // new storage, so a later change of texture.Samples has no effect here.
        if (frame == 0)
        {
            samples = Math.Min(texture.Samples, RenderTexture.MostSamples);
            frame = gl.GenFramebuffer();
            texture.GpuId = gl.GenTexture();
            if (texture.HasDepth) depth = gl.GenRenderbuffer();
            if (samples > 1) (smoothFrame, smoothColor) = (gl.GenFramebuffer(), gl.GenRenderbuffer());
        }
        Gpu.EditTexture(texture.GpuId);
        // Null reserves the memory without filling it, so the content is undefined until something
        // is drawn.
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        if (depth != 0) Store(depth, InternalFormat.DepthComponent24);
        if (smoothColor != 0) Store(smoothColor, InternalFormat.Rgba8);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture.GpuId, 0);
        if (samples > 1)
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, smoothFrame);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, smoothColor);
        }
        // Depth goes to the framebuffer bound last: the smooth one with multisampling, else the
        // plain one. Moving this up would attach it to the wrong one.
        if (depth != 0)
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete) Log.Error($"Can't draw into a texture of {width} x {height}: {status}.", texture);
        Gpu.RebindTarget();
    }

    /// <summary>
    /// Color and depth of one framebuffer must have equal sample counts, hence one choice for both.
    /// </summary>
    private void Store(uint buffer, InternalFormat format)
    {
        Gpu.GL.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (samples > 1) Gpu.GL.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
        else Gpu.GL.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)width, (uint)height);
    }

    /// <summary>
    /// Copies color only, stretched with smoothing if the sizes differ. OpenGL does not allow
    /// stretching from a multisampled buffer, which is why callers resolve first and Resolve passes
    /// equal sizes.
    /// </summary>
    private static void Copy(uint from, uint to, int width, int height, int toWidth, int toHeight)
    {
        Gpu.GL.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gpu.GL.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        var filter = width == toWidth && height == toHeight ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear;
        Gpu.GL.BlitFramebuffer(0, 0, width, height, 0, 0, toWidth, toHeight, ClearBufferMask.ColorBufferBit, filter);
        Gpu.RebindTarget();
    }
}
