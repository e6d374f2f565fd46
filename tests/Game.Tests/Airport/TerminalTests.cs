/*
 * Plays the growth of the terminal: sections bought in the shop and on the map, the advice a full
 * terminal gives, and building while aircraft are under way. The tests act mostly through taps,
 * buttons and upgrades, then read the outcome from the game's systems or from the screen. The last
 * one runs its time through an AirfieldWatch, which gathers faults on the way.
 */
namespace Ostrevia.Game.Tests;

public sealed class TerminalTests
{
    [Fact]
    public void ASectionFromTheShopHasTheTerminalsLevelItsOwnCarsAndRoomForPassengers()
    {
        using var game = PlayedGame.Start().AtLevel(20);
        game.Give("coins", 1_000_000);
        game.Upgrade(game.Building("terminal"));
        game.CloseWindows();
        Assert.Single(game.Buildings("terminal-section-1-2"));
        Assert.Single(game.Buildings("terminal-section-2-site"));
        while (game.Get<IParkingSystem>().GetParkingsAmount(TransportType.Aircraft) < 3) game.BuildStand(TransportType.Aircraft);
        game.CloseWindows();
        // Buses and room are counted just before the purchase, so that the section alone accounts
        // for one bus more and a higher limit.
        int buses = game.Get<IVehicleDispatcherSystem>().Busses.Count();
        int room = game.Get<ICityParams>().MaxPassengers;

        game.PressButtonOf(game.ShowInShop("terminal-section-2"));

        // The shop sells terminal-section-2, but the section arrives as terminal-section-2-2,
        // because the terminal has already been upgraded.
        Assert.Single(game.Buildings("terminal-section-2-2"));
        Assert.True(game.Get<ICityParams>().MaxPassengers > room);
        using var later = game.RestartAfterCrash();
        // Asked for 0 to 3, the system names sections 1 and 2 for arguments 1 and 2, and gives 0
        // for the others.
        Assert.Equal([0, 1, 2, 0], Enumerable.Range(0, 4).Select(later.Get<ITerminalSectionsSystem>().GetSectionForParking));
        Assert.Equal(buses + 1, later.Get<IVehicleDispatcherSystem>().Busses.Count());
    }

    [Fact]
    public void OnTheMapSectionsAreSoldInTheirOrderAtEveryLevelOfTheTerminal()
    {
        using var game = PlayedGame.Start().AtLevel(20);
        game.Give("coins", 1_000_000);
        game.Upgrade(game.Building("terminal"));
        game.CloseWindows();

        // Section 3 is tapped while section 2 is still a site, so its window offers to show the
        // way instead of a purchase.
        game.Tap("terminal-section-3-site");
        Assert.True(game.Sees("btn_show_me"));
        game.CloseWindows();

        game.Tap("terminal-section-2-site");
        Assert.True(game.Sees("text_new_building"));
        // The buy button is found by its caption, made from the Count of the section's store item,
        // so another amount in the data needs no change here.
        game.Hands.Tap(game.Get<ILocalizationService>().LocalizeCount(game.Get<IDb>().GetMainStorePageItem(game.Entity("terminal-section-2").Id)!.Count));
        Assert.Single(game.Buildings("terminal-section-2-2"));
    }

    [Theory]
    [InlineData(2, "text_passengers_limit_reached", "terminal-2")]
    [InlineData(4, "text_passengers_limit_reached_parking", "bus-parking-1")]
    [InlineData(5, "text_passengers_limit_reached_section", "terminal-section-2")]
    [InlineData(8, "text_passengers_limit_reached", "terminal-2")]
    public void AFullTerminalLeadsToWhatThePlayerMayBuild(int level, string key, string building)
    {
        using var game = PlayedGame.Start().AtLevel(level);
        // A chance of 1 makes the works yield a citizen for certain. With the passengers then
        // filled to the limit, collecting has to run into the full terminal.
        game.Entity("biogas-works").Get<Drop>()!.Items.Add(new() { GameItem = game.Entity("citizens"), Count = 1, Chance = 1 });
        var works = game.Component<GenerationComponent>(game.Build("biogas-works"));
        game.Give("citizens", game.Get<ICityParams>().MaxPassengers);
        game.Skip(minutes: 31);
        game.Tap(works.KeyObject);
        game.Settle();
        game.Press("btn_collect");
        game.Settle();

        Assert.True(game.Sees(key));

        game.Press("btn_show_me");
        game.Settle();

        // The advice depends on the level alone: the same full terminal leads to a bus parking at
        // 4, to a section at 5, and to the terminal itself at 2 and 8.
        Assert.True(game.Hands.Sees(game.Card(building)));
    }

    /// <summary>
    /// The section is built while its stand waits for the shared cars, and each runway grows under the aircraft that has booked it.
    /// </summary>
    [Fact]
    public void TerminalSectionsAndRunwaysGrowWithAircraftUnderWayAndNothingJams()
    {
        using var game = PlayedGame.Start();
        var runways = game.Get<IRunwaysSystem>();
        var watch = new AirfieldWatch(game);
        while (game.Fleet.Count < 4) game.GiveVehicle("dragonfly");
        var guest = game.AcceptGuest(0, GuestAircraftState.StartDescent);
        guest.DropReceived = true;
        // Each flight is completed as soon as it starts, so the whole fleet wants to come home
        // while the guest is descending.
        foreach (var aircraft in game.Fleet.Reverse())
        {
            var flight = game.StartFlight(aircraft);
            game.Do(() => flight.Complete(acceleration: false));
        }

        watch.Play(5);
        game.Upgrade(game.Building("terminal-section-2-site"));
        watch.Play(3);
        game.Upgrade(game.Building("terminal"));
        game.Upgrade(game.Building("right-runway-site"));
        // Both runways are upgraded twice, in turn. Waiting until the runway is no longer free
        // makes sure that an aircraft has booked it when it grows.
        foreach (int index in (int[])[IRunwaysSystem.Right, IRunwaysSystem.Left, IRunwaysSystem.Right, IRunwaysSystem.Left])
        {
            watch.PlayUntil(() => !runways.IsFreeRunway(index));
            watch.Play(4);
            game.Upgrade(runways.GetRunway(index)!.KeyObject!);
        }

        // Play ends only when the field is quiet, the guest has departed and all own aircraft are
        // active on the map again; before that the check of the fleet at rest would come too
        // early.
        watch.PlayUntil(() => watch.AllIsQuiet && guest.State.Value >= GuestAircraftState.Departed && game.Fleet.All(own => own.KeyObject.MapObject!.IsActive));
        watch.CheckFleetAtRest();
        Assert.Empty(watch.Faults);
    }
}
