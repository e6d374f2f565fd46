namespace Ostrevia.Game;

/// <summary>What a state of a building fills: what the building brings, how long it takes, and what can be done. The rest stays hidden.</summary>
public sealed class StateBuildingWindowModel(ILocalizationService texts, IMessageService messages)
{
    public BuildingWindowRewardBlockModel RewardBlock { get; } = new(texts, messages);
    public BuildingWindowConstructionTimerBlockModel ConstructionTimerBlock { get; } = new();
    public ButtonBlockModel ButtonBlock { get; } = new(texts);
}

/// <summary>
/// A panel for a window that shows a building beside other things: a site, a building that produces by itself, or one in the warehouse.
/// No window holds one: a building has the window that all buildings share.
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
