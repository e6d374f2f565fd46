/*
 * Extends the played game with the steps that shop and warehouse tests share. Both windows use the
 * same model type, so one set of helpers serves both. The Show methods open a window by message,
 * let the game settle and return the card's view; the other helpers expect such a window to be on
 * top already.
 */
namespace Ostrevia.Game.Tests;

/// <summary>Does what the tests of shop and warehouse need again and again.</summary>
static class ShopHands
{
    public static ShopWindowModel? OpenWindow(this PlayedGame game) => game.Get<IWindowQueueController>().TopWindow?.GetModel() as ShopWindowModel;

    public static int OpenPageId(this PlayedGame game) => game.OpenWindow()!.Page.Value!.Entity.Id;

    public static List<Entity> Listed(this PlayedGame game) => [.. game.OpenWindow()!.Cards.Value.SelectMany(place => place.Cards).Select(card => card.Item)];

    public static ShopCardView Card(this PlayedGame game, Thing thing)
    {
        var model = game.OpenWindow()!.Cards.Value.SelectMany(place => place.Cards).Single(card => card.Item.Id == thing.Id);
        // Climbs from the buy button to the card around it. Without such a parent the loop ends at
        // null and the assertion fails.
        Node? part = model.BuyButtonRectTransform.View;
        while (part is not null and not ShopCardView) part = part.Parent;
        return Assert.IsAssignableFrom<ShopCardView>(part);
    }

    public static ShopCardView ShowInShop(this PlayedGame game, Thing thing)
    {
        game.Send(new ShowShopEntityMessage(game.Entity(thing)));
        game.Settle();
        return game.Card(thing);
    }

    public static ShopCardView ShowInWarehouse(this PlayedGame game, Thing thing)
    {
        game.Send(new OpenWarehouseWindowByEntityMessage(game.Entity(thing)));
        game.Settle();
        return game.Card(thing);
    }

    public static void PressButtonOf(this PlayedGame game, ShopCardView card)
    {
        game.Hands.Tap(card.BuyButton);
        game.Settle();
    }

    public static void PutDown(this PlayedGame game)
    {
        game.Hands.Tap(game.View<BuildingHUDView>().Save);
        game.Settle();
    }
}
