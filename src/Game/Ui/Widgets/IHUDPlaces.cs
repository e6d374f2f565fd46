namespace Ostrevia.Game;

/// <summary>Tells where the main screen counts each kind of reward. A counter that is not shown has no place.</summary>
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
