using System.Numerics;
using System.Text;
using Raylib_cs;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Keeps the painter's textures on the graphics card and draws its quads there.</summary>
public sealed unsafe class PainterDevice : ITextures, IDisposable
{
    const string VertexShader = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 place;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in float effect;
        uniform vec2 size;
        out vec2 uv;
        out vec4 tint;
        flat out int kind;
        void main()
        {
            uv = place;
            tint = colour;
            kind = int(effect + 0.5);
            gl_Position = vec4(position / size * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    // Colours carry their opacity multiplied in, from the textures to the screen.
    const string FragmentShader = """
        #version 330
        uniform sampler2D atlas;
        in vec2 uv;
        in vec4 tint;
        flat in int kind;
        out vec4 result;
        void main()
        {
            vec4 texel = texture(atlas, uv);
            if (kind == 1) texel.rgb = mix(vec3(dot(texel.rgb, vec3(0.31, 0.52, 0.17))), vec3(texel.a), 0.05);
            if (kind == 2) texel.rgb = vec3(texel.a);
            result = texel * tint;
        }
        """;

    readonly uint _shader, _array, _indices;
    readonly int _size;
    uint _vertices;
    int _capacity;

    /// <summary>Needs an open window.</summary>
    public PainterDevice()
    {
        fixed (byte* vertex = Encoding.UTF8.GetBytes(VertexShader + "\0"), fragment = Encoding.UTF8.GetBytes(FragmentShader + "\0"))
            _shader = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        _size = Uniform("size");
        var indices = new ushort[QuadList.MostInBatch * 6];
        for (int i = 0; i < QuadList.MostInBatch; i++)
            for (int corner = 0; corner < 6; corner++) indices[i * 6 + corner] = (ushort)(i * 4 + (corner < 3 ? corner : (corner - 1) % 4));
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (ushort* data = indices) _indices = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        Painter = new(this);
    }

    public Painter Painter { get; }

    /// <summary>Draws all that the painter has taken since it began onto the present frame buffer.</summary>
    internal void Draw(Vector2 pixels)
    {
        var quads = Painter.Quads;
        if (quads.BatchCount == 0) return;
        Rlgl.Viewport(0, 0, (int)pixels.X, (int)pixels.Y);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Upload(quads.Vertices);
        foreach (ref readonly var batch in quads.Batches)
        {
            // Either way, what is faded lets the picture behind it shine through. A change of blending lets go of shader and buffers.
            Rlgl.SetBlendFactors(batch.Multiplies ? Rlgl.DST_COLOR : Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
            Rlgl.SetBlendMode(BlendMode.Custom);
            Rlgl.EnableShader(_shader);
            Rlgl.SetUniform(_size, &pixels, (int)ShaderUniformDataType.Vec2, 1);
            Rlgl.EnableVertexArray(_array);
            Draw(batch);
        }

        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    int ITextures.Create(int width, int height)
    {
        uint texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Clear(texture);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        return (int)texture;
    }

    void ITextures.Write(int texture, int x, int y, SKBitmap pixels) =>
        Rlgl.UpdateTexture((uint)texture, x, y, pixels.Width, pixels.Height, PixelFormat.UncompressedR8G8B8A8, (void*)pixels.GetPixels());

    void ITextures.Drop(int texture) => Rlgl.UnloadTexture((uint)texture);

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_indices);
        if (_vertices != 0) Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadShaderProgram(_shader);
    }

    void Draw(in QuadBatch batch)
    {
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture((uint)batch.Texture);
        int start = batch.First * 4 * sizeof(QuadVertex);
        Rlgl.EnableVertexBuffer(_vertices);
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, sizeof(QuadVertex), start);
        Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, false, sizeof(QuadVertex), start + 8);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(QuadVertex), start + 16);
        Rlgl.SetVertexAttribute(3, 1, Rlgl.UNSIGNED_BYTE, false, sizeof(QuadVertex), start + 20);
        for (uint i = 0; i < 4; i++) Rlgl.EnableVertexAttribute(i);
        Rlgl.DrawVertexArrayElements(0, batch.Count * 6, null);
    }

    void Upload(ReadOnlySpan<QuadVertex> vertices)
    {
        if (_capacity < vertices.Length)
        {
            if (_vertices != 0) Rlgl.UnloadVertexBuffer(_vertices);
            _capacity = Math.Max(8192, vertices.Length * 3 / 2);
            _vertices = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(QuadVertex), true);
        }

        fixed (QuadVertex* data = vertices) Rlgl.UpdateVertexBuffer(_vertices, data, vertices.Length * sizeof(QuadVertex), 0);
    }

    /// <summary>What nobody paints on must be clear, since the edges of things mix with it.</summary>
    static void Clear(uint texture)
    {
        uint frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(frame);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableFramebuffer();
        Rlgl.UnloadFramebuffer(frame);
    }

    int Uniform(string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0")) return Rlgl.GetLocationUniform(_shader, (sbyte*)text);
    }
}
