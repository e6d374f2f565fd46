/*
 * Shows one aircraft as a ticket that can be selected and then sent to board. The view model fills
 * the view once with Show, as the transport and its values are fixed, and binds IsSelected to
 * SetSelected, which opens or closes the stub with the button. Clicks on the ticket and on the
 * button reach the model through two separate receivers.
 */
namespace Ostrevia.Game;

/// <summary>An aircraft that the player can choose. Only the selected card has the button that starts the boarding.</summary>
public sealed class AircraftCardModel(Transport transport, TransportValues values)
{
    public Transport Transport => transport;
    public TransportValues Values => values;
    public ObservableBool IsSelected { get; } = new();
    public UIViewButtonReceiver SelectButton { get; } = new();
    public UIViewButtonReceiver Button { get; } = new();
}

public sealed class AircraftCardView : Ticket
{
    /// <summary>
    /// Used by the constructor and by SetSelected, so a card that is selected again gets back the
    /// height it was built with.
    /// </summary>
    const float ButtonStubHeight = 112;

    public readonly TextButton Button = Buttons.Green("text_btn_to_board");
    public readonly Label Caption = Labels.CardName();
    public readonly Fact Durability = new("IconsClean/Ico_Durability", "text_vehicle_durability");
    public readonly TransportParameters Parameters = new(FleetWindowKind.Aircraft);

    readonly Image _icon = new() { Inset = -6 };
    readonly Stars _stars = new() { Align = Corner.Middle };

    public AircraftCardView() : base(new(330, 624), pictureHeight: 180, ButtonStubHeight)
    {
        HasSound = true;
        Button.LeftIcon = Assets.Picture("symbol_start_flight");
        Picture.Add(_icon);
        Face.Add(Caption, _stars, Durability, Parameters);
        Stub.Add(Button);
    }

    public Transport? Transport { get; private set; }

    /// <summary>
    /// Fills in what does not depend on the selection. That part is left to SetSelected.
    /// </summary>
    public void Show(AircraftCardModel card)
    {
        Transport = card.Transport;
        // The entity's rarity is cast straight to Rarity, so the values of both must match.
        Picture.Picture = Cards.Back((Rarity)card.Values.Entity.GetRarity());
        _icon.Picture = card.Values.Entity.GetPicture();
        Caption.Text = card.Values.Name;
        Durability.Value.Text = card.Values.HealthText;
        card.Values.ShowStars(_stars);
        Parameters.Show(card.Values);
    }

    /// <summary>
    /// A card that is not selected loses its button and its whole stub, with a height of 0. The
    /// selected one borrows the hovered look as its mark.
    /// </summary>
    public void SetSelected(bool isSelected)
    {
        Button.Active = isSelected;
        StubHeight = isSelected ? ButtonStubHeight : 0;
        Look = isSelected ? TicketState.Hovered : TicketState.Normal;
    }
}

public sealed class AircraftCardViewModel : ZCViewBinder<AircraftCardModel, AircraftCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new ButtonBinder(View, Model.SelectButton),
            new ButtonBinder(View.Button, Model.Button),
            new ValueBinder<bool>(Model.IsSelected, View.SetSelected),
        ];
    }
}
