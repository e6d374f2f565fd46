using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>A picture that the graphics card draws into.</summary>
internal sealed unsafe class RenderTarget : IDisposable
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

    public void Dispose()
    {
        if (!Raylib.IsWindowReady()) return; // gone with its window
        Rlgl.UnloadFramebuffer(Frame); // with its depth
        if (Colour != 0) Rlgl.UnloadTexture(Colour);
    }
}
