namespace Ostrevia.Game;

/// <summary>The main screen. Other areas hide it, change its counters, or wait until nothing is open on it.</summary>
public interface IMainScreen : IHUDPlaces
{
    /// <summary>Raised once, while the game loads.</summary>
    event Action HudReady;

    View MasteringTransform { get; }
    View MasteringCargoTransform { get; }

    /// <summary>The view to which coins and items fly during a visit. Null at home, where they fly to the main screen.</summary>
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
