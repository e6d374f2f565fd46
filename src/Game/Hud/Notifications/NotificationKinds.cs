/*
 * Defines the kinds of notification that wait in InGameNotificationsService. Each kind hands a
 * picture, a text key, an optional name and the action of a tap to the base class, which makes the
 * icon, the line and the redirect from them. A kind overrides NotificationIcon when its picture is
 * not that of an entity, and IsOutdated when its news can become untrue. The service asks
 * IsOutdated just before it shows the next notification, whereas the action runs only on a tap,
 * when things may have changed again.
 */
namespace Ostrevia.Game;

/// <summary>A notification with the picture of a thing and one line.</summary>
/// <param name="named">its name stands in the line, in the colour of links</param>
public abstract class Notification(Entity? pictured, string textKey, Entity? named, ILocalizationService texts, Action redirect) : INotificationProvider
{
    /// <summary>
    /// Kinds that pass no entity override this. The icon stays empty for a collection without
    /// required items, or a chain without a current reward.
    /// </summary>
    public virtual string NotificationIcon => pictured?.GetSpriteResourceName() ?? "";

    /// <summary>
    /// The queue drops waiting notifications whose line and icon both equal those of the one to be
    /// shown. Two finished buildings with the same name and picture are therefore announced once.
    /// </summary>
    public string NotificationText =>
        named is null ? texts.Localize(textKey) : texts.LocalizeFormat(textKey, named.LocalizeName(texts).Highlight());

    /// <summary>
    /// By default the news stays true, and the notification waits until it is shown or removed by a
    /// predicate.
    /// </summary>
    public virtual bool IsOutdated => false;

    public void NotificationRedirect() => redirect();
}

// Buildings
/// <summary>Of a building, which may be gone before its turn has come.</summary>
public abstract class NotificationOfBuilding(KeyObject building, string textKey, Entity? named, ILocalizationService texts, Action show)
    : Notification(building.Entity, textKey, named, texts, () =>
    {
        /// <summary>
        /// Checked again here, since IsOutdated is not asked once the notification is on the
        /// screen, and the building may vanish before the tap.
        /// </summary>
        if (building.MapObject is not null) show();
    })
{
    public override bool IsOutdated => building.MapObject is null;
}

public sealed class BuildingNotification(KeyObject building, ILocalizationService texts, ITraceableService tracing, IMarkerSystem markers)
    : NotificationOfBuilding(building, "text_notification_building_built", building.Entity, texts, () =>
    {
        tracing.TraceThis(building);
        markers.MarkKeyObjectWithFirework(building);
    });

public sealed class GenerationSlotContractCompletedNotification(GenerationSlotsComponent slots, ILocalizationService texts, IMessageService messages)
    : NotificationOfBuilding(slots.KeyObject, "text_notification_production_complete", null, texts, () =>
        messages.SendMessage(new ShowKeyObjectMessage(slots.KeyObject)))
{
    /// <summary>
    /// The base check must stay: a building that is gone may have a slot that still needs a claim.
    /// </summary>
    public override bool IsOutdated => base.IsOutdated || !slots.NeedClaim;
}

public sealed class IdleGenerationContractCompleted(IdleGenerationComponent production, ILocalizationService texts, IMessageService messages)
    : NotificationOfBuilding(production.KeyObject, "text_notification_factory_production_over", null, texts, () =>
        messages.SendMessage(new ShowKeyObjectMessage(production.KeyObject)))
{
    /// <summary>
    /// A new contract means that the building is producing again, so the news is no longer true.
    /// </summary>
    public override bool IsOutdated => base.IsOutdated || production.Contract is not null;
}

/// <summary>An order can be handed in, or its time is nearly over.</summary>
public sealed class BureauOrderNotification(BureauOrderSlot slot, string textKey, IBureauSystem bureau, ILocalizationService texts, IMessageService messages)
    : Notification(slot.Building.Entity, textKey, null, texts, () =>
        messages.SendMessage(new OpenCommercialContractBuildingWithOrderWindowMessage(slot.Order.Entity.Id)))
{
    /// <summary>
    /// Outdated as soon as the bureau holds another slot for the building, or none. The order to
    /// open is read from the slot at the tap.
    /// </summary>
    public override bool IsOutdated => bureau.GetSlot(slot.Building) != slot;
}

// Flights and trips
public sealed class AircraftContractNotification(FlightInfo flight, ILocalizationService texts, IMessageService messages)
    : Notification(flight.FlightEntity, "text_notificatin_flight_contract_complete", flight.FlightEntity, texts, () =>
        messages.SendMessage(new OpenSelectFlightWindowMessage(FlightId: flight.FlightEntity.Id)))
{
    public override bool IsOutdated => !flight.IsComplete();
}

public sealed class AircraftNotification(KeyObject aircraft, ITransportSystem fleet, ILocalizationService texts, IMessageService messages)
    : Notification(aircraft.Entity, "text_notification_flight_complete", aircraft.Entity, texts, () =>
        messages.SendMessage(new OpenFlightWindowOnAircraftMessage(aircraft)))
{
    /// <summary>
    /// Outdated when the aircraft has left the fleet or its contract is running again.
    /// </summary>
    public override bool IsOutdated => fleet.GetTransport(aircraft) is not { } owned || owned.Contract.Value.IsRunning();
}

/// <summary>
/// The picture is the reward and the name is that of the tender, but a tap opens the window on the
/// truck.
/// </summary>
public sealed class TruckNotification(KeyObject truck, TruckTender tender, ITransportSystem fleet, ILocalizationService texts, IMessageService messages)
    : Notification(tender.RewardEntity, "text_notification_trip_complete", tender.TenderEntity, texts, () =>
        messages.SendMessage(new OpenTruckContractWindowOnTransportMessage(truck)))
{
    /// <summary>
    /// Stricter than for aircraft: the contract must still be completed, so any other state makes
    /// the news outdated, not just a running one.
    /// </summary>
    public override bool IsOutdated => fleet.GetTransport(truck) is not { } owned || !owned.Contract.Value.IsCompleted();
}

// The player's progress
public sealed class QuestNotification(IGameQuest quest, ILocalizationService texts, IHUDController hud)
    : Notification(null, "text_notification_quest_complete", null, texts, () => hud.ShowQuest(quest))
{
    /// <summary>
    /// Public, so that a predicate given to RemoveNotifications can find the notification by its
    /// quest.
    /// </summary>
    public IGameQuest Quest { get; } = quest;
    /// <summary>
    /// Read once, when the notification is created, unlike the base property, which looks the
    /// picture up at each read.
    /// </summary>
    public override string NotificationIcon { get; } = quest.GetIconKey();
}

public sealed class FriendQuestNotification(IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : Notification(null, "text_notification_friend_quest_complete", null, texts, () =>
        messages.SendMessage(new OpenFriendWindowMessage()))
{
    public override string NotificationIcon { get; } = quest.GetIconKey();
}

public sealed class AchievementNotification(IPlayerData player, ILocalizationService texts, IMessageService messages)
    : Notification(null, "text_notification_new_rank", null, texts, () => messages.SendMessage(new ProfileWindowMessage()))
{
    /// <summary>
    /// Looked up at each read, so a player who changes his icon while this waits sees the new one.
    /// </summary>
    public override string NotificationIcon => EntityExtension.GetSpriteResourceNameById(player.UserIconId);
}

/// <summary>
/// Pictures the first required item, but names the collection and opens the window on it.
/// </summary>
public sealed class CollectionNotification(Collection collection, ILocalizationService texts, IMessageService messages)
    : Notification(collection.RequireItems.FirstOrDefault()?.GameItem, "text_notification_collection_complete", collection.Entity, texts, () =>
        messages.SendMessage(new CollectionsWindowMessage(collection.Entity.Id)));

/// <summary>
/// The reward is picked at creation. If the chain moves on while this waits, the picture stays that
/// of the earlier reward.
/// </summary>
public sealed class RewardChainInGameNotification(IRewardChain chain, ILocalizationService texts, IMessageService messages)
    : Notification(chain.GetReward(chain.CurrentReward)?.Reward, "text_notification_bp_reward_unlocked", null, texts, () =>
        messages.SendMessage(new RetentionBoxIdWindowMessage(chain.Id)))
{
    public IRewardChain Chain { get; } = chain;
}

// Live events
/// <summary>Of a quest of an event. A tap on one that is still shown when the event has finished opens nothing.</summary>
public abstract class EventNotification(IGameEvent gameEvent, IGameQuest quest, string textKey, ILocalizationService texts, Action redirect)
    : Notification(null, textKey, null, texts, redirect)
{
    public IGameEvent Event { get; } = gameEvent;
    /// <summary>
    /// The line names no quest, so two waiting notifications of one kind whose quests share an icon
    /// count as equal, and the player sees one.
    /// </summary>
    public override string NotificationIcon { get; } = quest.GetIconKey();
}

public sealed class EventQuestAddedNotification(IGameEvent gameEvent, IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : EventNotification(gameEvent, quest, "text_notification_new_quest", texts, () => gameEvent.OpenWindow(EventWindowTab.Quests, messages));

public sealed class EventQuestNotification(IGameEvent gameEvent, IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : EventNotification(gameEvent, quest, "text_notification_quest_complete", texts, () => gameEvent.OpenWindow(EventWindowTab.Quests, messages));

/// <summary>
/// Has the same line as EventQuestNotification, but a tap opens the start window and passes the
/// quest along, where the other opens the event's own window on the quest tab.
/// </summary>
public sealed class StartEventQuestNotification(IGameEvent gameEvent, IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : EventNotification(gameEvent, quest, "text_notification_quest_complete", texts, () =>
        messages.SendMessage(new StartEventWindowMessage(gameEvent, EventWindowTab.Quests, GameQuestRedirect: quest)));
