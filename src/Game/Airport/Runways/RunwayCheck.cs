using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game;

/// <summary>Lets no aircraft start for which every runway is too short, and leads the player to a longer one.</summary>
public sealed class RunwayCheck(ITripService trips, IRunwaysSystem runways, FleetQuestions questions, IFleetWindows windows, IShopController shop)
{
    /// <summary>Tells the player why, and returns true.</summary>
    public bool Refuse(Transport aircraft)
    {
        if (trips.AllowsRunwayToStartFlight(aircraft)) return false;
        var buy = questions.Answer(GameConst.BTN_BUY, OfferRunway);
        questions.Ask(aircraft.KeyObject.Entity, "text_runway_required", "runway_required", buy, questions.Answer(GameConst.BTN_BACK));
        return true;
    }

    /// <summary>Offers the upgrade of a runway: of the two, the longer one will sooner suit a large aircraft.</summary>
    void OfferRunway()
    {
        windows.CloseAll(TransportType.Aircraft);
        int runway = runways.GetRunwayLevel(Left) <= runways.GetRunwayLevel(Right) ? Right : Left;
        if (runways.GetRunwayNextLevelEntity(runway) is { } next) shop.ShowShop(next, useArrow: false);
    }
}
