using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>A kind of small thing that effects throw into the air, such as a pebble or a spark.</summary>
/// <param name="Bit">the name of the piece in the model "bits"; an empty name stands for the pebble</param>
/// <param name="Seconds">the time in seconds until the bit is gone</param>
/// <param name="Weight">how strongly the bit is pulled down; 0 lets it float</param>
/// <param name="Length">the length of the bit along its way, as a multiple of its width</param>
public sealed record Thrown(string Bit, float Size, float Seconds, float Weight = 0, float Length = 1);

/// <summary>Bits that fly apart and are soon gone. They start when the node is switched on.</summary>
public abstract class Burst : Node3D, IUpdated
{
    /// <summary>How strongly the air slows the bits down. With this value most of their speed is gone after a third of a second.</summary>
    const float Drag = 3;

    static readonly ModelNode Bits = Models.Build("bits");

    readonly List<(MeshNode Node, Thrown Kind, Colour Colour, Vector3 From, Vector3 Speed, float Start)> _bits = [];
    Node3D? _air;
    float _age;

    protected abstract void Start(Random random);

    /// <param name="from">where the bit starts, in units from the middle of this node; the scale of the node does not matter</param>
    protected void Throw(Thrown kind, Colour colour, Vector3 from, Vector3 speed, float start = 0)
    {
        Turn.TryAlong(speed, out var rotation);
        var bit = new MeshNode(Bits.Piece(kind.Bit)!.Mesh) { LocalRotation = rotation, Shadow = Shadow.None, StaysBright = true, Active = false };
        _bits.Add((_air!.Add(bit), kind, colour, from, speed, start));
    }

    /// <summary>Returns the speed with which a bit has to start, so that it covers this distance in this time.</summary>
    protected static Vector3 SpeedFor(Vector3 way, float seconds) => way * Drag / (1 - MathF.Exp(-Drag * seconds));

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        _air?.Destroy();
        _bits.Clear();
        _air = Add(new Node3D());
        _air.Scale = Vector3.One;
        _age = 0;
        Start(Stage!.Random);
    }

    void IUpdated.Update(FrameTime time)
    {
        _age += time.Delta;
        foreach (var (node, kind, colour, from, speed, start) in _bits)
        {
            float age = _age - start, share = age / kind.Seconds;
            node.Active = share is >= 0 and < 1;
            if (!node.Active) continue;

            var place = from + speed * (1 - MathF.Exp(-Drag * age)) / Drag;
            node.LocalPosition = place with { Y = MathF.Max(0, place.Y - kind.Weight * age * age / 2) };
            node.LocalScale = kind.Size * (1 + share) * (1 - share * share * share) * new Vector3(1, 1, kind.Length);
            node.TintA = colour.Fade(1 - share * share);
        }
    }
}

/// <summary>Throws bits up along the edges of a piece of ground. The scale of this node is the size of that ground in tiles.</summary>
/// <param name="density">the number of bits for each unit of length along the edges</param>
/// <param name="outwards">the speed away from the middle of the ground, in units a second</param>
/// <param name="over">the time in seconds over which the bits start one after the other</param>
public sealed class GroundBurst(Thrown kind, Colour colour, float density, float outwards, float upwards, float over = 0) : Burst
{
    protected override void Start(Random random)
    {
        var half = Scale.ToXZ() * TileMapSettings.TileSize / 2;
        for (int left = (int)(4 * (half.X + half.Y) * density); left > 0; left--)
        {
            float along = 2 * random.NextSingle() - 1, side = random.Next(2) * 2 - 1;
            bool isAcross = random.NextSingle() * (half.X + half.Y) < half.X;
            var edge = isAcross ? new Vector3(along, 0, side) : new(side, 0, along);
            var away = isAcross ? new Vector3(along / 2, 0, side) : new(side, 0, along / 2);
            float force = 0.5f + random.NextSingle();
            Throw(kind, colour, edge * half.ToX0Y(), force * (outwards * away + new Vector3(0, upwards, 0)), over * random.NextSingle());
        }
    }
}

/// <summary>A few rockets that burst into coloured sparks above a building or a vehicle.</summary>
public sealed class Firework : Burst
{
    const int Rockets = 5, Sparks = 40;
    const float Pause = 0.6f, Rise = 0.6f, Glow = 1.3f;

    /// <summary>The time in seconds until the last spark is gone.</summary>
    public const float Seconds = (Rockets - 1) * Pause + Rise + Glow;

    /// <summary>Green is left out, since it would not be seen above the grass.</summary>
    static readonly Colour[] Colours = [new("FFC83D"), new("FF6F8E"), new("5AC8FF"), new("FF8A3D"), new("C79BFF")];
    static readonly Thrown Rocket = new("spark", 0.4f, Rise, Length: 6), Spark = new("spark", 0.36f, Glow, Weight: 7, Length: 3.5f);

    protected override void Start(Random random)
    {
        for (int i = 0; i < Rockets; i++)
        {
            // Rockets stay low. When the camera is close to the building, higher rockets would burst outside the picture.
            var top = new Vector3(random.NextSingle() * 12 - 6, 8 + 4 * random.NextSingle(), random.NextSingle() * 12 - 6);
            Throw(Rocket, Colour.White, Vector3.Zero, SpeedFor(top, Rise), i * Pause);
            for (int spark = 0; spark < Sparks; spark++)
                Throw(Spark, spark % 4 == 0 ? Colour.White : Colours[i], top, (16 + 8 * random.NextSingle()) * Anywhere(random), i * Pause + Rise);
        }
    }

    /// <summary>Returns a random direction. All directions are equally likely.</summary>
    static Vector3 Anywhere(Random random)
    {
        float height = 2 * random.NextSingle() - 1, around = MathF.Tau * random.NextSingle();
        return new Vector3(MathF.Cos(around), 0, MathF.Sin(around)) * MathF.Sqrt(1 - height * height) + new Vector3(0, height, 0);
    }
}
