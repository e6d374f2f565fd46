/*
 * Turns the announcements of the event hub into badges, and builds for each live event the chains
 * that carry them upwards. Activate subscribes to the hub. EventAdded then plants a tree in _trees
 * and EventRemoved fells it; in between, handlers raise or acknowledge the lowest badges, and the
 * chains made by Derive light the days, the tabs and the event. A tree has one of two shapes: with
 * a QuestDaysMetaBeh, all quests are wired to their days at once, and without it, OnQuestAdded
 * wires them one by one to the quest tab.
 */
using static Ostrevia.Game.GameEventIndicatorChainTag;
using static Ostrevia.Game.IndicatorType;

namespace Ostrevia.Game;

/// <summary>
/// Manages the badges of live events. The badges of an event form a tree: the event, its tabs, its days and its quests. This class sets only
/// the lowest badges, such as those of the quests. The badges above them follow by themselves.
/// </summary>
public sealed class EventIndicatorSystem(IIndicatorSystem system, IIndicatorChains chains, EventInvocator hub)
{
    readonly Dictionary<IGameEvent, Tree> _trees = [];

    sealed class Tree
    {
        public readonly List<IIndicatorChain> Chains = [];
        /// <summary>
        /// The event's own badge is the target of a chain but the source of none in this tree, so
        /// Fell would miss it if it went by the sources alone.
        /// </summary>
        public readonly List<IndicatorID> Targets = [];

        /// <summary>The quests that the event has at present. Empty for an event whose quests open day by day.</summary>
        public readonly List<IGameQuest> Quests = [];

        /// <summary>Sets the badge of the tab with the quests. Null for an event whose quests open day by day.</summary>
        public IDynamicChain? QuestTab;
    }

    public void Activate()
    {
        // Starts without sources, and gains or loses one with each event.
        var panel = chains.AddAnyActive("EventPanel Chain", [], IndicatorID.HudEventPanel);
        hub.EventAdded += gameEvent =>
        {
            _trees[gameEvent] = gameEvent.EventEntity.Get<QuestDaysMetaBeh>() is { } days ? PlantWithDays(gameEvent, days) : Plant(gameEvent);
            panel.AddSource(Badge(gameEvent));
        };
        hub.EventRemoved += gameEvent =>
        {
            // The panel must let go of the event's badge before Fell destroys it.
            panel.RemoveSource(Badge(gameEvent));
            Fell(gameEvent);
        };

        hub.QuestAdded += OnQuestAdded;
        hub.QuestCompleted += (_, quest) => system.Raise(Badge(quest.Entity), GiftIndicator);
        hub.QuestRemoved += OnQuestRemoved;
        hub.EventWindowOpenedWithQuests += OnQuestsSeen;

        hub.QuestCompletedWithSpecificDay += (_, quest, _) => system.Raise(Badge(quest.Entity), GiftIndicator);
        hub.QuestRewardClaimedWithSpecificDay += (_, quest, _) => system.Acknowledge(Badge(quest.Entity), GiftIndicator);
        hub.GameEventDayChanged += (gameEvent, day) => system.Raise(NewDay(gameEvent, day));
        hub.EventWindowOpenedOnDay += (gameEvent, day) => system.Acknowledge(NewDay(gameEvent, day));

        hub.CollectionReadyToClaim += gameEvent => system.Raise(Badge(gameEvent, GameEventIndicatorChainTag.Collection));
        hub.CollectionClaimed += gameEvent => system.Acknowledge(Badge(gameEvent, GameEventIndicatorChainTag.Collection));
        hub.BattlePassNextUnlocked += gameEvent => system.Raise(Badge(gameEvent, GameEventIndicatorChainTag.BattlePass), GiftIndicator);
        hub.BattlePassRewardClaimed += gameEvent => system.Acknowledge(Badge(gameEvent, GameEventIndicatorChainTag.BattlePass), GiftIndicator);
    }

    static IndicatorID Badge(IGameEvent gameEvent) => IndicatorID.ForGameEvent(gameEvent.EventEntity);
    static IndicatorID Badge(IGameEvent gameEvent, GameEventIndicatorChainTag part) => IndicatorID.ForGameEvent(gameEvent.EventEntity, part);
    static IndicatorID Badge(Entity quest) => IndicatorID.ForQuest(quest);
    /// <summary>
    /// An extra source beside the quests of a day, so a newly opened day is marked even when none
    /// of its quests is.
    /// </summary>
    static IndicatorID NewDay(IGameEvent gameEvent, int day) => IndicatorID.ForGameEventWithQuestDayHidden(gameEvent.EventEntity, day);

    Tree Plant(IGameEvent gameEvent)
    {
        var tree = new Tree();
        // Starts with the collection as its only source. OnQuestAdded and OnQuestRemoved change
        // the quests among the sources later.
        tree.QuestTab = Derive(tree, Badge(gameEvent, QuestsAndCollection), [Badge(gameEvent, GameEventIndicatorChainTag.Collection)]);
        Derive(tree, Badge(gameEvent), [Badge(gameEvent, QuestsAndCollection), DerivePassTab(tree, gameEvent)]);
        return tree;
    }

    Tree PlantWithDays(IGameEvent gameEvent, QuestDaysMetaBeh record)
    {
        var tree = new Tree();
        List<IndicatorID> days = [];
        foreach (var (index, day) in record.Items.Index())
        {
            days.Add(IndicatorID.ForGameEventWithQuestDay(gameEvent.EventEntity, index));
            // Index() counts from zero and the badge was added just before, so days[index] is the
            // badge of this day: days[0] in the first round.
            Derive(tree, days[index], [.. day.Quests.Select(element => Badge(element.Quest)), NewDay(gameEvent, index)]);
        }

        Derive(tree, Badge(gameEvent, Challenges), days);
        Derive(tree, Badge(gameEvent), [Badge(gameEvent, Challenges), DerivePassTab(tree, gameEvent)]);
        return tree;
    }

    /// <summary>
    /// Returns the tab's badge, so that the caller can list it among the sources of the event's
    /// badge while it builds that list.
    /// </summary>
    IndicatorID DerivePassTab(Tree tree, IGameEvent gameEvent)
    {
        var tab = Badge(gameEvent, BattlePassProgress);
        Derive(tree, tab, [Badge(gameEvent, GameEventIndicatorChainTag.BattlePass)]);
        return tab;
    }

    /// <summary>
    /// Records the chain and its target in the tree. A chain added to the service directly would
    /// outlive the event, since Fell removes only what is recorded here.
    /// </summary>
    IDynamicChain Derive(Tree tree, IndicatorID target, IEnumerable<IndicatorID> sources)
    {
        var chain = chains.AddAnyActive($"{target} Chain", sources, target);
        tree.Chains.Add(chain);
        tree.Targets.Add(target);
        return chain;
    }

    void Fell(IGameEvent gameEvent)
    {
        if (!_trees.Remove(gameEvent, out var tree)) return;
        tree.Chains.ForEach(chains.RemoveChain);
        // A tab is the target of one chain and a source of the next; Union yields it once, so it
        // is destroyed once. The sources are read after the chains have been removed.
        foreach (var badge in tree.Chains.SelectMany(chain => chain.Sources).Union(tree.Targets)) system.Destroy(badge);
    }

    void OnQuestAdded(IGameEvent gameEvent, IGameQuest quest, bool silent)
    {
        // Passes over events with days, whose chains got their quests in PlantWithDays, and quests
        // that are already known, so that a repeated announcement raises no second dot.
        if (_trees.GetValueOrDefault(gameEvent) is not { QuestTab: { } tab } tree || tree.Quests.Contains(quest)) return;
        tree.Quests.Add(quest);
        tab.AddSource(Badge(quest.Entity));
        if (!silent) system.Raise(Badge(quest.Entity));
    }

    void OnQuestRemoved(IGameEvent gameEvent, IGameQuest quest)
    {
        if (!_trees.TryGetValue(gameEvent, out var tree)) return;
        tree.Quests.Remove(quest);
        // With days there is no quest tab: the day's chain keeps its source, and only the badge is
        // destroyed.
        tree.QuestTab?.RemoveSource(Badge(quest.Entity));
        system.Destroy(Badge(quest.Entity));
    }

    void OnQuestsSeen(IGameEvent gameEvent)
    {
        // Completed quests are left out, so their gifts outlast the opening of the window: of
        // three quests with one completed, two are acknowledged.
        if (_trees.TryGetValue(gameEvent, out var tree))
            system.AcknowledgeAll(tree.Quests.Where(quest => !quest.IsCompleted()).Select(quest => Badge(quest.Entity)));
    }
}
