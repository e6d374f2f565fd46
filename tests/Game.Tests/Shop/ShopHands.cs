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

    public static void Hold(this PlayedGame game, Thing item, int count)
    {
        game.Do(() => game.Get<IInventoryService>().TryTakeItem(game.Entity(item), game.Count(item), new CheatContext()));
        if (count > 0) game.Give(item, count);
    }

    /// <summary>Collects the messages of one kind from now on.</summary>
    public static List<T> Overhear<T>(this PlayedGame game)
    {
        List<T> heard = [];
        game.Get<IMessageService>().AddListener<T>(heard.Add);
        return heard;
    }
}
