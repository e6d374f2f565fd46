/*
 * Builds a main screen with two money counters at the top and a bar with two buttons at the bottom
 * right. HUDView creates Money and the menu buttons in its field initializers, and its constructor
 * arranges them over two veils. The parts are public so that the registering code can attach click
 * handlers, bind the counters and use icons as targets. MoneyRegister connects a Money row to the
 * animated currency panels.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>What lies over the city while no window is open: money at the top, and what the player can do at the bottom.</summary>
public sealed class HUDView : View
{
    const float Margin = 24, VeilHeight = 170;

    public readonly Money Money = new();
    public readonly MenuButton Sound = new("menu_sound", "text_settings_sound_tab");
    public readonly MenuButton BuildingMode = new("menu_build", "btn_build");

    public HUDView()
    {
        Name = "HUD";
        Inset = 0;
        Add(Veil(Backdrops.TopVeil, Corner.TopLeft, Corner.TopRight, Corner.Top));
        Add(Veil(Backdrops.BottomVeil, Corner.BottomLeft, Corner.BottomRight, Corner.Bottom));
        Add(Money);
        Add(new Row(Sound, BuildingMode)
        {
            Surface = Backgrounds.Plate(30), Height = MenuButton.BarHeight, Padding = new(20, 0), Spacing = 8, Solid = true,
            At = Corner.BottomRight, Position = new(-Margin, Margin),
        });
    }

    /// <summary>
    /// The picture changes only when the setter runs. Until the first assignment the flag is false
    /// although the button already shows the picture for sound, so whoever creates the view should
    /// set it at once.
    /// </summary>
    public bool HasSound
    {
        get;
        set
        {
            field = value;
            Sound.Icon.Picture = Assets.Picture(value ? "menu_sound" : "menu_silence");
        }
    }

    /// <summary>
    /// Anchored to both ends of one edge, the veil is as wide as the screen and VeilHeight high.
    /// </summary>
    static Image Veil(Picture picture, Vector2 from, Vector2 to, Vector2 edge) =>
        new(picture) { AnchorMin = from, AnchorMax = to, Pivot = edge, SizeDelta = new(0, VeilHeight), KeepsProportions = false, TakesTaps = false };
}

/// <summary>Both currencies, at the upper right corner of the screen.</summary>
public sealed class Money : Row
{
    public readonly Counter Hard = MakeCounter(GameConst.HARD_ID);
    public readonly Counter Soft = MakeCounter(GameConst.SOFT_ID);

    public Money()
    {
        At = Corner.TopRight;
        // Both offsets are negative because they lead inwards from the upper right corner. The 24
        // repeats HUDView's Margin and has to be changed along with it.
        Position = new(-24, -24);
        Spacing = 32;
        Add(Hard);
        Add(Soft);
    }

    /// <summary>
    /// Has to be static, since field initializers cannot call instance methods.
    /// </summary>
    static Counter MakeCounter(int currency) => new(EntityExtension.SmallIcon(currency), hasPlus: false) { Surface = Backgrounds.Plate(Backgrounds.Pill) };
}

public static class MoneyRegister
{
    /// <summary>For the whole game.</summary>
    public static void FollowMoney(this ServicesSystem services, Money money)
    {
        // Setup hands over the panel and its counter before Bind connects them, once for each
        // currency.
        var panels = services.Get<CurrencyPanels>();
        new CurrencyPanelViewModel().Setup(panels.AnimatedHard(), money.Hard).Bind();
        new CurrencyPanelViewModel().Setup(panels.AnimatedSoft(), money.Soft).Bind();
    }
}

/// <summary>A part of the menu bar: its picture rises a little over the upper edge.</summary>
public sealed class MenuButton : Button
{
    /// <summary>
    /// Public because HUDView gives the bar this same height, which keeps buttons and bar equally
    /// high.
    /// </summary>
    public const float BarHeight = 100;

    /// <summary>
    /// The picture is 78 high and starts 12 above the button, so it reaches 66 down and leaves 34
    /// of the 100 for the caption.
    /// </summary>
    const float IconSize = 78, Rise = 12;

    static readonly TextStyle Caption = new(20, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f), Wraps = false };

    public MenuButton(string icon, string key)
    {
        Icon = new Image(Assets.Picture(icon)) { At = Corner.Top, Position = new(0, Rise), Size = new(IconSize) };
        Size = new(92, BarHeight);
        PressedScale = 0.92f;
        Add(Icon);
        Add(new KeyLabel(key, Caption) { At = Corner.Bottom, Position = new(0, 8) });
    }

    public Image Icon { get; }
}
