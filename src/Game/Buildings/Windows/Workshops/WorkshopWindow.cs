namespace Ostrevia.Game;

/// <summary>What the windows of buildings that turn one thing into another have in common: the building, and counters for what it takes.</summary>
public abstract class WorkshopWindowModel : WindowModel, ISubscribing
{
    readonly IOverlayController _overlay;

    protected WorkshopWindowModel(Entity building, ILocalizationService texts, IOverlayController overlay)
    {
        _overlay = overlay;
        Building = new(texts);
        Building.Show(building);
    }

    public override bool HideHUDElements => true;
    public BuildingDescriptionModel Building { get; }
    public List<CurrencyPanelModel> Counters { get; } = [];

    /// <summary>The counters take the place of those of the main screen.</summary>
    public virtual void Subscribe() => _overlay.HUDParent.HideFor(this);

    public virtual void Unsubscribe() => _overlay.HUDParent.ShowFor(this);
}

/// <summary>The building stands at the left and its work at the right; the counters lie above the city.</summary>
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
        services.AddWindow<ProductionBuildingWindowMessage, ProductionBuildingWindow, ProductionBuildingWindowModel, ProductionBuildingWindowViewModel>();
        services.AddWindow<PlantRecyclingInfoWindowMessage, RecyclingPlantWindow, RecyclingPlantWindowModel, RecyclingPlantWindowViewModel>();
        services.AddWindow<
            ToyFactoryRecyclingInfoWindowMessage, RecyclingToysFactoryWindow, RecyclingToysFactoryWindowModel, RecyclingToysFactoryWindowViewModel>();
    }
}
