using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows the small card of an item in the warehouse. Only boosts, buildings and vehicles have large cards there.</summary>
public sealed class ShopCardSmallView : ShopCardView
{
    public static readonly Vector2 CardSize = new(248, 380);

    static readonly TextStyle NameStyle = new(23, TextWeight.Black) { Align = TextAlign.Centre, LineHeight = 1.1f };

    readonly Label _held = new("", NameStyle with { Size = 30 }) { Height = 52 };

    public ShopCardSmallView() : base(CardSize, pictureHeight: 196, stubHeight: 96, new("", NameStyle) { Grow = 1 }, Buttons.Orange(height: 56)) =>
        Stub.Add(BuyButton, _held);

    /// <summary>Shows a card. When the card has no button, the count stands in the place of the button.</summary>
    protected override void Show(CardContent card)
    {
        bool hasButton = card.BuyButton is not null;
        base.Show(hasButton ? card : card with { Count = 0 });
        _held.ShowOrHide(hasButton ? "" : $"× {card.Count.Grouped()}");
    }
}

public sealed class ShopCardPareView : View
{
    public static readonly CardKind<CardData> Kind =
        BoundCards.Kind<CardData, ShopCardPareModel, ShopCardPareView, ShopCardPareViewModel>(ShopCardSmallView.CardSize with { Y = 784 }, () => new());

    public readonly ShopCardSmallView FirstCard = new() { At = Corner.Top };
    public readonly ShopCardSmallView SecondCard = new() { At = Corner.Bottom };

    ShopCardPareView() => this.Add(FirstCard, SecondCard);
}

public sealed class ShopCardPareViewModel : ZCViewBinder<ShopCardPareModel, ShopCardPareView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.SecondCard.Active = Model.SecondCard is not null;
        return [.. Model.Cards.Zip([View.FirstCard, View.SecondCard], (card, view) => new ShopCardViewModel<ShopCardSmallView>().Setup(card, view))];
    }
}
