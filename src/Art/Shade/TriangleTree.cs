/*
 * Builds a tree of boxes over the triangles of a mesh and sends groups of eight rays through it.
 * The constructor turns each triangle into a corner and two edges, and Grow then sorts these in
 * place while it lists the boxes. Cast walks the boxes, skips those that Meets rules out, and lets
 * Hit shorten the rays at the leaves. After construction the tree is only read, so Shading can
 * cast from many threads at once.
 */
using System.Numerics;
using System.Runtime.Intrinsics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>Finds the first triangle that a ray hits, for eight rays from the same origin at a time.</summary>
sealed class TriangleTree
{
    const int MostInLeaf = 4;

    /// <summary>
    /// A box covers Count triangles from First on. Its left child is the next box in the list, and
    /// Right is the index of the other child. Right is 0 in a leaf, as box 0 is the root and can't
    /// be a child.
    /// </summary>
    readonly record struct Box(Vector3 Low, Vector3 High, int First, int Count, int Right);
    readonly record struct Side(Vector3 Corner, Vector3 Edge, Vector3 OtherEdge);

    readonly List<Box> _boxes = [];
    readonly Side[] _sides;

    public TriangleTree(MeshData mesh)
    {
        _sides = new Side[mesh.Triangles];
        var middles = new Vector3[_sides.Length];
        for (int i = 0; i < _sides.Length; i++)
        {
            Vector3 a = Corner(i, 0), b = Corner(i, 1), c = Corner(i, 2);
            _sides[i] = new(a, b - a, c - a);
            middles[i] = (a + b + c) / 3;
        }

        // A mesh without triangles gets no boxes, and Cast then leaves the rays as they are.
        if (_sides.Length > 0) Grow(middles, 0, _sides.Length);

        Vector3 Corner(int triangle, int corner) => mesh.Vertices[mesh.Indices[triangle * 3 + corner]].Position;
    }

    /// <summary>Shortens each ray to its first hit.</summary>
    /// <param name="behind">has all bits set for rays that hit a triangle from its back</param>
    public void Cast(Vector3 origin, in Rays rays, ref Vector256<float> length, ref Vector256<float> behind)
    {
        // Each level leaves at most one box waiting, and halving the triangles keeps the tree far
        // shallower than 64 levels.
        Span<int> open = stackalloc int[64];
        int count = 0;
        if (_boxes.Count > 0) open[count++] = 0;
        while (count > 0)
        {
            int index = open[--count];
            var box = _boxes[index];
            // The lengths shrink with each hit, so boxes beyond the hits found so far drop out
            // here.
            if (!Meets(box, origin, rays, length)) continue;
            if (box.Right > 0)
            {
                open[count++] = box.Right;
                open[count++] = index + 1;
                continue;
            }

            for (int i = box.First; i < box.First + box.Count; i++) Hit(_sides[i], origin, rays, ref length, ref behind);
        }
    }

    static bool Meets(in Box box, Vector3 origin, in Rays rays, Vector256<float> length)
    {
        Vector3 low = box.Low - origin, high = box.High - origin;
        var enter = Vector256<float>.Zero;
        var leave = length;
        Narrow(low.X, high.X, rays.InverseX, ref enter, ref leave);
        Narrow(low.Y, high.Y, rays.InverseY, ref enter, ref leave);
        Narrow(low.Z, high.Z, rays.InverseZ, ref enter, ref leave);
        // One ray that meets the box is enough, because Hit tests each ray by itself.
        return Vector256.LessThanOrEqualAny(enter, leave);
    }

    static void Narrow(float low, float high, Vector256<float> inverse, ref Vector256<float> enter, ref Vector256<float> leave)
    {
        var a = inverse * low;
        var b = inverse * high;
        // A negative direction swaps the two planes, hence Min and Max. With low 2, high 4 and
        // inverse -1, the ray would leave at -2, before enter, which is at least 0, so it misses.
        enter = Vector256.Max(enter, Vector256.Min(a, b));
        leave = Vector256.Min(leave, Vector256.Max(a, b));
    }

    static void Hit(in Side side, Vector3 origin, in Rays rays, ref Vector256<float> length, ref Vector256<float> behind)
    {
        Vector3 e = side.Edge, f = side.OtherEdge, from = origin - side.Corner, q = Vector3.Cross(from, e);
        var px = rays.Y * f.Z - rays.Z * f.Y;
        var py = rays.Z * f.X - rays.X * f.Z;
        var pz = rays.X * f.Y - rays.Y * f.X;
        // Positive if the ray meets the front, negative from the back. For a parallel ray it is 0,
        // and the infinities or NaN that follow fail the tests below.
        var size = px * e.X + py * e.Y + pz * e.Z;
        var share = Vector256<float>.One / size;
        var u = (px * from.X + py * from.Y + pz * from.Z) * share;
        var v = (rays.X * q.X + rays.Y * q.Y + rays.Z * q.Z) * share;
        var distance = share * Vector3.Dot(f, q);
        var hit = Vector256.GreaterThanOrEqual(u, Vector256<float>.Zero) & Vector256.GreaterThanOrEqual(v, Vector256<float>.Zero)
            & Vector256.LessThanOrEqual(u + v, Vector256<float>.One)
            & Vector256.GreaterThan(distance, Vector256.Create(.001f)) & Vector256.LessThan(distance, length);
        length = Vector256.ConditionalSelect(hit, distance, length);
        // Only a nearer hit replaces the flag, so it ends up describing the nearest triangle.
        behind = Vector256.ConditionalSelect(hit, Vector256.LessThan(size, Vector256<float>.Zero), behind);
    }

    /// <summary>
    /// Ten triangles split into 5 and 5, then each into 2 and 3. The root is box 0, its left half
    /// takes boxes 1 to 3, and its Right is 4.
    /// </summary>
    int Grow(Vector3[] middles, int first, int count)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue), lowMiddle = low, highMiddle = high;
        for (int i = first; i < first + count; i++)
        {
            var (a, e, f) = _sides[i];
            low = Vector3.Min(low, Vector3.Min(a, Vector3.Min(a + e, a + f)));
            high = Vector3.Max(high, Vector3.Max(a, Vector3.Max(a + e, a + f)));
            lowMiddle = Vector3.Min(lowMiddle, middles[i]);
            highMiddle = Vector3.Max(highMiddle, middles[i]);
        }

        int index = _boxes.Count;
        _boxes.Add(new(low, high, first, count, 0));
        if (count <= MostInLeaf) return index;

        var spread = highMiddle - lowMiddle;
        int axis = spread.X > spread.Y ? (spread.X > spread.Z ? 0 : 2) : (spread.Y > spread.Z ? 1 : 2);
        var keys = new float[count];
        for (int i = 0; i < count; i++) keys[i] = middles[first + i][axis];
        var order = Enumerable.Range(first, count).ToArray();
        Array.Sort(keys, order);
        var (sides, places) = (order.Select(i => _sides[i]).ToArray(), order.Select(i => middles[i]).ToArray());
        // Triangles and middles must move together, since the calls below read both by the same
        // index.
        sides.CopyTo(_sides, first);
        places.CopyTo(middles, first);

        int half = count / 2;
        Grow(middles, first, half);
        int right = Grow(middles, first + half, count - half);
        // The right child's index is known only once the whole left half is listed.
        _boxes[index] = _boxes[index] with { Right = right };
        return index;
    }
}

/// <summary>Eight directions, split into their x, y and z, together with the reciprocals of these.</summary>
readonly struct Rays
{
    public readonly Vector256<float> X, Y, Z, InverseX, InverseY, InverseZ;

    public Rays(Vector256<float> x, Vector256<float> y, Vector256<float> z)
    {
        (X, Y, Z) = (x, y, z);
        (InverseX, InverseY, InverseZ) = (Vector256<float>.One / x, Vector256<float>.One / y, Vector256<float>.One / z);
    }
}
