/*
 * Carries out the three actions that a building's window offers. Moving starts at once, while
 * storing and selling first send a popup message through Ask. The confirm button of that popup
 * calls Remove, which takes the building off the map and then hands it to the keeper or the
 * seller. The caller's onComplete runs before a move, but after a store or sale, and then only if
 * every step succeeded.
 */
namespace Ostrevia.Game;

/// <summary>Moves, stores and sells a building for its window. Storing and selling ask first.</summary>
public sealed class BuildingInfoContainer(
    ICityBuilderStore keeper,
    ICityBuilderSeller seller,
    IBuildingEditSystem mover,
    RemoveCityBuildingConstraints removeConstraints,
    ITileMap<MapObject> map,
    ILocalizationService texts,
    IMessageService messages)
{
    public bool IsObjectMovable(MapObject place) => mover.IsObjectMovable(place);

    public bool CanStore(MapObject place) => keeper.CanStore(place);

    public bool CanSell(MapObject place) => seller.CanSell(place);

    public void OnMoveButtonClick(MapObject place, Action onComplete)
    {
        // Must come first: the window passes its Close method here, so it is gone before the
        // moving starts.
        onComplete();
        mover.StartMoving(place);
    }

    public void OnStockButtonClick(MapObject place, Action onComplete)
    {
        // CanStore is passed as a method, not as a result, so Remove evaluates it when the player
        // confirms.
        var store = new AttentionPopupButtonContent(texts.Localize("btn_store"), () => Remove(place, CanStore, keeper.TryStore, onComplete));
        Ask(place, "caption_store_building", texts.Localize("text_to_storage_inquiry"), store, "storage_inquiry");
    }

    public void OnSellButtonClick(MapObject place, Action onComplete)
    {
        string price = texts.LocalizeCount(seller.GetPrice(place));
        string question = texts.LocalizeFormat("text_building_sell_confirm", price.Highlight());
        var sell = new AttentionPopupButtonContent(texts.Localize("btn_sell"), () => Remove(place, CanSell, seller.TrySell, onComplete));
        Ask(place, "caption_sell_building", question, sell with { ButtonBackground = ButtonColour.Red }, "building_sell_confirm");
    }

    void Ask(MapObject place, string titleKey, string question, AttentionPopupButtonContent confirm, string analyticWindowName)
    {
        var cancel = new AttentionPopupButtonContent(texts.Localize("btn_cancel")) { ButtonBackground = ButtonColour.White };
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(question, confirm, cancel, analyticWindowName)
        {
            TitleKey = titleKey,
            Subject = place.KeyObject?.Entity,
        });
    }

    /// <summary>Asks <paramref name="isAllowed"/> again first: a building that has left its tiles and is then refused would stand on none.</summary>
    void Remove(MapObject place, Func<MapObject, bool> isAllowed, Func<MapObject, bool> takeAway, Action onComplete)
    {
        // The order matters, as each step runs only if the one before succeeded. The tile is
        // looked up while the building still stands on it; if it is null, neither TryRemove nor
        // takeAway runs, and the player sees the toast.
        if (isAllowed(place) && map.GetTile(place) is { } tile && map.TryRemove(place, tile, removeConstraints) && takeAway(place)) onComplete();
        else messages.SendMessage(new ToastMessage(texts.Localize("text_cannot_complete_action")));
    }
}
