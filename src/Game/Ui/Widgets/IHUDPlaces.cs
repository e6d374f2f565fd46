namespace Ostrevia.Game;

/// <summary>Finds the counters of the main screen to which rewards fly. Null for a counter that is not shown.</summary>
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
