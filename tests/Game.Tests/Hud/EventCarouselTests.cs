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
        game.Hands.Drag(carousel, new(5 * OfferSlideAnimation.SwipeLength, 0));
        game.Settle();
        Assert.Equal(first, Front());

        game.Hands.Tap(carousel);
        Assert.Same(cards[first], Assert.Single(cards, card => card.WasTapped));
        game.Wait(OfferSlideAnimation.TurnSeconds);
        Assert.Equal(first, Front()); // the pointer rests on it

        game.Do(() => cards.ForEach(widgets.RemoveWidget));
        game.Skip(minutes: 2);
        Assert.False(game.Hands.Sees(carousel));

        int Front() => cards.IndexOf((EventCard)carousel.Front.Widget!);
    }

    [Fact]
    public void EachOfThreeEventsIsOneTapAwayAndNothingTurnsUnderThePointer()
    {
        using var game = PlayedGame.Start();
        List<EventCard> cards = [new(), new(), new()];
        game.Do(() => cards.ForEach(game.Get<IWidgetService>().AddWidget));
        game.Settle();
        var carousel = game.View<OfferSlideAnimation>();

        game.Hands.Tap(carousel);
        foreach (var waiting in carousel.Waiting)
        {
            game.Wait(OfferSlideAnimation.TurnSeconds);
            game.Hands.Tap(waiting);
        }

        Assert.All(cards, card => Assert.True(card.WasTapped));
    }

    [Fact]
    public void ThePointerNamesEachOfThreeEventsAndNoNameCoversAnotherEvent()
    {
        using var game = PlayedGame.Start();
        for (int i = 0; i < 3; i++) game.Do(() => game.Get<IWidgetService>().AddWidget(new EventCard()));
        game.Settle();
        var carousel = game.View<OfferSlideAnimation>();

        foreach (NamedPicture picture in (NamedPicture[])[carousel.Front, .. carousel.Waiting])
        {
            Assert.False(game.Hands.Sees(picture.Caption));
            game.Hands.MoveTo(picture.ScreenBounds.Centre);
            game.Settle();
            Assert.True(game.Hands.Sees(picture.Caption));
            Assert.All(carousel.Waiting, waiting => Assert.True(waiting.ScreenBounds.Right < picture.Caption.ScreenBounds.Left));
        }
    }

    [Fact]
    public void AClickRightAfterATurnOpensWhatThePlayerHasSeen()
    {
        using var game = PlayedGame.Start();
        List<EventCard> cards = [new(), new()];
        game.Do(() => cards.ForEach(game.Get<IWidgetService>().AddWidget));
        game.Hands.MoveTo(game.Get<RootCanvas>().Size / 2);
        var carousel = game.View<OfferSlideAnimation>();
        var seen = (EventCard)carousel.Front.Widget!;

        game.WaitUntil(() => carousel.Front.Widget != seen);
        game.Hands.Tap(carousel.ScreenBounds.Centre);
        Assert.True(seen.WasTapped);

        // The pointer beside the button means that the player is on his way to it, so the carousel waits for him.
        var next = carousel.Front.Widget;
        game.Hands.MoveTo(carousel.ScreenBounds.Centre + new System.Numerics.Vector2(0, -120));
        game.Do(() => game.Get<IWidgetService>().AddWidget(new EventCard()));
        game.Wait(2 * OfferSlideAnimation.TurnSeconds);
        Assert.Same(next, carousel.Front.Widget);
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
        public bool WasTapped { get; private set; }

        public void OnButtonClick() => WasTapped = true;
    }
}
