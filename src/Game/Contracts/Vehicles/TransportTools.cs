namespace Ostrevia.Game;

/// <summary>
/// Calculates the time and the fuel that a trip takes with a certain vehicle. Without a vehicle, the results are those of the game data.
/// </summary>
public static class TransportTools
{
    public static int GetContractDuration(Transport? transport, int baseDuration) => Reduce(baseDuration, transport, TransportCharacteristic.Speed);

    /// <summary>Returns the items that the player needs for a flight or a trip.</summary>
    public static List<IInventoryItem> GetRequirementItems(Transport? transport, Entity? requirementProvider) =>
        GetRequirementItems(transport, (requirementProvider?.Get<RequirementItems>()?.Items).ConvertToListItem());

    public static List<IInventoryItem> GetRequirementItems(Transport? transport, IEnumerable<IInventoryItem> baseRequirements) =>
    [
        .. baseRequirements.Select(item =>
            IsFuel(item.Entity) ? new InventoryItem(item.Entity, Reduce(item.Count, transport, TransportCharacteristic.Fuel)) : item),
    ];

    static bool IsFuel(Entity item) => item.HasTag(GameConst.FUEL_A_TAG_ID) || item.HasTag(GameConst.FUEL_T_TAG_ID);

    static int Reduce(int amount, Transport? transport, TransportCharacteristic characteristic)
    {
        float share = Math.Min(transport?.TransportUpgrades.GetTransportCharacteristicValue(characteristic) ?? 0, 1);
        return amount - (int)MathF.Floor(amount * share);
    }
}
