using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>The picture on the loading screen: a street of the town on a piece of ground, with an airliner that takes off over it.</summary>
public static class TitleIsland
{
    const int Tiles = 6;
    const float Tile = (float)Clay.Tile, Side = Tiles * Tile, Thick = 2.4f;

    /// <summary>The headings that turn the front of a building to one of the island's two visible sides.</summary>
    const float South = 270, East = 180;

    /// <summary>The buildings, each with the place of its middle, in tiles from the south-west corner.</summary>
    static readonly (int Entity, int Look, float X, float Z, float Heading)[] Buildings =
    [
        (18, 0, 0.5f, 1.5f, South),
        (5406, 0, 1.5f, 1.5f, South),
        (18, 3, 2.5f, 1.5f, South),
        (5403, 0, 3.5f, 1.5f, South),
        (56, 0, 4.5f, 1.5f, South),
        (18, 5, 4.5f, 2.5f, East),
        (5303, 0, 4.5f, 3.5f, East),
        (5310, 1, 4, 5, East),
        (70, 0, 1.5f, 4.5f, South),
    ];

    static readonly Vector2[] Grove = [new(2, 14.5f), new(5.5f, 15.5f), new(10, 15), new(15, 15.5f), new(20, 15), new(22, 18), new(19.5f, 21.5f), new(2, 33)];

    public static Node3D Build()
    {
        // A studio shows the side of a model that faces +z. The island is laid out like the city, whose fronts face south, so it has to be
        // turned.
        var stand = new Node3D();
        var island = stand.Add(new Node3D { LocalRotation = Turn.Yaw(180), LocalPosition = new(0, Thick, 0) });
        AddGround(island);
        AddStreet(island);
        foreach (var (entity, look, x, z, heading) in Buildings)
        {
            var ground = Models.GroundOf(entity)!.Value;
            var lot = Put(island, new Node3D(), new(x * Tile, 0, z * Tile), heading);
            lot.Add(Models.For(entity, look)).LocalPosition = -new Vector3(ground.Centre.X, 0, ground.Centre.Y);
        }

        for (int i = 0; i < Grove.Length; i++)
        {
            var kind = i % 3 == 2 ? Trees.Pines : Trees.Rounds;
            Put(island, new MeshNode(kind.Forms[0]) { TintA = kind.Leaves[i % kind.Leaves.Count] }, new(Grove[i].X, 0, Grove[i].Y), 70 * i);
        }

        AddSky(island);
        return stand;
    }

    static void AddGround(Node3D island)
    {
        const float rim = 1.6f, turf = 0.5f;
        var ground = Model.Make("island", Shape, 1, 1000);
        Put(island, new MeshNode(ground.Parts[0].Mesh), new(Side / 2, -Thick, Side / 2), 0);

        static void Shape(Clay clay)
        {
            clay.Slab(Paints.Soil, Side + rim, Thick - turf, Side + rim, 1.6, 0.3);
            clay.At(0, Thick - turf).Slab(Paints.Lawn, Side + rim + 0.3, turf - 0.01, Side + rim + 0.3, 1.7, 0.15);
        }
    }

    /// <summary>Lays the street along the two sides that are seen.</summary>
    static void AddStreet(Node3D island)
    {
        const float near = Tile / 2, far = Side - Tile / 2, lane = 0.86f;
        for (int i = 0; i < Tiles - 1; i++)
        {
            Put(island, Models.Build("RoadPass"), new(near + i * Tile, 0, near), 90);
            Put(island, Models.Build("RoadPass"), new(far, 0, far - i * Tile), 0);
        }

        Put(island, Models.Build("RoadTurn"), new(far, 0, near), 270);
        Put(island, Models.For(160, 0), new(9, 0.05f, near - lane), 90);
        Put(island, Models.For(161, 2), new(22, 0.05f, near + lane), 270);
        Put(island, Models.For(160, 3), new(far - lane, 0.05f, 20), 180);
    }

    static void AddSky(Node3D island)
    {
        var airliner = Put(island, Models.For(5709), new(22, 23, 29), 0);
        airliner.LocalRotation = Turn.Degrees(-14, 100, -10);
        airliner.LocalScale = new(1.15f);
        foreach (var piece in airliner.Pieces) piece.Shadow = Shadow.None;
        foreach (var piece in Put(island, Models.Build("balloon"), new(-2, 13, 10), 0).Pieces) piece.Shadow = Shadow.None;
    }

    static T Put<T>(Node3D island, T thing, Vector3 place, float heading) where T : Node3D
    {
        thing.LocalPosition = place;
        thing.LocalRotation = Turn.Yaw(heading);
        return island.Add(thing);
    }
}
