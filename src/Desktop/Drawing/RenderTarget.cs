/*
 * Wraps an OpenGL framebuffer and its textures, in three kinds: colour only, colour with depth,
 * and a shadow map with depth only. Kind and size are fixed when it is made, so Sized replaces the
 * whole object when the size changes. Use directs drawing into it, and afterwards shaders read
 * Texture. The OpenGL objects are freed only through Delete, which Sized also calls.
 */
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A picture that shaders draw and other shaders read.</summary>
sealed unsafe class RenderTarget
{
    readonly GL gl;
    readonly uint frame;
    readonly bool isShadowMap;

    public int Width { get; }
    public int Height { get; }

    /// <summary>The OpenGL texture with the colours of the picture, or with the depths of a shadow map.</summary>
    public uint Texture { get; }
    /// <summary>
    /// 0 unless this is a scene target. Sized and Delete go by that, and OpenGL never hands out 0
    /// as the name of a new texture.
    /// </summary>
    readonly uint depth;

    RenderTarget(GL gl, int width, int height, bool isShadowMap, bool hasDepth)
    {
        (this.gl, this.isShadowMap) = (gl, isShadowMap);
        (Width, Height) = (width, height);
        frame = gl.GenFramebuffer();
        if (isShadowMap)
        {
            Texture = MakeTexture(InternalFormat.DepthComponent16, PixelFormat.DepthComponent, PixelType.UnsignedShort, GLEnum.Linear);
            // Shaders get the result of a comparison instead of a depth: 1 (lit) where the asked
            // depth is at most the stored one, otherwise 0.
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
            // There are no shadows outside the shadow map.
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToBorder);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToBorder);
            // Depth 1 is the farthest, so the comparison passes everywhere on the border.
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBorderColor, [1f, 1f, 1f, 1f]);
            Attach(FramebufferAttachment.DepthAttachment, Texture);
            // There is no colour texture, so drawing and reading colours is turned off. Otherwise
            // the framebuffer could count as incomplete.
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
            return;
        }
        Texture = MakeTexture(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, GLEnum.Linear);
        Attach(FramebufferAttachment.ColorAttachment0, Texture);
        if (!hasDepth) return;
        depth = MakeTexture(InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt, GLEnum.Nearest);
        Attach(FramebufferAttachment.DepthAttachment, depth);
    }

    public static RenderTarget ForColor(GL gl, int width, int height) => new(gl, width, height, false, false);
    public static RenderTarget ForScene(GL gl, int width, int height) => new(gl, width, height, false, true);
    public static RenderTarget ForShadows(GL gl, int size) => new(gl, size, size, true, false);

    /// <summary>Returns this picture if it has the given size. Otherwise deletes it, and returns an empty one of that size.</summary>
    public RenderTarget Sized(int width, int height)
    {
        // The caller must go on with the returned object, because this one is unusable after
        // Delete.
        if (Width == width && Height == height) return this;
        Delete();
        return new(gl, width, height, isShadowMap, depth != 0);
    }

    /// <summary>
    /// Sets the viewport too, because OpenGL keeps the old one when the framebuffer changes.
    /// </summary>
    public void Use()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    public void UseForReading() => gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);

    public void Delete()
    {
        gl.DeleteFramebuffer(frame);
        gl.DeleteTexture(Texture);
        if (depth != 0) gl.DeleteTexture(depth);
    }

    /// <summary>
    /// Leaves this framebuffer bound, which the DrawBuffer and ReadBuffer calls in the constructor
    /// rely on.
    /// </summary>
    void Attach(FramebufferAttachment point, uint texture)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, point, TextureTarget.Texture2D, texture, 0);
    }

    /// <summary>
    /// Leaves the new texture bound, so that the constructor can set more parameters. Width and
    /// Height must be set before. Passing null reserves the memory without filling it.
    /// </summary>
    uint MakeTexture(InternalFormat format, PixelFormat pixels, PixelType type, GLEnum filter)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)Width, (uint)Height, 0, pixels, type, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }
}
