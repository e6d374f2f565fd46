using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The buttons of the construction mode: the modes at the bottom, the way out at the top, and a panel at the foot of the
/// building in hand.
/// </summary>
public sealed class BuildingHUDView : View, IUpdated
{
    const float HintSeconds = 3;

    /// <summary>The panel hangs so far below the building's foot, or stands so far above its roof.</summary>
    const float PanelDistance = 48, RoofDistance = 24;

    /// <summary>The panel keeps off the edge of the screen, and off the modes at its foot and the toasts above these.</summary>
    const float Margin = 24, Foot = 236;

    static readonly Skin Accepting = ButtonFaces.Of(ButtonColour.Green);
    static readonly Skin Refusing = ButtonFaces.Of(ButtonColour.Grey);

    static readonly TextStyle Title = new(24, TextWeight.Black)
    {
        Colour = Colour.White,
        Shadow = Palette.Shade.Fade(0.6f),
        Align = TextAlign.Centre,
        Wraps = false,
    };
    static readonly TextStyle Small = Title with { Size = 18 };
    static readonly TextStyle Description = new(18, TextWeight.ExtraBold) { Colour = Palette.InkOnAmber, Align = TextAlign.Centre, Wraps = false };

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

    public readonly CounterStrip Money = new(isOverCity: true) { At = Corner.TopRight, Position = new(-24, -24) };

    readonly View _buildingBuilder, _dialogBlock;
    readonly KeyLabel _buildingsHint = new("text_buildmode_buildings", Title with { Size = 22 });
    readonly KeyLabel _roadsHint = new("text_buildmode_roads", Title with { Size = 22 });
    readonly Row _noRoad = new(
        new Image(Assets.Picture("shield_no_road")) { Size = new(52) },
        new KeyLabel("text_buildmode_no_road", new TextStyle(20, TextWeight.ExtraBold) { Colour = Palette.Amber }) { Grow = 1 })
    {
        Width = 460, Spacing = 14, Active = false,
    };
    readonly Image _currency = new() { Size = new(44) };
    readonly Label _price = new("", Title with { Size = 28 });
    readonly Row _cost;
    readonly IWindowQueueController _windows;
    readonly ILocalizationService _texts;
    readonly GameState _state;
    ICityBuilder? _builder;
    bool _followsBuilding, _isAboveRoof;
    Motion? _hiding;

    public BuildingHUDView(IWindowQueueController windows, ILocalizationService texts, GameState state)
    {
        _state = state;
        _windows = windows;
        _texts = texts;
        Name = "BuildingHUD(Clone)";
        Inset = 0;
        Active = false;
        Save.Name = "OkButton";
        SaveAnimation = new(Save);
        Add(Back);
        Add(new Box(new KeyLabel("caption_construction_mode", Boards.Title))
        {
            Surface = Backgrounds.Plate(),
            Padding = new(48, 14),
            At = Corner.Top,
            Position = new(0, -24),
            Solid = true,
        });
        AddTab(Buildings, Corner.BottomRight, -8);
        AddTab(Roads, Corner.BottomLeft, 8);
        Add(Money);

        _cost = new(_currency, _price) { Spacing = 8, Height = 72, Padding = new(8, 0) };
        var buttons = new Row(Handle, Labelled(Turn, "btn_rotate"), Labelled(Store, "btn_store"), Labelled(Sell, "btn_sell"), _cost, Cancel, Save)
        {
            Spacing = 12, Align = Corner.Top,
        };
        _buildingBuilder = Add(new Column(buttons, _noRoad)
        {
            Name = "BuildingBuilder",
            Surface = Backgrounds.Plate(30),
            Padding = new(16, 14),
            Spacing = 10,
            Solid = true,
            AnchorMin = Vector2.Zero,
            AnchorMax = Vector2.Zero,
            Pivot = Corner.Top,
            Floats = true,
        });

        var orlena = new Image(Assets.Picture("Images/i2209") is { } face ? new Porthole(face) : null) { Size = new(112, 146) };
        var words = new Box(_buildingsHint, _roadsHint) { Surface = Bubbles.Hint(Side.Left, 40), Padding = new(32, 24) };
        _dialogBlock = Add(new Row(orlena, words) { Spacing = 28, Align = Corner.Middle, At = Corner.BottomLeft, Position = new(32, 120) });
    }

    /// <summary>Offers what a builder can do.</summary>
    public void SetBuilder(ICityBuilder builder, bool isRoadMode)
    {
        _builder = builder;
        Handle.Builder = builder as IDragZoneBuilder;
        Buildings.Hint = _texts.Localize(Handle.Builder is null ? "text_buildmode_buildings" : "text_buildmode_place");
        Roads.IsSelected = isRoadMode;
        Buildings.IsSelected = !isRoadMode;
        _roadsHint.Active = isRoadMode;
        _buildingsHint.Active = !isRoadMode;

        // The arrow of a lesson leaves nothing to choose but the tick.
        bool isFree = !_state.TutorialLeads;
        foreach (var choice in (ReadOnlySpan<View>)[Back, Buildings, Roads, Handle, Cancel]) choice.Active = isFree;
        SetShown(Turn, isFree && builder.CanRotate());
        SetShown(Sell, isFree && builder.CanSell());
        SetShown(Store, isFree && builder.CanStore());
        ShowPrice((builder as CityBuilder)?.Price);

        // With the word below it.
        static void SetShown(Button button, bool value) => button.Parent!.Active = value;
    }

    /// <summary>While the building turns, its buttons stay where the player presses them.</summary>
    public void Rotate()
    {
        _followsBuilding = false;
        _builder?.Rotate(() => _followsBuilding = true);
    }

    /// <summary>R turns the building in hand, Enter puts it down. A tutorial allows neither.</summary>
    void IUpdated.Update(FrameTime time)
    {
        if (_state.TutorialLeads || _windows.TopWindow is not null || Root is not { Keyboard: var keyboard }) return;
        if (keyboard.IsPressed(Key.R) && Turn.IsOn) Turn.Press();
        if (keyboard.IsPressed(Key.Enter) && Save.IsOn) Save.Press();
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        Stage!.AfterCamera.Add(Follow);
        _followsBuilding = true;
        _dialogBlock.Active = true;
        Buildings.Explains = Roads.Explains = false;
        _hiding = Stage.Tweens.Call(HintSeconds, HideHint);
    }

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        Stage!.AfterCamera.Remove(Follow);
        HideHint();
    }

    /// <summary>Keeps the panel beside the building; without one there is no panel.</summary>
    void Follow(FrameTime time)
    {
        var tick = Handle.Builder is { IsBlocked: true } ? Refusing : Accepting;
        if (Save.Skin != tick) Save.Skin = tick;
        _noRoad.Active = Handle.Builder is { IsBlocked: false, LacksRoad: true };
        if (!_followsBuilding) return;
        var position = _builder?.GetScreenPosition();
        _buildingBuilder.Active = position is not null;
        if (position is not { } at) return;
        _buildingBuilder.ScreenPosition = PanelPosition(at);
        HideHint();
    }

    void ShowPrice(IInventoryItem? price)
    {
        _cost.Active = price is not null;
        if (price is null) return;
        _currency.Picture = price.Entity.GetPicture();
        _price.Text = _texts.LocalizeCount(price.Count);
    }

    /// <summary>All buttons are on the screen as long as the building is; then they leave with it, but never across the modes.</summary>
    Vector2 PanelPosition(Vector2 building)
    {
        var (screen, panel) = (ScreenBounds, _buildingBuilder.ScreenBounds.Size);
        var seen = Vector2.Clamp(building, screen.Min, screen.Max);
        var lowest = screen.Min + new Vector2(panel.X / 2 + Margin, panel.Y + Foot);
        float top = seen.Y - PanelDistance;

        // Where there is no room below the building, the panel would hide it. The handle stays under the pointer that drags it.
        if (!Handle.IsDragged) _isAboveRoof = top < lowest.Y;
        if (_isAboveRoof && Handle.Builder?.GetScreenTop() is { } roof) top = roof.Y + RoofDistance + panel.Y;
        var place = Vector2.Clamp(seen with { Y = top }, lowest, screen.Max - new Vector2(panel.X / 2 + Margin, Margin));
        var beyond = building - seen;
        return place + beyond with { Y = Math.Max(beyond.Y, 0) };
    }

    /// <summary>A tab grows away from the middle when it explains itself, so that the other one stays under the pointer.</summary>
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

    /// <summary>A click on the word is one on the button.</summary>
    static Column Labelled(Button button, string key) =>
        new(button, new Button(new KeyLabel(key, Small)) { Action = button.Press, PressedView = button, HasSound = false }) { Spacing = 4 };

    /// <summary>A mode of building; the selected one says what to do.</summary>
    public sealed class ModeTab : Button
    {
        readonly KeyLabel _title, _description;
        readonly Image _symbol;

        public ModeTab(string titleKey, string descriptionKey, string symbol)
        {
            _title = new(titleKey, Title);
            _description = new(descriptionKey, Description);
            _symbol = new(Assets.Picture(symbol)) { Size = new(36) };
            Add(new Row(_symbol, new Column(_title, _description)) { Spacing = 14, Align = Corner.Middle });
            MinSize = new(240, 72);
            Padding = new(28, 10);
            PressedScale = 0.97f;
        }

        public bool IsSelected
        {
            get;
            set
            {
                field = value;
                Skin = value ? Controls.SelectedTab : Controls.Tab;
                _title.Style = Controls.TabText(value);
                _symbol.Tint = _title.Style.Colour;
                _description.Active = value && Explains;
            }
        }

        public string Hint
        {
            set => _description.Text = value;
        }

        /// <summary>Off while the guide says the same sentence.</summary>
        public bool Explains
        {
            get;
            set
            {
                field = value;
                _description.Active = value && IsSelected;
            }
        }
    }
}
