/*
 * Owns the painter and serves as its texture store, so painting a frame already creates and fills
 * textures through ITextures before Draw runs. Draw then uploads the collected vertices once and
 * issues one call for each batch, in list order, because later quads are blended over earlier
 * ones. The index buffer is filled once in the constructor and shared by all batches, while the
 * vertex buffer is replaced when a frame outgrows it.
 */
using System.Numerics;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Keeps the painter's textures on the graphics card and draws its quads there.</summary>
internal sealed unsafe class PainterDevice : ITextures, IDisposable
{
    /// <summary>
    /// Positions arrive in pixels from the lower left corner; dividing by the window size maps them
    /// to -1 to 1. The effect arrives as a float, so half is added before it is cut to a whole
    /// number.
    /// </summary>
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

    // All colours here are already multiplied by their opacity: those of the texture, of the tint and of the result.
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

    readonly GraphicsCard _card;
    readonly uint _program, _array, _indices;
    readonly int _size;
    /// <summary>
    /// Zero until the first upload creates the buffer.
    /// </summary>
    uint _vertices;
    int _capacity;

    public PainterDevice(GraphicsCard card, Studio studio)
    {
        _card = card;
        _program = card.CreateProgram(VertexShader, FragmentShader);
        _size = card.GetUniformLocation(_program, "size");
        var indices = new ushort[QuadList.MostInBatch * 6];
        // The corners of a quad become two triangles, 0 1 2 and 2 3 0; the next quad gets 4 5 6
        // and 6 7 4. The last index of a full batch is 16384 * 4 - 1 = 65535, the most a ushort
        // can hold.
        for (int i = 0; i < QuadList.MostInBatch; i++)
            for (int corner = 0; corner < 6; corner++) indices[i * 6 + corner] = (ushort)(i * 4 + (corner < 3 ? corner : (corner - 1) % 4));
        _array = card.GenVertexArray();
        // A vertex array remembers its index buffer and enabled attributes, so it must be bound
        // before these are set.
        card.BindVertexArray(_array);
        fixed (ushort* data = indices) _indices = card.CreateBuffer(BufferTargetARB.ElementArrayBuffer, indices.Length * sizeof(ushort), data);
        for (uint i = 0; i < 4; i++) card.EnableVertexAttribArray(i);
        Painter = new(this, studio);
    }

    public Painter Painter { get; }

    /// <summary>Draws into the window all that the painter has collected in this frame.</summary>
    internal void Draw(Vector2 pixels)
    {
        var quads = Painter.Quads;
        if (quads.BatchCount == 0) return;
        _card.DrawInto(0, (int)pixels.X, (int)pixels.Y);
        // The order of the list alone decides what covers what, and mirrored pictures turn their
        // corners the other way round, so culling would drop them.
        _card.Disable(EnableCap.DepthTest);
        _card.Disable(EnableCap.CullFace);
        _card.Enable(EnableCap.Blend);
        _card.UseProgram(_program);
        _card.Uniform2(_size, pixels);
        _card.BindVertexArray(_array);
        // This leaves the vertex buffer bound, which the attribute pointers of each batch refer
        // to.
        Upload(quads.Vertices);
        foreach (ref readonly var batch in quads.Batches) Draw(batch);
    }

    int ITextures.Create(int width, int height)
    {
        uint texture = _card.CreateTexture(width, height);
        Clear(texture);
        return (int)texture;
    }

    void ITextures.Write(int texture, int x, int y, SKBitmap pixels)
    {
        // The bytes go to the card unconverted, so the bitmap must hold four bytes for each pixel,
        // in the order red, green, blue, alpha.
        _card.Bind((uint)texture);
        _card.TexSubImage2D(
            TextureTarget.Texture2D, 0, x, y, (uint)pixels.Width, (uint)pixels.Height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)pixels.GetPixels());
    }

    void ITextures.Drop(int texture) => _card.DeleteTexture((uint)texture);

    public void Dispose()
    {
        _card.DeleteVertexArray(_array);
        _card.DeleteBuffer(_indices);
        if (_vertices != 0) _card.DeleteBuffer(_vertices);
        _card.DeleteProgram(_program);
    }

    void Draw(in QuadBatch batch)
    {
        // A picture is either laid over what is behind it, or multiplied with it. In both cases, what is behind shows through the transparent
        // parts.
        _card.BlendFunc(batch.Multiplies ? BlendingFactor.DstColor : BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        _card.Bind((uint)batch.Texture);
        // Indices start at 0 in every batch, so the pointers are moved to its first vertex
        // instead. A vertex takes 24 bytes, so a batch that begins at quad 100 starts at byte
        // 9600.
        int start = batch.First * 4 * sizeof(QuadVertex);
        uint size = (uint)sizeof(QuadVertex);
        _card.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, start);
        _card.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, start + 8);
        // Normalising turns the bytes 0 to 255 into 0 to 1; red comes first because it is packed
        // into the lowest byte.
        _card.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, start + 16);
        // Only the lowest byte of the effect is read, unnormalised, so that 2 stays 2 in the
        // shader.
        _card.VertexAttribPointer(3, 1, VertexAttribPointerType.UnsignedByte, false, size, start + 20);
        _card.DrawElements(PrimitiveType.Triangles, (uint)batch.Count * 6, DrawElementsType.UnsignedShort, null);
    }

    void Upload(ReadOnlySpan<QuadVertex> vertices)
    {
        if (_capacity < vertices.Length)
        {
            if (_vertices != 0) _card.DeleteBuffer(_vertices);
            // Spare room keeps slowly growing frames from replacing the buffer each time: 10000
            // vertices reserve 15000. The old content may go, since each frame is uploaded whole.
            _capacity = Math.Max(8192, vertices.Length * 3 / 2);
            _vertices = _card.CreateBuffer(BufferTargetARB.ArrayBuffer, _capacity * sizeof(QuadVertex), changes: true);
        }

        _card.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        fixed (QuadVertex* data = vertices) _card.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(vertices.Length * sizeof(QuadVertex)), data);
    }

    /// <summary>Makes a new texture transparent, since the edges of paintings mix with what lies beside them.</summary>
    void Clear(uint texture)
    {
        // The texture is attached to a short-lived framebuffer, so the card can clear it without
        // an upload of empty pixels.
        uint frame = _card.GenFramebuffer();
        _card.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        _card.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        _card.ClearColor(0, 0, 0, 0);
        _card.Clear();
        _card.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        _card.DeleteFramebuffer(frame);
    }
}
