using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>How sparks look and fly. Where two numbers are given, each spark gets a value between them.</summary>
/// <param name="Picture">the picture of each spark; it should be white if the sparks are to be coloured</param>
public sealed record SparkKind(Picture Picture)
{
    /// <summary>The size in points.</summary>
    public (float From, float To) Size { get; init; } = (14, 30);

    /// <summary>How long a spark lives, in seconds. It fades in the last third.</summary>
    public (float From, float To) Seconds { get; init; } = (0.6f, 1.2f);

    /// <summary>The speed at the start, in points a second.</summary>
    public (float From, float To) Speed { get; init; } = (150, 400);

    /// <summary>The direction in degrees, counter-clockwise from the right.</summary>
    public (float From, float To) Direction { get; init; } = (0, 360);

    /// <summary>How fast a spark turns, in degrees a second.</summary>
    public (float From, float To) Spin { get; init; } = (-180, 180);

    /// <summary>How much faster a spark falls with each second, in points a second.</summary>
    public float Weight { get; init; }

    /// <summary>
    /// How strongly the air slows a spark. At 0 the spark keeps its speed. At 1.5 it loses about four fifths of its speed in a second.
    /// </summary>
    public float Drag { get; init; } = 1.5f;
}

/// <summary>
/// Small things that fly about in front of the interface: stars, confetti, dust in the light. They begin anywhere in the rectangle of this
/// view, unless <see cref="Burst"/> is given another place.
/// </summary>
public sealed class Sparks : View, IUpdated
{
    readonly SparkKind _kind;
    readonly List<Spark> _sparks = [];
    float _toBeBorn;

    public Sparks(SparkKind kind) => (_kind, TakesTaps) = (kind, false);

    /// <summary>The colours of the sparks. Each spark takes one of them.</summary>
    public IReadOnlyList<Colour> Colours { get; set; } = [Colour.White];

    /// <summary>How many sparks begin in a second.</summary>
    public float Rate { get; set; }

    public int Count => _sparks.Count;

    /// <summary>Lets several sparks begin at once.</summary>
    /// <param name="from">where the sparks begin, seen from the pivot; null lets them begin anywhere in the rectangle</param>
    public void Burst(int count, Vector2? from = null)
    {
        for (int i = 0; i < count; i++) Bear(from);
    }

    public void Clear() => _sparks.Clear();

    /// <summary>Makes the sparks look as if they had been flying for some time.</summary>
    public void Skip(float seconds)
    {
        const float step = 0.1f;
        for (float left = seconds; left > 0; left -= step) Advance(MathF.Min(step, left));
    }

    void IUpdated.Update(FrameTime time) => Advance(time.Delta);

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        Clear();
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        var pose = painter.Pose;
        var area = new Rect(-_kind.Picture.Size / 2, _kind.Picture.Size);
        foreach (ref readonly var spark in CollectionsMarshal.AsSpan(_sparks))
        {
            float scale = spark.Size / _kind.Picture.Size.X;
            painter.Pose = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(spark.Angle) * Matrix3x2.CreateTranslation(spark.Place) * pose;
            painter.Draw(_kind.Picture, area, spark.Colour.Fade(MathF.Min(1, 3 * (1 - spark.Age / spark.Life))));
        }

        painter.Pose = pose;
    }

    void Advance(float seconds)
    {
        for (_toBeBorn += Rate * seconds; _toBeBorn >= 1; _toBeBorn--) Bear(null);

        float left = MathF.Exp(-_kind.Drag * seconds);
        for (int i = _sparks.Count - 1; i >= 0; i--)
        {
            ref var spark = ref CollectionsMarshal.AsSpan(_sparks)[i];
            spark.Age += seconds;
            spark.Speed = spark.Speed * left - new Vector2(0, _kind.Weight * seconds);
            spark.Place += spark.Speed * seconds;
            spark.Angle += spark.Spin * seconds;
            if (spark.Age < spark.Life) continue;
            spark = _sparks[^1];
            _sparks.RemoveAt(_sparks.Count - 1);
        }
    }

    void Bear(Vector2? from)
    {
        if (Stage is not { Random: var random }) return;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Between(_kind.Direction)));
        _sparks.Add(new()
        {
            Place = from ?? Bounds.Min + Size * new Vector2(random.NextSingle(), random.NextSingle()),
            Speed = new Vector2(cos, sin) * Between(_kind.Speed),
            Angle = MathF.Tau * random.NextSingle(),
            Spin = float.DegreesToRadians(Between(_kind.Spin)),
            Size = Between(_kind.Size),
            Life = Between(_kind.Seconds),
            Colour = Colours[random.Next(Colours.Count)],
        });

        float Between((float From, float To) range) => float.Lerp(range.From, range.To, random.NextSingle());
    }

    struct Spark
    {
        public Vector2 Place, Speed;
        public float Angle, Spin, Size, Age, Life;
        public Colour Colour;
    }
}
