using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Marks some tiles of the ground with a bright frame and a fainter light inside. The mark pulses for a few seconds. In its festive form,
/// sparks rise from it.
/// </summary>
public sealed class GroundHighlight : Node3D
{
    public const float Seconds = 3;

    const string Prefix = "Prefabs/FX/map_object_highlight_", FestivePrefix = Prefix + "wl_";
    const float Pulse = 0.5f;

    static readonly (int Short, int Long)[] Sizes =
        [(1, 1), (1, 2), (2, 2), (3, 3), (3, 4), (3, 7), (3, 8), (3, 21), (3, 30), (4, 4), (4, 5), (4, 6), (4, 7), (5, 8)];

    readonly GroundMark _frame;

    GroundHighlight((int Short, int Long) size, Colour colour, bool festive)
    {
        _frame = Add(new GroundMark
        {
            Size = new Vector2(size.Short, size.Long) * TileMapSettings.TileSize,
            Colour = colour,
            Fill = 0.25f,
            Rim = 0.5f,
            Corner = 1.2f,
        });
        if (!festive) return;
        var sparks = Add(new GroundBurst(new("spark", 0.25f, 1.2f, Length: 3), colour, density: 0.8f, outwards: 0.5f, upwards: 10, over: Seconds));
        sparks.LocalScale = new(size.Short, 1, size.Long);
    }

    /// <summary>
    /// Returns the key of the effect for an object of this size. It does not matter which side is the longer one. A size without an effect of
    /// its own gets the effect for a single tile.
    /// </summary>
    public static string KeyOf((int X, int Y) size, bool festive = false)
    {
        var sides = (Math.Min(size.X, size.Y), Math.Max(size.X, size.Y));
        return (festive ? FestivePrefix : Prefix) + SuffixOf(Sizes.Contains(sides) ? sides : (1, 1));
    }

    /// <summary>Registers the effects for all sizes as assets.</summary>
    public static void Register()
    {
        foreach (var size in Sizes)
        {
            Assets.Add(Prefix + SuffixOf(size), () => new GroundHighlight(size, new("FFE07A"), festive: false));
            Assets.Add(FestivePrefix + SuffixOf(size), () => new GroundHighlight(size, new("FF9A2E"), festive: true));
        }
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        Stage!.Tweens.KillAll(this);
        _frame.LocalScale = Vector3.One;
        Stage.Tweens.To(() => _frame.LocalScale, scale => _frame.LocalScale = scale, new(1.06f, 1, 1.06f), Pulse)
            .Eased(Eases.InOutSine)
            .Looped((int)(Seconds / Pulse), backAndForth: true)
            .On(this)
            .OnComplete(() => Active = false);
    }

    static string SuffixOf((int Short, int Long) size) => size is (1, 2) ? "2x1" : $"{size.Short}x{size.Long}";
}
