namespace Ostrevia.Game;

/// <summary>
/// Finds the counters and buttons of the main screen to which rewards fly. The place for events is null while no event is shown.
/// </summary>
public interface IHUDPlaces
{
    View? ItemsTransform { get; }
    View? ExperienceTransform { get; }
    View? CollectionsTransform { get; }
    View? SoftIconTransform { get; }
    View? HardIconTransform { get; }
    View? PassengersIconTransform { get; }
    View? EventsTransform { get; }
    View? ChestsTransform { get; }
}
