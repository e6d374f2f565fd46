namespace Ostrevia.Game;

/// <summary>
/// Saves the citizens who are on their way to the terminal or to a school or wait there, and the coins in the collector cars. The inventory does
/// not contain them yet, so they are saved separately. At the next start of the game, the player receives all of them at once. When a citizen sets
/// out, this class does not ask for a save: if the game crashes, he is still at home in the last save.
/// </summary>
public sealed class OnTheWay(IPassengerWalkerSystem walkers, ITaxCollectorSystem taxes, IDropSystem drops, IDb db, InventoryStorageV1 storage)
    : ISaver, IShouldInitializeOnGameLoad
{
    static readonly PassengerType[] PassengerTypes = Enum.GetValues<PassengerType>();

    bool _haveArrived;

    public int GetPriority() => LoadOrder.Events;

    public Task<LoadingState> Load()
    {
        var arriving = from saved in storage.OnTheWay
                       where saved.Count > 0
                       select (Entity: db.GetEntitiesById(saved.ID), saved.Count) into item
                       where item.Entity is not null
                       select new InventoryItem(item.Entity, item.Count);
        drops.Receive(arriving, new OnlineGenerationContext());
        _haveArrived = true;
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Serialize()
    {
        if (!_haveArrived) return Task.CompletedTask;
        storage.OnTheWay =
        [
            .. PassengerTypes.Select(type => new InventoryItemData { ID = type.GetPassengerId(), Count = walkers.CountOnTheWay(type) }),
            new() { ID = GameConst.SOFT_ID, Count = taxes.Vehicles.Sum(car => car.Money) },
        ];
        return Task.CompletedTask;
    }
}

public static class OnTheWayRegistrator
{
    public static void AddOnTheWay(this ServicesSystem services)
    {
        var onTheWay = services.New<OnTheWay>();
        services.AddSaver(SaveStep.OnTheWay, onTheWay);
        services.AddToLoadSequence(onTheWay);
    }
}
