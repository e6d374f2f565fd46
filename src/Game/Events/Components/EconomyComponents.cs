namespace Ostrevia.Game;

// The components in this file add something to the economy while an event runs, or take something away at its end.

/// <summary>Adds the event's items to what other things pay, such as flights, trips, orders and guests.</summary>
public sealed class EventDropComponent(GameEvent gameEvent, EventDropMetaBeh record, IDropProviderService drops, IDropRollService rolls, IBuffSystem buffs)
    : RegisteredEventComponent(gameEvent)
{
    ProviderKey Key => ProviderKey.FromEntity(Entity);
    Entity? Token => Entity.Get<BattlePassPageMetaBeh>()?.CurrencyItem;

    public override void Start()
    {
        foreach (var item in record.Items)
        {
            if (item.DropEntity.Get<Drop>() is not { } drop) continue;
            var provider = new BuffedDropProvider(new EventDropProvider(Key, drop, rolls), buffs);
            foreach (var source in SourcesOf(item.SourceEntity)) drops.AddDropProvider(source, provider);
        }

        if (Token is { } token) drops.AddToken(token);
    }

    public override void Finish()
    {
        drops.RemoveDropProviderFromAllSources(Key);
        if (Token is { } token) drops.RemoveToken(token);
    }

    static IEnumerable<Entity> SourcesOf(Entity source) =>
        source.HasTag(GameConst.EVENT_ITEM_GROUP_TAG_ID) ? source.GetGroup() : [source];
}

public sealed class EventCollectionComponent(GameEvent gameEvent, ICollectionsService collections, IInventoryEventsDispatcher inventory, EventInvocator hub)
    : RegisteredEventComponent(gameEvent)
{
    EventCollection? _collection;

    public override void Start()
    {
        collections.AddEventCollection(Entity);
        _collection = collections.GetEventCollection(Entity);
        if (_collection is null) return;

        // The two listeners of the collection need not be removed, because the collection disappears with the event.
        _collection.CollectionClaimed += () => hub.RaiseCollectionClaimed(GameEvent);
        _collection.CollectionChanged += (_, _) => AnnounceWhenReady();
        inventory.OnItemChanged += OnItemChanged;
        AnnounceWhenReady();
    }

    public override void Finish()
    {
        inventory.OnItemChanged -= OnItemChanged;

        // All complete collections are paid now, since the event's items are taken from the player next.
        if (_collection is not null) collections.ClaimAll(_collection);
        collections.RemoveEventCollection(Entity);
    }

    void OnItemChanged(Entity item, int difference, IFlowContext context) => AnnounceWhenReady();

    void AnnounceWhenReady()
    {
        if (_collection?.ActiveCollection?.NeedToNotify() is true) hub.RaiseCollectionReadyToClaim(GameEvent);
    }
}

/// <summary>Adds the goods of the event to pages of the shop.</summary>
public sealed class StorePageModifierComponent(GameEvent gameEvent, StorePageModifierMetaBeh record, IShopService shopService)
    : RegisteredEventComponent(gameEvent), IShopProvider
{
    public override void Start() => shopService.AddShopProvider(this);

    public override void Finish() => shopService.RemoveShopProvider(this);

    public void UpdateShops(List<Shop> shops)
    {
        foreach (var page in shops.SelectMany(shop => shop.Pages))
            foreach (var extra in record.Items.Where(extra => extra.StorePage.Id == page.Entity.Id))
                page.Items.AddRange(extra.OfferPage.Get<StorePage>()?.Items ?? []);
    }
}

/// <summary>Offers the trips of the event to trucks.</summary>
public sealed class TenderListComponent(GameEvent gameEvent, ITruckTenderService tenders) : RegisteredEventComponent(gameEvent)
{
    public override void Start() => tenders.AddTenderProvider(Entity);

    public override void Finish() => tenders.RemoveTenderProvider(Entity);
}

/// <summary>Takes the remaining items of the event from the player, so that its next run begins without any.</summary>
public sealed class ItemWriteOffListComponent(GameEvent gameEvent, ItemWriteOffListMetaBeh record, IInventoryService inventory)
    : EventComponent(gameEvent), IFinishComponent
{
    public int FinishPriorityIndex => AfterPrizes;

    public void Finish()
    {
        var context = new EventWriteOffContext();
        foreach (var item in record.Items) inventory.TryTakeItem(item.GameItem, inventory.GetItemCount(item.GameItem), context);
    }
}
