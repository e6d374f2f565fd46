namespace Ostrevia.Game;

/// <summary>
/// The base for the windows of buildings that turn one thing into another. It shows the building, and counters for what the building needs.
/// </summary>
public abstract class WorkshopWindowModel : WindowModel, ISubscribing
{
    readonly KeyObject _building;
    readonly IMapObjectSystem _map;
    readonly IOverlayController _overlay;

    protected WorkshopWindowModel(KeyObject building, IMapObjectSystem map, ILocalizationService texts, IOverlayController overlay)
    {
        _building = building;
        _map = map;
        _overlay = overlay;
        Building = new(texts);
        Building.Show(building.Entity);
    }

    public override bool HideHUDElements => true;
    public BuildingDescriptionModel Building { get; }
    public List<CurrencyPanelModel> Counters { get; } = [];

    /// <summary>Hides the main screen with its counters, since the window has counters of its own.</summary>
    public virtual void Subscribe()
    {
        _overlay.HUDParent.HideFor(this);
        _map.OnRemoveKeyObject += CloseWithBuilding;
    }

    public virtual void Unsubscribe()
    {
        _overlay.HUDParent.ShowFor(this);
        _map.OnRemoveKeyObject -= CloseWithBuilding;
    }

    /// <summary>
    /// Closes the window when its building is removed. A festival takes its factories away when it ends, and the player would lose whatever he
    /// puts into a factory after that.
    /// </summary>
    void CloseWithBuilding(KeyObject removed)
    {
        if (removed == _building) CloseWindow();
    }
}

/// <summary>
/// Shows the building on the left and its work on the right. The counters stand outside the frame, in the upper right corner of the screen.
/// </summary>
public abstract class WorkshopWindow : WindowView
{
    public readonly BuildingDescriptionView Building = new(isStacked: true) { Width = 380 };
    public readonly CounterStrip Counters = new(isOverCity: true) { At = Corner.TopRight, Position = new(-40, -24) };

    protected WorkshopWindow() : base(Frames.PaperPanel(width: 1520))
    {
        Body.Add(new Row(Building, Work) { Spacing = 32, Stretch = true });
        Add(Counters);
    }

    protected Column Work { get; } = new() { Grow = 1, Spacing = 12, Stretch = true };

    public IZCBinder[] BindersOf(WorkshopWindowModel model) =>
    [
        new StringBinder(model.Building.BuildingName, Title),
        new BuildingDescriptionViewModel().Setup(model.Building, Building),
        Counters.BinderOf(model.Counters),
    ];
}

public static class WorkshopWindowsRegister
{
    public static void AddWorkshopWindows(this ServicesSystem services)
    {
        services.Add(services.New<RecyclingServices>());
        services.AddWindow<ProductionBuildingWindowMessage, ProductionBuildingWindow, ProductionBuildingWindowModel, ProductionBuildingWindowViewModel>();
        services.AddWindow<PlantRecyclingInfoWindowMessage, RecyclingPlantWindow, RecyclingPlantWindowModel, RecyclingPlantWindowViewModel>();
        services.AddWindow<
            ToyFactoryRecyclingInfoWindowMessage, RecyclingToysFactoryWindow, RecyclingToysFactoryWindowModel, RecyclingToysFactoryWindowViewModel>();
    }
}
