using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>
/// A player who clicks on one place once a second buys nothing that has appeared there in the meantime. As soon as he aims at it, he gets it.
/// </summary>
public sealed class AimedPurchaseTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start(new() { EarnsWhileAway = true });

    public AimedPurchaseTests() => _game.Give("banknotes", 100);

    int Banknotes => _game.Count("banknotes");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheButtonThatOpensTheLastChestDoesNotBuyTheNext()
    {
        int before = Banknotes;
        _game.Give("wooden-crate");
        _game.Send(new ChestHudWindowMessage());
        _game.Settle();

        // The button that buys another chest comes to lie over the lower part of the button that opens this one.
        var open = _game.View<ChestHudWindow>().Find<ChestSlotView>()!.Stub.Find<TextButton>()!.ScreenBounds;
        var place = new Vector2(open.Centre.X, open.Bottom + 10);
        ClickAgainAndAgain(place);
        var more = _game.View<AnimatedChestWindow>().MoreButton;
        Assert.True(more.ScreenBounds.Contains(place));
        Assert.Equal((before, ControlState.Disabled), (Banknotes, more.State));

        _game.Wait(2);
        _game.Hands.Tap(place);
        Assert.Equal(before - 5, Banknotes);
    }

    [Fact]
    public void AnOfferThatTakesThePlaceOfABoughtOneIsNotBoughtWithIt()
    {
        _game.AtLevel(6);
        foreach (string offer in (string[])["lost-luggage", "full-tanks", "town-festival"]) _game.Schedule(offer);
        _game.Send(new OpenBankWindowMessage(BankPageType.Action));
        _game.Settle();
        var cards = _game.View<BankWindow>().Cards.List;
        var prices = cards.Items.Select(card => card.Product!.Price).ToList();
        int before = Banknotes;

        // The button that collects the goods comes to lie over the upper part of this one.
        var button = ButtonOf(cards.Items[1]).ScreenBounds;
        var place = new Vector2(960, button.Top - 10);
        ClickAgainAndAgain(place);
        Assert.Equal(2, cards.Items.Count);
        Assert.True(ButtonOf(cards.Items[1]).ScreenBounds.Contains(place));
        Assert.Equal(before - prices[1], Banknotes);

        _game.Hands.MoveTo(place + new Vector2(0, 300));
        _game.Hands.Tap(place);
        Assert.Equal(before - prices[1] - prices[2], Banknotes);

        TextButton ButtonOf(BankCardModel card)
        {
            List<BankCardView> views = [];
            cards.FindAll(views);
            return views.Single(view => view.IsOn && view.Card == card).Buy.Button;
        }
    }

    [Fact]
    public void AVideoForOneHalfOfTheEarningsDoesNotDoubleTheOther()
    {
        _game.AtLevel(6).Leave(TimeSpan.FromHours(9));
        _game.Settle();
        int before = Banknotes;
        var cards = _game.View<WelcomeBackWindow>().Cards.Cards;
        var place = cards[1].AdButton.Button.ScreenBounds.Centre;
        ClickAgainAndAgain(place);
        Assert.True(Assert.Single(cards).BuyButton.ScreenBounds.Contains(place));
        Assert.Equal(before, Banknotes);
    }

    void ClickAgainAndAgain(Vector2 place)
    {
        for (int i = 0; i < 20; i++)
        {
            _game.Hands.Tap(place);
            _game.Wait(1);
        }
    }
}
