namespace Ostrevia.Game;

/// <summary>A destination and its present order. Changes of the order are written directly into the profile.</summary>
public sealed class FlightInfo(Entity flightEntity, FlightsStorageV1.FlightSaveData flightSaveData)
{
    public Entity FlightEntity => flightEntity;
    public FlightsStorageV1.FlightSaveData FlightSaveData => flightSaveData;

    /// <summary>The present order. Null while none of the orders is open to the player.</summary>
    public FlightOrderInfo? CurrentOrder { get; private set; }

    /// <summary>All orders of the destination.</summary>
    public List<Entity> Orders { get; } = [.. flightEntity.GetOrders()];

    /// <summary>
    /// The ids of the orders that the player has completed. When he has completed all that are open to him, the list is emptied, and the orders
    /// come again.
    /// </summary>
    public List<int> CompletedOrders => flightSaveData.CompletedOrders;

    public bool IsComplete() => CurrentOrder?.IsComplete() ?? false;

    /// <summary>Sets the present order. If the order is the saved one, it keeps its progress, unless "forced" is true.</summary>
    public void SetNewOrder(Entity order, bool forced)
    {
        if (forced || flightSaveData.CurrentOrder?.EntityId != order.Id) flightSaveData.CurrentOrder = new() { EntityId = order.Id };
        CurrentOrder = new(order, flightSaveData.CurrentOrder);
    }

    public void ClearOrder()
    {
        flightSaveData.CurrentOrder = null;
        CurrentOrder = null;
    }
}

/// <summary>An order: what the flights to a destination must bring altogether.</summary>
public sealed class FlightOrderInfo
{
    public FlightOrderInfo(Entity order, OrderSaveData saved)
    {
        OrderEntity = order;
        var required = order.Get<RequirementItems>()?.Items ?? [];
        Progress = [.. required.Select(RowOf).OrderBy(row => row.ResourceEntity.Sortnum)];

        FlightOrderProgressInfo RowOf(CountedItem item)
        {
            var progress = saved.Progress.Find(progress => progress.EntityId == item.GameItem.Id);
            if (progress is null) saved.Progress.Add(progress = new() { EntityId = item.GameItem.Id });
            return new(item.GameItem, item.Count, progress);
        }
    }

    public Entity OrderEntity { get; }
    public List<FlightOrderProgressInfo> Progress { get; }

    public bool IsComplete() => Progress.TrueForAll(row => row.Missing == 0);
}

/// <summary>One line of an order: a resource, and how much of it the order needs.</summary>
public sealed class FlightOrderProgressInfo(Entity resourceEntity, int maxCount, ProgressSaveData progressData)
{
    public Entity ResourceEntity => resourceEntity;
    public int MaxCount => maxCount;

    /// <summary>How much of the resource was brought. The number may exceed <see cref="MaxCount"/>.</summary>
    public int CurrentCount
    {
        get => progressData.Count;
        set => progressData.Count = value;
    }

    /// <summary>How much of the resource is still missing.</summary>
    public int Missing => Math.Max(MaxCount - CurrentCount, 0);
}

/// <summary>How much of one resource a flight has on board.</summary>
public sealed record ResourceInfo(Entity ResourceEntity, int Count);
