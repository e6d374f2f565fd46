using static Ostrevia.Game.ComponentFactories;

namespace Ostrevia.Game;

/// <summary>
/// Decides which components an event gets for the records of its entity. The components start in the order of the list below.
/// </summary>
public sealed class EventComponentFactories(ServicesSystem services)
{
    static readonly ComponentFactory[] All =
    [
        With<AccessibilityConditions, AccessibilityConditionsComponent>(),
        Always<EventWidgetComponent>(),

        // Quests
        When<QuestChainComponent>(run => run.Entity.HasBehaviour<PlotMetaBeh>()),
        With<QuestDaysMetaBeh, QuestDaysComponent>(),
        When<QuestPoolComponent>(run => run.Entity.HasBehaviour<QuestListMetaBeh>()),

        // Items and passes, and the window that opens by itself
        With<EventDropMetaBeh, EventDropComponent>(),
        With<StorePageModifierMetaBeh, StorePageModifierComponent>(),
        When<EventCollectionComponent>(run => run.Entity.HasBehaviour<EventCollectionMetaBeh>()),
        When<BaseBattlePassComponent>(run => run.Entity.HasBehaviour<BattlePassPageMetaBeh>()),
        With<ShowPriorityMetaBeh, EventStartWindowComponent>(),
        With<ItemWriteOffListMetaBeh, ItemWriteOffListComponent>(),

        // Conditions that delay the start of the event, or end it early
        Always<InactiveTutorialConditionsComponent>(),
        Always<VisitConditionsComponent>(),
        With<LifeTimeMetaBeh, LifeTimeComponent>(),

        // Ratings
        With<RatingTokenMetaBeh, RatingComponent>(),
        When<SocialRatingComponent>(run => run.Entity.HasBehaviour<RatingTokenSocialMetaBeh>()),

        // The camp on the map, and the trips for trucks
        With<EventCampMetaBeh, EventCampComponent>(),
        When<TenderListComponent>(run => run.Entity.HasBehaviour<TenderListMetaBeh>()),
    ];

    public void AddComponents(GameEvent gameEvent)
    {
        foreach (var factory in All) factory(gameEvent, services);
    }
}
