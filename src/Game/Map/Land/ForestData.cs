using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>The asset that says where trees grow, how densely, and how large they are. Its source is content/forest.json.</summary>
/// <param name="Spacing">one tree grows in each square with sides of this length</param>
public sealed record ForestData(float Spacing, float Smallest, float Largest, int WildernessSeed, int BlocksSeed, TreeInfo[] Trees)
{
    public const string Asset = "asset/ForestData";

    public Planting Planting => new(Spacing, Smallest, Largest);
}

/// <summary>The woods on one block of land.</summary>
/// <param name="Type">0 for mixed woods, 1 for pines, 2 for round trees, 3 for poplars</param>
/// <param name="Angle">by how many degrees the woods are turned about the middle of the block</param>
public sealed record TreeInfo(int Type, Tile Position, int Angle)
{
    /// <summary>The only kind of tree; null in mixed woods.</summary>
    public TreeKind? Kind => Type switch
    {
        1 => Art.Trees.Pines,
        2 => Art.Trees.Rounds,
        3 => Art.Trees.Poplars,
        _ => null,
    };
}
