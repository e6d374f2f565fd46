/*
 * Shows the buttons of the construction mode and passes their clicks on as events. The controller
 * adds the view to the HUD, starts it hidden, and while it is visible lets the stage's Gluing call
 * it to put the panel at the builder's screen position. A click on the turn button suspends this
 * until the listener calls back. The drag handle works past the controller's events: it moves the
 * building directly through the builder it was given.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The buttons of the construction mode.</summary>
public interface IBuildingHUDController
{
    event Action OnBackButtonClicked;
    event Action OnCancelButtonClicked;
    event Action OnSaveButtonClicked;

    /// <summary>With what must be called when the turn is over.</summary>
    event Action<Action> OnRotateButtonClicked;

    event Action OnInventoryButtonClicked;
    event Action OnSellButtonClicked;
    event Action OnRoadsButtonClicked;
    event Action OnBuildingButtonClicked;

    void SetVisibility(bool isVisible);
    void SetRoadsToggle(bool isOn);
    void SetCanRotate(bool value);
    void SetCanSell(bool value);
    void SetCanStore(bool value);
    void SetBuilder(ICityBuilder builder);
}

public sealed class BuildingHUDController : IBuildingHUDController
{
    readonly BuildingHUDView _view;
    readonly Stage _stage;
    ICityBuilder? _builder;
    /// <summary>
    /// False from a click on the turn button until the callback sent with that click runs, or until
    /// SetVisibility is called. Meanwhile the panel keeps its last place on the screen.
    /// </summary>
    bool _followsBuilding = true;

    public BuildingHUDController(Stage stage, IOverlayController overlay)
    {
        _stage = stage;
        _view = overlay.HUDParent.Add(new BuildingHUDView());
        _view.Back.Clicked += () => OnBackButtonClicked?.Invoke();
        _view.Cancel.Clicked += () => OnCancelButtonClicked?.Invoke();
        _view.Save.Clicked += () => OnSaveButtonClicked?.Invoke();
        _view.Turn.Clicked += () =>
        {
            // This comes before the event, so that a listener that calls back at once still leaves
            // the flag true. In the other order the panel would stop following for good.
            _followsBuilding = false;
            OnRotateButtonClicked?.Invoke(() => _followsBuilding = true);
        };
        _view.Store.Clicked += () => OnInventoryButtonClicked?.Invoke();
        _view.Sell.Clicked += () => OnSellButtonClicked?.Invoke();
        _view.Roads.Clicked += () => OnRoadsButtonClicked?.Invoke();
        _view.Buildings.Clicked += () => OnBuildingButtonClicked?.Invoke();
        SetVisibility(false);
    }

    public event Action? OnBackButtonClicked;
    public event Action? OnCancelButtonClicked;
    public event Action? OnSaveButtonClicked;
    public event Action<Action>? OnRotateButtonClicked;
    public event Action? OnInventoryButtonClicked;
    public event Action? OnSellButtonClicked;
    public event Action? OnRoadsButtonClicked;
    public event Action? OnBuildingButtonClicked;

    public void SetVisibility(bool isVisible)
    {
        // Removing first keeps the handler registered once, even when the HUD is shown twice in a
        // row.
        _stage.Gluing.Remove(UpdateBuilderPosition);
        if (isVisible) _stage.Gluing.Add(UpdateBuilderPosition);
        (_view.Active, _followsBuilding) = (isVisible, true);
        // Comes after the view is switched on. The hint's timer belongs to this showing and is
        // killed when the view is switched off.
        if (isVisible) _view.ShowOrlena();
    }

    public void SetRoadsToggle(bool isOn) => _view.SetRoadMode(isOn);
    public void SetCanRotate(bool value) => SetShown(_view.Turn, value);
    public void SetCanSell(bool value) => SetShown(_view.Sell, value);
    public void SetCanStore(bool value) => SetShown(_view.Store, value);

    public void SetBuilder(ICityBuilder builder)
    {
        _builder = builder;
        // A builder that is no IDragZoneBuilder gives null here, and dragging the handle then does
        // nothing.
        _view.Handle.Builder = builder as IDragZoneBuilder;
    }

    /// <summary>With the word below it.</summary>
    static void SetShown(Button button, bool value) => button.Parent!.Active = value;

    /// <summary>While the building turns, its buttons stay where the player presses them.</summary>
    void UpdateBuilderPosition(FrameTime time)
    {
        // Without a builder, or when it has no position to give, null reaches the view and hides
        // the panel.
        if (_followsBuilding) _view.SetBuildingPosition(_builder?.GetScreenPosition());
    }
}

/// <summary>Modes at the bottom, the way out at the top, and a panel at the foot of the building in hand.</summary>
public sealed class BuildingHUDView : View
{
    /// <summary>
    /// The longest time the hint stays; a building in hand or switching off the view ends it
    /// sooner.
    /// </summary>
    const float HintSeconds = 3;

    /// <summary>The panel hangs so far below the middle of the building's ground.</summary>
    const float PanelDistance = 100;

    static readonly TextStyle Title = new(24, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f), Align = TextAlign.Centre, Wraps = false };
    static readonly TextStyle Small = Title with { Size = 18 };
    static readonly TextStyle Description = new(18, TextWeight.ExtraBold) { Colour = Palette.InkOnAmber, Align = TextAlign.Centre, Wraps = false };

    public readonly TextButton Back = new(ButtonColour.White, "btn_exit", 64) { LeftIcon = Assets.Picture("symbol_back"), At = Corner.TopLeft, Position = new(24, -24) };
    public readonly Button Turn = Buttons.Square(ButtonColour.Blue, "symbol_turn", 72);
    public readonly Button Store = Buttons.Square(ButtonColour.Blue, "symbol_store", 72);
    public readonly Button Sell = Buttons.Square(ButtonColour.Red, "symbol_delete", 72);
    public readonly Button Cancel = Buttons.Square(ButtonColour.White, "symbol_close", 72);
    public readonly Button Save = Buttons.Square(ButtonColour.Green, "symbol_check", 72);
    public readonly ModeTab Buildings = new("btn_buildings_mode", "text_buildmode_buildings", "symbol_home");
    public readonly ModeTab Roads = new("btn_road_mode", "text_buildmode_roads", "symbol_road");
    public readonly DragZone Handle = new();

    readonly View _buildingBuilder, _dialogBlock;
    /// <summary>
    /// Both hints lie in the same bubble, and SetRoadMode shows one of them at a time.
    /// </summary>
    readonly KeyLabel _buildingsHint = new("text_buildmode_buildings", Title with { Size = 22 }), _roadsHint = new("text_buildmode_roads", Title with { Size = 22 });
    Motion? _hiding;

    public BuildingHUDView()
    {
        (Name, Inset) = ("BuildingHUD(Clone)", 0);
        Save.Name = "OkButton";
        Add(Back);
        Add(new Box(new KeyLabel("caption_construction_mode", Boards.Title)) { Surface = Grounds.Plate(), Padding = new(48, 14), At = Corner.Top, Position = new(0, -24), Solid = true });
        Add(new Row(Buildings, Roads) { Spacing = 16, At = Corner.Bottom, Position = new(0, 24) });

        // Turn, Store and Sell each stand in a column with their word, and the controller hides
        // such a button by hiding its parent, the column. Cancel and Save stand in the row itself,
        // so the same way of hiding them would take the whole panel away.
        var buttons = new Row(Handle, Labelled(Turn, "btn_rotate"), Labelled(Store, "btn_store"), Labelled(Sell, "btn_sell"), Cancel, Save)
        {
            Surface = Grounds.Plate(30), Padding = new(16, 14), Spacing = 12, Align = Corner.Top, Solid = true,
        };
        // With both anchors at zero and the pivot at the top, the screen position given later is
        // that of the panel's upper edge, and the panel hangs down from it.
        _buildingBuilder = Add(new Box(buttons) { Name = "BuildingBuilder", AnchorMin = Vector2.Zero, AnchorMax = Vector2.Zero, Pivot = Corner.Top, Floats = true });

        // If there is no picture, the image is empty but keeps its size, so the words stay where
        // they are.
        var orlena = new Image(Assets.Picture("Images/i2209") is { } face ? new Porthole(face) : null) { Size = new(112, 146) };
        var words = new Box(_buildingsHint, _roadsHint) { Surface = Bubbles.Hint(Side.Left, 40), Padding = new(32, 24) };
        _dialogBlock = Add(new Row(orlena, words) { Spacing = 28, Align = Corner.Middle, At = Corner.BottomLeft, Position = new(32, 120) });
    }

    /// <summary>Says for a moment what can be done.</summary>
    public void ShowOrlena()
    {
        // An older timer must not cut a newer hint short: shown at 0 and again at 2 seconds, the
        // hint would vanish at 3 instead of 5.
        _hiding?.Kill();
        _dialogBlock.Active = true;
        // The timer comes from the stage, so the view must have been added to one before this is
        // called.
        _hiding = Stage!.Tweens.Call(HintSeconds, HideOrlena);
    }

    public void SetRoadMode(bool isOn)
    {
        (Roads.IsSelected, Buildings.IsSelected) = (isOn, !isOn);
        (_roadsHint.Active, _buildingsHint.Active) = (isOn, !isOn);
    }

    /// <summary>Puts the panel below the building; without one there is no panel.</summary>
    public void SetBuildingPosition(Vector2? position)
    {
        // Null only switches the panel off and leaves the hint alone.
        _buildingBuilder.Active = position is not null;
        if (position is not { } at) return;
        // The vertical axis points up, so a building at (400, 500) puts the top of the panel at
        // (400, 400).
        _buildingBuilder.ScreenPosition = at - new Vector2(0, PanelDistance);
        // The controller comes here again and again while it follows a building, so a hint shown
        // with a building in hand goes at the next placement and does not wait for its timer.
        HideOrlena();
    }

    /// <summary>
    /// Ends the timer together with the view, so that none is left over from an earlier showing.
    /// </summary>
    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        HideOrlena();
    }

    void HideOrlena()
    {
        _hiding?.Kill();
        _dialogBlock.Active = false;
    }

    /// <summary>
    /// The column becomes the button's parent, which the controller's SetShown relies on.
    /// </summary>
    static Column Labelled(Button button, string key)
    {
        var column = new Column(button, new KeyLabel(key, Small)) { Spacing = 4 };
        return column;
    }

    /// <summary>A mode of building; the selected one says what to do.</summary>
    public sealed class ModeTab : Button
    {
        readonly KeyLabel _title, _description;

        public ModeTab(string titleKey, string descriptionKey, string symbol)
        {
            (_title, _description) = (new(titleKey, Title), new(descriptionKey, Description));
            Add(new Column(_title, _description) { Align = Corner.Middle });
            (MinSize, Padding, PressedScale) = (new(240, 72), new(28, 10), 0.97f);
        }

        /// <summary>
        /// Setting it restyles the whole tab: the selected one gains its second line, the other
        /// keeps just the title. SetRoadMode gives the two tabs opposite values.
        /// </summary>
        public bool IsSelected
        {
            get;
            set
            {
                field = value;
                Skin = value ? Controls.SelectedTab : Controls.Tab;
                _title.Style = Controls.TabText(value);
                _description.Active = value;
            }
        }
    }
}

/// <summary>A handle by which the player drags what a builder has at hand, so that nothing hides below the pointer.</summary>
public sealed class DragZone : Button, IDragged
{
    /// <summary>
    /// How far the pointer was from the building's screen position when the drag began.
    /// </summary>
    Vector2 _offset;

    public DragZone()
    {
        (Skin, Size, PressedScale, HasSound) = (ButtonFaces.Round(ButtonColour.White), new(72), 1, false);
        Add(new Image(Assets.Picture("symbol_move")) { Size = new(34), Tint = Palette.Ink });
    }

    public IDragZoneBuilder? Builder { get; set; }

    /// <summary>
    /// Keeps the building from jumping to the pointer. With the pointer at (500, 300) and the
    /// building at (480, 420) the offset is (20, -120); a move to (510, 300) then places the
    /// building at (490, 420). If the builder has no position, the offset is zero and the building
    /// goes to the pointer itself.
    /// </summary>
    public void DragBegan(Pointer pointer) => _offset = pointer.Position - (Builder?.GetScreenPosition() ?? pointer.Position);

    public void Dragged(Pointer pointer) => Builder?.PlaceDrag(pointer.Position - _offset);

    public void DragEnded(Pointer pointer) { }
}

public static class BuildingHUDControllerRegister
{
    /// <summary>
    /// Builds the controller at once, so the stage and the overlay must be registered before.
    /// </summary>
    public static void AddBuildingHUDController(this ServicesSystem services) =>
        services.Add<IBuildingHUDController>(new BuildingHUDController(services.Get<Stage>(), services.Get<IOverlayController>()));
}
