using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>A picture that the graphics card draws into.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    /// <summary>The most pixels along either side. Every graphics card can draw into pictures of this size.</summary>
    public const int Largest = 4096;

    readonly GraphicsCard _card;
    readonly uint _frame;

    /// <param name="colour">the format of the colours; null for a picture that has only depths</param>
    /// <param name="depthFormat">the format of the depths; two bytes are enough for shadows</param>
    public RenderTarget(
        GraphicsCard card,
        int width,
        int height,
        InternalFormat? colour = InternalFormat.Rgba8,
        bool depth = true,
        InternalFormat depthFormat = InternalFormat.DepthComponent)
    {
        (_card, Width, Height) = (card, width, height);
        _frame = card.GenFramebuffer();
        card.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        if (colour is { } format) Attach(FramebufferAttachment.ColorAttachment0, Colour = card.CreateTexture(width, height, format));
        if (depth) Attach(FramebufferAttachment.DepthAttachment, Depth = card.CreateTexture(width, height, depthFormat));
        if (card.CheckFramebufferStatus(FramebufferTarget.Framebuffer) is not GLEnum.FramebufferComplete)
            Log.Error($"The graphics card {card.Name} refuses a picture of {width} x {height}.");
        card.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    public int Width { get; }
    public int Height { get; }
    public uint Colour { get; }
    public uint Depth { get; }

    public void Use() => _card.DrawInto(_frame, Width, Height);

    /// <summary>Makes all following calls draw into another texture of the same size, but with the depths of this picture.</summary>
    public void UseWith(uint colour)
    {
        Use();
        Attach(FramebufferAttachment.ColorAttachment0, colour);
    }

    /// <summary>Returns the given picture if it has this size. Otherwise a new picture takes its place.</summary>
    public static RenderTarget Sized(
        ref RenderTarget? picture, GraphicsCard card, int width, int height, InternalFormat colour = InternalFormat.Rgba8, bool depth = true)
    {
        if (picture?.Width == width && picture.Height == height) return picture;
        picture?.Dispose();
        return picture = new RenderTarget(card, width, height, colour, depth);
    }

    /// <summary>Copies a part of this picture, with its depths, to the same place of another picture of the same kind.</summary>
    public void CopyTo(RenderTarget other, (int X, int Y, int Width, int Height) part)
    {
        int right = part.X + part.Width, top = part.Y + part.Height;
        var content = Colour == 0 ? ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit | ClearBufferMask.ColorBufferBit;
        _card.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frame);
        _card.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other._frame);
        _card.BlitFramebuffer(part.X, part.Y, right, top, part.X, part.Y, right, top, content, BlitFramebufferFilter.Nearest);
    }

    /// <summary>
    /// Shrinks the colours of this picture into a strip of another one. At half the width and height, each pixel is the mean of four.
    /// </summary>
    /// <param name="bottom">the row where the strip begins; rows beyond the end of the other picture are left out</param>
    public void ShrinkInto(RenderTarget other, int bottom, int height)
    {
        _card.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frame);
        _card.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other._frame);
        _card.BlitFramebuffer(0, 0, Width, Height, 0, bottom, other.Width, bottom + height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        _card.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    public void Dispose()
    {
        if (_card.IsGone) return;
        _card.DeleteFramebuffer(_frame);
        if (Colour != 0) _card.DeleteTexture(Colour);
        if (Depth != 0) _card.DeleteTexture(Depth);
    }

    /// <summary>Attaches a texture to this picture, which must be in use.</summary>
    void Attach(FramebufferAttachment part, uint texture) =>
        _card.FramebufferTexture2D(FramebufferTarget.Framebuffer, part, TextureTarget.Texture2D, texture, 0);
}
