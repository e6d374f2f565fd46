namespace Ostrevia.Game;

/// <summary>
/// The contents of a <see cref="StateBuildingWindow"/>: what the building brings, how long it takes, and what the player can do. Parts that
/// nobody fills stay hidden.
/// </summary>
public sealed class StateBuildingWindowModel(ILocalizationService texts, IMessageService messages)
{
    public BuildingWindowRewardBlockModel RewardBlock { get; } = new(texts, messages);
    public BuildingWindowConstructionTimerBlockModel ConstructionTimerBlock { get; } = new();
    public ButtonBlockModel ButtonBlock { get; } = new(texts);
}

/// <summary>
/// A panel for windows that show a building beside other things. The building can be a construction site, a building that produces by itself,
/// or a building in the warehouse. At present no window uses this panel:
/// <see cref="BuildingInfoWindow"/> describes buildings instead.
/// </summary>
public sealed class StateBuildingWindow : Column
{
    public readonly BuildingWindowRewardBlockView RewardBlock = new();
    public readonly BuildingWindowConstructionTimerBlockView ConstructionTimerBlock = new();
    public readonly TextButton Button = Buttons.Blue();

    public StateBuildingWindow()
    {
        Spacing = 20;
        Stretch = true;
        Add(RewardBlock, ConstructionTimerBlock, Button);
    }
}

public sealed class StateBuildingWindowViewModel : ZCViewBinder<StateBuildingWindowModel, StateBuildingWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BuildingWindowRewardBlockViewModel().Setup(Model.RewardBlock, View.RewardBlock),
        new BuildingWindowConstructionTimerBlockViewModel().Setup(Model.ConstructionTimerBlock, View.ConstructionTimerBlock),
        new ButtonBlockViewModel().Setup(Model.ButtonBlock, View.Button),
    ];
}
