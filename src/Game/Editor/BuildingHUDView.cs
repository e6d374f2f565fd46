using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The buttons of the construction mode: the modes at the bottom, the way out at the top, and a panel beside the building that the player
/// places or moves.
/// </summary>
public sealed class BuildingHUDView : View, IUpdated
{
    const float HintSeconds = 3;

    /// <summary>
    /// The distance of the panel from the foot of the building, and its distance from the roof when the panel stands above the building, in
    /// points.
    /// </summary>
    const float PanelDistance = 48, RoofDistance = 24;

    /// <summary>The distances that the panel keeps from the edge of the screen and from the heading, in points.</summary>
    const float Margin = 24, HeadingDistance = 12;

    /// <summary>The height of the lower edge, with its modes and toasts. The panel and the guide stand above it.</summary>
    const float Foot = 236;

    static readonly TextStyle Title = new(24, TextWeight.Black)
    {
        Colour = Colour.White,
        Shadow = Palette.Shade.Fade(0.6f),
        Align = TextAlign.Centre,
        Wraps = false,
    };
    static readonly TextStyle Small = Title with { Size = 18 };

    public readonly TextButton Back = new(ButtonColour.White, "btn_exit", 64)
    {
        LeftIcon = Assets.Picture("symbol_back"),
        At = Corner.TopLeft,
        Position = new(24, -24),
    };
    public readonly Button Turn = Buttons.Square(ButtonColour.Blue, "symbol_turn", 72);
    public readonly Button Store = Buttons.Square(ButtonColour.Blue, "symbol_store", 72);
    public readonly Button Sell = Buttons.Square(ButtonColour.Red, "symbol_delete", 72);
    public readonly Button Cancel = Buttons.Square(ButtonColour.White, "symbol_close", 72);
    public readonly Button Save = Buttons.Square(ButtonColour.Green, "symbol_check", 72);
    public readonly UIAnimationShine SaveAnimation;
    public readonly ModeTab Buildings = new("btn_buildings_mode", "text_buildmode_buildings", "symbol_home");
    public readonly ModeTab Roads = new("btn_road_mode", "text_buildmode_roads", "symbol_road");
    public readonly DragZone Handle = new();

    readonly View _buildingBuilder, _dialogBlock;

    readonly Box _heading = new(new KeyLabel("caption_construction_mode", Boards.Title))
    {
        Surface = Backgrounds.Plate(),
        Padding = new(48, 14),
        At = Corner.Top,
        Position = new(0, -Margin),
        Solid = true,
    };

    readonly KeyLabel _buildingsHint = new("text_buildmode_buildings", Title with { Size = 22 });
    readonly KeyLabel _roadsHint = new("text_buildmode_roads", Title with { Size = 22 });
    readonly IWindowQueueController _windows;
    readonly GameState _state;
    bool _isAboveRoof;
    Motion? _hiding;

    public BuildingHUDView(IWindowQueueController windows, GameState state)
    {
        _state = state;
        _windows = windows;
        Name = "BuildingHUD(Clone)";
        Inset = 0;
        Active = false;
        Save.Name = "OkButton";
        SaveAnimation = new(Save);
        Add(Back);
        AddTab(Buildings, Corner.BottomRight, -8);
        AddTab(Roads, Corner.BottomLeft, 8);

        _buildingBuilder = Add(new Row(Handle, Labelled(Turn, "btn_rotate"), Labelled(Store, "btn_store"), Labelled(Sell, GameConst.BTN_SELL), Cancel, Save)
        {
            Name = "BuildingBuilder",
            Surface = Backgrounds.Plate(30),
            Padding = new(16, 14),
            Spacing = 12,
            Align = Corner.Top,
            Solid = true,
            AnchorMin = Vector2.Zero,
            AnchorMax = Vector2.Zero,
            Pivot = Corner.Top,
            Floats = true,
        });

        Add(_heading);
        var orlena = new Image(Assets.Picture("Images/i2209") is { } face ? new Porthole(face) : null) { Size = new(112, 146) };
        var words = new Box(_buildingsHint, _roadsHint) { Surface = Bubbles.Hint(Side.Left, 40), Padding = new(32, 24) };
        _dialogBlock = Add(new Row(orlena, words)
        {
            Spacing = 28, Align = Corner.Middle, At = Corner.BottomLeft, Position = new(32, Foot), TakesTaps = false,
        });
    }

    public void SetRoadMode(bool isRoadMode)
    {
        Roads.IsSelected = isRoadMode;
        Buildings.IsSelected = !isRoadMode;
        _roadsHint.Active = isRoadMode;
        _buildingsHint.Active = !isRoadMode;
    }

    /// <summary>Shows or hides a button with the word below it.</summary>
    public static void SetShown(Button button, bool value) => button.Parent!.Active = value;

    /// <summary>
    /// Puts the panel beside the building. The panel is hidden when there is no building, or when the building lies behind the camera.
    /// </summary>
    public void SetBuildingPosition(Vector2? building)
    {
        _buildingBuilder.Active = building is not null;
        if (building is not { } place) return;
        _buildingBuilder.ScreenPosition = PanelPosition(place);
        HideHint();
    }

    /// <summary>
    /// Turns the building with the key R, and puts it down with Enter. Neither key works while a lesson leads the player or a window is open.
    /// </summary>
    void IUpdated.Update(FrameTime time)
    {
        if (_state.TutorialLeads || _windows.TopWindow is not null || Root is not { Keyboard: var keyboard }) return;
        if (keyboard.IsPressed(Key.R) && Turn.IsOn) Turn.Press();
        if (keyboard.IsPressed(Key.Enter) && Save.IsOn) Save.Press();
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        _dialogBlock.Active = true;
        Buildings.Explains = Roads.Explains = false;
        _hiding = Stage!.Tweens.Call(HintSeconds, HideHint);
    }

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        HideHint();
    }

    /// <summary>
    /// Finds the place of the panel. While the building is visible, all buttons of the panel stay on the screen. When the building leaves the
    /// screen at a side or at the top, the panel leaves together with it. When the building leaves at the bottom, the panel stays above the
    /// buttons of the modes.
    /// </summary>
    Vector2 PanelPosition(Vector2 building)
    {
        var (screen, panel, heading) = (ScreenBounds, _buildingBuilder.ScreenBounds.Size, _heading.ScreenBounds);
        var seen = Vector2.Clamp(building, screen.Min, screen.Max);
        float side = panel.X / 2 + Margin;
        float x = Math.Clamp(seen.X, screen.Min.X + side, screen.Max.X - side);
        bool isUnderHeading = Math.Abs(x - heading.Centre.X) < (panel.X + heading.Width) / 2 + Margin;
        float highest = isUnderHeading ? heading.Bottom - HeadingDistance : screen.Max.Y - Margin;
        float lowest = screen.Min.Y + panel.Y + Foot;
        float below = seen.Y - PanelDistance;
        float above = (Handle.Builder?.GetScreenTop()?.Y ?? float.PositiveInfinity) + RoofDistance + panel.Y;

        // When there is too little room below the building, the panel stands above the roof, unless it would hide more of the building there.
        // While the player drags the handle, the panel does not change between these two places.
        if (!Handle.IsDragged) _isAboveRoof = lowest - below > Math.Max(above - highest, 0);
        var place = new Vector2(x, Math.Clamp(_isAboveRoof ? above : below, lowest, highest));
        var beyond = building - seen;
        return place + beyond with { Y = Math.Max(beyond.Y, 0) };
    }

    /// <summary>
    /// Adds the button of a mode. The button becomes wider while it explains its mode. The pivot keeps the inner edge of the button in place,
    /// so that the button never covers the other one.
    /// </summary>
    void AddTab(ModeTab tab, Vector2 pivot, float x)
    {
        tab.At = Corner.Bottom;
        tab.Pivot = pivot;
        tab.Position = new(x, 24);
        Add(tab);
    }

    void HideHint()
    {
        _hiding?.Kill();
        _dialogBlock.Active = false;
        Buildings.Explains = Roads.Explains = true;
    }

    /// <summary>Puts a word below a button. A click on the word counts as a click on the button.</summary>
    static Column Labelled(Button button, string key) =>
        new(button, new Button(new KeyLabel(key, Small)) { Action = button.Press, PressedView = button, HasSound = false }) { Spacing = 4 };
}
