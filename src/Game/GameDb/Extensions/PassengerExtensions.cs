namespace Ostrevia.Game;

public enum PassengerType { Common, Medic, Tourist, Engineer }

/// <summary>Tells the kinds of passengers apart: plain citizens, and those who were trained in a school.</summary>
public static class PassengerExtensions
{
    static readonly (int Passenger, int Citizen, int TrainingTag)[] Ids =
    [
        (GameConst.PASSENGERS_ID, GameConst.PASSENGERS_ID, GameConst.PASSENGERS_TAG_ID),
        (GameConst.MEDIC_PASSENGER_ID, GameConst.MEDIC_PEOPLE_ID, GameConst.MEDICS_PRODUCTION_BUILDING_TAG_ID),
        (GameConst.TOURIST_PASSENGER_ID, GameConst.TOURIST_PEOPLE_ID, GameConst.TOURISTS_PRODUCTION_BUILDING_TAG_ID),
        (GameConst.ENGINEER_PASSENGER_ID, GameConst.ENGINEER_PEOPLE_ID, GameConst.ENGINEERS_PRODUCTION_BUILDING_TAG_ID),
    ];

    /// <summary>Finds the kind of passenger to which a walker in the street belongs.</summary>
    public static PassengerType GetTypeByCitizenVisualEntity(this Entity entity) =>
        (PassengerType)Math.Max(0, Array.FindIndex(Ids, row => row.Citizen == entity.Id));

    /// <summary>Finds the kind of passenger for which an item of the inventory stands.</summary>
    public static PassengerType GetTypeByPassengerEntity(this Entity entity) =>
        (PassengerType)Math.Max(0, Array.FindIndex(Ids, row => row.Passenger == entity.Id));

    public static int GetPassengerId(this PassengerType type) => Row(type).Passenger;

    public static Entity? GetPassengerEntity(this PassengerType type, IDb db) => db.GetEntitiesById(type.GetPassengerId());

    public static int GetCitizenVisualPeopleId(this PassengerType type) => Row(type).Citizen;

    /// <summary>
    /// Returns the tag of the schools that train passengers of this kind. For plain citizens, whom nobody trains, it is the tag of the citizens
    /// themselves.
    /// </summary>
    public static int GetCitizenProductionTagId(this PassengerType type) => Row(type).TrainingTag;

    static (int Passenger, int Citizen, int TrainingTag) Row(PassengerType type) => Ids[(int)type < Ids.Length ? (int)type : 0];
}
