/*
 * Checks that the player's way through the game has the right size and order, and that a quest can
 * be done when it appears. Check begins with the levels, ranks, land and collections, then counts
 * the quests of each kind, and last takes the entities that carry a Quest one by one. CheckQuest
 * judges a quest as a whole and hands its tasks to CheckTask, which compares the level at which
 * the quest opens with the level from Reach at which its thing comes.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>Checks levels, ranks, land, quests and collections.</summary>
public sealed class ProgressRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    static readonly QuestType[] NotCounted = [QuestType.None, QuestType.FriendTrafficCarClick, QuestType.FriendTrainClick];
    /// <summary>
    /// Tasks of these kinds must name a group that has members; a single thing is refused.
    /// </summary>
    static readonly QuestType[] AboutGroups =
    [
        QuestType.CountOfAircraft, QuestType.CountOfTruck, QuestType.BuildingContractClicked, QuestType.BuffUse, QuestType.AcceptGuestPlane,
    ];

    /// <summary>
    /// CheckTask skips the comparison of levels for these ids, since they stand for no certain
    /// thing.
    /// </summary>
    static readonly int[] AnyOfAKind =
    [
        ANY_ID, ANY_ORDER_ID, ANY_FLIGHT_ID, ANY_GIFT_ID, ANY_LEVEL_ID, ANY_TRUCK_ID, ANY_AIRCRAFT_ID,
    ];

    /// <summary>
    /// The kinds of tasks that cannot ask for a certain thing, such as one certain gift. Each kind comes with the ids that stand for "any
    /// thing". Its tasks must name one of these ids.
    /// </summary>
    static readonly Dictionary<QuestType, int[]> Wildcards = new()
    {
        [QuestType.FriendTransportClick] = [ANY_ID],
        [QuestType.SendGift] = [ANY_GIFT_ID],
        [QuestType.LevelUp] = [ANY_LEVEL_ID],
        [QuestType.UpgradeTransport] = [ANY_TRUCK_ID, ANY_AIRCRAFT_ID],
    };

    public override void Check()
    {
        CheckLevels();
        CheckRanks();
        CheckLand();
        CheckCollections();
        CheckCount(World.Tagged(QUEST_TAG_ID), 60, 100, "player's quests");
        CheckCount(World.Tagged(CYCLE_QUEST_TAG_ID), 6, 10, "quests that come again");
        CheckCount(World.Tagged(FRIEND_QUEST_TAG_ID), 3, 100, "friends' quests");
        foreach (var entity in World.Entities)
            if (entity.Get<Quest>() is { } quest) CheckQuest(entity, quest);
    }

    /// <summary>
    /// Both bounds are allowed. An empty list passes, so content without any of these things is
    /// accepted. The report is placed at the last entity, as the count belongs to no single one.
    /// </summary>
    void CheckCount(List<Entity> entities, int least, int most, string what)
    {
        if (entities.Count > 0) Require(entities.Count >= least && entities.Count <= most, entities[^1],
            $"there are {entities.Count} {what}; {least} to {most} are wanted");
    }

    void CheckLevels()
    {
        var levels = World.Tagged(PLAYER_LEVELS_TAG_ID).OrderBy(level => level.Sortnum).ToList();
        CheckCount(levels, 30, 50, "player levels");
        CheckRising(levels);
        foreach (var level in levels)
        {
            var reward = level.Get<Drop>()?.Items ?? [];
            Require(reward.Exists(line => line.GameItem.Id == EXPERIENCE_ID) is false, level, "a level must not give experience", BehaviorsType.Drop);
            Require(!reward.HasRandomDrop(), level, "a level gives all that it lists: no chances", BehaviorsType.Drop);
        }

        var loyalty = World.Tagged(PLAYER_LOYALTY_LEVELS_TAG_ID).OrderBy(level => level.Sortnum).ToList();
        CheckCount(loyalty, 5, 10, "loyalty levels");
        CheckRising(loyalty);
        // Without a Drop of count 1 the level fails. With one gift its chance does not matter;
        // with two or more, a single certain gift is enough to refuse it.
        foreach (var level in loyalty)
            Require(level.Get<Drop>() is { Count: 1, Items: var gifts } && (gifts.Count == 1 || !gifts.Exists(gift => gift.IsCertain)), level,
                "a friend's gift holds one thing: it needs a \"count\" of 1, and a chance for each thing", BehaviorsType.Drop);
        if (loyalty.Count > 0) Require(Count(loyalty[0]) == 0, loyalty[0], "the first loyalty level is reached with 0 points", BehaviorsType.RequirementItems);
    }

    /// <summary>
    /// Expects the list sorted by Sortnum. Numbers 1, 2, 2 fail at the third, where 3 is due.
    /// Requirements must rise strictly, so 0, 10, 10 fails too.
    /// </summary>
    void CheckRising(List<Entity> levels)
    {
        foreach (var (index, level) in levels.Index())
            Require(level.Sortnum == index + 1, level, $"levels count from 1 without a gap, but this one is number {level.Sortnum}");
        foreach (var (before, level) in levels.Zip(levels.Skip(1)))
            Require(Count(level) > Count(before), level, $"asks for no more than {Key(before)}", BehaviorsType.RequirementItems);
    }

    /// <summary>
    /// Reads the first requirement only. A level without one counts as 0, which suits the first
    /// loyalty level but makes a later level fail in CheckRising.
    /// </summary>
    static int Count(Entity level) => level.Get<RequirementItems>()?.Items is [{ Count: var count }, ..] ? count : 0;

    void CheckRanks()
    {
        if (World[ROADMAP_ID] is not { } career) return;
        var ranks = career.GetGroup().ToList();
        Require(ranks.Count == 10, career, $"has {ranks.Count} ranks; the game has badges for 10", BehaviorsType.ItemsGroup);
        foreach (var rank in ranks)
        {
            int titles = rank.Get<Drop>()?.Items.Count(line => line.GameItem.HasTag(TITLE_TAG_ID)) ?? 0;
            Require(titles == 1, rank, $"a rank gives exactly one title, but this one gives {titles}", BehaviorsType.Drop);
            int tasks = rank.GetGroup().Count(task => task.Get<Quest>() is not null);
            Require(tasks is >= 3 and <= 5, rank, $"a rank has 3 to 5 tasks, but this one has {tasks}", BehaviorsType.ItemsGroup);
        }
    }

    void CheckLand()
    {
        // The price of one certificate in banknotes, or 0 if no shop line is found. With 0 no step
        // of land can pass, because a line of banknotes must be above 0 and also equal to the
        // worth.
        int certificate = World.Db.GetStorePageItem(LAND_CERTIFICATE_ID)?.Count ?? 0;
        foreach (var step in World.Tagged(EXPANSION_TAG_ID))
        {
            var price = step.Get<GroupedRequirementItemsMetaBeh>()?.Items ?? [];
            // The ids are sorted before they are compared, so the order of lines in the content is
            // free. The constants must therefore stand in rising order here.
            Require(price.TrueForAll(line => line.Count > 0) && price.Select(line => line.GameItem.Id).Order().SequenceEqual([HARD_ID, LAND_CERTIFICATE_ID]),
                step, "land costs certificates or banknotes: one line for each", BehaviorsType.GroupedRequirementItems);
            // If a certificate costs 20 and the land asks for 3, the line of banknotes must say
            // 60.
            int worth = certificate * price.Where(line => line.GameItem.Id == LAND_CERTIFICATE_ID).Sum(line => line.Count);
            Require(price.Exists(line => line.GameItem.Id == HARD_ID && line.Count == worth), step,
                $"its certificates are sold for {worth} banknotes; the land must cost as many", BehaviorsType.GroupedRequirementItems);
        }
    }

    void CheckCollections()
    {
        var collections = World.Tagged(COLLECTION_TAG_ID);
        CheckCount(collections, 10, 15, "collections");
        // The tab for all collections is left out, or a collection listed there too would count as
        // standing on two tabs.
        var tabs = World.Tagged(COLLECTION_TAB_TAG_ID).Where(tab => tab.Id != COLLECTION_TAB_ALL_ID).ToList();
        foreach (var tab in tabs) Require(tab.GetGroup().Any(), tab, "shows no collection", BehaviorsType.ItemsGroup);
        foreach (var collection in collections.Concat(World.Tagged(EVENT_COLLECTION_TAG_ID)))
        {
            var items = collection.Get<RequirementItems>()?.Items.ConvertAll(item => item.GameItem) ?? [];
            Require(items.Count == 5 && items.Distinct().Count() == 5, collection,
                "a collection asks for exactly five different things", BehaviorsType.RequirementItems);
            int shown = tabs.Count(tab => tab.GetGroup().Contains(collection));
            // Event collections pass through the same loop, but only those with COLLECTION_TAG_ID
            // need exactly one tab.
            Require(shown == 1 || !collection.HasTag(COLLECTION_TAG_ID), collection, $"stands on {shown} tabs of the collections window; it needs one");
        }
    }

    void CheckQuest(Entity entity, Quest quest)
    {
        bool listed = entity.HasTag(QUEST_TAG_ID) || entity.HasTag(CYCLE_QUEST_TAG_ID);
        Require(entity.Sortnum < 10000, entity, "its \"sort\" must stay below 10000");
        // Two tasks about the same thing fail, even with different counts.
        Require(quest.Items.Count > 0 && quest.Items.DistinctBy(item => item.GameItem).Count() == quest.Items.Count, entity,
            "needs tasks, each about another thing", BehaviorsType.Quest);
        Require(!NotCounted.Contains(quest.QuestType), entity, $"the game never counts {quest.QuestType}", BehaviorsType.Quest);
        if (listed) Require(quest.CharacterId is not CharacterId.None, entity, "nobody presents this quest, so it would not be shown", BehaviorsType.Quest);
        if (entity.HasTag(FRIEND_QUEST_TAG_ID))
            Require(quest.CharacterId is CharacterId.None, entity, "a friends' quest is presented by no character", BehaviorsType.Quest);
        foreach (var task in quest.Items) CheckTask(entity, quest.QuestType, task);
    }

    void CheckTask(Entity quest, QuestType type, CountedItem task)
    {
        var item = task.GameItem;
        Require(task.Count > 0, quest, $"asks for 0 of {Key(item)}", BehaviorsType.Quest);
        if (AboutGroups.Contains(type))
            Require(item.GetGroup().Any(), quest, $"{type} needs a group such as all-aircraft, not {Key(item)}", BehaviorsType.Quest);
        if (Wildcards.TryGetValue(type, out int[]? any))
            Require(any.Contains(item.Id), quest, $"{type} needs {Keys(any.Select(id => World[id]))}, not {Key(item)}", BehaviorsType.Quest);
        if (type is QuestType.StartFlight) Require(item.HasTag(FLIGHT_TAG_ID), quest, $"{Key(item)} is no flight", BehaviorsType.Quest);
        Require(type is not QuestType.Collect || !item.HasTag(PASSENGERS_TAG_ID), quest,
            "a full terminal lets nobody in, so this may wait for hours; CollectWithStorage counts those who are there", BehaviorsType.Quest);
        // Require returns its condition, so the limit is looked up only for a real building.
        // CheckBuildLimit relies on this when it reads Building without a null check.
        if (type is QuestType.Build && Require(item.IsBuilding(), quest, $"{Key(item)} is no building", BehaviorsType.Quest)) CheckBuildLimit(quest, task);

        // A quest must be possible at the player level at which it appears. Tasks of the career have no such level, and the player may get them
        // long before he can do them.
        int opens = World.OpensAt(quest);
        if (opens == 0 || AnyOfAKind.Contains(item.Id)) return;
        // A group that cannot be reached itself counts from its earliest member: members at 3 and
        // 7 give 3. If the item can be reached, its members are ignored. Appending the item's own
        // level keeps Min from failing on an empty sequence, and Reach.Never loses against any
        // level that can be reached.
        int level = item.GetGroup().Where(_ => Reach[item] == Reach.Never).Select(thing => Reach[thing]).Append(Reach[item]).Min();
        Require(level <= opens, quest,
            $"opens at level {opens}, but {Key(item)} comes {(level == Reach.Never ? "never" : $"at level {level}")}", BehaviorsType.Quest);
    }

    void CheckBuildLimit(Entity quest, CountedItem task)
    {
        // A MaxCount of 0 means no limit; with 3, a task for 3 passes and one for 4 fails.
        int most = task.GameItem.Get<Building>()!.MaxCount;
        Require(most == 0 || task.Count <= most, quest, $"asks for {task.Count} of {Key(task.GameItem)}, but only {most} may stand", BehaviorsType.Quest);
    }
}
