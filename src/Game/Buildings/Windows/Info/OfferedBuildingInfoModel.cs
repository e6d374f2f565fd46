namespace Ostrevia.Game;

/// <summary>What a building or a level costs, and where its buttons lead. A window without the first two only informs.</summary>
/// <param name="OnFind">the player looks for missing items</param>
/// <param name="OnRedirect">the player goes to where one of the items comes from</param>
public sealed record BuildingOffer(IInventoryItem Price, Action<Button>? OnBuy, Action? OnFind, Action? OnRedirect);

/// <summary>A building or a level that is for sale: what it needs, and the button that leads on from where the player stands.</summary>
/// <param name="target">what would be bought</param>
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
    protected List<IInventoryItem> RequiredItems { get; } = (target.Get<ConstructionRequirements>()?.Items).ConvertToListItem();

    protected override void Refresh()
    {
        var unmet = conditions.GetBuildingParameters(target, Services.Texts, db);
        ShowRequirements(unmet);
        ShowButton(unmet.ConvertAll(info => info.Condition));
        if (target.Get<ConstructionRequirements>() is { Interval: > 0 } construction) TimerBlock.Timer.Value = LocalizeDuration(construction.Interval);
        base.Refresh();
    }

    /// <summary>Also decides whether the window has a right part.</summary>
    protected abstract void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet);

    /// <summary>Everything is there but the items.</summary>
    protected abstract void ShowFindButton(Action find);

    protected override void LeaveToFindItem() => Leave(offer.OnRedirect);

    protected void Leave(Action? then)
    {
        Close();
        then?.Invoke();
    }

    /// <summary>What is in the way decides where the button leads: first the player's level, then a building, then the items.</summary>
    void ShowButton(List<BaseConditions.Condition> unmet)
    {
        bool isOpen = unmet.Count == 0;
        bool hasItems = Services.Inventory.CanTakeItems(RequiredItems);
        if (unmet.Exists(condition => condition.ConditionId is GameConditionType.PlayerLevel)) ButtonBlock.Hide();
        else if (FindRequiredBuilding(unmet) is { } required) ButtonBlock.Show("btn_show_me", ButtonColour.Orange, _ => ShowInShop(required), "symbol_show");
        else if (isOpen && !hasItems && offer.OnFind is { } find) ShowFindButton(find);
        else if (isOpen && hasItems && offer.OnBuy is { } buy) ButtonBlock.ShowPrice("", Price, button => Leave(() => buy(button)));
        else ButtonBlock.ShowPrice("", Price, _ => Tell("text_cannot_complete_action"), ButtonColour.Grey);
    }

    Entity? FindRequiredBuilding(List<BaseConditions.Condition> unmet) =>
        unmet.Select(condition => condition.GetRequiredBuilding(db)).OfType<Entity>().LastOrDefault();

    void ShowInShop(Entity building) => Leave(() => Services.Messages.SendMessage(new ShowShopEntityMessage(building)));
}
