namespace Ostrevia.Game;

/// <summary>
/// The card of a live event's collection. When the player hands the collection in, the card shows the next one. The last collection stays, and
/// can be handed in again and again.
/// </summary>
public sealed class EventCollectionModel
{
    readonly IGameEvent _gameEvent;
    readonly Action _closeWindow;
    readonly Func<Collection, Action<Collection>, Action, CollectionCardModel> _makeCard;
    readonly EventCollection? _collections;

    public EventCollectionModel(
        IGameEvent gameEvent, Action closeWindow, Func<Collection, Action<Collection>, Action, CollectionCardModel> makeCard, ICollectionsService collections)
    {
        _gameEvent = gameEvent;
        _closeWindow = closeWindow;
        _makeCard = makeCard;
        _collections = collections.GetEventCollection(gameEvent.EventEntity);
        ShowActiveCollection();
    }

    /// <summary>The card, as the only element of a list. The list is empty for an event without collections.</summary>
    public ObservableCollection<CollectionCardModel> Card { get; } = new();

    public void Highlight()
    {
        foreach (var card in Card.CollectionElements) card.CardAnimation.Value = true;
    }

    void ShowActiveCollection()
    {
        Card.Clear();
        if (_collections?.ActiveCollection is { } active) Card.Add(_makeCard(active, Claim, _closeWindow));
    }

    void Claim(Collection shown)
    {
        if (_gameEvent.IsFinished || _collections?.ActiveCollection != shown) return;
        _collections.ClaimCollection();
        ShowActiveCollection();
    }
}
