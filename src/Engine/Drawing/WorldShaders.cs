/*
 * Builds the shader programs for drawing worlds and holds the few resources they share. The field
 * and property initialisers of WorldShaders already make graphics calls, so the card must be ready
 * when one is constructed. The lit programs wait until their quality is first asked for through
 * the indexer, and are then kept. Full-screen passes go through FillPicture, which expects the
 * caller to have chosen the program and the target. The draft picture lives from DraftOf until the
 * first EndFrame that closes a frame without a draft.
 */
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>The programs that draw lit things, in one quality.</summary>
internal sealed class LitShaders(GraphicsCard card, Quality quality)
{
    /// <summary>
    /// The indexer uses a material's value as its position here, so the values of Material must run
    /// from 0 without gaps. Each name in lower case must also match a fragment shader file.
    /// </summary>
    readonly ShaderProgram[] _materials =
        [.. from material in Enum.GetValues<Material>() select Build(card, "instance.vert", material.ToString().ToLowerInvariant() + ".frag", quality)];

    public ShaderProgram this[Material material] => _materials[(int)material];

    public ShaderProgram Sky { get; } = Build(card, "sky.vert", "sky.frag", quality);
    public ShaderProgram LitImprint { get; } = Build(card, "sky.vert", "lit-imprint.frag", quality);

    static ShaderProgram Build(GraphicsCard card, string vertex, string fragment, Quality quality)
    {
        string defines = quality is Quality.High ? "#define FINE\n#define SAMPLES 8\n" : "";
        return new(card, vertex, ["light.glsl", fragment], defines, "shadows", "heights", "noise", "imprint");
    }
}

/// <summary>The programs that draw worlds, and the meshes and textures that these programs share.</summary>
internal sealed unsafe class WorldShaders(GraphicsCard card)
{
    readonly Dictionary<Quality, LitShaders> _lit = [];
    readonly uint _screen = LoadScreen(card);
    RenderTarget? _draft;
    bool _isDraftInUse;

    public GraphicsCard Card => card;

    public ShaderProgram Depth { get; } = new(card, "depth.vert", ["depth.frag"]);
    public ShaderProgram Height { get; } = new(card, "depth.vert", ["height.frag"]);
    public ShaderProgram Blur { get; } = new(card, "screen.vert", ["blur.frag"], "", "image");
    public ShaderProgram Smooth { get; } = new(card, "screen.vert", ["smooth.frag"], "", "image");
    public ShaderProgram Halve { get; } = new(card, "screen.vert", ["halve.frag"], "", "image", "depths");
    public ShaderProgram PassingShadow { get; } = new(card, "screen.vert", ["passing-shadow.frag"], "", "image", "depths", "shadows", "standingShadows");
    public ShaderProgram Imprint { get; } = new(card, "instance.vert", ["imprint.frag"]);
    public ShaderProgram Mark { get; } = new(card, "mark.vert", ["mark.frag"]);

    /// <summary>A flat square with sides of one unit.</summary>
    public MeshBuffers Square { get; } = new(card, new MeshData(
        [.. from corner in new (float X, float Z)[]
        {
            (-0.5f, -0.5f),
            (-0.5f, 0.5f),
            (0.5f, 0.5f),
            (0.5f, -0.5f),
        } select new Vertex(new(corner.X, 0, corner.Z), 127 << 8, ~0u, 0)],
        [0, 1, 2, 0, 2, 3]));

    public uint Noise { get; } = LoadNoise(card);

    public LitShaders this[Quality quality]
    {
        get
        {
            // The first request for a quality creates its whole set of programs; later requests
            // return the same set.
            if (!_lit.TryGetValue(quality, out var programs)) _lit[quality] = programs = new LitShaders(card, quality);
            return programs;
        }
    }

    /// <summary>
    /// Returns a picture for a draft: a drawing that is copied elsewhere as soon as it is finished. All drafts use the same picture, one after
    /// the other.
    /// </summary>
    public RenderTarget DraftOf(int width, int height)
    {
        // Every request sets this again, because EndFrame clears it. Callers should therefore ask
        // in each frame and not keep the picture.
        _isDraftInUse = true;
        return RenderTarget.Sized(ref _draft, card, width, height);
    }

    /// <summary>Frees the picture for drafts after a frame that did not need it.</summary>
    public void EndFrame()
    {
        // A picture used in frame 1 survives the end of frame 1. If frame 2 does not ask for it,
        // the end of frame 2 frees it.
        if (!_isDraftInUse)
        {
            _draft?.Dispose();
            _draft = null;
        }

        _isDraftInUse = false;
    }

    /// <summary>Runs the present program once for each pixel of the picture.</summary>
    public void FillPicture()
    {
        card.BindVertexArray(_screen);
        card.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>Loads one triangle that covers the whole picture.</summary>
    static uint LoadScreen(GraphicsCard card)
    {
        uint array = card.GenVertexArray();
        card.BindVertexArray(array);
        // The corners (-1, -1), (3, -1) and (-1, 3) enclose the visible square from -1 to 1: its
        // far corner (1, 1) lies just on the long side, where x + y = 2.
        ReadOnlySpan<float> corners = [-1, -1, 3, -1, -1, 3];
        fixed (float* data = corners) card.CreateBuffer(BufferTargetARB.ArrayBuffer, corners.Length * sizeof(float), data);
        // This records the buffer that is bound at this moment, so it must follow CreateBuffer.
        card.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, 2 * sizeof(float), 0);
        card.EnableVertexAttribArray(0);
        return array;
    }

    /// <summary>Loads a texture of three soft noises and a fine grain. The texture can be repeated without a visible seam.</summary>
    static uint LoadNoise(GraphicsCard card)
    {
        const int size = 256;
        // The fixed seed gives the same texture in every run, as long as the layers are built in
        // the same order.
        var random = new Random(7);
        var pixels = new byte[size * size * 4];
        for (int channel = 0; channel < 4; channel++)
        {
            // The first three channels use grids of 8, 16 and 32 cells, the last one 64, 128 and
            // 256. More cells than pixels would add no detail.
            int cells = channel == 3 ? 64 : 8;
            float[] broad = Layer(cells), middle = Layer(cells * 2), close = Layer(Math.Min(cells * 4, size));
            var sum = new float[size * size];
            for (int i = 0; i < sum.Length; i++) sum[i] = broad[i] * 0.55f + middle[i] * 0.3f + close[i] * 0.15f;
            float low = sum.Min(), high = sum.Max();
            // Stretches each channel by itself, so that its lowest sum becomes 0 and its highest
            // 255.
            for (int i = 0; i < sum.Length; i++) pixels[i * 4 + channel] = (byte)(255 * (sum[i] - low) / (high - low));
        }

        uint texture;
        fixed (byte* data = pixels) texture = card.CreateTexture(size, size, pixels: data);
        card.GenerateMipmap(TextureTarget.Texture2D);
        card.Set(TextureParameterName.TextureMinFilter, GLEnum.LinearMipmapLinear);
        card.Set(TextureParameterName.TextureWrapS, GLEnum.Repeat);
        card.Set(TextureParameterName.TextureWrapT, GLEnum.Repeat);
        return texture;

        float[] Layer(int cells)
        {
            var grid = new float[cells * cells];
            for (int i = 0; i < grid.Length; i++) grid[i] = random.NextSingle();
            var layer = new float[size * size];
            for (int y = 0; y < size; y++)
            {
                for (int x = 0; x < size; x++)
                {
                    float u = x * cells / (float)size, v = y * cells / (float)size;
                    // The modulo joins the last cell to the first, which hides the seam. With 8
                    // cells, x = 255 gives u = 7.97, so left is 7 and right is 0.
                    int left = (int)u, low = (int)v, right = (left + 1) % cells, high = (low + 1) % cells;
                    (u, v) = (Soften(u - left), Soften(v - low));
                    layer[y * size + x] = float.Lerp(
                        float.Lerp(grid[low * cells + left], grid[low * cells + right], u),
                        float.Lerp(grid[high * cells + left], grid[high * cells + right], u), v);
                }
            }

            return layer;
        }

        // The curve is flat at 0 and 1, so no creases show along the cell borders. A part of 0.25
        // becomes about 0.16, while 0.5 stays 0.5.
        static float Soften(float part) => part * part * (3 - 2 * part);
    }
}
