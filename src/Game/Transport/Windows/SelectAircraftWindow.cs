/*
 * Shows one card per offered aircraft and reports the player's choice through the callback in the
 * request. The model builds the cards with their buttons, the view supplies a pool of card views
 * in a row, and the view model binds the two. Selecting a card only moves the mark; the card's
 * other button closes the window and makes the choice.
 */
namespace Ostrevia.Game;

/// <summary>Asks the player which aircraft is to make a flight.</summary>
/// <param name="OnOnboarding">is called with the chosen aircraft after the window has closed</param>
public sealed record SelectAircraftMessage(IReadOnlyList<Transport> Aircraft, Action<Transport> OnOnboarding);

public sealed class SelectAircraftWindowModel : WindowModel
{
    public SelectAircraftWindowModel(SelectAircraftMessage request, ILocalizationService texts)
    {
        foreach (var aircraft in request.Aircraft)
        {
            var card = new AircraftCardModel(aircraft, TransportValues.Of(aircraft, texts));
            card.SelectButton.Setup(() => SelectTransport(aircraft));
            // Passes on this card's own aircraft, whether or not the card is the selected one.
            card.Button.Setup(() =>
            {
                Close();
                request.OnOnboarding(aircraft);
            });
            Aircrafts.Add(card);
        }

        // Must follow the loop, since SelectTransport marks only cards that are already in the
        // collection. An empty request selects nothing.
        if (request.Aircraft is [var first, ..]) SelectTransport(first);
    }

    public ObservableCollection<AircraftCardModel> Aircrafts { get; } = new();

    /// <summary>
    /// Writes the flag of every card, so the previous mark is cleared in the same pass.
    /// </summary>
    void SelectTransport(Transport aircraft)
    {
        foreach (var card in Aircrafts.CollectionElements) card.IsSelected.Value = card.Transport == aircraft;
    }
}

public sealed class SelectAircraftWindow : WindowView
{
    public readonly PoolViewProvider<AircraftCardView> Aircrafts;
    public readonly CardRow Row;

    public SelectAircraftWindow() : base(Frames.Popup("text_select_plane_caption", 1220))
    {
        var cards = new Row { Spacing = 24, Align = Corner.Middle, MinSize = new(1140, 0) };
        Aircrafts = new(cards, () => new AircraftCardView());
        Row = Body.Add(new CardRow(cards, isOnSky: false) { Grow = 0 });
        Row.Scroll.Overhang = new(30, 16, 30, 30);
    }
}

public sealed class SelectAircraftWindowViewModel : ZCViewBinder<SelectAircraftWindowModel, SelectAircraftWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Row.ShowCard(0);
        return [new ViewBinder<AircraftCardModel, AircraftCardView, AircraftCardViewModel>(Model.Aircrafts, View.Aircrafts)];
    }
}
