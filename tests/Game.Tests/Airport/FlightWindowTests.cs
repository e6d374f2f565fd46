namespace Ostrevia.Game.Tests;

public sealed class FlightWindowTests
{
    const int FirstPassengersOrder = 2441;

    [Fact]
    public void FromTheTerminalToTheClaimedOrder()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        SetOrder(game, "clover-field", FirstPassengersOrder);
        Hold(game, "citizens", 25);
        int kerosene = game.Count("kerosene");

        game.Tap(game.Get<IMapObjectSystem>().FindByTag(GameConst.TERMINAL_TAG_ID).First());
        PressCard(game, "clover-field");
        Press(game, game.View<SelectAircraftWindow>().Aircrafts.Cards[0].Button);
        Press(game, game.View<OnboardingPassengersPopup>().ButtonOk);
        Assert.Null(game.TopWindow);
        Assert.Equal(5, game.Count("citizens"));
        Assert.Equal(kerosene - 4, game.Count("kerosene"));
        Assert.Equal(aircraft.MaxHealth - 1, aircraft.Health);
        Assert.True(aircraft.Contract.Value!.IsRunning());

        int coins = game.Count("coins");
        game.Send(new OpenSelectFlightWindowMessage());
        PressCard(game, "clover-field");
        Assert.IsType<AnimatedRewardWindow>(game.TopWindow, exactMatch: false);
        game.Do(() => game.Services.New<OrderRewards>().Claim(game.Flight("clover-field")));
        Assert.Equal(coins + 500, game.Count("coins"));

        using var later = game.RestartAfterCrash();
        Assert.False(later.Get<IFlightService>().HaveCompletedFlights);
        Assert.Equal(1, later.Get<IAircraftFlightService>().TotalFlightCount());
    }

    static void SetOrder(PlayedGame game, Thing destination, Thing order) =>
        game.Do(() => game.Get<IFlightService>().SetTutorialOrder(game.Entity(destination), game.Entity(order)));

    static void Hold(PlayedGame game, Thing item, int count)
    {
        game.Do(() => game.Get<IInventoryService>().TryTakeItem(game.Entity(item), game.Count(item), new CheatContext()));
        if (count > 0) game.Give(item, count);
    }

    static void PressCard(PlayedGame game, Thing destination) =>
        Press(game, game.View<SelectFlightWindow2>().Cards.Cards.Single(card => card.Flight!.FlightEntity.Id == destination.Id).Button);

    static void Press(PlayedGame game, View button)
    {
        game.Hands.Tap(button);
        game.Wait(1);
    }
}
