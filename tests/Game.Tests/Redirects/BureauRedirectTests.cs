/*
 * Checks that an item found only in the orders of the upgraded contract bureau leads the player to
 * the shop, to the building that the order requires.
 */
namespace Ostrevia.Game.Tests;

public sealed class BureauRedirectTests
{
    [Fact]
    public void WhatOnlyAHigherBureauOffersLeadsToTheBuildingOfThatOrder()
    {
        using var game = PlayedGame.Start().AtLevel(14);
        var db = game.Get<IDb>();
        var bureau = game.Get<IMapObjectSystem>().FindByTag(GameConst.BUREAU_OF_CONTRACTS_BUILDING_TAG_ID).First().Entity;
        // Takes the first item that the next bureau yields and the present one does not. First
        // throws if the upgrade adds no such item.
        var (item, order) = Yields(bureau.GetUpgrade()!).First(later => Yields(bureau).All(now => now.Item != later.Item));
        order.TryGetAccessibilityConditionByType(GameConditionType.BuildingBuilt, out var built);

        var ending = new ShowMeWalk(game).Follow(game.Services.New<OrderSteps>().ItemInContractBureau(item)!);
        Assert.Equal((EndingKind.ArrowOnButton, nameof(ShopWindow)), (ending.Kind, ending.Place));
        Assert.Contains(db.GetEntitiesById(built!.GetEntityIdFromCondition())!.Name, ending.Detail);
    }

    static IEnumerable<(Entity Item, Entity Order)> Yields(Entity bureau) =>
        from order in bureau.Get<OrderListMetaBeh>()?.Items ?? []
        from line in order.GameItem.Get<Drop>()!.Items
        select (line.GameItem, order.GameItem);
}
