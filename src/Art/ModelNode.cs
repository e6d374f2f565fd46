using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// A model in the world. Its pieces are nodes with names, so that other code can turn a rotor or open a door. Some pieces are hidden at first,
/// such as the lights of a runway. A collider covers the body.
/// </summary>
public sealed class ModelNode : Node3D
{
    /// <summary>The name of the piece that shows smoke over chimneys. Every fourth house shows it.</summary>
    internal const string Smoke = "smoke";

    readonly Recipe _recipe;
    readonly List<MeshNode> _pieces = [];

    /// <summary>
    /// The ground on which the model stands, measured from the origin. Null for a model without a ground of its own, such as a vehicle.
    /// </summary>
    Rect? _ground;

    public ModelNode(string name, int look = 0)
    {
        Name = name;
        _recipe = Models.RecipeOf(name);
        Look = look;
    }

    /// <summary>A number that chooses the form and the colours, so that things of the same kind do not all look alike.</summary>
    public int Look
    {
        get;
        set
        {
            value &= int.MaxValue;
            if (field == value && _pieces.Count > 0) return;
            bool sameForm = _pieces.Count > 0 && field % _recipe.Methods.Length == value % _recipe.Methods.Length;
            field = value;
            if (!sameForm) Build(Models.Form(Name, value % _recipe.Methods.Length));
            Colour(_recipe.Colours[value % _recipe.Colours.Length]);
            if (Piece(Smoke) is { } smoke) smoke.Active = value % 4 == 0;
        }
    }

    /// <summary>
    /// Makes the model stand for a certain thing of the game. The number of the thing decides the look. A building site also moves to the
    /// ground of the building that is built there.
    /// </summary>
    /// <param name="number">the number of this thing, which no other thing of its kind has, and which stays the same after every start</param>
    public void StandFor(int entity, int number)
    {
        Look = number;
        if (_ground is not { } own || Models.GroundOf(entity) is not { } ground || own == ground) return;

        _ground = ground;
        var turn = own.Width == ground.Width ? Quaternion.Identity : Turn.Yaw(90);
        foreach (var child in Children.OfType<Node3D>())
        {
            var offset = Vector3.Transform(child.LocalPosition - At(own), turn);
            (child.LocalPosition, child.LocalRotation) = (offset + At(ground), turn * child.LocalRotation);
        }

        static Vector3 At(Rect ground) => new(ground.Centre.X, 0, ground.Centre.Y);
    }

    public IReadOnlyList<MeshNode> Pieces => _pieces;

    /// <summary>Finds the piece of this name; null where the model has none.</summary>
    public MeshNode? Piece(string name) => _pieces.Find(piece => piece.Name == name);

    void Build(Model model)
    {
        foreach (var child in Children.ToArray()) child.Destroy();
        _pieces.Clear();
        _ground = _recipe.Ground;
        foreach (var part in model.Parts)
        {
            Matrix4x4.Decompose(part.Pivot, out var scale, out var rotation, out var position);
            var piece = new MeshNode(part.Mesh) { Name = part.Name, LocalPosition = position, LocalRotation = rotation, LocalScale = scale, Shadow = _recipe.Shadow };
            if (part.Mesh.Material is not Material.Solid) piece.Shadow = Shadow.None;

            // A soft shadow lies right below its piece. Only the body gets one: the soft shadow of a rotor, for example, would lie on the body.
            if (part.Above >= 0 && piece.Shadow is Shadow.Soft) piece.Shadow = Shadow.None;
            piece.Active = !part.Off;
            Node3D above = part.Above < 0 ? this : _pieces[part.Above];
            above.Add(piece);
            _pieces.Add(piece);
        }

        Add(CoverOf(model.Parts[0].Mesh));
    }

    /// <summary>
    /// Makes the collider of the body. A model without a ground of its own, such as a vehicle, gets a plain box, so that taps may miss the
    /// model by a little. For buildings and paving the surface of the model counts, so that a tap can reach what lies behind or between them.
    /// </summary>
    Collider CoverOf(Mesh body)
    {
        if (_recipe.IsPaving) return new(body.Bounds.Size, body.Bounds.Centre) { Body = body.Fine, HasFloor = false };
        if (_recipe.Ground is not { } ground) return new(body.Bounds.Size, body.Bounds.Centre);
        var cover = new Bounds(new(ground.Left, 0, ground.Bottom), new(ground.Right, body.Bounds.Max.Y, ground.Top));
        return new(cover.Size, cover.Centre) { Body = body.Fine };
    }

    void Colour((Paint First, Paint Second) colours)
    {
        foreach (var piece in _pieces) (piece.TintA, piece.TintB) = (colours.First.ToColour(), colours.Second.ToColour());
    }
}
