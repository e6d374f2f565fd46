using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

public static class ContractExtensions
{
    public static bool IsRunning([NotNullWhen(true)] this IContract? contract) => contract?.State.Value is ContractState.InProgress;

    public static bool IsCompleted([NotNullWhen(true)] this IContract? contract) => contract?.State.Value is ContractState.Completed;

    public static bool IsFrozen([NotNullWhen(true)] this IContract? contract) => contract is IFrozenContract { Frozen: true };

    /// <summary>
    /// Rolls what the contract pays. The reward can be smaller if the city has too little room for it. A contract without a reward pays
    /// nothing.
    /// </summary>
    public static List<DropItem> GetContractRolledDropItems(this IContract contract) => contract.GetContractComponent<IRewardComponent>()?.GetDrop() ?? [];

    /// <summary>Rolls what the contract of a building pays, even if the city has no room for it.</summary>
    public static List<DropItem> GetContractRolledDropItemsWithoutLimitConstrain(this IContract contract) =>
        contract.GetContractComponent<IRewardComponent>()?.GetDropWithoutLimitConstrain() ?? [];

    /// <summary>Returns the price of finishing the contract now. The price falls with the remaining time, and is rounded up.</summary>
    public static int GetAccelerationCost(this ITimeContract contract, int fullPrice) =>
        contract.DurationSeconds <= 0 ? 0 : (int)Math.Ceiling((decimal)fullPrice * contract.TimeLeft.Value / contract.DurationSeconds);

    /// <summary>
    /// Returns how many seconds are left until the end. The number is negative when the end has passed, and does not change while the contract
    /// is frozen.
    /// </summary>
    public static long GetDeltaTime(this ITimeContract contract, ITimeService timeService) =>
        contract.IsFrozen() ? contract.TimeLeft.Value : contract.FinishUtcUnixTime - timeService.NowUtcUnixTime;

    /// <summary>Returns how much of the time has passed, from 0 to 1.</summary>
    public static float GetProgress(this ITimeContract contract) => Shares.Ratio(contract.DurationSeconds - contract.TimeLeft.Value, contract.DurationSeconds);

    /// <summary>Freezes or unfreezes a contract. Nothing happens when the contract is already in that state.</summary>
    public static void SetFrozen(this IContractService contractService, IContract? contract, bool frozen)
    {
        if (contract is not IFrozenContract freezable || freezable.Frozen == frozen) return;
        if (frozen) contractService.FreezeContract(freezable);
        else contractService.UnfreezeContract(freezable);
    }

    /// <summary>Pays a reward. If the building or vehicle is on the map, the icons of the reward fly up from it.</summary>
    public static void DropFrom(this IDropSystem dropSystem, KeyObject source, List<DropItem> drop, IFlowContext context)
    {
        if (source.MapObject is { Transform.Exists: true } mapObject) dropSystem.DropGenerationContract(drop, mapObject.GetVisualCenter(), context);
        else dropSystem.Receive(drop.ConvertToListItem(), context);
    }
}
