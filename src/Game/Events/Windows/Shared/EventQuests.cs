namespace Ostrevia.Game;

/// <summary>
/// The three quest cards of an event, one for each place of its pool. While the event has a story to tell, the first card usually shows the
/// quest of the story.
/// </summary>
public sealed class EventQuestsModel : ISubscribing
{
    readonly TabbedEventWindowModel _window;
    readonly IGameEventAcknowledged _acknowledged;
    readonly IMessageService _messages;
    readonly ClaimQuestion _question;
    readonly QuestChain? _questChain;
    readonly QuestPool? _questPool;
    readonly IZCBinder _tabChange;

    bool _isShown;

    public EventQuestsModel(
        TabbedEventWindowModel window,
        EventQuestLook look,
        Func<EventQuestModel> makeCard,
        IGameEventAcknowledged acknowledged,
        IQuestSystem quests,
        IMessageService messages,
        ClaimQuestion question)
    {
        _window = window;
        _acknowledged = acknowledged;
        _messages = messages;
        _question = question;
        _tabChange = new ObservableBinder<EventWindowTab?>(window.SelectedTab, _ => AcknowledgeQuests());
        _questChain = look.HasStory ? quests.GetQuestChain(GameEvent.EventEntity) : null;
        _questPool = quests.GetQuestPool(GameEvent.EventEntity);
        if (_questPool is null) Log.Error("EventQuestsModel::Setup:: _questPool is null");
        Cards = [.. Enumerable.Range(0, QuestPool.SlotCount).Select(index => MakeCard(index, makeCard()))];
    }

    public IReadOnlyList<EventQuestModel> Cards { get; }

    IGameEvent GameEvent => _window.GameEvent;

    public void Subscribe()
    {
        _isShown = true;
        _tabChange.Bind();
        RefreshQuests();
    }

    public void Unsubscribe()
    {
        _isShown = false;
        _tabChange.Unbind();
        foreach (var card in Cards) card.SetupQuest(null);
    }

    void RefreshQuests()
    {
        if (!_isShown || GameEvent.IsFinished) return;
        foreach (var (index, card) in Cards.Index()) RefreshQuest(index, card);
        AcknowledgeQuests();
    }

    /// <summary>Removes the badges of new quests if the tab with the quests is open.</summary>
    void AcknowledgeQuests()
    {
        if (_window.SelectedTab.Value is EventWindowTab.Quests) _acknowledged.RaiseEventWindowOpenedWithQuests(GameEvent);
    }

    void RefreshQuest(int index, EventQuestModel card)
    {
        var slot = _questPool?.GetPoolSlot(index);
        if (index == 0 && GetStoryToShow(slot) is { } story) card.SetupQuest(story, isStoryQuest: true);
        else if (_questPool is null || slot is null) card.SetupQuest(null);
        else if (_questPool.HasCooledDown(slot)) card.SetupQuest(_questPool.GetActiveQuest(slot));
        else WaitForQuest(card, _questPool, slot);
    }

    void WaitForQuest(EventQuestModel card, QuestPool pool, QuestPoolSlot slot) =>
        card.SetupCooldown(slot.QuestCooldownFinishTime + 1, GameEvent.FinishTime, pool.CooldownSkipItem, pool.CooldownSkipPrice, RefreshQuests);

    /// <summary>
    /// Returns the quest of the story if the first card should show it. The story hides the other quest of this card, which still counts the
    /// player's progress. When only that other quest is complete, the result is null, so that the player can claim it.
    /// </summary>
    IGameQuest? GetStoryToShow(QuestPoolSlot? slot) =>
        _questChain?.GetActiveQuest() is { } story && (story.IsCompleted() || slot?.ActiveQuest?.IsCompleted() is not true) ? story : null;

    EventQuestModel MakeCard(int index, EventQuestModel card)
    {
        var slot = _questPool?.GetPoolSlot(index);
        card.MainButton.Setup(button =>
        {
            if (card.Quest?.Quest is not { } quest) return;
            if (quest.IsCompleted()) _question.Ask(quest.Entity, () => Claim(card, slot, button));
            else Redirect(card, slot);
        });
        card.SkipButton.Setup(() => OnSkipButtonClick(slot));
        return card;
    }

    void Claim(EventQuestModel card, QuestPoolSlot? slot, Button button)
    {
        // The event may have ended while the question was open. Tokens that the player got now would be taken away at once.
        if (GameEvent.IsFinished) return;
        if (card.IsStory) _questChain?.ClaimDrop(button);
        else _questPool?.ClaimDrop(button, slot);
        RefreshQuests();
    }

    void Redirect(EventQuestModel card, QuestPoolSlot? slot)
    {
        bool isStory = card.IsStory;

        // If a quest of the event's story asks for a collection, "show me" leads to this very window. So the window stays open.
        if (!isStory || card.Quest?.Quest.QuestBehaviour.QuestType is not QuestType.CollectionComplete) _window.CloseWindow();
        if (isStory) _questChain?.Redirect();
        else _questPool?.Redirect(slot);
    }

    void OnSkipButtonClick(QuestPoolSlot? slot)
    {
        if (_questPool is not { } pool || slot is null) return;
        _messages.ConfirmSpending(pool.CooldownSkipItem, pool.CooldownSkipPrice, () =>
        {
            pool.SkipCooldown(slot);
            RefreshQuests();
        });
    }
}

public sealed class EventQuestsView : Row
{
    public EventQuestsView(EventQuestLook look)
    {
        Spacing = 24;
        Align = Corner.Middle;
        Cards = [.. Enumerable.Range(0, QuestPool.SlotCount).Select(_ => Add(new EventQuestView(look)))];
    }

    public IReadOnlyList<EventQuestView> Cards { get; }
}

public sealed class EventQuestsViewModel : ZCViewBinder<EventQuestsModel, EventQuestsView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [.. Model.Cards.Zip(View.Cards, (card, view) => new EventQuestViewModel().Setup(card, view))];
}
