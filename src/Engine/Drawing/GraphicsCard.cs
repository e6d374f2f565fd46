using Silk.NET.Core.Contexts;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>
/// The graphics card behind an open window. It has all functions of OpenGL 3.3, and a few methods that combine several of them.
/// </summary>
internal sealed unsafe class GraphicsCard(INativeContext functions) : GL(functions)
{
    /// <summary>Parts of the names of drivers that draw with the processor instead of a graphics card.</summary>
    static readonly string[] Stopgaps = ["llvmpipe", "softpipe", "swrast", "swiftshader", "software", "gdi generic", "basic render"];

    /// <summary>How many triangles the processor may collect before it begins to draw them.</summary>
    const int MostNoted = 20_000;

    /// <summary>The longest time to wait until the processor has drawn a part, in nanoseconds.</summary>
    const ulong LongestDrawing = 1_000_000_000;

    string? _name;
    bool? _isReal;
    int _notedTriangles;
    nint _begun;

    public string Name => _name ??= GetStringS(StringName.Renderer) ?? "";

    /// <summary>Whether this is a real graphics card. If not, the processor draws.</summary>
    public bool IsReal => _isReal ??= !Array.Exists(Stopgaps, part => Name.Contains(part, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// How many copies there are of each buffer that is written anew in each frame. A real card may still read the buffers of the last frames.
    /// When the processor draws instead, it has read a buffer before the draw call returns, so one copy is enough.
    /// </summary>
    public int CopiesToWrite => IsReal ? 3 : 1;

    /// <summary>Whether the window has closed. Everything that was on the card is then gone.</summary>
    public bool IsGone { get; set; }

    /// <summary>Binds textures for a program, in the order of its samplers.</summary>
    public void Bind(params ReadOnlySpan<uint> textures)
    {
        for (int slot = 0; slot < textures.Length; slot++)
        {
            ActiveTexture(TextureUnit.Texture0 + slot);
            BindTexture(TextureTarget.Texture2D, textures[slot]);
        }
    }

    /// <summary>Makes all following calls draw into a picture, or into the window when "frame" is 0.</summary>
    public void DrawInto(uint frame, int width, int height)
    {
        BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Clears the colours and depths of the picture that is drawn into.</summary>
    public void Clear() => Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);

    /// <summary>The number of triangles that one draw call should not exceed.</summary>
    public int MostTrianglesAtOnce => IsReal ? int.MaxValue : MostNoted;

    /// <summary>
    /// Counts the triangles that were drawn. Call this method after each draw call for meshes. When the processor draws, it first collects
    /// triangles, which take a few hundred bytes each, and draws them only when it is told to. A whole city would take a hundred megabytes. So
    /// this method lets other threads draw one part while the next part is collected.
    /// </summary>
    public void Drew(int triangles)
    {
        if (IsReal || (_notedTriangles += triangles) < MostNoted) return;
        _notedTriangles = 0;
        Flush();
        nint before = _begun;
        _begun = FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        if (before == 0) return;
        ClientWaitSync(before, SyncObjectMask.Bit, LongestDrawing);
        DeleteSync(before);
    }

    /// <param name="pixels">four bytes for each pixel; null leaves the texture empty</param>
    public uint CreateTexture(int width, int height, InternalFormat format = InternalFormat.Rgba8, void* pixels = null)
    {
        uint texture = GenTexture();
        BindTexture(TextureTarget.Texture2D, texture);
        bool isDepth = format is InternalFormat.DepthComponent or InternalFormat.DepthComponent16;
        if (isDepth) TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, pixels);
        else TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);

        // A depth must not be mixed with the depths beside it: the mean of a near and a far thing would fit neither of them.
        var filter = isDepth ? GLEnum.Nearest : GLEnum.Linear;
        Set(TextureParameterName.TextureMinFilter, filter);
        Set(TextureParameterName.TextureMagFilter, filter);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        return texture;
    }

    /// <summary>Sets how the texture that was bound last is read.</summary>
    public void Set(TextureParameterName parameter, GLEnum value) => TexParameter(TextureTarget.Texture2D, parameter, (int)value);

    /// <summary>Creates a buffer, and leaves it bound.</summary>
    /// <param name="bytes">the size of the buffer in bytes</param>
    /// <param name="changes">whether the buffer will be written again and again</param>
    public uint CreateBuffer(BufferTargetARB kind, int bytes, void* data = null, bool changes = false)
    {
        uint buffer = GenBuffer();
        BindBuffer(kind, buffer);
        BufferData(kind, (nuint)bytes, data, changes ? BufferUsageARB.DynamicDraw : BufferUsageARB.StaticDraw);
        return buffer;
    }

    /// <summary>Builds a program from the sources of its two shaders.</summary>
    /// <exception cref="InvalidOperationException">the card refuses the program</exception>
    public uint CreateProgram(string vertex, string fragment)
    {
        uint program = CreateProgram();
        uint first = Compile(ShaderType.VertexShader, vertex), second = Compile(ShaderType.FragmentShader, fragment);
        AttachShader(program, first);
        AttachShader(program, second);
        LinkProgram(program);
        if (GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"The graphics card {Name} refuses a program: {GetProgramInfoLog(program)}");
        DeleteShader(first);
        DeleteShader(second);
        return program;
    }

    uint Compile(ShaderType kind, string source)
    {
        uint shader = CreateShader(kind);
        ShaderSource(shader, source);
        CompileShader(shader);
        if (GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"The graphics card {Name} refuses a shader: {GetShaderInfoLog(shader)}");
        return shader;
    }
}
