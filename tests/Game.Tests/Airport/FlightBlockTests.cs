/*
 * Checks the two models behind a flight card, one for what a flight costs and one for what it
 * pays, without opening a window. Each test fills its model from game entities, and the cost test
 * also binds a view to read the colours.
 */
namespace Ostrevia.Game.Tests;

public sealed class FlightBlockTests
{
    [Fact]
    public void TheCostBlockMarksWhatIsLacking()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        var flight = game.Get<IFlightService>().GetFlights(aircraft)[0].FlightEntity;
        var wear = flight.Get<RepairAndDamage>()!;
        var costs = game.Services.New<FlightCardCoastModel>();
        var view = new FlightCardCoastView();
        new FlightCardCoastViewModel().Setup(costs, view).Bind();

        costs.SetupNeeds(aircraft, flight);
        costs.SetupDurability(aircraft, wear);
        Assert.False(costs.Fuel.Value!.IsShort || costs.Durability.Value!.IsShort || view.RequiredItemsRow.Active);

        // Health is set equal to the wear of one flight, and that already counts as short, as does
        // empty fuel.
        game.Hold(GameConst.AIRCRAFT_OIL_ID, 0);
        aircraft.SetHealthPoints(wear.DamageValue);
        costs.SetupNeeds(aircraft, flight);
        costs.SetupDurability(aircraft, wear);
        Assert.Equal([Palette.Short, Palette.Short], [view.Fuel.Value.Tint, view.Durability.Value.Tint]);
    }

    [Fact]
    public void TheRewardBlockPutsAllOtherItemsIntoOneBox()
    {
        using var game = PlayedGame.Start();
        var rewards = game.Services.New<FlightCardRewardModel>();
        // Coins and experience move to the front, and bricks and tomatoes share the "?".
        rewards.SetupRewards([Drop("bricks", 2), Drop(GameConst.EXPERIENCE_ID, 20), Drop("tomatoes", 3), Drop("coins", 100)], null);
        Assert.Equal(["100", "20", "?"], rewards.Rewards.Value.Select(figure => figure.Value));

        DropItem Drop(Thing item, int count) => new() { GameItem = game.Entity(item), Count = count, Chance = 1 };
    }
}
