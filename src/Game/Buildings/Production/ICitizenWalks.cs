namespace Ostrevia.Game;

/// <summary>Lets citizens walk. A walk is refused when there is no place to go to, or no room for another passenger.</summary>
public interface ICitizenWalks
{
    /// <summary>Raised when a walker has arrived at a building.</summary>
    event Action<MapObject> OnWalkerFinish;

    /// <summary>Sends a citizen to the nearest bus stop.</summary>
    bool Walk(int walkerId, MapObject house, PassengerType passengerType);

    /// <summary>Sends a citizen to a school that does not expect anybody yet. False when that is not possible.</summary>
    bool WalkToPassengerConversionBuilding(int walkerId, MapObject house);
}
