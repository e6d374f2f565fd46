/*
 * Checks how the event carousel turns and which card a click reaches. Both tests add EventCard
 * widgets through IWidgetService, compare them with carousel.Front and read WasTapped to see which
 * one got the click. Waits and swipes are measured in OfferSlideAnimation's own constants, so the
 * tests follow a change there.
 */
namespace Ostrevia.Game.Tests;

public class EventCarouselTests
{
    [Fact]
    public void TheCarouselTurnsByItselfAndOnceForASwipeUntilItsLastCardGoes()
    {
        using var game = PlayedGame.Start();
        var widgets = game.Get<IWidgetService>();
        List<EventCard> cards = [new(), new(), new()];
        game.Do(() => cards.ForEach(widgets.AddWidget));
        game.Settle();
        var carousel = game.View<OfferSlideAnimation>();
        int first = Front();

        game.Wait(OfferSlideAnimation.TurnSeconds);
        Assert.Equal((first + 1) % 3, Front());
        // Five swipe lengths in one drag still turn a single card, here backwards: with first at
        // 2, the turn led to 0 and the drag returns to 2.
        game.Hands.Drag(carousel, new(5 * OfferSlideAnimation.SwipeLength, 0));
        game.Settle();
        Assert.Equal(first, Front());

        game.Hands.Tap(carousel);
        Assert.Same(cards[first], Assert.Single(cards, card => card.WasTapped));
        game.Wait(OfferSlideAnimation.TurnSeconds);
        Assert.Equal((first + 1) % 3, Front());

        game.Do(() => cards.ForEach(widgets.RemoveWidget));
        game.Skip(minutes: 2);
        Assert.False(game.Hands.Sees(carousel));

        int Front() => cards.IndexOf((EventCard)carousel.Front.Widget!);
    }

    [Fact]
    public void AClickOpensTheCardOnWhichItBegan()
    {
        using var game = PlayedGame.Start();
        List<EventCard> cards = [new(), new()];
        game.Do(() => cards.ForEach(game.Get<IWidgetService>().AddWidget));
        var carousel = game.View<OfferSlideAnimation>();
        var before = carousel.Front.Widget;
        game.WaitUntil(() => carousel.Front.Widget != before);
        var seen = (EventCard)carousel.Front.Widget!;

        game.Wait(OfferSlideAnimation.TurnSeconds - 1);
        // Pressed one second before the next turn is due and held for two, the pointer is released
        // after the turn, yet the click belongs to the card seen at the press.
        game.Hands.Drag(carousel.ScreenBounds.Centre, carousel.ScreenBounds.Centre, seconds: 2);
        Assert.Same(seen, Assert.Single(cards, card => card.WasTapped));

        // The pointer rests on the carousel. A click just after a turn is meant for the new card.
        game.WaitUntil(() => carousel.Front.Widget != seen);
        game.Hands.Tap(carousel);
        // The card in seen was tapped already, so this holds only if the last tap reached the
        // other one.
        Assert.All(cards, card => Assert.True(card.WasTapped));
    }

    sealed class EventCard : IWidget
    {
        public IconPositionType Place => IconPositionType.Event;
        public IndicatorID IndicatorID => IndicatorID.AlwaysDropped;
        public string Name => "btn_ok";
        public string IconPath => "Ico_Gift";
        public string BackgroundPath => OffersBackgrounds.GetWidgetBackground(OfferCardBackgroundType.Blue);
        public bool TimerVisibility => true;
        public ObservableInt TimeLeft { get; } = new(60);
        /// <summary>
        /// Never goes back to false, so a later check also counts earlier taps.
        /// </summary>
        public bool WasTapped { get; private set; }

        public void OnButtonClick() => WasTapped = true;
    }
}
