namespace Ostrevia.Game;

public sealed class BuildingInfoContainer(
    ICityBuilderStore keeper,
    ICityBuilderSeller seller,
    IBuildingEditSystem mover,
    RemovalQuestions questions,
    RemoveCityBuildingConstraints removeConstraints,
    ITileMap<MapObject> map,
    ILocalizationService texts,
    IMessageService messages) : IBuildingActions
{
    public bool IsObjectMovable(MapObject place) => mover.IsObjectMovable(place);

    public bool CanStore(MapObject place) => keeper.CanStore(place);

    public bool CanSell(MapObject place) => seller.CanSell(place);

    public void OnMoveButtonClick(MapObject place, Action onComplete)
    {
        onComplete();
        mover.StartMoving(place);
    }

    public void OnStockButtonClick(MapObject place, Action onComplete) =>
        questions.AskToStore(place, () => Remove(place, CanStore, keeper.TryStore, onComplete));

    public void OnSellButtonClick(MapObject place, Action onComplete) =>
        questions.AskToSell(place, () => Remove(place, CanSell, seller.TrySell, onComplete));

    /// <summary>
    /// Takes the building off its tiles, and then stores or sells it. <paramref name="isAllowed"/> is asked before the tiles are freed: a
    /// building that was refused only afterwards would be left without tiles.
    /// </summary>
    void Remove(MapObject place, Func<MapObject, bool> isAllowed, Func<MapObject, bool> takeAway, Action onComplete)
    {
        if (isAllowed(place) && map.GetTile(place) is { } tile && map.TryRemove(place, tile, removeConstraints) && takeAway(place)) onComplete();
        else messages.SendMessage(new ToastMessage(texts.Localize("text_cannot_complete_action")));
    }
}
