namespace Ostrevia.Game;

/// <summary>Asks the construction mode to place a new building.</summary>
public sealed record StartCityEditorNewBuilding(PlacingBuildingData Data);

/// <summary>Asks the construction mode to move a building. If no building is given, the player chooses one.</summary>
public sealed record StartCityEditorMoveBuilding(MapObject? Data);

/// <summary>
/// Asks the construction mode to lay roads. A building is given when it lacks a road. If the player then changes from roads to buildings, he
/// moves this building.
/// </summary>
public sealed record StartCityEditorRoadBuilding(MapObject? Data);

/// <summary>
/// The four builders. With them, the player places a new building, moves a building, lays roads, or chooses the building that he wants to move.
/// </summary>
public sealed record CityBuilderProvider(CityBuilder New, MoveBuilder Move, RoadBuilder Roads, NullBuilder None);

/// <summary>
/// Leads the construction mode: it tells one of four builders what the player has pressed, and remembers the builder that pauses while roads
/// are laid.
/// </summary>
public sealed class CityEditorController(
    CityBuilderProvider builders,
    BuildingHUDController buildingHud,
    IMainScreen hud,
    IClickInstructionSystem clickInstructions,
    ITryToExpandCitySystem tryToExpandCity,
    IExpansionsSystem expansionsSystem,
    IVisitServiceProvider visits,
    RemovalQuestions removalQuestions,
    ILocalizationService texts,
    IMessageService messages) : ICityEditorController
{
    ICityBuilder _builder = builders.None;
    ICityBuilder? _haltedBuilder;

    public event Action? OnStartEdit;
    public event Action? OnFinishEdit;

    public bool IsActive { get; private set; }

    public void Listen()
    {
        ListenAtHome<StartCityEditorNewBuilding>(message =>
        {
            CancelBuilders();
            builders.New.SetData(message.Data);
            Show(builders.New);
        });
        ListenAtHome<StartCityEditorMoveBuilding>(message =>
        {
            // A long press on the building that the player is already moving is no new request.
            if (message.Data is not null && message.Data == builders.Move.MapObject && _builder == builders.Move && IsActive) return;
            CancelBuilders();
            if (message.Data is { } building) builders.Move.SetData(building);
            Show(message.Data is null ? builders.None : builders.Move);
        });
        ListenAtHome<StartCityEditorRoadBuilding>(message =>
        {
            CancelBuilders();
            var building = message.Data is { } asked && asked.IsMovable() ? asked : null;
            if (building is not null) builders.Move.Park(building);
            _haltedBuilder = building is null ? builders.None : builders.Move;
            Show(builders.Roads);
        });

        builders.Move.BuildingLost += Cancel;
        var buttons = buildingHud.View;
        buttons.Back.Clicked += CloseWindow;
        buttons.Cancel.Clicked += Cancel;
        buttons.Save.Clicked += Save;
        buttons.Handle.Clicked += () => Tell("text_buildmode_drag");
        buttons.Turn.Clicked += buildingHud.Rotate;
        buttons.Store.Clicked += AskToStore;
        buttons.Sell.Clicked += AskToSell;
        buttons.Roads.Clicked += ShowRoads;
        buttons.Buildings.Clicked += ShowBuildings;
    }

    public void CloseWindow()
    {
        CancelBuilders();
        Hide();
    }

    /// <summary>
    /// Listens to a message that opens the construction mode. In another player's city, the player is only told that he cannot build there.
    /// </summary>
    void ListenAtHome<T>(Action<T> start) => messages.AddListener<T>(message =>
    {
        if (visits.IsVisiting) Tell("text_friend_visit_no_building");
        else start(message);
    });

    void Tell(string key) => messages.SendMessage(new ToastMessage(texts.Localize(key)));

    void Show(ICityBuilder builder)
    {
        tryToExpandCity.Disable();
        clickInstructions.Disable();
        OnStartEdit.CallEach();
        buildingHud.SetVisibility(true);
        hud.SetVisibility(false);
        IsActive = true;
        Take(builder);
        builder.StartPlacingBuilding(Save, Abort);
    }

    void Hide()
    {
        if (!IsActive) return;
        IsActive = false;
        tryToExpandCity.Enable();
        clickInstructions.Enable();
        OnFinishEdit.CallEach();
        buildingHud.SetVisibility(false);
        hud.SetVisibility(true);
    }

    void Take(ICityBuilder builder)
    {
        _builder.TargetChanged -= UpdateBuilderControls;
        _builder = builder;
        _builder.TargetChanged += UpdateBuilderControls;
        UpdateBuilderControls();
    }

    void UpdateBuilderControls() => buildingHud.SetBuilder(_builder, isRoadMode: _builder == builders.Roads);

    void CancelBuilders()
    {
        _builder.Cancel();
        _haltedBuilder?.Cancel();
        _haltedBuilder = null;
    }

    /// <summary>
    /// Called when the present builder has finished its work or was cancelled. The construction mode then closes, or the player may move
    /// another building.
    /// </summary>
    void GoOn()
    {
        if (!_builder.IsContinuous)
        {
            Hide();
            return;
        }

        Take(builders.None);
        _builder.StartPlacingBuilding(Save, Abort);
    }

    void Cancel()
    {
        CancelBuilders();
        GoOn();
    }

    void Save()
    {
        if (!_builder.CanFinishPlacing())
        {
            Tell("text_toaster_cant_build");
            return;
        }

        _builder.FinishPlacing();
        _haltedBuilder?.FinishPlacing();
        _haltedBuilder = null;
        GoOn();
    }

    void ShowRoads()
    {
        if (_builder == builders.Roads) return;
        _haltedBuilder = _builder;
        _haltedBuilder.Halt();
        Take(builders.Roads);
        _builder.StartPlacingBuilding(Save, Abort);
    }

    void ShowBuildings()
    {
        if (_haltedBuilder is not { } halted) return;
        _haltedBuilder = null;
        _builder.FinishPlacing();

        // If the halted builder finds no room any more, it gives up, and the present builder is cancelled. So the halted builder must become
        // the present one before it goes on.
        Take(halted);
        halted.Resume();
        UpdateBuilderControls();
    }

    void AskToStore()
    {
        if (builders.Move.MapObject is { } building) removalQuestions.AskToStore(building, () => Finish(builders.Move.Store));
    }

    void AskToSell()
    {
        if (builders.Move.MapObject is { } building) removalQuestions.AskToSell(building, () => Finish(builders.Move.Sell));
    }

    void Finish(Action removal)
    {
        removal();
        GoOn();
    }

    /// <summary>Called when there is no room for the building. The player is then offered more land, if there is any left to buy.</summary>
    void Abort()
    {
        if (expansionsSystem.TryGetRandomExpansionForBuying(out var tile))
        {
            var showMe = AttentionPopupButtonContent.ShowMe(texts, () => expansionsSystem.TryShowExpandWindow(tile));
            messages.SendMessage(new TwoButtonsAttentionPopupMessage(
                texts.Localize(GameConst.KEY_NOT_ENOUGH_TERRITORY), showMe, new(), "not_enough_territory"));
        }
        else messages.SendMessage(new OkPopupKeyMessage("text_no_land_left", "not_enough_territory"));

        Cancel();
    }
}

public static class CityEditorControllerRegister
{
    public static void AddCityEditorController(this ServicesSystem services)
    {
        var hud = services.Get<IOverlayController>().HUDParent.Add(services.New<BuildingHUDView>());
        var editor = services.New<CityEditorController>(services.New<BuildingHUDController>(hud));
        editor.Listen();
        services.Add<ICityEditorController>(editor);
        services.Get<ICloseWindowController>().Add(() =>
        {
            if (!editor.IsActive) return false;
            editor.CloseWindow();
            return true;
        });

        var locker = new CityEditorOfferPopupWindowLocker(editor);
        services.Get<IOfferPopupWindowLockerContainer>().Add(locker);
        services.Add<ICityEditorLocker>(locker);
    }
}
