using RequireItem = Ostrevia.Game.GroupedRequirementItemsMetaBeh.RequireItem;

namespace Ostrevia.Game;

/// <summary>The price of a block of land: either these certificates, or these banknotes.</summary>
public sealed record ExpansionPrice(RequireItem Certificates, RequireItem Banknotes)
{
    /// <summary>Returns the price of the next block after this number of purchases. The price rises in steps, up to a highest price.</summary>
    public static ExpansionPrice After(int purchased, IDb db)
    {
        var step = db.GetEntitiesByTagId(GameConst.EXPANSION_TAG_ID).OrderBy(step => step.Sortnum).Take(purchased + 1).LastOrDefault();
        var lines = step?.Get<GroupedRequirementItemsMetaBeh>()?.Items;
        var certificates = lines?.FindLast(line => !line.GameItem.HasTag(GameConst.MONEY_HARD_TAG_ID));
        var banknotes = lines?.FindLast(line => line.GameItem.HasTag(GameConst.MONEY_HARD_TAG_ID));
        if (certificates is null || banknotes is null) throw new InvalidDataException("[ExpansionSystem::ShowExpandWindow] can't show window");
        return new(certificates, banknotes);
    }
}

/// <summary>Sells one block of land at its present price.</summary>
public sealed class ExpansionSale(
    BuyExpansionMessage request,
    ExpansionsSystem expansions,
    IDb db,
    IInventoryService inventory,
    IMarkerSystem markers,
    IMoveCameraToFocus camera,
    GameState state)
{
    public ExpansionPrice Price { get; } = ExpansionPrice.After(expansions.PurchasedExpansions, db);

    /// <param name="price">the certificates or the banknotes of <see cref="Price"/></param>
    /// <param name="onSold">closes the window that sells the land</param>
    /// <param name="onShort">is called when the player has too little to pay the price</param>
    public void Buy(RequireItem price, Action onSold, Action onShort)
    {
        // The player may already have got this land while the window was open. Then nothing is taken.
        if (!expansions.CanPurchaseExpansion(request.Tile)) return;
        if (inventory.TryTakeItem(price.GameItem, price.Count, new BuyExpansionContext(price.GameItem.Id))) Expand(isPaid: true, onSold);
        else onShort();
    }

    /// <summary>Gives the player the land for nothing, during a lesson.</summary>
    public void Give(Action onSold) => Expand(isPaid: false, onSold);

    void Expand(bool isPaid, Action onSold)
    {
        if (expansions.PurchaseExpansion(request.Tile, isPaid) is not { } expansion) return;
        onSold();
        if (!state.TutorialLeads) camera.MoveTo(expansion.Centre);
        markers.MarkWithCustomVfx(expansion.Centre, "Prefabs/FX/map_object_highlight_4x4");
    }
}
