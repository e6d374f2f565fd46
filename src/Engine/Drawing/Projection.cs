using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Leads from the world to the picture: the four parts of a point in clip space, as rows.</summary>
internal readonly record struct Projection(Vector4 X, Vector4 Y, Vector4 Z, Vector4 W)
{
    /// <summary>As an eye sees it: the further, the smaller.</summary>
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

    /// <summary>A square box seen along its forward axis: everything keeps its size.</summary>
    /// <param name="centre">of the picture, measured along right and up</param>
    public static Projection Level(Vector3 right, Vector3 up, Vector3 forward, Vector2 centre, float halfSide, float near, float far) => new(
        new Vector4(right, -centre.X) / halfSide,
        new Vector4(up, -centre.Y) / halfSide,
        new Vector4(forward, -(near + far) / 2) * (2 / (far - near)),
        Vector4.UnitW);
}

/// <summary>The four sides of what a projection shows.</summary>
internal readonly struct Sides(in Projection view)
{
    readonly Vector4 _left = Plane(view.W + view.X), _right = Plane(view.W - view.X), _low = Plane(view.W + view.Y), _high = Plane(view.W - view.Y);

    /// <summary>How far a point lies inside the nearest side; negative outside.</summary>
    public float Inside(Vector4 point) => MathF.Min(
        MathF.Min(Vector4.Dot(_left, point), Vector4.Dot(_right, point)),
        MathF.Min(Vector4.Dot(_low, point), Vector4.Dot(_high, point)));

    /// <summary>Some of a ball, given by centre and radius, is seen.</summary>
    public bool Hold(Vector4 sphere) => Inside(sphere with { W = 1 }) >= -sphere.W;

    static Vector4 Plane(Vector4 row) => row / new Vector3(row.X, row.Y, row.Z).Length();
}
