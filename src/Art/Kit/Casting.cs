using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>Gathers the parts of a model while its method sets shapes.</summary>
sealed class Casting(bool far)
{
    /// <param name="Above">number of the part that this one hangs on; -1 for the body</param>
    public readonly record struct Part(string Name, int Above, Matrix4x4 Pivot, Surface Surface, Lump Lump);

    public bool Far => far;
    public List<Part> Parts { get; } = [];

    public Lump Add(string name, Lump? above, Matrix4x4 pivot, Surface surface = Surface.Solid)
    {
        var lump = new Lump();
        Parts.Add(new(name, Parts.FindIndex(part => part.Lump == above), pivot, surface, lump));
        return lump;
    }
}
