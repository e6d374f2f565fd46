using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A white cloud, about 12 units long. It consists of merged balls that thin out at their edges.</summary>
public sealed class CloudBank : MeshNode
{
    const int Balls = 7, Rings = 7, Sides = 12;

    static readonly Mesh[] Forms = [Make(20), Make(29), Make(38), Make(47)];

    /// <param name="form">the number of the cloud's form</param>
    public CloudBank(int form = 0) : base(Forms[(uint)form % Forms.Length]) => Shadow = Shadow.None;

    static Mesh Make(int seed)
    {
        var random = new Random(seed);
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        for (int i = 0; i < Balls; i++)
        {
            float along = (i - (Balls - 1) / 2f) / (Balls / 2f);
            float size = (1 - 0.62f * along * along) * (1.9f + 0.9f * random.NextSingle());
            AddBall(new(along * 5.2f, size * 0.55f, (random.NextSingle() - 0.5f) * 2.2f), new Vector3(1.15f, 1, 1.05f) * size, new(along * 3, -1, 0));
        }

        return new(new([.. vertices], [.. indices]), material: Material.Cloud);

        // Adds a ball to the cloud. Its normals lean away from the middle of the cloud, so that light treats all balls as one body.
        void AddBall(Vector3 centre, Vector3 radius, Vector3 body)
        {
            int first = vertices.Count;
            for (int ring = 0; ring <= Rings; ring++)
            {
                for (int side = 0; side <= Sides; side++)
                {
                    var (sin, cos) = MathF.SinCos(MathF.PI * ring / Rings);
                    var (z, x) = MathF.SinCos(MathF.Tau * side / Sides);
                    var outwards = new Vector3(x * sin, cos, z * sin);
                    var place = centre + outwards * radius;
                    var normal = Vector3.Normalize(Vector3.Lerp(outwards, Vector3.Normalize(place - body), 0.65f));
                    uint shade = (uint)(Math.Clamp(place.Y / 3, 0, 1) * 255);
                    vertices.Add(new(place, Vertex.Pack(normal), 0xFFFFFF | shade << 24, 0));
                }
            }

            for (int ring = 0; ring < Rings; ring++)
            {
                for (int side = 0; side < Sides; side++)
                {
                    int a = first + ring * (Sides + 1) + side, below = a + Sides + 1;
                    indices.AddRange([a, a + 1, below + 1, a, below + 1, below]);
                }
            }
        }
    }
}
