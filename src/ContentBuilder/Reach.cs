namespace Ostrevia.ContentBuilder;

/// <summary>
/// Works out for each thing the player level from which on a player can have or do it. A thing is out of reach when nothing within reach gives,
/// sells or lists it, when it needs an item that is out of reach, or when it waits for a condition that can never come true.
/// </summary>
public sealed class Reach
{
    public const int Never = int.MaxValue;

    /// <summary>
    /// Kinds of things that the game itself brings to every player, such as quests and live events. Nothing has to give, sell or list them.
    /// </summary>
    static readonly int[] OpenToAll =
    [
        FLIGHT_TAG_ID, QUEST_TAG_ID, CYCLE_QUEST_TAG_ID, FRIEND_QUEST_TAG_ID, COLLECTION_TAG_ID,
        PLAYER_LEVELS_TAG_ID, PLAYER_LOYALTY_LEVELS_TAG_ID, GUEST_TRANSPORT_TAG_ID, GAME_EVENT_TAG_ID,
        TARGET_ACTION_TAG_ID, BATTLEPASS_TAG_ID, ADS_OFFER_TAG_ID, TAG_BANK_PRODUCT, RANKING_FLIGHT_TAG_ID,
    ];

    /// <summary>
    /// Single things that no record gives, because the code knows their ids: the career, for example, and the orders of the first lessons.
    /// </summary>
    static readonly int[] Given =
    [
        ROADMAP_ID, TRAFFIC_VISIT_TRAIN_ID, TRAFFIC_VISIT_CAR_ID, GUEST_CLICK_ENTITY_ID,
        DEFAULT_ROADMAP_TITLE_ID, ADS_ENTITY_FOR_SHOP_ID, AVATAR_MALE, AVATAR_FEMALE, 828, 2441,
    ];

    readonly World _world;
    readonly Dictionary<Entity, int> _level = [];
    readonly ILookup<Entity, Entity> _ways;

    public Reach(World world)
    {
        _world = world;
        _ways = world.Entities.SelectMany(Ways).ToLookup(way => way.Thing, way => way.From);
        foreach (var entity in world.Entities) _level[entity] = Never;

        // The level of a thing depends on the levels of the things that give, sell or list it. So all levels are calculated again until none of
        // them changes any more. Levels only become lower, so the loop comes to an end.
        for (bool changed = true; changed;)
        {
            changed = false;
            foreach (var entity in world.Entities)
            {
                int level = Find(entity);
                if (level >= _level[entity]) continue;
                _level[entity] = level;
                changed = true;
            }
        }
    }

    public int this[Entity? entity] => entity is null ? Never : _level.GetValueOrDefault(entity, Never);

    /// <summary>Lists everything that gives, sells or lists a thing.</summary>
    public IEnumerable<Entity> WaysTo(Entity thing) => _ways[thing].Distinct();

    /// <summary>
    /// Finds the things that an entity gives, sells or lists. The shop page of missing items does not count, because nearly all
    /// things stand there, whether the player can get them in another way or not.
    /// </summary>
    IEnumerable<(Entity Thing, Entity From)> Ways(Entity from)
    {
        bool shortage = from.Id == ITEM_SHORTAGE_STORE_ID;
        IEnumerable<Entity?> things =
        [
            .. from.GetDropLines().Select(line => line.GameItem),
            .. from.Get<StorePage>()?.Items.Where(line => !shortage).Select(line => line.GoodsGameItem) ?? [],
            .. from.GetOrders(),
            .. from.Get<TruckIdleMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. from.GetTenders(),
            .. from.GetGroup().Where(member => from.Id == ROADMAP_ID || member.HasTag(GUEST_AIRCRAFT_TAG_ID) || member.HasBehaviour<Quest>()),
            .. from.Get<BattlePassPageMetaBeh>()?.Items.Select(item => item.GoodsGameItem) ?? [],
            .. from.Get<BattlePassAdTripleMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. from.Get<InfiniteBattlePassMetaBeh>()?.Items.Select(item => item.GoodsItem) ?? [],
            .. from.Get<RankingRewardMetaBeh>()?.Items.Select(item => item.Reward) ?? [],
            .. from.Get<RewardsChainTimeBehavior>()?.Items.Select(item => item.Reward) ?? [],
            .. from.Get<BankStorePageMetaBeh>()?.Items.Select(item => item.GoodsGameItem) ?? [],
            .. from.Get<EventDropMetaBeh>()?.Items.Select(item => item.DropEntity) ?? [],
            .. from.Get<QuestListMetaBeh>()?.Items.Select(item => item.Item) ?? [],
            .. from.Get<PlotMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. from.Get<QuestDaysMetaBeh>()?.Items.SelectMany(day => day.Quests).Select(item => item.Quest) ?? [],
            .. from.Get<EventCollectionMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. from.HasTag(MULTI_OFFER_TAG_ID) ? from.GetGroup() : [],
            .. OfferedPacks(from),
            .. FestivalSquare.All.Where(square => square.Id == from.Id).SelectMany(camp => camp.Buildings).Select(spot => _world[spot.EntityId]),
            from.Get<AdsCardMetaBeh>()?.GoodsGameItem,
            from.Get<EventCampMetaBeh>()?.CapmEntity,
            from.Get<Tender>()?.GameItem,
            from.HasBehaviour<CurrencyExchangeMetaBeh>() ? from.Get<BattlePassPageMetaBeh>()?.CurrencyItem : null,
            from.Get<MasteringMetaBeh>()?.CurrencyItem,
            from.GetUpgrade(),
        ];
        return things.OfType<Entity>().Select(thing => (thing, from));
    }

    static Entity?[] OfferedPacks(Entity offer) => offer.GetFirstCard() switch
    {
        OfferCardMetaBeh card => [card.GoodsGameItem],
        OfferPairCardMetaBeh card => [card.LeftGoodsGameItem, card.RightGoodsGameItem],
        OfferDoubleCardMetaBeh card => [card.TopGoodsGameItem, card.BottomGoodsGameItem],
        OfferTripleCardMetaBeh card => [card.FirstGoodsGameItem, card.SecondGoodsGameItem, card.ThirdGoodsGameItem],
        _ => [],
    };

    int Find(Entity entity)
    {
        if (_world.StartCity.ContainsKey(entity)) return World.OpensAt(entity);
        if (entity.HasTag(PLAYER_LEVELS_TAG_ID)) return entity.Sortnum + 1;
        var needs = entity.Get<RequirementItems>()?.Items.Select(item => this[item.GameItem]) ?? [];
        var conditions = entity.Get<AccessibilityConditions>()?.Conditions.Select(Allows) ?? [];
        return needs.Concat(conditions).Append(FindWay(entity)).Max();
    }

    int FindWay(Entity entity) =>
        _world.StartItems.ContainsKey(entity) || Given.Contains(entity.Id) || OpenToAll.Any(entity.HasTag) || IsPage(entity)
            ? 0
            : _ways[entity].Select(from => this[from]).DefaultIfEmpty(Never).Min();

    static bool IsPage(Entity entity) => entity.HasBehaviour<StorePage>() || entity.HasBehaviour<BankStorePageMetaBeh>();

    /// <summary>Says why an entity is out of reach, and names the record that causes it.</summary>
    public (string Reason, BehaviorsType Record) Explain(Entity entity, Func<Entity?, string> name)
    {
        if (entity.Get<AccessibilityConditions>()?.Conditions.Find(condition => Allows(condition) == Never) is { } condition)
        {
            var what = condition.Values.Select(value => condition.ConditionId is GameConditionType.PlayerLevel ? $"{value}" : name(_world[value]));
            return ($"waits for {condition.ConditionId} {string.Join(", ", what)}, which can never come true", BehaviorsType.AccessibilityConditions);
        }

        if (entity.Get<RequirementItems>()?.Items.Find(item => this[item.GameItem] == Never) is { } item)
            return ($"asks for {name(item.GameItem)}, which nothing gives", BehaviorsType.RequirementItems);
        string[] ways = [.. WaysTo(entity).Select(name)];
        return (ways.Length > 0
            ? $"only {string.Join(", ", ways)} could give it, which can never be had"
            : "nothing gives, sells or lists it", BehaviorsType.None);
    }

    /// <summary>Returns the player level from which on a condition can be met.</summary>
    public int Allows(BaseConditions.Condition condition) => condition.ConditionId switch
    {
        GameConditionType.PlayerLevel => condition.ValueIntFirst > _world.Tagged(PLAYER_LEVELS_TAG_ID).Count ? Never : condition.ValueIntFirst,
        GameConditionType.BuildingBuilt when condition.Operator is OperatorTypes.MoreOrEqual && _world[condition.ValueIntFirst] is { } first
            => World.Levels(first).Min(level => this[level]),
        GameConditionType.BuildingBuilt or GameConditionType.BuildingAvailable or GameConditionType.QuestComplete or GameConditionType.QuestActive
            => condition.Values.Select(id => this[_world[id]]).DefaultIfEmpty(Never).Min(),
        _ => 0,
    };
}
