using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A program on the graphics card, put together from the files in Shaders.</summary>
internal sealed unsafe class ShaderProgram
{
    const string Version = "#version 330\n";

    readonly GraphicsCard _card;
    readonly uint _id;
    readonly int _scene;

    /// <param name="defines">lines that switch parts of the shaders on</param>
    /// <param name="textures">the samplers in the order of their slots</param>
    public ShaderProgram(GraphicsCard card, string vertex, string[] fragment, string defines = "", params ReadOnlySpan<string> textures)
    {
        _card = card;
        string head = Version + defines + Source("scene.glsl");
        _id = card.CreateProgram(head + Source(vertex), head + string.Concat(fragment.Select(Source)));
        _scene = Location("scene");
        Use();
        for (int slot = 0; slot < textures.Length; slot++) card.Uniform1(Location(textures[slot]), slot);
    }

    public void Use() => _card.UseProgram(_id);

    public void Use(ReadOnlySpan<Vector4> scene)
    {
        Use();
        fixed (Vector4* values = scene) _card.Uniform4(_scene, (uint)scene.Length, (float*)values);
    }

    public void Set(int location, Vector4 value) => _card.Uniform4(location, value);

    public int Location(string name) => _card.GetUniformLocation(_id, name);

    static string Source(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"The shader file {file} is not part of the program.");
        return new StreamReader(stream).ReadToEnd();
    }
}
