using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>The programs that draw what lies in the light of a world, in one quality.</summary>
internal sealed class LitShaders(Quality quality)
{
    readonly ShaderProgram[] _surfaces =
        [.. from surface in Enum.GetValues<Surface>() select Build("instance.vert", surface.ToString().ToLowerInvariant() + ".frag", quality)];

    public ShaderProgram this[Surface surface] => _surfaces[(int)surface];

    public ShaderProgram Sky { get; } = Build("sky.vert", "sky.frag", quality);
    public ShaderProgram LitImprint { get; } = Build("sky.vert", "lit-imprint.frag", quality);

    static ShaderProgram Build(string vertex, string fragment, Quality quality)
    {
        string defines = quality is Quality.High ? "#define FINE\n#define SAMPLES 8\n" : "";
        return new(vertex, ["light.glsl", fragment], defines, "shadows", "heights", "noise", "imprint");
    }
}

/// <summary>The programs that draw worlds, and what they share.</summary>
internal sealed unsafe class WorldShaders
{
    readonly Dictionary<Quality, LitShaders> _lit = [];

    public ShaderProgram Depth { get; } = new("depth.vert", ["depth.frag"]);
    public ShaderProgram Height { get; } = new("depth.vert", ["height.frag"]);
    public ShaderProgram Blur { get; } = new("screen.vert", ["blur.frag"], "", "image");
    public ShaderProgram Smooth { get; } = new("screen.vert", ["smooth.frag"], "", "image");
    public ShaderProgram Halve { get; } = new("screen.vert", ["halve.frag"], "", "image", "depths");
    public ShaderProgram PassingShadow { get; } = new("screen.vert", ["passing-shadow.frag"], "", "image", "depths", "shadows", "standingShadows");
    public ShaderProgram Imprint { get; } = new("instance.vert", ["imprint.frag"]);
    public ShaderProgram Mark { get; } = new("mark.vert", ["mark.frag"]);

    /// <summary>A flat square of one unit.</summary>
    public MeshBuffers Square { get; } = new(new MeshData(
        [.. from corner in new (float X, float Z)[]
        {
            (-0.5f, -0.5f),
            (-0.5f, 0.5f),
            (0.5f, 0.5f),
            (0.5f, -0.5f),
        } select new Vertex(new(corner.X, 0, corner.Z), 127 << 8, ~0u, 0)],
        [0, 1, 2, 0, 2, 3]));

    public uint Noise { get; } = LoadNoise();

    readonly uint _screen = LoadScreen();

    public LitShaders this[Quality quality]
    {
        get
        {
            if (!_lit.TryGetValue(quality, out var programs)) _lit[quality] = programs = new LitShaders(quality);
            return programs;
        }
    }

    /// <summary>Hands textures to a program, in the order of its samplers.</summary>
    public static void Bind(params ReadOnlySpan<uint> textures)
    {
        for (int slot = 0; slot < textures.Length; slot++)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.EnableTexture(textures[slot]);
        }
    }

    /// <summary>Runs the program in use once for each pixel of the picture.</summary>
    public void FillPicture()
    {
        Rlgl.EnableVertexArray(_screen);
        Rlgl.DrawVertexArray(0, 3);
    }

    /// <summary>One triangle that covers the whole picture.</summary>
    static uint LoadScreen()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        ReadOnlySpan<float> corners = [-1, -1, 3, -1, -1, 3];
        fixed (float* data = corners) Rlgl.LoadVertexBuffer(data, corners.Length * sizeof(float), false);
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, 2 * sizeof(float), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
        return array;
    }

    /// <summary>Three soft noises and a fine grain, which repeat without a seam.</summary>
    static uint LoadNoise()
    {
        const int size = 256;
        var random = new Random(7);
        var pixels = new byte[size * size * 4];
        for (int channel = 0; channel < 4; channel++)
        {
            int cells = channel == 3 ? 64 : 8;
            float[] broad = Layer(cells), middle = Layer(cells * 2), close = Layer(Math.Min(cells * 4, size));
            var sum = new float[size * size];
            for (int i = 0; i < sum.Length; i++) sum[i] = broad[i] * 0.55f + middle[i] * 0.3f + close[i] * 0.15f;
            float low = sum.Min(), high = sum.Max();
            for (int i = 0; i < sum.Length; i++) pixels[i * 4 + channel] = (byte)(255 * (sum[i] - low) / (high - low));
        }

        uint texture;
        fixed (byte* data = pixels) texture = Rlgl.LoadTexture(data, size, size, PixelFormat.UncompressedR8G8B8A8, 1);
        int levels;
        Rlgl.GenTextureMipmaps(texture, size, size, PixelFormat.UncompressedR8G8B8A8, &levels);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_REPEAT);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_REPEAT);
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
                    int left = (int)u, low = (int)v, right = (left + 1) % cells, high = (low + 1) % cells;
                    (u, v) = (Soften(u - left), Soften(v - low));
                    layer[y * size + x] = float.Lerp(
                        float.Lerp(grid[low * cells + left], grid[low * cells + right], u),
                        float.Lerp(grid[high * cells + left], grid[high * cells + right], u), v);
                }
            }

            return layer;
        }

        static float Soften(float part) => part * part * (3 - 2 * part);
    }
}
