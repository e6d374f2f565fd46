/*
 * Registers the objects through which windows and events announce what indicators react to; the
 * one EventInvocator is registered under its own type and as IGameEventAcknowledged.
 */
namespace Ostrevia.Game;

public static partial class IndicatorsInstaller
{
    public static void AddIndicatorSources(this ServicesSystem services)
    {
        services.Add<IOfferInvocator>(new OfferInvocator());
        services.Add<IFriendsInvocator>(new FriendsInvocator());
        services.Add<IWarehouseInvocator>(new WarehouseInvocator());
        services.Add<IBankInvocator>(new BankInvocator());
        services.Add<ICollectionInvocator>(new CollectionInvocator());
        services.Add<IGameEventAcknowledged>(services.Add(new EventInvocator()));
    }
}
