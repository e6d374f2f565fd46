namespace Ostrevia.Game;

/// <summary>The main screen, and where on it each kind of reward is counted. A part that is not there has no place.</summary>
public interface IHUDController
{
    View? ItemsTransform { get; }
    View? ExperienceTransform { get; }
    View? CollectionsTransform { get; }
    View? SoftIconTransform { get; }
    View? HardIconTransform { get; }
    View? PassengersIconTransform { get; }
    View? EventsTransform { get; }
    View? ChestsTransform { get; }

    void SetVisibility(bool isVisible);
}
