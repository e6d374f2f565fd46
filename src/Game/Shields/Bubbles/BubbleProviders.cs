/*
 * Maps an object to its possible hints by the tags of its entity, and hands whatever matches no
 * tag to VehicleBubbles. The conditions are stored as functions, so creating a hint does not test
 * whether it fits; that happens when a bubble is due. The actions run on a tap, which may come
 * seconds later, so they look up the quest or flight again and do nothing if it is missing.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Decides what an object can say, when it says that, and where a tap on its bubble leads.</summary>
public sealed class BubbleProviders(
    VehicleBubbles vehicles,
    BusStops stops,
    IComponentsService components,
    IInventoryLimitService limits,
    IQuestSystem quests,
    IRedirectSystem redirects,
    IDb db)
{
    static readonly PassengerType[] Specialists = [PassengerType.Tourist, PassengerType.Engineer, PassengerType.Medic];

    /// <summary>Creates the hints that an object can give. Null when the object is not on the map, or never has anything to say.</summary>
    public BubbleInterestPoint? Create(KeyObject speaker)
    {
        if (speaker.MapObject is not { } mapObject) return null;
        var entity = speaker.Entity;
        if (entity.HasTag(RESIDENTIAL_TAG_ID)) return ForBuilding(speaker, mapObject, PassengerType.Common);
        // The first matching tag wins: a residential building never gets here, and one with
        // several specialist tags speaks only for the earliest in the list.
        foreach (var type in Specialists)
            if (entity.HasTag(type.GetCitizenProductionTagId())) return ForBuilding(speaker, mapObject, type);
        if (entity.HasTag(TRAFFIC_CAR_TAG_ID)) return ForCar(mapObject);
        return vehicles.Create(speaker, mapObject);
    }

    BubbleInterestPoint ForBuilding(KeyObject building, MapObject mapObject, PassengerType people)
    {
        var passengers = people.GetPassengerEntity(db)!;
        return new(
            mapObject,
            new(SpeechIntentType.NeedMoreBusStop, () => HasRoad() && stops.NeedMoreBusStop(mapObject), stops.ShowBusStop),
            new(SpeechIntentType.MaxPassengersReached, () => limits.IsLimitReached(passengers), ShowFlight));

        bool HasRoad() => !components.HasActiveComponent<FreezeOnRoadMissingComponent>(building);
    }

    BubbleInterestPoint ForCar(MapObject car)
    {
        return new(car, new SpeechIntent(SpeechIntentType.MoreBuildings, () => IsInTown() && FindBuildQuest() is not null, ShowBuildQuest));

        // Both bounds are strict: a car at X = -3, Z = 4 counts, one at X = 0, Z = 4 does not.
        bool IsInTown() => car.Transform.Position is { X: < 0, Z: > 0 };
    }

    IGameQuest? FindBuildQuest() => quests.GetPlayerActiveQuests().Find(quest => quest is BuildGameQuest && !quest.IsCompleted());

    void ShowBuildQuest()
    {
        if (FindBuildQuest() is { } quest) redirects.RedirectQuest(quest.QuestBehaviour);
    }

    void ShowFlight()
    {
        if (db.GetEntitiesById(ANY_FLIGHT_ID) is { } anyFlight) redirects.StartAircraftTrip(anyFlight);
    }
}
