using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// A place in a model at which shapes can be added, from a plain box to a whole bench. Shapes stand on the origin of the place and look to +z;
/// y is up. <see cref="At"/> leads to further places of the same model.
/// </summary>
public sealed partial class Clay
{
    /// <summary>The side of a city tile, in units.</summary>
    public const double Tile = 6;

    readonly Casting _casting;
    readonly Lump _lump;
    readonly Matrix4x4 _place;
    readonly Matrix4x4 _normals;
    readonly bool _mirrored;

    Clay(Casting casting, Lump lump, Matrix4x4 place)
    {
        (_casting, _lump, _place) = (casting, lump, place);
        Matrix4x4.Invert(place, out var inverse);
        _normals = Matrix4x4.Transpose(inverse);
        _mirrored = place.GetDeterminant() < 0;
    }

    internal Clay(Casting casting) : this(casting, casting.Add("", null, Matrix4x4.Identity), Matrix4x4.Identity) { }

    /// <summary>
    /// Whether this is the simpler form of the model, which is shown from far away. Shapes then leave out what cannot be seen from there.
    /// </summary>
    public bool Far => _casting.Far;

    /// <param name="turn">the degrees about the vertical; +90 turns the front to the right, to +x</param>
    public Clay At(double x, double y, double z = 0, double turn = 0) =>
        Through(Matrix4x4.CreateRotationY(Radians(turn)) * Matrix4x4.CreateTranslation((float)x, (float)y, (float)z));

    /// <summary>Returns a place that stands on the same ground as this place.</summary>
    public Clay On(double x, double z, double turn = 0) => At(x, 0, z, turn);

    public Clay Turned(double degrees) => At(0, 0, 0, degrees);

    /// <param name="forwards">the degrees by which the top leans to the front</param>
    /// <param name="left">the degrees by which the top leans to -x</param>
    public Clay Tilted(double forwards, double left = 0) => Through(Matrix4x4.CreateRotationX(Radians(forwards)) * Matrix4x4.CreateRotationZ(Radians(left)));

    public Clay Scaled(double size) => Scaled(size, size, size);
    public Clay Scaled(double x, double y, double z) => Through(Matrix4x4.CreateScale((float)x, (float)y, (float)z));

    /// <summary>The same place with left and right exchanged.</summary>
    public Clay Mirrored => Scaled(-1, 1, 1);

    /// <summary>This place and its mirror image, for things that look the same on both sides.</summary>
    public Clay[] Sides => [this, Mirrored];

    /// <summary>A place that is tipped over to the front, so that what stands there points forwards.</summary>
    public Clay Forwards => Tilted(90);

    /// <summary>
    /// Begins a part of the model that can move by itself, with this place as its pivot. All shapes that are added to the result belong to the
    /// part.
    /// </summary>
    /// <param name="material">
    /// the material; a paint that glows more makes a part of <see cref="Material.Glow"/> less transparent, and a part of
    /// <see cref="Material.Cloud"/> brighter
    /// </param>
    /// <param name="off">whether the part is hidden until the game switches it on</param>
    public Clay Part(string name, Material material = Material.Solid, bool off = false) => new(_casting, _casting.Add(name, _lump, _place, material, off), Matrix4x4.Identity);

    /// <summary>Returns the four walls of a box of this size, each seen from outside. This place is the middle of the box's foot.</summary>
    public Walls Walls(double width, double depth) =>
        new(new(On(0, depth / 2), width), new(On(width / 2, 0, 90), depth), new(On(0, -depth / 2, 180), width), new(On(-width / 2, 0, 270), depth));

    /// <summary>Returns the walls that stand on the lines between these corners.</summary>
    public IEnumerable<Wall> Walls(params (double X, double Z)[] corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            var ((x, z), (toX, toZ)) = (corners[i], corners[(i + 1) % corners.Length]);
            double length = Math.Sqrt((toX - x) * (toX - x) + (toZ - z) * (toZ - z));
            yield return new(On((x + toX) / 2, (z + toZ) / 2, double.RadiansToDegrees(Math.Atan2(toZ - z, x - toX))), length);
        }
    }

    /// <summary>Returns places in a ring, each looking outwards.</summary>
    /// <param name="turn">how far the first place is turned, as a share of the angle between two places</param>
    public IEnumerable<Clay> Ring(int count, double radius, double turn = 0)
    {
        for (int i = 0; i < count; i++) yield return Turned(360.0 * (i + turn) / count).On(0, radius);
    }

    /// <summary>Covers a body with flat faces whose corners run clockwise, seen from outside.</summary>
    /// <param name="crease">
    /// an angle in degrees; where the surface bends less than this from one face to the next, both faces are shaded as one round surface, in
    /// which the larger face counts more
    /// </param>
    internal Clay Skin(Func<Vector3, Paint> paint, List<Vector3> points, List<int[]> faces, double crease)
    {
        var skin = new Skin(points, faces, crease);
        skin.Cover((middle, corners) =>
        {
            var colour = paint(middle);
            int first = Vertex(colour, corners[0]), last = Vertex(colour, corners[1]);
            for (int i = 2; i < corners.Length; i++)
            {
                int next = Vertex(colour, corners[i]);
                Triangle(first, last, next);
                last = next;
            }
        });
        return this;
    }

    int Vertex(Paint paint, (Vector3 Position, Vector3 Normal) corner) => Vertex(paint, corner.Position, corner.Normal);

    int Vertex(Paint paint, Vector3 position, Vector3 normal) =>
        _lump.Vertex(Vector3.Transform(position, _place), Vector3.Normalize(Vector3.TransformNormal(normal, _normals)), paint.At(position.Y), paint.Traits);

    void Triangle(int a, int b, int c)
    {
        if (_mirrored) _lump.Triangle(a, c, b);
        else _lump.Triangle(a, b, c);
    }

    Clay Through(Matrix4x4 step) => new(_casting, _lump, step * _place);

    static float Radians(double degrees) => (float)double.DegreesToRadians(degrees);
}

/// <summary>A wall seen from outside, and its length.</summary>
public readonly record struct Wall(Clay Clay, double Length);

public readonly record struct Walls(Wall Front, Wall Right, Wall Back, Wall Left)
{
    public Wall[] All => [Front, Right, Back, Left];
}
