namespace Ostrevia.Game;

/// <summary>Lets citizens walk to bus stops and schools.</summary>
public interface ICitizenWalks
{
    /// <summary>Raised when a walker has arrived at a building.</summary>
    event Action<MapObject> OnWalkerFinish;

    /// <summary>
    /// Sends a citizen to a bus stop. False when no bus stop can be reached, when there is no room for another passenger, when too many
    /// citizens are walking, or while the player visits another city.
    /// </summary>
    bool Walk(int walkerId, MapObject house, PassengerType passengerType);

    /// <summary>
    /// Sends a citizen to a school that has room for another pupil. False when there is no such school, when too many citizens are walking, or
    /// while the player visits another city.
    /// </summary>
    bool WalkToPassengerConversionBuilding(int walkerId, MapObject house);
}
