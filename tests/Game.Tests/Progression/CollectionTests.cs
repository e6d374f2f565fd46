/*
 * Checks collections from the inventory up to their windows: a set of items becomes complete, is
 * announced, is claimed for a reward and is remembered after a restart. PlayedGame runs a game in
 * which the tests give items, press buttons and let windows settle. GiveItemsOf supplies what one
 * claim uses up. Events have a chain of collections of their own, which the service holds for as
 * long as the event is added.
 */
namespace Ostrevia.Game.Tests;

public sealed class CollectionTests
{
    [Fact]
    public void ACompleteCollectionIsAnnouncedOnceAndHandedInFromItsCard()
    {
        using var game = PlayedGame.Start();
        var collections = game.Get<ICollectionsService>();
        List<Collection> announced = [];
        collections.OnCollectionReadyToClaim += announced.Add;
        var last = collections.Collections[^1];
        // One item beyond the set. After the claim it must still be there, which is the 1 in the
        // counts after the restart.
        game.Give(last.RequireItems[0].GameItem);
        GiveItemsOf(game, last);
        // Changes the inventory once more while the set is complete, which must not announce it a
        // second time.
        game.Give("coins");
        Assert.Equal([last], announced);

        game.Send(new CollectionsWindowMessage(FocusOnLatestReady: true));
        game.Settle();
        // Opening the window on the latest ready collection uses that mark up, so 0 is left,
        // though nothing has been claimed yet.
        Assert.Equal(0, collections.GetLatestReadyToClaimCollection());
        int banknotes = game.Count("banknotes");
        game.Press("btn_collect");
        // The button has already taken the set, and the one spare item is not enough for a second
        // claim.
        Assert.False(collections.ClaimCollection(last));
        Assert.True(game.Count("banknotes") > banknotes);

        using var later = game.RestartAfterCrash();
        Assert.Equal(1, later.Count(last.Entity));
        Assert.Equal([1, 0, 0, 0, 0], last.RequireItems.Select(item => later.Count(item.GameItem)));
    }

    [Fact]
    public void ASouvenirThatTrucksBringNamesItsTrip()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var source = Assert.Single(game.Get<IRedirectSystem>().FindSources(game.Entity("road-cap")));
        Assert.True(source.Place.HasBehaviour<Tender>());
    }

    [Fact]
    public void ACardFollowsTheInventoryAndATabShowsOnlyItsOwn()
    {
        using var game = PlayedGame.Start();
        game.Send(new CollectionsWindowMessage());
        Assert.False(game.Sees("btn_collect"));
        // The items arrive while the window is open, so the card has to show its button without
        // being opened again.
        GiveItemsOf(game, game.Get<ICollectionsService>().Collections[0]);
        game.Settle();
        Assert.True(game.Sees("btn_collect"));

        game.Hands.Tap("Clever heads");
        game.Settle();
        Assert.False(game.Hands.Sees("First souvenirs"));
        game.Press("btn_find_items");
        Assert.IsNotType<CollectionsWindow>(game.TopWindow);
    }

    [Fact]
    public void AnEventGoesThroughItsCollectionsAndRepeatsTheLast()
    {
        Thing[] chain = ["first-souvenirs", "beach-finds"];
        // Lets an existing gift entity carry an event with two collections. The records must be in
        // the data before the game starts, as the restart loads them too.
        using var game = PlayedGame.Start(MadeUp.WithRecords(
            "any-gift", db => new EventCollectionMetaBeh { Items = [.. chain.Select(set => new EntityItem { GameItem = db.Entity(set) })] }));
        var gameEvent = game.Entity("any-gift");
        game.Get<ICollectionsService>().AddEventCollection(gameEvent);
        var running = game.Get<ICollectionsService>().GetEventCollection(gameEvent)!;
        // Claiming without the items must change nothing, so the chain still stands at its first
        // collection.
        game.Do(running.ClaimCollection);
        Assert.Equal(chain[0].Id, running.CollectionEntity!.Id);
        // Three claims on a chain of two: the first takes first-souvenirs, the second beach-finds
        // and the third beach-finds again, hence the counts 1 and 2.
        for (int claim = 0; claim < 3; claim++)
        {
            GiveItemsOf(game, running.ActiveCollection!);
            game.Do(running.ClaimCollection);
        }

        Assert.Equal([1, 2], chain.Select(game.Count));

        using var later = game.RestartAfterCrash();
        var collections = later.Get<ICollectionsService>();
        // The event has to be added again after a start, yet it goes on from the second
        // collection, because its place in the chain was saved.
        collections.AddEventCollection(gameEvent);
        Assert.Equal(chain[1].Id, collections.GetEventCollection(gameEvent)!.CollectionEntity!.Id);
        Assert.True(collections.IsEventCollectibleItem(later.Entity("postcard").Id, out int eventId) && eventId == gameEvent.Id);

        // Removing the event forgets that place, so adding it anew begins with the first
        // collection.
        collections.RemoveEventCollection(gameEvent);
        collections.AddEventCollection(gameEvent);
        Assert.Equal(chain[0].Id, collections.GetEventCollection(gameEvent)!.CollectionEntity!.Id);
    }

    [Fact]
    public void ABuildingAmongTheRewardsIsExplainedByItsOwnWindow()
    {
        using var game = PlayedGame.Start();
        // An entity made up on the spot whose drop is a single building, so that element 0 of the
        // preview is sure to be the bakery.
        var collection = new Entity { Id = 8999, Behaviors = [new Drop { Items = [new() { GameItem = game.Entity("bakery"), Count = 1 }] }] };
        var rewards = game.Services.New<RewardPreview>(collection);
        game.Do(rewards.Subscribe);
        game.Do(() => rewards.Elements.CollectionElements[0].InfoButton.SetContent(new Button()));
        game.Settle();
        Assert.IsType<BuildingInfoWindow>(game.TopWindow);
    }

    /// <summary>
    /// Gives the exact counts that one claim takes, so an inventory without these items is back at
    /// zero after it.
    /// </summary>
    static void GiveItemsOf(PlayedGame game, Collection collection)
    {
        foreach (var item in collection.RequireItems) game.Give(item.GameItem, item.Count);
    }
}
