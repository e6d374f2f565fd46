using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Sparks, confetti and fireworks for the great moments in windows. Each effect begins as soon as it is shown, except for the flash.
/// </summary>
public static class Celebration
{
    internal static readonly Colour[] Colours = [new("FFC83D"), new("FF6F8E"), new("5AC8FF"), new("8CF05A"), new("C79BFF")];

    /// <summary>Creates stars that glitter on something precious.</summary>
    public static Sparks Glitter() => new(new(Lights.Star) { Size = (12, 34), Speed = (0, 25), Spin = (-60, 60), Seconds = (0.4f, 1) }) { Inset = 0, Rate = 9 };

    /// <summary>Creates confetti that rains over the whole window.</summary>
    public static Sparks Confetti() => new(
        new(Lights.Confetti) { Size = (12, 26), Speed = (40, 160), Weight = 260, Drag = 1.4f, Seconds = (2.5f, 4.5f), Spin = (-400, 400) })
    {
        AnchorMin = Corner.TopLeft, AnchorMax = Corner.TopRight, Height = 60, Rate = 45, Colours = Colours,
    };

    /// <summary>Creates sparks that fly off when something appears suddenly. They wait for a call of <see cref="Sparks.Burst"/>.</summary>
    public static Sparks Flash() => new(new(Lights.Star) { Size = (16, 44), Speed = (300, 900), Drag = 3, Seconds = (0.5f, 1) });

    /// <summary>Creates fireworks: stars that burst apart at changing places.</summary>
    public static View Fireworks() => new Fireworks();
}

sealed class Fireworks : View, IUpdated
{
    const float Pause = 0.45f;
    const int Stars = 44;

    readonly Sparks _stars;
    float _wait;

    public Fireworks()
    {
        Inset = 0;
        TakesTaps = false;
        _stars = Add(new Sparks(new(Lights.Star) { Size = (10, 30), Speed = (250, 620), Drag = 2.2f, Weight = 130, Seconds = (0.7f, 1.5f) }) { Inset = 0 });
    }

    public void Update(FrameTime time)
    {
        _wait -= time.Delta;
        if (_wait > 0) return;
        var random = Stage!.Random;
        _wait = Pause * (0.6f + 0.8f * random.NextSingle());

        // The stars burst in the upper half of the screen.
        var place = Bounds.Min + Size * new Vector2(0.1f + 0.8f * random.NextSingle(), 0.55f + 0.4f * random.NextSingle());
        var colour = Celebration.Colours[random.Next(Celebration.Colours.Length)];
        _stars.Colours = [colour, colour.Mix(Colour.White, 0.6f)];
        _stars.Burst(Stars, place);
    }
}
