/*
 * Turns loose points and faces into faces with a normal for each corner. The constructor first
 * welds points that nearly coincide, because faces count as neighbours only if they share a point
 * number. It then drops faces that have collapsed and notes which faces meet at each point. Cover
 * walks the faces that are left and gets each corner's normal from Direction, which reads those
 * lists.
 */
using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Finds the normal of each corner of a body's faces. Smooth edges get a common normal, so that they look round.</summary>
sealed class Skin
{
    const float Near = 2000;

    readonly List<Vector3> _points = [];
    readonly List<int[]> _faces = [];
    /// <summary>
    /// Runs parallel to _faces: a face enters both lists or neither, so one index serves both.
    /// </summary>
    readonly List<Vector3> _sizes = [];
    /// <summary>
    /// An entry stays null if no kept face uses the point. Cover reaches points only through kept
    /// faces.
    /// </summary>
    readonly List<int>[] _around;
    readonly float _crease;

    public Skin(List<Vector3> points, List<int[]> faces, double crease)
    {
        // A cosine can be compared with a dot product directly. For 50 degrees it is .64, so faces
        // at right angles (0) stay sharp, while faces 30 degrees apart (.87) blend.
        _crease = (float)Math.Cos(double.DegreesToRadians(crease));
        var welded = Weld(points);
        foreach (var face in faces)
        {
            int[] corners = WithoutRepeats(face, welded);
            if (corners.Length < 3) continue;
            var size = Size(corners);
            if (size.LengthSquared() < 1e-14f) continue;
            _faces.Add(corners);
            _sizes.Add(size);
        }

        _around = new List<int>[_points.Count];
        for (int face = 0; face < _faces.Count; face++)
            foreach (int corner in _faces[face]) (_around[corner] ??= []).Add(face);
    }

    /// <summary>Calls the given method for each face, with the middle of the face and the places and normals of its corners.</summary>
    public void Cover(Action<Vector3, (Vector3 Position, Vector3 Normal)[]> cover)
    {
        for (int face = 0; face < _faces.Count; face++)
        {
            var corners = new (Vector3, Vector3)[_faces[face].Length];
            var middle = Vector3.Zero;
            for (int i = 0; i < corners.Length; i++)
            {
                int corner = _faces[face][i];
                corners[i] = (_points[corner], Direction(face, corner));
                middle += _points[corner] / corners.Length;
            }

            cover(middle, corners);
        }
    }

    /// <summary>
    /// Adding up the unscaled sizes gives large faces more weight, and the sum is not of unit
    /// length. Neighbours are compared with this face alone, so two faces can have different
    /// normals at the same corner.
    /// </summary>
    Vector3 Direction(int face, int corner)
    {
        var own = Vector3.Normalize(_sizes[face]);
        var sum = Vector3.Zero;
        foreach (int other in _around[corner])
            if (Vector3.Dot(own, Vector3.Normalize(_sizes[other])) >= _crease) sum += _sizes[other];
        return sum;
    }

    /// <summary>Returns a vector that points out of the face. Its length is twice the area of the face.</summary>
    Vector3 Size(int[] corners)
    {
        var sum = Vector3.Zero;
        for (int i = 2; i < corners.Length; i++)
            sum += Vector3.Cross(_points[corners[i - 1]] - _points[corners[0]], _points[corners[i]] - _points[corners[0]]);
        return sum;
    }

    int[] Weld(List<Vector3> points)
    {
        var welded = new int[points.Count];
        var known = new Dictionary<(int, int, int), int>(points.Count);
        for (int i = 0; i < welded.Length; i++)
        {
            // Rounding makes cells .0005 wide: .5001 and .5002 both give 1000 and merge, but .5003
            // gives 1001 and stays apart.
            var p = points[i] * Near;
            var key = ((int)MathF.Round(p.X), (int)MathF.Round(p.Y), (int)MathF.Round(p.Z));
            if (!known.TryGetValue(key, out welded[i]))
            {
                known[key] = welded[i] = _points.Count;
                _points.Add(points[i]);
            }
        }

        return welded;
    }

    /// <summary>
    /// A quad whose upper corners were welded, as at the tip of a cone, becomes a triangle here: 4,
    /// 9, 9, 5 gives 4, 9, 5.
    /// </summary>
    static int[] WithoutRepeats(int[] face, int[] welded)
    {
        var corners = new List<int>(face.Length);
        foreach (int corner in face)
            if (corners.Count == 0 || corners[^1] != welded[corner]) corners.Add(welded[corner]);
        if (corners.Count > 1 && corners[0] == corners[^1]) corners.RemoveAt(corners.Count - 1);
        return [.. corners];
    }
}
