using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Gathers the parts of a model while its method sets shapes.</summary>
sealed class Casting(bool far)
{
    public bool Far => far;
    public List<(string Name, Matrix4x4 Pivot, Lump Lump)> Parts { get; } = [];

    public Lump Add(string name, Matrix4x4 pivot)
    {
        var lump = new Lump();
        Parts.Add((name, pivot, lump));
        return lump;
    }
}
