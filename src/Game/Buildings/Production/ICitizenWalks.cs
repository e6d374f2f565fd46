namespace Ostrevia.Game;

/// <summary>Lets citizens walk. A request is refused, with false, while there is no place to go to or no room for another passenger.</summary>
public interface ICitizenWalks
{
    /// <summary>A walker has arrived at this place.</summary>
    event Action<MapObject> OnWalkerFinish;

    /// <summary>To the nearest bus stop.</summary>
    bool Walk(int walkerId, MapObject house, PassengerType passengerType);

    /// <summary>To a building that trains citizens and expects nobody yet.</summary>
    bool WalkToPassengerConversionBuilding(int walkerId, MapObject house);
}
