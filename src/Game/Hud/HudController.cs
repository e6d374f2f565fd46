/*
 * Gives the rest of the game access to the main screen and connects its buttons. AddHUDController
 * creates the view under the overlay's HUD parent, lets the money counters follow the player's
 * currencies, attaches the click handlers and registers the controller last. The controller keeps
 * no state of its own: it hands out places in the view and switches the view on and off.
 */
namespace Ostrevia.Game;

/// <summary>The main screen, and where on it each kind of reward is counted. A part that is not there has no place.</summary>
public interface IHUDController
{
    event Action HudReady;

    View? MasteringTransform { get; }
    View? MasteringCargoTransform { get; }
    View? ItemsTransform { get; }
    View? ExperienceTransform { get; }
    View? CollectionsTransform { get; }
    View? SoftIconTransform { get; }
    View? HardIconTransform { get; }
    View? PassengersIconTransform { get; }
    View? EventsTransform { get; }
    View? ChestsTransform { get; }

    void SetVisibility(bool isVisible);
    void SetLevelInView(int level);
    void SetExperienceInView(int currentLevelReceivedExperience, int currentLevelTargetExperience);
}

/// <summary>
/// Items, soft and hard money have a place on this screen, so those properties narrow the
/// interface's type to one that is never null. For the other rewards the place is null, and callers
/// must expect that.
/// </summary>
public sealed class HUDController(HUDView view) : IHUDController
{
    public event Action HudReady { add { } remove { } }

    /// <summary>What is stored waits where the player builds.</summary>
    public View ItemsTransform => view.BuildingMode.Icon;

    public View? MasteringTransform => null;
    public View? MasteringCargoTransform => null;
    public View? ExperienceTransform => null;
    public View? CollectionsTransform => null;
    public View SoftIconTransform => view.Money.Soft.Icon;
    public View HardIconTransform => view.Money.Hard.Icon;
    public View? PassengersIconTransform => null;
    public View? EventsTransform => null;
    public View? ChestsTransform => null;

    public void SetVisibility(bool isVisible) => view.Active = isVisible;
    /// <summary>
    /// The view has no counter for level or experience, so both setters accept their values and
    /// change nothing.
    /// </summary>
    public void SetLevelInView(int level) { }
    public void SetExperienceInView(int currentLevelReceivedExperience, int currentLevelTargetExperience) { }
}

public static class HUDControllerRegister
{
    public static void AddHUDController(this ServicesSystem services)
    {
        var audio = services.Get<IAudioSystem>();
        var messages = services.Get<IMessageService>();
        // HasSound takes its first value from the audio system, so the first tap flips the real
        // setting.
        var view = services.Get<IOverlayController>().HUDParent.Add(new HUDView { HasSound = audio.GetVolumeEnabled(Volume.Master) });
        services.FollowMoney(view.Money);
        view.BuildingMode.Clicked += () => messages.SendMessage(new StartCityEditorMoveBuilding(null));
        view.Sound.Clicked += () =>
        {
            // The view's flag is flipped first and then passed on, so picture and volume end up
            // equal: from true, a tap gives the silent picture and a disabled master volume.
            view.HasSound = !view.HasSound;
            audio.SetVolumeEnabled(Volume.Master, view.HasSound);
        };
        services.Add<IHUDController>(new HUDController(view));
    }
}
