using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Moves one value along a way, from where the value is when the tween begins.</summary>
public sealed class Tween<T>(Func<T> read, Action<T> write, float seconds, Func<T, float, T> way) : Motion
{
    T? _from;

    public override float Duration => seconds;

    protected override void Begin() => _from = read();

    protected override void Show(float part, bool silently) => write(way(_from!, part));
}

/// <summary>Curves that swing around a value and end where they began.</summary>
static class Swings
{
    /// <summary>
    /// Makes the curve of a blow, which dies away in several swings. The greater the elasticity is, the further the value swings back beyond
    /// its start. With an elasticity of 0, the value only returns to its start.
    /// </summary>
    public static Func<Vector3, float, Vector3> Punch(Vector3 blow, float seconds, int vibrato, float elasticity)
    {
        int swings = Math.Max(2, (int)(vibrato * seconds));
        return (from, part) => from + Between(part * swings, i => i == 0 || i >= swings
            ? Vector3.Zero
            : blow * (1 - i / (float)swings) * (i % 2 == 1 ? 1 : -elasticity));
    }

    /// <summary>Makes a curve that trembles in random directions, less and less.</summary>
    public static Func<Vector3, float, Vector3> Shake(Vector3 strength, float seconds, int vibrato, float randomness, Random random)
    {
        int swings = Math.Max(2, (int)(vibrato * seconds));
        var places = new Vector3[swings + 1];
        float angle = random.NextSingle() * MathF.Tau;
        for (int i = 1; i < swings; i++)
        {
            angle += MathF.PI + (random.NextSingle() * 2 - 1) * randomness * MathF.PI / 180;
            var direction = new Vector3(MathF.Cos(angle), MathF.Sin(angle), MathF.Sin(angle * 1.7f));
            places[i] = strength * direction * (1 - i / (float)swings);
        }

        return (from, part) => from + Between(part * swings, i => places[Math.Min(i, swings)]);
    }

    static Vector3 Between(float at, Func<int, Vector3> place)
    {
        int i = (int)at;
        return Vector3.Lerp(place(i), place(i + 1), Eases.OutQuad(at - i));
    }
}

/// <summary>A smooth line through some points.</summary>
static class SmoothPath
{
    public static Func<Vector3, float, Vector3> Through(IReadOnlyList<Vector3> points) => (from, part) =>
    {
        float at = Math.Clamp(part, 0, 1) * points.Count;
        int i = Math.Min((int)at, points.Count - 1);
        Vector3 Point(int index) => index <= 0 ? from : points[Math.Min(index, points.Count) - 1];
        return CatmullRom(Point(i - 1), Point(i), Point(i + 1), Point(i + 2), at - i);
    };

    static Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
