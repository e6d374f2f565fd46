namespace Ostrevia.Game;

/// <summary>
/// The price of a building or a level, and what the buttons of its window do. When <paramref name="OnBuy"/> is null, nothing can be bought in
/// this window.
/// </summary>
/// <param name="OnFind">is called when the player looks for missing items</param>
/// <param name="OnRedirect">is called when the player goes to where he gets one of the items</param>
public sealed record BuildingOffer(IInventoryItem Price, Action<Button>? OnBuy, Action? OnFind, Action? OnRedirect);

/// <summary>
/// The window of a building or a level that is for sale. The window shows what the player needs, and its button does the next step towards the
/// purchase.
/// </summary>
/// <param name="target">the building or the level that would be bought</param>
public abstract class OfferedBuildingInfoModel(
    BuildingInfoServices services,
    IGameConditionsService conditions,
    IDb db,
    Entity described,
    MapObject? place,
    Entity target,
    BuildingOffer offer) : BuildingInfoModel(services, described, place)
{
    protected Entity Target => target;
    protected IInventoryItem Price => offer.Price;
    protected List<IInventoryItem> RequiredItems { get; } = target.GetConstructionItems();

    protected override void Refresh()
    {
        var unmet = conditions.GetBuildingParameters(target, Services.Texts, db);
        ShowRequirements(unmet);
        ShowButton(unmet.ConvertAll(info => info.Condition));
        if (target.Get<ConstructionRequirements>() is { Interval: > 0 } construction) TimerBlock.Timer.Value = LocalizeDuration(construction.Interval);
        base.Refresh();
    }

    /// <summary>Shows what the player needs, and decides whether the window has a right part.</summary>
    protected abstract void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet);

    /// <summary>Shows the button for a player who lacks nothing but items.</summary>
    protected abstract void ShowFindButton(Action find);

    protected void ShowPriceButton(Action<Button> onClick) => ButtonBlock.ShowPrice("", Price, onClick);

    protected override void LeaveToFindItem() => Leave(offer.OnRedirect);

    protected void Leave(Action? then)
    {
        Close();
        then?.Invoke();
    }

    /// <summary>
    /// Shows the button for the next step: to get a required building, to get missing items, or to buy. When none of these steps is possible,
    /// the price is grey. There is no button while the player's level is too low.
    /// </summary>
    void ShowButton(List<BaseConditions.Condition> unmet)
    {
        bool isOpen = unmet.Count == 0;
        bool hasItems = Services.Inventory.CanTakeItems(RequiredItems);
        if (unmet.Exists(condition => condition.ConditionId is GameConditionType.PlayerLevel)) ButtonBlock.Hide();
        else if (FindRequiredBuilding(unmet) is { } required) ButtonBlock.ShowWay(GameConst.BTN_SHOW_ME, _ => ShowInShop(required));
        else if (isOpen && !hasItems && offer.OnFind is { } find) ShowFindButton(find);
        else if (isOpen && hasItems && offer.OnBuy is { } buy) ShowPriceButton(button => Leave(() => buy(button)));
        else ButtonBlock.ShowPrice("", Price, _ => Tell("text_cannot_complete_action"), ButtonColour.Grey);
    }

    Entity? FindRequiredBuilding(List<BaseConditions.Condition> unmet) =>
        unmet.Select(condition => condition.GetRequiredBuilding(db)).OfType<Entity>().LastOrDefault();

    void ShowInShop(Entity building) => Leave(() => Services.Messages.SendMessage(new ShowShopEntityMessage(building)));
}
