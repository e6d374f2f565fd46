namespace Ostrevia.Game;

/// <summary>
/// A panel for a building in the warehouse: what it will produce, how long it takes to build, and a button to place it. Whoever holds
/// one binds its blocks. None does: such a building has the window that all buildings share.
/// </summary>
public sealed class WarehouseStateBuildingWindow : Column
{
    public readonly BuildingWindowRewardBlockView RewardBlock = new();
    public readonly BuildingWindowConstructionTimerBlockView ConstructionTimerBlock = new();
    public readonly TextButton BuildButton = Buttons.Orange("btn_lc_build");

    public WarehouseStateBuildingWindow()
    {
        Spacing = 20;
        Stretch = true;
        Add(RewardBlock, ConstructionTimerBlock, BuildButton);
    }
}
