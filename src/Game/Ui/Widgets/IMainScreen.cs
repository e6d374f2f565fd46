namespace Ostrevia.Game;

/// <summary>The main screen, for those who hide it, let it count, or wait until nothing lies open on it.</summary>
public interface IMainScreen : IHUDPlaces
{
    /// <summary>Once, while the game loads.</summary>
    event Action HudReady;

    View MasteringTransform { get; }
    View MasteringCargoTransform { get; }

    /// <summary>During a visit: where coins and items fly in place of the main screen.</summary>
    View? GuestPlace { get; set; }

    bool IsVisible { get; }
    bool IsQuestShortPanelOpened { get; }
    bool IsMenuPanelOpened { get; }
    bool TransportTrackingPanelIsVisible { get; }

    void SetVisibility(bool isVisible);
    void SetLevelInView(int level);
    void SetExperienceInView(int currentLevelReceivedExperience, int currentLevelTargetExperience);
    void CloseTransportTrackingPanel();
}
