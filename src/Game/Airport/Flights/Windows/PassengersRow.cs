/*
 * Holds and shows one line of the order while passengers are boarding. PassengersModel keeps only
 * OnBoard as its own state; the need comes from the order's progress and the waiting number from
 * the inventory, both read anew on each use. Fill and Clear change OnBoard without publishing it,
 * so the owner has to call Refresh afterwards with the seats that are still free.
 * PassengersViewModel carries the published values to the view and connects its buttons.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// One kind of passenger at the boarding: how many the order needs, how many wait in the terminal, and how many are on board.
/// </summary>
public sealed class PassengersModel
{
    /// <summary>
    /// Captions for the kinds that have a text of their own. A kind that is not listed is no error:
    /// the constructor takes the localized name of the entity instead.
    /// </summary>
    static readonly Dictionary<int, string> CaptionKeys = new()
    {
        [PASSENGERS_ID] = "text_several_citizens",
        [TOURIST_PASSENGER_ID] = "text_several_tourists",
        [ENGINEER_PASSENGER_ID] = "text_several_engineers",
        [MEDIC_PASSENGER_ID] = "text_several_medics",
    };

    readonly FlightOrderProgressInfo _row;
    readonly IInventoryService _inventory;
    readonly ILocalizationService _texts;

    /// <param name="leave">closes the popup and the windows below it</param>
    public PassengersModel(
        FlightOrderProgressInfo row,
        Action leave,
        IInventoryService inventory,
        ILocalizationService texts,
        IMessageService messages,
        IOfferTriggerService offers,
        CurrencyPanels panels)
    {
        // Must come before the caption and the buttons are set up, because Kind reads this field.
        _row = row;
        _inventory = inventory;
        _texts = texts;
        Caption = CaptionKeys.TryGetValue(Kind.Id, out string? key) ? texts.Localize(key) : Kind.LocalizeName(texts);
        InfoButton.Setup(button => messages.Explain(Kind, button));
        FindButton.Setup(() =>
        {
            // If the trigger reports true, the press ends here and the windows stay open.
            // Otherwise they are closed before the search for passengers starts.
            if (offers.ItemShortageTrigger(Kind)) return;
            leave();
            panels.FindPassengers(Kind.Id);
        });
    }

    public Entity Kind => _row.ResourceEntity;
    public int Missing => _row.Missing;
    /// <summary>
    /// Changed by Fill and Clear alone. It is a plain number and not an observable, so the view
    /// sees it only through Loaded, after Refresh.
    /// </summary>
    public int OnBoard { get; private set; }
    public string Caption { get; }
    public ObservableString Need { get; } = new();
    public ObservableString Have { get; } = new();
    public ObservableString Loaded { get; } = new();
    public ObservableBool IsShort { get; } = new();

    /// <summary>Whether any of these passengers wait in the terminal. If not, the button "Find" replaces "Clear" and "Fill".</summary>
    public ObservableBool IsAnyWaiting { get; } = new();

    public UiViewTextButtonModel MinButton { get; } = new();
    public UiViewTextButtonModel MaxButton { get; } = new();
    public UIViewButtonReceiver FindButton { get; } = new();
    public UIViewButtonReceiver InfoButton { get; } = new();

    /// <summary>
    /// Includes the passengers that are already on board, since boarding in this class takes
    /// nothing out of the inventory. It must therefore be compared with the whole of OnBoard and
    /// not added to it.
    /// </summary>
    int Waiting => _inventory.GetItemCount(Kind);

    public void Clear() => OnBoard = 0;

    public void Fill(int freeSeats) => OnBoard = MostOnBoard(freeSeats);

    /// <summary>
    /// Publishes the values without changing OnBoard. The parameter matters only for the fill
    /// button, which is blue as long as a press would raise the number.
    /// </summary>
    public void Refresh(int freeSeats)
    {
        Loaded.Value = $"{OnBoard}";
        Need.Value = $"{_texts.Localize("text_need")} {Missing}";
        Have.Value = $"{_texts.Localize("text_in_terminal")} {_texts.LocalizeCount(Waiting)}";
        // Compares with the whole need and not with the seats, so a line can count as short even
        // when the aircraft is full.
        IsShort.Value = Waiting < Missing;
        IsAnyWaiting.Value = Waiting > 0;
        MinButton.Background.Value = OnBoard > 0 ? ButtonColour.Blue : ButtonColour.Grey;
        MaxButton.Background.Value = OnBoard < MostOnBoard(freeSeats) ? ButtonColour.Blue : ButtonColour.Grey;
    }

    /// <summary>
    /// The free seats do not include those that this row already holds, so OnBoard is added back.
    /// With 10 on board, 15 free, 40 waiting and 30 missing, the result is min(25, 30) = 25. With
    /// only 18 waiting it is 18. If the waiting number has fallen below OnBoard, the result is
    /// lower than OnBoard, and Fill then reduces it.
    /// </summary>
    int MostOnBoard(int freeSeats) => Math.Min(OnBoard + freeSeats, Math.Min(Waiting, Missing));
}

public sealed class PassengersView : Row
{
    /// <summary>
    /// The width of the pair is 2 * 124 + 10 = 258. The find button and the row around the buttons
    /// use it, too, so the words beside them keep their place when one button replaces two.
    /// </summary>
    const float ButtonHeight = 58, ButtonWidth = 124, ButtonGap = 10, ButtonsWidth = 2 * ButtonWidth + ButtonGap;

    public readonly ItemCell Icon = new(hasName: false, zoom: 0.65f) { Count = "" };
    public readonly Label Caption = Labels.Heading();
    public readonly Label Need = new("", new(22, TextWeight.Bold) { Colour = Palette.SecondInk, Wraps = false }) { Narrows = true };
    public readonly Label Have = new("", new(22, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly Label Loaded = new("", new(38, TextWeight.Black) { Wraps = false, LineHeight = 1.05f });
    public readonly TextButton MinButton = Buttons.Blue("btn_clear", ButtonHeight);
    public readonly TextButton MaxButton = Buttons.Blue("btn_fill", ButtonHeight);
    public readonly TextButton FindButton = Buttons.Orange("btn_find", ButtonHeight);

    public PassengersView()
    {
        Surface = Backgrounds.Row();
        Padding = new(14, 12);
        Spacing = 14;
        MinButton.Width = ButtonWidth;
        MaxButton.Width = ButtonWidth;
        FindButton.Width = ButtonsWidth;
        FindButton.LeftIcon = Assets.Picture("symbol_search");
        var words = new Column(Caption, new Row(Need, Have) { Spacing = 10 }) { Spacing = 6, Grow = 1, Stretch = true };
        var onBoard = new Column(Loaded, Labels.Small("text_on_a_board")) { Surface = Backgrounds.Well(), Padding = new(12, 6) };
        Add(Icon, words, onBoard, new Row(MinButton, MaxButton, FindButton) { Spacing = ButtonGap, Width = ButtonsWidth });
    }
}

public sealed class PassengersViewModel : ZCViewBinder<PassengersModel, PassengersView>
{
    /// <summary>
    /// Picture, rarity and caption belong to the kind, which the bindings do not observe, so they
    /// are set once. IsAnyWaiting is bound twice, the second time inverted, so that either the find
    /// button or the other two are visible.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Icon.Icon = Model.Kind.GetPicture();
        View.Icon.Rarity = Model.Kind.GetRarity();
        View.Caption.Text = Model.Caption;
        return
        [
            new StringBinder(Model.Need, View.Need),
            new StringBinder(Model.Have, View.Have),
            new StringBinder(Model.Loaded, View.Loaded),
            new ValueBinder<bool>(Model.IsShort, isShort => View.Have.Tint = isShort ? Palette.Short : Palette.BlueInk),
            new BoolBinder(Model.IsAnyWaiting, View.MinButton, View.MaxButton),
            new ValueBinder<bool>(Model.IsAnyWaiting, isAnyWaiting => View.FindButton.Active = !isAnyWaiting),
            new UiViewButtonBinder().Setup(Model.MinButton, View.MinButton),
            new UiViewButtonBinder().Setup(Model.MaxButton, View.MaxButton),
            new ButtonBinder(View.FindButton, Model.FindButton),
            new ButtonBinder(View.Icon, Model.InfoButton),
        ];
    }
}
