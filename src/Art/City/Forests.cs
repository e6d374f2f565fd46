/*
 * Grows four kinds of trees in static fields: each kind is three meshes, grown from different
 * seeds, with a list of leaf colours. Kind does the work for all four fields.
 */
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>The kinds of trees that a forest grows.</summary>
public static class Trees
{
    const int FormsOfEach = 3;
    const float FarFrom = 72, CrownFrom = 138;

    public static readonly TreeKind Pines = Kind((tree, seed) => tree.Pine(seed), "5C9E78", "4B8E74", "70AB7C", "54966A");
    public static readonly TreeKind Rounds = Kind((tree, seed) => tree.RoundTree(seed), "8CBE5E", "6FAE5C", "A3C664", "5E9F62", "B9CD68", "7DB766");
    public static readonly TreeKind Poplars = Kind((tree, seed) => tree.Poplar(seed), "B3CD68", "9AC265", "CBD470");
    public static readonly TreeKind Bushes = Kind((tree, seed) => tree.Bush(seed), "8CBE5E", "6FAE5C", "A3C664", "5E9F62");

    static TreeKind Kind(Func<Clay, int, Clay> grow, params string[] leaves)
    {
        var forms = new Mesh[FormsOfEach];
        // Each pass writes only its own slot, with seed 5, 12 or 19, so no lock is needed. The
        // loop runs inside the type initialiser, so its body must not read a static field of
        // Trees; constants are compiled in.
        Parallel.For(0, forms.Length, i =>
        {
            var mesh = Model.Make("tree", tree => grow(tree, 5 + i * 7), reach: 2, edge: 9).Parts[0].Mesh;
            forms[i] = new Mesh(mesh.Fine, mesh.Far) { FarFrom = FarFrom, CrownFrom = CrownFrom };
        });
        return new(forms, [.. leaves.Select(leaf => new Colour(leaf))]);
    }
}
