using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>The view-projection matrix, which leads from the world to the picture. Its rows give the four parts of a point in clip space.</summary>
internal readonly record struct Projection(Vector4 X, Vector4 Y, Vector4 Z, Vector4 W)
{
    /// <summary>Makes the projection of an eye, in which things look smaller the further away they are.</summary>
    public static Projection Perspective(Camera camera, float near, float far)
    {
        var eye = camera.Position;
        var spread = camera.Spread;
        Vector4 Row(Vector3 axis, float scale) => new Vector4(axis, -Vector3.Dot(axis, eye)) * scale;
        var depth = Row(camera.Forward, 1);
        return new(
            Row(camera.Right, 1 / spread.X),
            Row(camera.Up, 1 / spread.Y),
            depth * ((far + near) / (far - near)) - new Vector4(0, 0, 0, 2 * far * near / (far - near)),
            depth);
    }

    /// <summary>Makes an orthographic projection of a square box, in which things have the same size at any distance.</summary>
    /// <param name="centre">the middle of the picture, measured along right and up</param>
    public static Projection Level(Vector3 right, Vector3 up, Vector3 forward, Vector2 centre, float halfSide, float near, float far) => new(
        new Vector4(right, -centre.X) / halfSide,
        new Vector4(up, -centre.Y) / halfSide,
        new Vector4(forward, -(near + far) / 2) * (2 / (far - near)),
        Vector4.UnitW);

    /// <summary>Returns the projection that shows only a part of the picture. The whole picture runs from 0 to 1.</summary>
    public Projection Crop(Rect part)
    {
        var middle = part.Centre * 2 - Vector2.One;
        return this with { X = (X - middle.X * W) / part.Width, Y = (Y - middle.Y * W) / part.Height };
    }

    /// <summary>
    /// Finds the part of the picture (0 to 1) in which a ball is seen. The ball is given by its centre and its radius. The part is empty if the
    /// ball is not seen.
    /// </summary>
    public Rect Cover(Vector4 sphere)
    {
        var whole = new Rect(0, 0, 1, 1);
        if (!new Sides(this).Hold(sphere)) return default;
        var centre = sphere with { W = 1 };
        float nearest = Vector4.Dot(W, centre) - sphere.W * W.AsVector3().Length(), furthest = 2 * Vector4.Dot(W, centre) - nearest;
        if (nearest <= 0) return whole;

        var middle = new Vector2(Vector4.Dot(X, centre), Vector4.Dot(Y, centre));
        var reach = sphere.W * new Vector2(X.AsVector3().Length(), Y.AsVector3().Length());
        var min = Vector2.Min((middle - reach) / nearest, (middle - reach) / furthest);
        var max = Vector2.Max((middle + reach) / nearest, (middle + reach) / furthest);
        return Rect.Between((min + Vector2.One) / 2, (max + Vector2.One) / 2).Intersect(whole);
    }
}

/// <summary>The frustum planes: the four sides of the space that a projection shows.</summary>
internal readonly struct Sides(in Projection view)
{
    readonly Vector4 _left = Plane(view.W + view.X), _right = Plane(view.W - view.X), _low = Plane(view.W + view.Y), _high = Plane(view.W - view.Y);

    /// <summary>Returns how far a point lies inside the nearest side. The distance is negative for a point outside.</summary>
    public float Inside(Vector4 point) => MathF.Min(
        MathF.Min(Vector4.Dot(_left, point), Vector4.Dot(_right, point)),
        MathF.Min(Vector4.Dot(_low, point), Vector4.Dot(_high, point)));

    /// <summary>
    /// Whether at least a part of a ball may be seen. This is false only for a ball that lies wholly outside one of the sides. The ball is
    /// given by its centre and its radius.
    /// </summary>
    public bool Hold(Vector4 sphere) => Inside(sphere with { W = 1 }) >= -sphere.W;

    static Vector4 Plane(Vector4 row) => row / new Vector3(row.X, row.Y, row.Z).Length();
}
