using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>A program on the graphics card, put together from the files in Shaders.</summary>
internal sealed unsafe class ShaderProgram
{
    const string Version = "#version 330\n";

    readonly uint _id;
    readonly int _scene;

    /// <param name="defines">switches, a line each</param>
    /// <param name="textures">the samplers in the order of their slots</param>
    public ShaderProgram(string vertex, string[] fragment, string defines = "", params ReadOnlySpan<string> textures)
    {
        string head = Version + defines + Source("scene.glsl");
        fixed (byte* first = Text(head + Source(vertex)))
        fixed (byte* second = Text(head + string.Concat(fragment.Select(Source))))
            _id = Rlgl.LoadShaderCode((sbyte*)first, (sbyte*)second);
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader {fragment[^1]} does not build on this graphics card.");

        _scene = Location("scene");
        Use();
        for (int slot = 0; slot < textures.Length; slot++)
        {
            int number = slot;
            Rlgl.SetUniform(Location(textures[slot]), &number, (int)ShaderUniformDataType.Int, 1);
        }
    }

    public void Use() => Rlgl.EnableShader(_id);

    public void Use(ReadOnlySpan<Vector4> scene)
    {
        Use();
        fixed (Vector4* values = scene) Rlgl.SetUniform(_scene, values, (int)ShaderUniformDataType.Vec4, scene.Length);
    }

    public void Set(int location, Vector4 value) => Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Vec4, 1);

    public int Location(string name)
    {
        fixed (byte* text = Text(name)) return Rlgl.GetLocationUniform(_id, (sbyte*)text);
    }

    static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + "\0");

    static string Source(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"The shader file {file} is not part of the program.");
        return new StreamReader(stream).ReadToEnd();
    }
}
