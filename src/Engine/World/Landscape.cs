/*
 * Covers a rectangle with square blocks of 7 by 7 cells, each block 126 units wide. The
 * constructor samples the shore distance at the centre of each cell and chooses per block: dry
 * blocks share one lawn mesh, blocks of open sea share a bed and a water mesh, and blocks near a
 * shore get meshes of their own. Build makes vertices relative to the block's corner, so that
 * Place can set one mesh down in many spots.
 */
using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Lawn to the horizon, with water that lies in sandy beds. All stretches without a shore share their meshes.</summary>
public sealed class Landscape : Node3D
{
    const int CellsAcross = 7;
    const float Cell = 18, Block = CellsAcross * Cell, WaterLevel = -0.42f, FarFrom = 220;
    const int Steps = 15, FarSteps = 8; // how many steps divide a cell at the shore

    readonly Func<Vector2, float> _shore;

    /// <param name="area">the part of the ground that the landscape covers, in x and z</param>
    /// <param name="shore">the distance to the water's edge in units, negative in the water</param>
    public Landscape(Rect area, Func<Vector2, float>? shore = null)
    {
        // Without a function each point counts as 100 units from water, more than a cell, so a
        // single lawn mesh serves all blocks.
        _shore = shore ?? (static _ => 100);
        Mesh? lawn = null;
        Mesh? seaBed = null;
        Mesh? sea = null;
        // Blocks aren't cut at the edge: an area 200 units wide gets two blocks, 252 units in all.
        for (float z = area.Bottom; z < area.Top; z += Block)
        {
            for (float x = area.Left; x < area.Right; x += Block)
            {
                var corner = new Vector2(x, z);
                float[] distances = [.. Cells.Select(cell => DistanceOf(corner + cell))];
                // A cell's corners lie about 12.7 units from its centre. With the centre more than
                // 18 units from the water, the whole cell is over 5 units away, where Height is
                // level.
                if (distances.Min() > Cell)
                {
                    Place(lawn ??= Build(corner, water: false), corner, 0);
                    continue;
                }

                bool isOpenSea = distances.Max() < -Cell;
                Place(isOpenSea ? seaBed ??= Build(corner, water: false) : Build(corner, water: false), corner, 0);
                Place(isOpenSea ? sea ??= Build(corner, water: true) : Build(corner, water: true), corner, WaterLevel);
            }
        }
    }

    /// <summary>The corner with the lowest coordinates of each cell in a block, relative to the same corner of the block.</summary>
    static IEnumerable<Vector2> Cells => Enumerable.Range(0, CellsAcross * CellsAcross).Select(i => new Vector2(i % CellsAcross, i / CellsAcross) * Cell);

    float DistanceOf(Vector2 cell) => _shore(cell + new Vector2(Cell / 2));

    void Place(Mesh mesh, Vector2 corner, float height) =>
        Add(new MeshNode(mesh) { LocalPosition = new(corner.X, height, corner.Y), Shadow = Shadow.None });

    Mesh Build(Vector2 corner, bool water) =>
        new(Build(corner, water, Steps), Build(corner, water, FarSteps), water ? Material.Water : Material.Ground) { FarFrom = FarFrom };

    MeshData Build(Vector2 corner, bool water, int shoreSteps)
    {
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        foreach (var cell in Cells)
        {
            float distance = DistanceOf(corner + cell);
            if (water && distance > Cell) continue;
            // Away from the shore the ground is level, so one square of two triangles is enough.
            AddCell(cell, MathF.Abs(distance) < Cell ? shoreSteps : 1);
        }

        return new([.. vertices], [.. indices]);

        void AddCell(Vector2 start, int steps)
        {
            int first = vertices.Count, row = steps + 1;
            for (int i = 0; i < row * row; i++)
            {
                var place = start + new Vector2(i % row, i / row) * (Cell / steps);
                // Water stays at height 0 here because Place lowers its node to WaterLevel.
                vertices.Add(water ? At(place, 0, Vector3.UnitY) : At(place, Height(corner + place), Slope(corner + place)));
            }

            for (int i = 0; i < steps * steps; i++)
            {
                // With 8 steps a row has 9 vertices, so square 10 (row 1, column 2) starts at
                // first + 11.
                int a = first + i / steps * row + i % steps;
                indices.AddRange([a, a + row, a + row + 1, a, a + row + 1, a + 1]);
            }
        }

        Vertex At(Vector2 place, float height, Vector3 normal)
        {
            // The top byte of the vertex colour holds the shore distance: 0 at -10 units or less,
            // 128 at the edge, 255 at 10 or more.
            uint distance = (uint)(Math.Clamp(_shore(corner + place) / 20 + 0.5f, 0, 1) * 255 + 0.5f);
            uint packed = Vertex.Pack(normal);
            return new(new(place.X, height, place.Y), packed, 0xFFFFFF | distance << 24, 0);
        }
    }

    float Height(Vector2 place)
    {
        // The ground falls smoothly from 0 at 1.2 units inland to -0.95 at 2.2 units into the
        // water. At -0.5, sunk is 0.5 and the height -0.475.
        float sunk = Math.Clamp((_shore(place) + 2.2f) / 3.4f, 0, 1);
        return -0.95f * (1 - sunk * sunk * (3 - 2 * sunk));
    }

    Vector3 Slope(Vector2 place)
    {
        const float near = 0.4f;
        // The upward part is 0.8 before scaling, so the vector has a length even on level ground.
        return Vector3.Normalize(new(
            Height(place - new Vector2(near, 0)) - Height(place + new Vector2(near, 0)), 2 * near,
            Height(place - new Vector2(0, near)) - Height(place + new Vector2(0, near))));
    }
}
