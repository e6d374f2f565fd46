using System.Numerics;

namespace Ostrevia.Game;

/// <summary>One part of the main screen.</summary>
public abstract class BaseWidgetModel(bool isVisible = true)
{
    public ObservableBool Visibility { get; } = new(isVisible);
}

/// <summary>Has no look of its own, so that its children can slide away while it keeps its place among its neighbours.</summary>
public abstract class BaseWidgetView : Box
{
    const float SlideSeconds = 0.3f, SlideLength = 160;

    Motion? _sliding;
    float _away;

    /// <summary>Towards the nearest edge of the screen.</summary>
    public Vector2 WayOut { get; set; }

    public void Slide(bool isShown)
    {
        TakesTaps = isShown;
        _sliding?.Kill();
        _sliding = Stage?.Tweens.To(() => _away, ShowAway, isShown ? 0 : 1, SlideSeconds).On(this);
    }

    void ShowAway(float share)
    {
        _away = share;
        ContentOffset = WayOut * SlideLength * share;
        Opacity = 1 - share;
    }
}

/// <summary>What the parts of the main screen have in common.</summary>
public static class HudLook
{
    public const float Margin = 24, PillHeight = 46, DialSize = 124;

    static readonly TextStyle OnAmber = new(26, TextWeight.Black) { Colour = Palette.InkOnAmber, Wraps = false };

    /// <summary>White on a dark plate.</summary>
    public static TextStyle Text(float size) => new(size, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f), Wraps = false };

    public static Image Icon(string key, float size) => new(Assets.Picture(key)) { Size = new(size) };

    public static Label LevelNumber() => new("", OnAmber);

    /// <summary>Hangs on the lower edge of a portrait.</summary>
    public static Row LevelTag(Label number) => new(new KeyLabel("text_hud_lvl", OnAmber with { Size = 18 }), number)
    {
        Surface = Backgrounds.Amber(14), At = Corner.Bottom, Position = new(0, -16), Height = 36, Padding = new(12, 0), Spacing = 5,
    };

    /// <summary>A small dark plate to press.</summary>
    public static Button Pill(params ReadOnlySpan<View> parts) =>
        new(new Row(parts) { Spacing = 6 }) { Surface = Backgrounds.Plate(Backgrounds.Pill), Height = PillHeight, Padding = new(6, 0, 12, 0) };

    /// <summary>The symbol of a round button.</summary>
    public static void SetSymbol(this Button button, string key) => button.Find<Image>()!.Picture = Assets.Picture(key);
}
