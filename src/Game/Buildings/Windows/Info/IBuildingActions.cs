namespace Ostrevia.Game;

/// <summary>Moves, stores and sells a building for its window. It asks the player before it stores or sells one.</summary>
public interface IBuildingActions
{
    bool IsObjectMovable(MapObject place);
    bool CanStore(MapObject place);
    bool CanSell(MapObject place);

    /// <param name="onComplete">the building is about to move</param>
    void OnMoveButtonClick(MapObject place, Action onComplete);

    /// <param name="onComplete">the building has left the map</param>
    void OnStockButtonClick(MapObject place, Action onComplete);

    /// <inheritdoc cref="OnStockButtonClick"/>
    void OnSellButtonClick(MapObject place, Action onComplete);
}
