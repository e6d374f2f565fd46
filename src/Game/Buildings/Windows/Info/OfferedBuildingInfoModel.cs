namespace Ostrevia.Game;

/// <summary>A building or a level that is for sale: what it needs, and the button that leads on from where the player stands.</summary>
/// <param name="target">what would be bought</param>
public abstract class OfferedBuildingInfoModel(
    BuildingInfoServices services, IGameConditionsService conditions, IDb db, Entity described, MapObject? place, Entity target)
    : BuildingInfoModel(services, described, place)
{
    protected Entity Target => target;
    protected List<IInventoryItem> RequiredItems { get; } = (target.Get<ConstructionRequirements>()?.Items).ConvertToListItem();

    protected abstract IInventoryItem Price { get; }

    /// <summary>None where the window only informs.</summary>
    protected abstract Action<Button>? OnBuy { get; }

    protected override void Refresh()
    {
        var unmet = conditions.GetBuildingParameters(target, Services.Texts, db);
        ShowRequirements(unmet);
        if (target.Get<ConstructionRequirements>() is { Interval: > 0 } construction) TimerBlock.Timer.Value = LocalizeDuration(construction.Interval);
        ShowButton(unmet.ConvertAll(info => info.Condition));
        base.Refresh();
    }

    protected abstract void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet);

    /// <summary>Shows the button for missing items; false where the window has none.</summary>
    protected abstract bool TryShowFindButton();

    void ShowButton(List<BaseConditions.Condition> unmet)
    {
        if (unmet.Exists(condition => condition.ConditionId is GameConditionType.PlayerLevel)) ButtonBlock.Hide();
        else if (FindRequiredBuilding(unmet) is { } required) ButtonBlock.Show("btn_show_me", ButtonColour.Orange, _ => ShowInShop(required), "symbol_show");
        else if (unmet.Count > 0 || !TryShowWayOn()) ButtonBlock.ShowPrice("", Price, _ => Tell("text_cannot_complete_action"), ButtonColour.Grey);
    }

    bool TryShowWayOn()
    {
        if (!Services.Inventory.CanTakeItems(RequiredItems)) return TryShowFindButton();
        if (OnBuy is not { } buy) return false;

        ButtonBlock.ShowPrice("", Price, button =>
        {
            Close();
            buy(button);
        });
        return true;
    }

    Entity? FindRequiredBuilding(List<BaseConditions.Condition> unmet) =>
        unmet.Select(condition => condition.GetRequiredBuilding(db)).OfType<Entity>().LastOrDefault();

    void ShowInShop(Entity building)
    {
        Close();
        Services.Messages.SendMessage(new ShowShopEntityMessage(building));
    }
}
