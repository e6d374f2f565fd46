using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>A picture that the graphics card draws into.</summary>
internal sealed unsafe partial class RenderTarget : IDisposable
{
    public RenderTarget(int width, int height, PixelFormat? colour = PixelFormat.UncompressedR8G8B8A8, bool depth = true)
    {
        (Width, Height) = (width, height);
        Frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Frame);
        if (colour is { } format)
        {
            Colour = Rlgl.LoadTexture(null, width, height, format, 1);
            Rlgl.TextureParameters(Colour, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(Colour, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(Colour, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(Colour, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.FramebufferAttach(Frame, Colour, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }

        if (depth)
        {
            Depth = Rlgl.LoadTextureDepth(width, height, false);
            Rlgl.FramebufferAttach(Frame, Depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }

        if (!Rlgl.FramebufferComplete(Frame)) Log.Error($"This graphics card refuses a picture of {width} x {height}.");
        Rlgl.DisableFramebuffer();
    }

    public uint Frame { get; }
    public int Width { get; }
    public int Height { get; }
    public uint Colour { get; }
    public uint Depth { get; }

    public void Use()
    {
        Rlgl.EnableFramebuffer(Frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Draws into another texture of this size, over the same depth.</summary>
    public void UseWith(uint colour)
    {
        Rlgl.FramebufferAttach(Frame, colour, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Use();
    }

    /// <summary>The same picture if it has this size, else a new one in its place.</summary>
    public static RenderTarget Sized(
        ref RenderTarget? picture, int width, int height, PixelFormat colour = PixelFormat.UncompressedR8G8B8A8, bool depth = true)
    {
        if (picture?.Width == width && picture.Height == height) return picture;
        picture?.Dispose();
        return picture = new RenderTarget(width, height, colour, depth);
    }

    /// <summary>Copies a part, with its depth, to the same place of a picture of the same kind.</summary>
    public void CopyTo(RenderTarget other, (int X, int Y, int Width, int Height) part)
    {
        const uint read = 0x8CA8, draw = 0x8CA9;
        const int depth = 0x100, colour = 0x4000;
        int right = part.X + part.Width, top = part.Y + part.Height;
        Rlgl.BindFramebuffer(read, Frame);
        Rlgl.BindFramebuffer(draw, other.Frame);
        BlitFramebuffer(part.X, part.Y, right, top, part.X, part.Y, right, top, Colour == 0 ? depth : depth | colour);
    }

    public void Dispose()
    {
        if (!Raylib.IsWindowReady()) return; // gone with its window
        Rlgl.UnloadFramebuffer(Frame); // with its depth
        if (Colour != 0) Rlgl.UnloadTexture(Colour);
    }

    // The binding of the package has lost its parameters.
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void BlitFramebuffer(int fromLeft, int fromLow, int fromRight, int fromHigh, int left, int low, int right, int high, int mask);
}
