namespace Ostrevia.Game;

/// <summary>Where on the main screen each kind of reward is counted. A part that is not shown has no place.</summary>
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
