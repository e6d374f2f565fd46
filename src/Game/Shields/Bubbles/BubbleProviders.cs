using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Decides what an object can say, when it says so, and where a tap on its bubble leads.</summary>
public sealed class BubbleProviders(
    BusStops stops,
    IComponentsService components,
    IInventoryLimitService limits,
    IQuestSystem quests,
    IRedirectSystem redirects,
    ITransportSystem fleet,
    IFlightDispatcher flightDispatcher,
    ITruckTenderService tenders,
    IInventoryService inventory,
    IMessageService messages,
    IDb db)
{
    static readonly PassengerType[] Specialists = [PassengerType.Tourist, PassengerType.Engineer, PassengerType.Medic];

    /// <summary>Null for an object that has nothing to say.</summary>
    public BubbleInterestPoint? Create(KeyObject speaker)
    {
        if (speaker.MapObject is not { } mapObject) return null;
        var entity = speaker.Entity;
        if (entity.HasTag(RESIDENTIAL_TAG_ID)) return ForBuilding(speaker, mapObject, PassengerType.Common);
        foreach (var type in Specialists)
            if (entity.HasTag(type.GetCitizenProductionTagId())) return ForBuilding(speaker, mapObject, type);
        if (entity.HasTag(TRAFFIC_CAR_TAG_ID)) return ForCar(mapObject);
        if (fleet.GetTransport(speaker) is not { } vehicle) return null;
        return vehicle.TransportType is TransportType.Truck ? ForTruck(vehicle, mapObject) : ForAircraft(speaker, mapObject);
    }

    BubbleInterestPoint ForAircraft(KeyObject aircraft, MapObject mapObject)
    {
        return new(
            mapObject,
            new(SpeechIntentType.ReadyToFlight, () => Is(AircraftState.Ready) && fleet.GetTransport(aircraft) is { Health: > 0 }, ShowInHangar),
            new(SpeechIntentType.NeedMorePassengers, () => Is(AircraftState.NeedPassengers), () => messages.SendMessage(new GetPassengersRedirectMessage())));

        bool Is(AircraftState state) => flightDispatcher.GetAircraftState(aircraft) == state;

        void ShowInHangar()
        {
            if (Is(AircraftState.Ready)) messages.SendMessage(new OpenFlightWindowOnAircraftMessage(aircraft));
        }
    }

    BubbleInterestPoint ForTruck(Transport truck, MapObject mapObject)
    {
        return new(mapObject, new SpeechIntent(SpeechIntentType.ReadyToRide, CanRide, ShowTenders));

        bool CanRide() =>
            truck.Health > 0
            && tenders.GetTender(truck.KeyObject) is null
            && tenders.Tenders.Any(tender => inventory.CanTakeItems(TransportTools.GetRequirementItems(truck, tender.TenderEntity)));

        void ShowTenders()
        {
            if (CanRide()) messages.SendMessage(new OpenSelectTruckContractWindowMessage(truck));
        }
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
