namespace Ostrevia.Autoplayer;

/// <summary>Claims filled orders, and sends each idle aircraft where it brings the most. Long flights wait for the end of a visit.</summary>
public sealed class Flying(Player player) : FleetHabit(player)
{
    const int FewestPassengers = 8, Bored = 60, CoinsForExperience = 45, CoinsForAnItem = 300;

    /// <summary>About the seconds until the next visit.</summary>
    const int Absence = 5 * 3600;

    IFlightService Flights => Get<IFlightService>();
    bool IsLate => Player.SecondsLeft < LastMinutes || Player.SecondsIdle >= Bored;

    public override bool TryAct() => Claim() || Collect() || Fly();

    bool Claim()
    {
        if (Flights.GetFlights().Find(flight => flight.IsComplete()) is not { } filled) return false;
        Player.PressAndConfirm(FindButtonOf(filled), "btn_collect", () => !filled.IsComplete());
        return Player.Did("flight order", filled.FlightEntity);
    }

    /// <summary>
    /// Collects aircraft that are back. An aircraft on its stand is free by itself; one that is still on its way there is not waited for, while
    /// people want to fly.
    /// </summary>
    bool Collect()
    {
        var landing = FleetOf(TransportType.Aircraft).FirstOrDefault(aircraft => aircraft.Contract.Value?.IsCompleted() ?? false);
        if (landing is null || Player.SecondsLeft > LastMinutes) return false;

        var button = Visit(landing).ContractCard.CompleteButton;
        try
        {
            if (!IsIdle(landing)) Player.Press(button, () => IsIdle(landing));
        }
        catch (StuckException) when (IsIdle(landing))
        {
            // It has reached its stand just before the press, and the button is gone.
        }

        return Player.Did("aircraft collected");
    }

    bool Fly()
    {
        var wanted = Wanted(QuestType.CompleteFlight, QuestType.StartFlight);
        var choices =
            from aircraft in FleetOf(TransportType.Aircraft).Where(IsIdle)
            where Get<ITripService>().AllowsRunwayToStartFlight(aircraft)
            from flight in Flights.GetFlights(aircraft)
            where flight.CurrentOrder is not null && IsOpen(flight.FlightEntity) && IsFit(aircraft, flight.FlightEntity)
            let value = Rate(aircraft, flight) * (wanted.Contains(flight.FlightEntity) ? 2.5 : 1)
            where value > 0
            orderby value descending
            select (aircraft, flight);
        if (choices.FirstOrDefault() is not ({ } chosen, { } destination)) return false;

        var choice = Player.Open<SelectAircraftWindow>(FindButtonOf(destination));
        var card = Player.ScrollTo(choice.Row.Scroll, () => choice.Aircrafts.Cards.First(card => card.Transport == chosen));
        if (!Game.Hands.Sees(card.Button)) Player.Press(card, () => Game.Hands.Sees(card.Button));
        var boarding = Player.Open<OnboardingPassengersPopup>(Player.ScrollTo(choice.Row.Scroll, () => card.Button));
        Player.Press(boarding.ButtonOk, () => !IsIdle(chosen));
        return Player.Did("flight", destination.FlightEntity);
    }

    /// <summary>What a flight earns in a second; 0 for a flight that the player would not start now.</summary>
    double Rate(Transport aircraft, FlightInfo flight)
    {
        int seconds = SecondsOf(flight.FlightEntity, aircraft);
        bool isQuick = seconds <= Player.SecondsLeft - 20;
        if (!IsLate && !Player.Visit.IsFirstSitting && (!isQuick || Game.Count(AIRCRAFT_OIL_ID) - FuelFor(flight) < KeptFuel())) return 0;

        var rows = flight.CurrentOrder!.Progress;
        int waiting = rows.Sum(Missing);
        int load = Math.Min(aircraft.DefaultCapacity, rows.Sum(row => Math.Min(Missing(row), Game.Count(row.ResourceEntity))));
        if (load == 0 || load < Math.Min(FewestPassengers, waiting)) return 0;

        double share = (double)load / rows.Sum(row => row.MaxCount) + (load == waiting ? 0.5 : 0);
        return share * WorthOf(flight.CurrentOrder.OrderEntity) / (isQuick ? Math.Max(seconds, 60) : seconds <= Absence ? 1 : 2.5);

        static int Missing(FlightOrderProgressInfo row) => Math.Max(row.MaxCount - row.CurrentCount, 0);
    }

    /// <summary>The fuel that is kept for the long flights at the end of the visit.</summary>
    double KeptFuel() => Math.Min(
        FleetOf(TransportType.Aircraft).Sum(aircraft => Flights.GetFlights(aircraft).Where(flight => IsOpen(flight.FlightEntity)).Max(FuelFor)),
        LimitOf(AIRCRAFT_OIL_ID) / 2);

    static int FuelFor(FlightInfo flight) => flight.FlightEntity.GetRequirementItems().Where(item => item.Entity.Id == AIRCRAFT_OIL_ID).Sum(item => item.Count);

    /// <summary>The worth of an order's rewards in coins.</summary>
    double WorthOf(Entity order) => Get<IDropProviderService>().GetPreviewDropItems(order).Sum(gift => gift.Count * gift.Chance * gift.GameItem.Id switch
    {
        SOFT_ID => 1,
        EXPERIENCE_ID => CoinsForExperience,
        AIRCRAFT_OIL_ID or TRUCK_OIL_ID => 0,
        _ => CoinsForAnItem,
    });

    View FindButtonOf(FlightInfo flight)
    {
        var window = Player.Open<SelectFlightWindow2>(Map.FindByTag(TERMINAL_TAG_ID).First());
        return Player.ScrollTo(window.FlightCardsScroll.Scroll, () => window.Cards.Cards.First(card => card.Flight == flight).Button);
    }
}
