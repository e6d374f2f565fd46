namespace Ostrevia.Playing;

// Shortcuts to the trips of trucks.
public sealed partial class PlayedGame
{
    /// <summary>The tender that brings these goods.</summary>
    public TruckTender Tender(Thing goods) => Get<ITruckTenderService>().Tenders.Single(tender => tender.RewardEntity.Id == goods.Id);

    /// <summary>Sends a truck for goods, free of charge and unchecked.</summary>
    public void StartTender(Transport truck, Thing goods) => Do(() => Get<ITruckTenderService>().StartContract(truck, Tender(goods)));
}
