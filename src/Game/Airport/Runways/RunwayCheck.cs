using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game;

/// <summary>Keeps an aircraft from starting while every runway is too short for it, and leads the player to a longer one.</summary>
public sealed class RunwayCheck(ITripService trips, IRunwaysSystem runways, FleetQuestions questions, IFleetWindows windows, IShopController shop)
{
    /// <summary>Whether every runway is too short for the aircraft. The player is then told so.</summary>
    public bool Refuse(Transport aircraft)
    {
        if (trips.AllowsRunwayToStartFlight(aircraft)) return false;
        var buy = questions.Answer(GameConst.BTN_BUY, OfferRunway);
        questions.Ask("text_runway_required", "runway_required", buy, questions.Answer(GameConst.BTN_BACK));
        return true;
    }

    /// <summary>Offers the next level of the longer runway, which will sooner suit a large aircraft than the other one.</summary>
    void OfferRunway()
    {
        windows.CloseAll(TransportType.Aircraft);
        int runway = runways.GetRunwayLevel(Left) <= runways.GetRunwayLevel(Right) ? Right : Left;
        if (runways.GetRunwayNextLevelEntity(runway) is { } next) shop.ShowShop(next, useArrow: false);
    }
}
