namespace Ostrevia.ContentBuilder;

/// <summary>
/// Checks the tasks of quests, of the career and of events. No task may ask for a level that does not exist, or for more vehicles or upgrades
/// than the player's level allows.
/// </summary>
public sealed class TaskRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    public override void Check()
    {
        foreach (var quest in World.Tagged(QUEST_TAG_ID).Concat(World.Tagged(CYCLE_QUEST_TAG_ID))) CheckInTurn([quest], World.OpensAt(quest));

        int level = 1;
        foreach (var rank in World[ROADMAP_ID].GetGroup()) level = CheckInTurn(rank.GetGroup(), level);

        foreach (var live in World.Tagged(GAME_EVENT_TAG_ID))
        {
            level = World.OpensAt(live);
            CheckInTurn(live.Get<QuestListMetaBeh>()?.Items.Select(item => item.Item) ?? [], level);
            foreach (var step in live.Get<PlotMetaBeh>()?.Items ?? []) level = CheckInTurn([step.GameItem], level);
            foreach (var day in live.Get<QuestDaysMetaBeh>()?.Items ?? []) level = CheckInTurn(day.Quests.Select(item => item.Quest), level);
        }
    }

    /// <summary>
    /// Checks tasks that the player gets together, and returns the level that he has reached when all are done. If one of them asks for a
    /// level, the others can wait until he has reached it.
    /// </summary>
    int CheckInTurn(IEnumerable<Entity> quests, int level)
    {
        var tasks = quests.SelectMany(quest => (quest.Get<Quest>()?.Items ?? []).Select(task => (quest, quest.Get<Quest>()!.QuestType, task))).ToList();
        foreach (var (quest, type, task) in tasks.Where(each => each.QuestType is QuestType.LevelUp))
        {
            level = Math.Max(level, task.Count);
            CheckCount(quest, type, task, World.Tagged(PLAYER_LEVELS_TAG_ID).Count);
        }

        foreach (var (quest, type, task) in tasks) CheckTask(quest, type, task, level);
        return level;
    }

    void CheckTask(Entity quest, QuestType type, CountedItem task, int level)
    {
        Require(type is not QuestType.BuyPlane, quest, "whoever has this vehicle may have no room for another: count those that he owns", BehaviorsType.Quest);
        var kind = type is QuestType.CountOfTruck || task.GameItem.Id == ANY_TRUCK_ID ? TRUCK_TAG_ID : AIRCRAFT_TAG_ID;
        int vehicles = CountPlaces(kind, level);
        if (type is QuestType.CountOfAircraft or QuestType.CountOfTruck) CheckCount(quest, type, task, vehicles);
        if (type is QuestType.UpgradeTransport) CheckCount(quest, type, task, vehicles * FewestSteps(kind, level));
    }

    void CheckCount(Entity quest, QuestType type, CountedItem task, int most) =>
        Require(task.Count <= most, quest, $"{type} asks for {task.Count}, but no more than {most} may be possible then", BehaviorsType.Quest);

    /// <summary>
    /// Counts the vehicles for which a player of a level has room: on the stands, and on the places in reserve that cost nothing.
    /// </summary>
    int CountPlaces(int kind, int level)
    {
        var (stands, reserve) = kind == TRUCK_TAG_ID ? (TRUCK_PARKING_TAG_ID, RESERVE_GARAGE_TAG_ID) : (AIRCRAFT_PARKING_TAG_ID, RESERVE_HANGAR_TAG_ID);
        return Open(stands).Count() + Open(reserve).Select(building => building.Get<StandsMetaBeh>()?.CountOfFreeStands ?? 0).DefaultIfEmpty().Max();

        IEnumerable<Entity> Open(int tag) => World.Tagged(tag).Where(building => !building.HasTag(LVL0) && Reach[building] <= level);
    }

    /// <summary>
    /// Returns how many upgrades the player can surely buy for any vehicle of this kind. The model with the fewest upgrades decides. A model
    /// has one star more than it has upgrades.
    /// </summary>
    int FewestSteps(int kind, int level) => World.Tagged(kind)
        .Where(model => Reach[model] <= level)
        .Min(model => (int?)model.Get<Behavior.Transport>()?.Stars - 1) ?? 0;
}
