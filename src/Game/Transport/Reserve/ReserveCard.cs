namespace Ostrevia.Game;

/// <summary>A place that a later level of the building will offer is a placeholder.</summary>
public enum ReserveCardKind { Vehicle, Vacant, ForSale, Placeholder }

/// <summary>One place of the reserve. The cards are made anew after each change.</summary>
public sealed class ReserveCardModel(ReserveCardKind kind)
{
    public ReserveCardKind Kind => kind;
    public Transport? Transport { get; init; }
    public string Title { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>The vehicle's characteristics, as far as they are worth telling.</summary>
    public IReadOnlyList<UIViewIconTextModel> Parameters { get; init; } = [];

    /// <summary>Null where there is nothing to do.</summary>
    public UiViewIconTextButtonModel? Button { get; init; }
}

public sealed class ReserveCardView : Ticket
{
    public const float CardHeight = 540;

    const float PictureHeight = 190;

    public readonly TextButton BuyButton = Buttons.Blue(height: 64);
    public readonly PoolViewProvider<Fact> Parameters;

    readonly VehiclePortrait _portrait = new() { Inset = 0 };
    readonly Image _icon = new() { Inset = 36 };
    readonly Label _title = Labels.CardName();
    readonly Label _description = Labels.Second(align: TextAlign.Centre);
    readonly ProgressBar _health = new(height: 32);

    public ReserveCardView() : base(new(330, CardHeight), PictureHeight, stubHeight: 106)
    {
        var parameters = new Column { Spacing = 8, Stretch = true };
        Parameters = new(parameters, () => new Fact());
        BuyButton.Padding = new(14, 0, 14, 6);
        Picture.Add(_portrait, _icon);
        Face.Add(_title, _description, _health, parameters);
        Stub.Add(BuyButton);
    }

    public ReserveCardModel? Card { get; private set; }

    public void Show(ReserveCardModel card)
    {
        Card = card;
        Look = card.Button is null ? TicketState.Locked : TicketState.Normal;
        Opacity = card.Kind is ReserveCardKind.Placeholder ? 0.6f : 1;
        Picture.Picture = card.Transport is null ? Cards.Back(Rarity.Usual, rays: card.Button is not null) : null;
        _icon.ShowOrHide(card.Kind switch
        {
            ReserveCardKind.Vehicle => null,
            ReserveCardKind.Vacant => Assets.Picture("IconsClean/Ico_Inboxing"),
            _ => Assets.Picture("IconsClean/Ico_Lock2"),
        });
        _icon.Effect = card.Button is null ? Effect.Grey : Effect.None;
        _title.ShowOrHide(card.Title);
        _description.ShowOrHide(card.Description);
        BuyButton.Active = card.Button is not null;
        _portrait.Active = card.Transport is not null;
        _health.Active = card.Transport is not null;
        if (card.Transport is not { } transport) return;

        _portrait.Show(transport);
        _health.Show(transport.Health, transport.MaxHealth);
    }
}

public sealed class ReserveCardViewModel : ZCViewBinder<ReserveCardModel, ReserveCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        var parameters = new ObservableCollection<UIViewIconTextModel>();
        foreach (var parameter in Model.Parameters) parameters.Add(parameter);
        return
        [
            new ViewBinder<UIViewIconTextModel, Fact, UIViewIconTextViewModel>(parameters, View.Parameters),
            new UiViewButtonBinder().Setup(Model.Button ?? new(), View.BuyButton),
        ];
    }
}
