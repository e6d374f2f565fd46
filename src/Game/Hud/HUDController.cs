namespace Ostrevia.Game;

/// <summary>
/// Controls the main screen. Before <see cref="IMainScreen.HudReady"/>, all its booleans are false, and only its booleans and events may be
/// used.
/// </summary>
public interface IHUDController : IMainScreen
{
    event Action OnQuestShortPanelOpened;
    event Action OnClickDevConsoleButton;

    HUDViewTutorialController GetTutorialController();

    /// <summary>Opens the quest book at a quest.</summary>
    void ShowQuest(IGameQuest quest);

    /// <summary>Returns the rows of the short list of quests, from top to bottom.</summary>
    IReadOnlyList<QuestMiniModel> GetQuestModels();

    // Nothing in the game uses the members below.
    event Action OnQuestShortPanelClosed;

    /// <summary>Lets the list of quests shake, so that the player notices it.</summary>
    void ShakeCharacters();
}

public sealed class HUDController(
    Func<HUDModel> makeModel,
    Func<HUDView, HUDModel, HUDViewTutorialController> makeTutorialController,
    IOverlayController overlay,
    ICloseWindowController closing,
    IMessageService messages) : IHUDController, IShouldInitializeOnGameLoad
{
    readonly HUDView _view = overlay.HUDParent.Add(new HUDView { Active = false });
    HUDModel? _model;
    HUDViewTutorialController? _tutorialController;

    public event Action? HudReady;
    public event Action? OnQuestShortPanelOpened;
    public event Action? OnQuestShortPanelClosed;
    public event Action? OnClickDevConsoleButton;

    public View? GuestPlace { get; set; }
    public View ItemsTransform => GuestPlace ?? InMenu(_view.MenuWidget.WarehouseButton);
    public View ChestsTransform => InMenu(_view.MenuWidget.ChestHudButton);
    public View ExperienceTransform => _view.PlayerLevelWidget.Avatar;
    public View MasteringTransform => StarOf(_view.MasteringWidget);
    public View MasteringCargoTransform => StarOf(_view.MasteringCargoWidget);
    public View CollectionsTransform => GuestPlace ?? _view.OrdersWidget.Icon;
    public View SoftIconTransform => GuestPlace ?? _view.ResourcesWidget.Soft.Icon;
    public View HardIconTransform => _view.ResourcesWidget.Hard.Icon;
    public View PassengersIconTransform => _view.ResourcesWidget.Passengers.Passengers.Icon;
    public View? EventsTransform => _view.EventWidget.Active ? _view.EventWidget : null;

    public bool IsVisible => _view.Active;
    public bool IsQuestShortPanelOpened => _model?.QuestsWidget.ListVisible.Value ?? false;
    public bool IsMenuPanelOpened => _model?.MenuWidget.MenuAnimation.Value ?? false;
    public bool TransportTrackingPanelIsVisible => _model?.TrackingPanel.IsActive.Value ?? false;

    HUDModel Model => _model ?? throw NotLoaded();

    public int GetPriority() => LoadOrder.Interface;

    public Task<LoadingState> Load()
    {
        _model = makeModel();
        _model.QuestsWidget.OnQuestsOpened += () => OnQuestShortPanelOpened.CallEach();
        _model.QuestsWidget.OnQuestsClosed += () => OnQuestShortPanelClosed.CallEach();
        _model.PlayerLevelWidget.DevConsoleButton.Setup(() => OnClickDevConsoleButton.CallEach());
        _view.Active = true;
        new HUDViewModel().Setup(_model, _view).Bind();
        _tutorialController = makeTutorialController(_view, _model);
        closing.Add(TryCloseTrackingPanel);
        HudReady.CallEach();
        return Task.FromResult(LoadingState.Loaded);
    }

    public void SetVisibility(bool isVisible)
    {
        if (!isVisible) CloseTransportTrackingPanel();
        _view.Active = isVisible;
    }

    public void SetLevelInView(int level) => Model.SetLevel(level);

    public void SetExperienceInView(int currentLevelReceivedExperience, int currentLevelTargetExperience) =>
        Model.PlayerLevelWidget.SetExperience(currentLevelReceivedExperience, currentLevelTargetExperience);

    public HUDViewTutorialController GetTutorialController() => _tutorialController ?? throw NotLoaded();

    public void CloseTransportTrackingPanel() => Model.TrackingPanel.ClosePanel();

    public void ShowQuest(IGameQuest quest) => messages.SendMessage(new QuestsWindowMessage(quest.Entity.Id));

    public IReadOnlyList<QuestMiniModel> GetQuestModels() => Model.QuestsWidget.QuestMiniModel.Collection.CollectionElements;

    public void ShakeCharacters() => Model.QuestsWidget.ShakeAnimation.AnimationShow();

    static InvalidOperationException NotLoaded() => new("The main screen has not loaded yet.");

    /// <summary>
    /// Returns the place of a menu button. When the menu is folded, its buttons lie outside the screen. The result is then the button that
    /// unfolds the menu.
    /// </summary>
    View InMenu(MenuButton button) => IsMenuPanelOpened ? button.Icon : _view.MenuWidget.MenuButton;

    /// <summary>
    /// Returns the star of a counter. While the counter is hidden, the result is the player's portrait, to which the stars then fly.
    /// </summary>
    View StarOf(MasteringWidgetView widget) => widget.Active ? widget.Star : ExperienceTransform;

    bool TryCloseTrackingPanel()
    {
        if (!TransportTrackingPanelIsVisible) return false;
        CloseTransportTrackingPanel();
        return true;
    }
}

public static class HUDControllerRegister
{
    public static void AddHUDController(this ServicesSystem services)
    {
        var hud = services.Add<IHUDController, HUDController>();
        services.Add<IMainScreen>(hud);
        services.Add<IHUDPlaces>(hud);
        services.AddToLoadSequence(hud);
    }
}
