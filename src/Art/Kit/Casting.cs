using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>Gathers the parts of a model while the model's method adds shapes.</summary>
sealed class Casting(bool far)
{
    /// <param name="Above">the number of the part to which this part is fixed; the body is fixed to none and has -1</param>
    /// <param name="Off">whether the part is hidden until the game switches it on</param>
    public readonly record struct Part(string Name, int Above, Matrix4x4 Pivot, Material Material, bool Off, Lump Lump);

    public bool Far => far;
    public List<Part> Parts { get; } = [];

    public Lump Add(string name, Lump? above, Matrix4x4 pivot, Material material = Material.Solid, bool off = false)
    {
        var lump = new Lump();
        Parts.Add(new(name, Parts.FindIndex(part => part.Lump == above), pivot, material, off, lump));
        return lump;
    }
}
