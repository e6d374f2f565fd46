namespace Ostrevia.Game;

/// <summary>Moves, stores and sells a building for its window. Before a building is stored or sold, the player is asked.</summary>
public interface IBuildingActions
{
    bool IsObjectMovable(MapObject place);
    bool CanStore(MapObject place);
    bool CanSell(MapObject place);

    /// <param name="onComplete">is called when the building is about to move</param>
    void OnMoveButtonClick(MapObject place, Action onComplete);

    /// <param name="onComplete">is called when the building has left the map</param>
    void OnStockButtonClick(MapObject place, Action onComplete);

    /// <inheritdoc cref="OnStockButtonClick"/>
    void OnSellButtonClick(MapObject place, Action onComplete);
}
