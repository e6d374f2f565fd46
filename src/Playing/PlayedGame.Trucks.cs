namespace Ostrevia.Playing;

// Sends the trucks of a played game on trips.
public sealed partial class PlayedGame
{
    /// <summary>Finds the trip that brings these goods.</summary>
    public TruckTender Tender(Thing goods) => Get<ITruckTenderService>().Tenders.Single(tender => tender.RewardEntity.Id == goods.Id);

    /// <summary>Sends a truck for goods, free of charge and without any checks.</summary>
    public void StartTender(Transport truck, Thing goods) => Do(() => Get<ITruckTenderService>().StartContract(truck, Tender(goods)));
}
