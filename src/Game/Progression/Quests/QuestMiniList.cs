namespace Ostrevia.Game;

/// <summary>
/// The list of quests on the main screen. Completed quests come before all others. Apart from that, the quest with the highest sort number
/// comes first.
/// </summary>
public sealed class QuestMiniListModel(IQuestSystem quests, ClaimQuestion question, ILocalizationService texts)
{
    bool _keepsOrder;

    public ObservableCollection<QuestMiniModel> Collection { get; } = new();

    /// <summary>
    /// Keeps the order of the rows while the pointer is over the list. Otherwise another row could move under the pointer just before a click.
    /// </summary>
    public void KeepOrder(bool value)
    {
        _keepsOrder = value;
        Resort();
    }

    public void AddQuest(IGameQuest quest)
    {
        if (quest.QuestBehaviour.CharacterId is CharacterId.None) return;
        var row = new QuestMiniModel(quest, texts);
        row.ClickAction.Setup(button => OnClick(quest, button));
        Collection.Add(row);
        Resort();
    }

    public void RemoveQuest(IGameQuest quest)
    {
        if (RowOf(quest) is { } row) Collection.Remove(row);
    }

    public void UpdateQuest(IGameQuest quest)
    {
        RowOf(quest)?.Refresh();
        Resort();
    }

    QuestMiniModel? RowOf(IGameQuest quest) => Collection.CollectionElements.FirstOrDefault(row => row.Quest == quest);

    void Resort()
    {
        if (_keepsOrder) return;
        var sorted = Collection.CollectionElements.OrderByDescending(row => (row.Quest.IsCompleted(), row.Quest.Entity.Sortnum)).ToList();
        if (sorted.SequenceEqual(Collection.CollectionElements)) return;
        Collection.Clear();
        sorted.ForEach(Collection.Add);
    }

    void OnClick(IGameQuest quest, Button button)
    {
        if (quest.IsCompleted()) question.Ask(quest.Entity, () => quests.ClaimDrop(quest, button));
        else quests.Redirect(quest);
    }
}

public sealed class QuestMiniList : Column, IUpdated
{
    public readonly ObservableBool IsUnderPointer = new();
    public readonly PoolViewProvider<QuestMiniView> PoolViewProvider;

    public QuestMiniList()
    {
        Spacing = 10;
        PoolViewProvider = new(this, () => new QuestMiniView());
    }

    /// <summary>The first row, at which an arrow points to show the player the quests.</summary>
    public QuestMiniView? FirstRow => PoolViewProvider.Cards is [var first, ..] ? first : null;

    /// <summary>The pointer is compared with the whole list, not with the rows, since the pointer may be between two rows.</summary>
    void IUpdated.Update(FrameTime time) => IsUnderPointer.Value = Contains(Root!.Pointer.Position);
}

public sealed class QuestMiniListBinder : ZCViewBinder<QuestMiniListModel, QuestMiniList>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<QuestMiniModel, QuestMiniView, QuestMiniViewModel>(Model.Collection, View.PoolViewProvider),
        new ValueBinder<bool>(View.IsUnderPointer, Model.KeepOrder),
    ];
}
