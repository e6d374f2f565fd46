using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// Keeps the player's own quests, the quests that repeat, and the quest in the friends window. Quests of live events are kept here, too, but do
/// not raise the events below.
/// </summary>
public interface IQuestSystem
{
    /// <summary>
    /// Raised when a new quest is offered, also when a repeated quest comes again. A quest from the save does not raise this event.
    /// </summary>
    event Action<IGameQuest> OnQuestActivated;

    /// <summary>Raised when a quest has become active, whether it is new or saved.</summary>
    event Action<IGameQuest> OnQuestCreated;

    /// <summary>Raised when the player has claimed the reward.</summary>
    event Action<IGameQuest> OnQuestRemoved;

    event Action<IGameQuest> OnQuestProgressChanged;

    /// <summary>
    /// Raised when all tasks are done, and again when a completed quest is loaded. The quest stays active until it is claimed.
    /// </summary>
    event Action<IGameQuest> OnQuestCompleted;

    IFriendQuestController FriendQuestController { get; }

    /// <summary>Returns all active quests, the oldest first. Later changes also appear in the returned list.</summary>
    IReadOnlyList<IGameQuest> GetAllActiveQuest();

    /// <summary>Lists the quests of live events. They are not among the active quests.</summary>
    IEnumerable<IGameQuest> GetEventQuests();

    /// <summary>Lists the active quests without the one in the friends window. The list is new at each call.</summary>
    List<IGameQuest> GetPlayerActiveQuests();

    List<IGameQuest> GetFriendsActiveQuests();
    bool IsActiveQuest(Entity entity);
    bool IsActiveQuest(IGameQuest quest);
    bool TryGetActiveQuest(Entity entity, [NotNullWhen(true)] out IGameQuest? quest);

    /// <summary>Pays the reward and removes the quest. If there is a button, the icons fly from it. A second claim does nothing.</summary>
    void ClaimDrop(IGameQuest quest, Button? button);

    /// <summary>Pays the reward, shows it in a window, and removes the quest.</summary>
    void ClaimDropWithRewardWindow(IGameQuest quest);

    /// <summary>Leads the player to where the quest can be done.</summary>
    void Redirect(IGameQuest quest);

    /// <summary>Whether the reward of the quest was claimed. For quests that repeat, only the present round counts.</summary>
    bool IsComplete(int questId);

    // The following methods are for live events, which add their quests when they start and remove them when they end. Adding the same quests
    // again changes nothing.
    void AddQuestChain(Entity entity);
    void AddQuestPool(Entity entity);
    QuestContainer AddQuestContainer(int containerId);

    QuestChain? GetQuestChain(Entity entity);
    QuestPool? GetQuestPool(Entity entity);
    QuestContainer? GetQuestContainer(int containerId);

    void RemoveQuestChain(Entity entity);
    void RemoveQuestPool(Entity entity);
    void RemoveQuestContainer(int containerId);

    // Nothing in the game uses the members below.

    /// <summary>Raised when the player has asked where the quest can be done.</summary>
    event Action<IGameQuest> OnQuestStarted;

    /// <summary>Whether any quest is active, including the one in the friends window.</summary>
    bool HasActiveQuests { get; }

    /// <summary>
    /// Whether a quest is active, also in a chain or in a pool. Beware: this method also starts quests. It fills empty chains and the first
    /// three places of each pool, even places that should still wait.
    /// </summary>
    bool TrueIsActiveQuestWithAllOtherChainsAndPools(Entity entity);

    /// <summary>Completes each task of the entity's active quest.</summary>
    void Complete(Entity entity);
}

public sealed partial class QuestSystem(
    QuestTools tools,
    FriendQuestController friendQuests,
    Func<Entity, QuestListMetaBeh, QuestTools, QuestPool> makePool,
    GameConditionsService conditions,
    ITimeService time) : IQuestSystem, ISaver
{
    /// <summary>Quests whose conditions do not hold yet.</summary>
    readonly List<Entity> _inactiveQuests = [];

    readonly List<IGameQuest> _activeQuests = [];
    readonly List<Entity> _cycleQuests = [];

    public event Action<IGameQuest>? OnQuestActivated;
    public event Action<IGameQuest>? OnQuestCreated;
    public event Action<IGameQuest>? OnQuestStarted;
    public event Action<IGameQuest>? OnQuestRemoved;
    public event Action<IGameQuest>? OnQuestProgressChanged;
    public event Action<IGameQuest>? OnQuestCompleted;

    public bool HasActiveQuests => _activeQuests.Count > 0;
    public IFriendQuestController FriendQuestController => friendQuests;

    QuestsStorageV1 Storage => tools.Storage;

    /// <summary>Starts to listen to the game, so that new quests appear as soon as their conditions hold.</summary>
    public void Listen()
    {
        conditions.ConditionsMayHaveChanged += OfferWhatIsDue;
        FriendQuestController.CooldownFinished += OfferFriendQuest;
        time.OnPerSecondUpdate += RefillPools;
    }

    public IReadOnlyList<IGameQuest> GetAllActiveQuest() => _activeQuests;

    public List<IGameQuest> GetPlayerActiveQuests() =>
        _activeQuests.FindAll(quest => quest.Entity.HasTagFromList(GameConst.QUEST_TAG_ID, GameConst.CYCLE_QUEST_TAG_ID));

    public List<IGameQuest> GetFriendsActiveQuests() => _activeQuests.FindAll(quest => quest.Entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID));

    public bool IsActiveQuest(Entity entity) => TryGetActiveQuest(entity, out _);
    public bool IsActiveQuest(IGameQuest quest) => _activeQuests.Contains(quest);
    public bool IsComplete(int questId) => Storage.CompletedQuests.Contains(questId);

    public bool TryGetActiveQuest(Entity entity, [NotNullWhen(true)] out IGameQuest? quest)
    {
        quest = _activeQuests.Find(active => active.Entity.Id == entity.Id);
        return quest is not null;
    }

    public void Complete(Entity entity)
    {
        if (TryGetActiveQuest(entity, out var quest)) quest.Complete();
    }

    public void ClaimDrop(IGameQuest quest, Button? button)
    {
        if (!IsActiveQuest(quest)) return;
        tools.Payer.Pay(quest, button);
        Remove(quest);
    }

    public void ClaimDropWithRewardWindow(IGameQuest quest)
    {
        if (!IsActiveQuest(quest)) return;
        tools.Payer.PayWithRewardWindow(quest);
        Remove(quest);
    }

    public void Redirect(IGameQuest quest)
    {
        tools.Redirects.RedirectQuest(quest.QuestBehaviour);
        OnQuestStarted.CallEach(quest);
        tools.Analytics.QuestStartedDispatch(quest);
    }

    public Task Serialize()
    {
        Storage.ActiveQuests = _activeQuests.ConvertAll(quest => quest.Serialize());
        FriendQuestController.Serialize(Storage);
        SerializeHolders();
        Storage.SetDirty();
        return Task.CompletedTask;
    }

    public Task Deserialize()
    {
        foreach (var saved in Storage.ActiveQuests)
            if (tools.Db.GetEntitiesById(saved.ID) is { } entity && !IsActiveQuest(entity)) Create(entity, isNew: false)?.Deserialize(saved);
        DeserializeHolders();

        // The waiting time for friend quests must be restored last. If a saved friend quest is complete, restoring that quest has just started
        // the waiting time anew.
        FriendQuestController.Deserialize(Storage);

        foreach (var entity in tools.Db.GetEntities().Where(entity => entity.HasBehaviour<Quest>())) Enlist(entity);
        OfferFriendQuest();
        return Task.CompletedTask;
    }

    void Enlist(Entity entity)
    {
        if (entity.HasTag(GameConst.QUEST_TAG_ID) && !IsComplete(entity.Id) && !IsActiveQuest(entity))
        {
            if (IsAccessible(entity)) Create(entity);
            else _inactiveQuests.Add(entity);
        }

        if (entity.HasTag(GameConst.CYCLE_QUEST_TAG_ID)) _cycleQuests.Add(entity);
        FriendQuestController.AddFriendQuest(entity);
    }

    void OfferWhatIsDue()
    {
        // The loop uses a copy: a listener that hears of a new quest may cause another check, which removes entities from the list.
        foreach (var entity in _inactiveQuests.AsReverse().ToArray())
            if (IsAccessible(entity) && _inactiveQuests.Remove(entity)) Create(entity);
        OfferCycleQuest();
        OfferFriendQuest();
    }

    void OfferCycleQuest()
    {
        if (HasActiveQuestWithTag(GameConst.CYCLE_QUEST_TAG_ID)) return;
        var open = _cycleQuests.Where(IsAccessible).OrderBy(entity => entity.Sortnum).ToList();

        // When all repeated quests that are open to the player were claimed, a new round begins.
        if (open.TrueForAll(entity => IsComplete(entity.Id))) Storage.CompletedQuests.RemoveAll(id => _cycleQuests.Exists(entity => entity.Id == id));
        if (open.Find(entity => !IsComplete(entity.Id)) is { } next) Create(next);
    }

    void OfferFriendQuest()
    {
        if (!HasActiveQuestWithTag(GameConst.FRIEND_QUEST_TAG_ID) && FriendQuestController.CreateFriendQuest() is { } entity) Create(entity);
    }

    bool IsAccessible(Entity entity) => conditions.CheckAccessibilityConditions(entity);

    bool HasActiveQuestWithTag(int tagId) => _activeQuests.Exists(quest => quest.Entity.HasTag(tagId));

    IGameQuest? Create(Entity entity, bool isNew = true)
    {
        if (tools.Factory.CreateQuest(entity) is not { } quest) return null;
        quest.OnProgressChanged += AnnounceProgress;
        quest.OnCompleted += AnnounceCompletion;
        quest.Begin();
        _activeQuests.Add(quest);
        if (isNew)
        {
            Storage.SetDirty();
            OnQuestActivated.CallEach(quest);
            tools.Analytics.QuestActivatedDispatch(quest);
        }

        OnQuestCreated.CallEach(quest);
        return quest;
    }

    void AnnounceProgress(IGameQuest quest)
    {
        Storage.SetDirty();
        OnQuestProgressChanged.CallEach(quest);
    }

    void AnnounceCompletion(IGameQuest quest)
    {
        FriendQuestController.QuestComplete(quest);
        OnQuestCompleted.CallEach(quest);
    }

    void Remove(IGameQuest quest)
    {
        quest.Unsubscribe();
        _activeQuests.Remove(quest);

        // Friend quests can be claimed again and again, so they are noted only once.
        if (!IsComplete(quest.Entity.Id)) Storage.CompletedQuests.Add(quest.Entity.Id);
        Storage.SetDirty();

        // Quests that become available through the removed one must be active before anybody hears of its removal.
        conditions.RaiseConditionsMayHaveChanged();
        OnQuestRemoved.CallEach(quest);
        tools.Analytics.QuestRemovedDispatch(quest);
        quest.Dispose();
    }
}

public static class GameQuestsServiceRegister
{
    public static void AddGameQuestsService(this ServicesSystem services)
    {
        services.Add<IGameQuestFactory, GameQuestFactory>();
        var tools = services.New<QuestTools>(services.New<QuestPayer>());
        var quests = services.Add(services.Add<IQuestSystem, QuestSystem>(tools, services.New<FriendQuestController>()));
        quests.Listen();
        services.AddSaver(SaveStep.Quests, quests);
    }
}
