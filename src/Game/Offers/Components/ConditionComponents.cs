namespace Ostrevia.Game;

// What holds an offer back, and what ends it before its run is over.

public sealed class OfferAccessibilityConditionsComponent(Offer offer, AccessibilityConditions record, IGameConditionsService conditions)
    : OfferComponent(offer), ICanStartComponent
{
    public bool CanStart() => conditions.CheckConditions(Offer.OfferEntity, record.Conditions);
}

public sealed class InactiveTutorialConditionsComponent(Offer offer, GameState state) : OfferComponent(offer), ICanStartComponent
{
    public bool CanStart() => !state.TutorialIsActive;
}

public sealed class VisitConditionsComponent(Offer offer, IVisitServiceProvider visits) : OfferComponent(offer), ICanStartComponent
{
    public bool CanStart() => !visits.IsVisiting;
}

/// <summary>Any one of the conditions ends the offer.</summary>
public sealed class DisableConditionsComponent(Offer offer, DisableConditionsMetaBeh record, IGameConditionsService conditions)
    : OfferComponent(offer), ICanFinishComponent
{
    public bool CanFinish() => record.Conditions.Exists(condition => conditions.CheckCondition(Offer.OfferEntity, condition));
}

/// <summary>Counts from the second in which the offer started for this player.</summary>
public sealed class OfferLifeTimeComponent(Offer offer, LifeTimeMetaBeh record, IOfferService offers, ITimeService time)
    : OfferComponent(offer), ICanFinishComponent, ITimeLeftComponent
{
    public bool CanFinish() => GetTimeLeft() == 0;

    public int GetTimeLeft()
    {
        int seconds = (int)Math.Clamp(Offer.SaveData.StartTime + record.Interval - time.NowUtcUnixTime, 0, int.MaxValue);
        if (seconds == 0) offers.Refresh();
        return seconds;
    }
}
