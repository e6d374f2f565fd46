namespace Ostrevia.Game;

/// <summary>Brings vehicles onto their stands, and sells them. Prices are its callers' business; refunds are its own.</summary>
public interface ITransportSeller
{
    /// <summary>Calls back exactly one of the three: with the new vehicle, for want of a free stand, or because the fleet is full.</summary>
    bool Buy(Entity entity, Action<KeyObject, Transport>? purchaseCallback, Action? purchaseFailCallback, Action? maxTransportAmountCallback);

    bool TrySell(Transport transport, Action? callback = null);
    bool TrySellFromWarehouse(Entity entity, Action? callback = null);
}

/// <summary>Finds no stand and sells nothing.</summary>
public sealed class StandInTransportSeller : ITransportSeller
{
    public bool Buy(Entity entity, Action<KeyObject, Transport>? purchaseCallback, Action? purchaseFailCallback, Action? maxTransportAmountCallback)
    {
        purchaseFailCallback?.Invoke();
        return false;
    }

    public bool TrySell(Transport transport, Action? callback = null) => false;
    public bool TrySellFromWarehouse(Entity entity, Action? callback = null) => false;
}

public static class TransportSellerRegistrator
{
    public static void AddTransportSeller(this ServicesSystem services) => services.Add<ITransportSeller, StandInTransportSeller>();
}
