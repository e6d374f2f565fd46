/*
 * Checks the orders of flights through services and game helpers, without windows: how the next
 * order is drawn, what survives a crash, and how passengers and fuel decide the state of an
 * aircraft.
 */
namespace Ostrevia.Game.Tests;

public sealed class FlightOrderTests
{
    [Fact]
    public void NoOrderComesAgainBeforeAllOthersWereDone()
    {
        using var game = PlayedGame.Start();
        var flight = game.Flight("clover-field");
        for (int round = 0; round < 3; round++)
        {
            // The set starts empty in each round, so an order may return once Orders.Count draws
            // have passed.
            var drawn = new HashSet<Entity>();
            for (int i = 0; i < flight.Orders.Count; i++)
            {
                // Add returns false for an order that was already drawn in this round.
                Assert.True(drawn.Add(flight.CurrentOrder!.OrderEntity));
                Assert.False(flight.IsComplete());
                game.FillOrder("clover-field");
                game.Do(() => game.Get<IFlightService>().CompleteOrder(flight));
            }
        }
    }

    [Fact]
    public void DeliveriesOutlastACrashAndAnUnlistedOrderOnlyWhenItIsFull()
    {
        using var game = PlayedGame.Start();
        var flights = game.Get<IFlightService>();
        var lessonOrder = game.Entity(2441);
        // The changes below come after this save, so the restart has to recover them from
        // elsewhere.
        game.WaitForAutosave();
        game.Do(() =>
        {
            flights.SetTutorialOrder(game.Entity("clover-field"), lessonOrder);
            flights.SetTutorialOrder(game.Entity("applewood"), lessonOrder);
            flights.StartFlight(game.Flight("pebble-bay"), [new(game.Entity("citizens"), 7), new(game.Entity("bricks"), 3)]);
        });
        // Only clover-field gets its foreign order filled. It keeps it as complete, while
        // applewood falls back to an order from its own list.
        game.FillOrder("clover-field");

        using var later = game.RestartAfterCrash();
        Assert.Equal(7, later.Flight("pebble-bay").CurrentOrder!.Progress.Single().CurrentCount);
        Assert.True(later.Flight("clover-field").IsComplete());
        Assert.True(later.Get<IFlightService>().HaveCompletedFlights);
        Assert.Contains(later.Flight("applewood").CurrentOrder!.OrderEntity, later.Flight("applewood").Orders);
    }

    [Fact]
    public void AnAircraftIsReadyWithPassengersForAllSeatsAndFuel()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("dragonfly");
        Assert.Equal(AircraftState.NeedPassengers, State());
        game.Give("citizens", aircraft.DefaultCapacity);
        Assert.Equal(AircraftState.Ready, State());
        // Passengers are still there, so the missing fuel alone turns Ready into Idle.
        game.Hold("kerosene", 0);
        Assert.Equal(AircraftState.Idle, State());
        game.StartFlight(aircraft);
        Assert.Equal(AircraftState.InProgress, State());

        AircraftState State() => game.Get<IFlightDispatcher>().GetAircraftState(aircraft.KeyObject);
    }
}
