/*
 * Checks where redirects lead for collections and chests that events award: into the window of the
 * running event, or to a message naming the event to wait for. Start builds a game with made-up
 * events, and the test switches them on by adding to the list that the substituted service shares
 * with it. The theory uses events of the real game data instead.
 */
namespace Ostrevia.Game.Tests;

public sealed class EventRedirectTests
{
    const int Fair = 90001, Parade = 90002, ParadeCollection = 90003, ParadeChest = 90004;

    [Fact]
    public void WhatAnEventAwardsLeadsToThatEventOrSaysToWaitForIt()
    {
        var events = new Events();
        using var game = Start(events);
        var redirects = game.Get<IRedirectSystem>();
        var walk = new ShowMeWalk(game);
        var opened = game.Hear<EventWindowMessage>();

        var fair = new MadeUpEvent(game.Entity(Fair));
        events.ActiveEvents.Add(fair);
        // The fair is running but awards neither thing, so the player is told about the parade and
        // no event window is requested.
        Assert.Contains("during the event Parade", walk.Follow(() => redirects.ShowCollection(game.Entity(ParadeCollection))).Detail);
        Assert.Contains("during the event Parade", walk.Follow(() => redirects.FindChest(game.Entity(ParadeChest))).Detail);
        Assert.Empty(opened);

        var parade = new MadeUpEvent(game.Entity(Parade));
        events.ActiveEvents.Add(parade);
        game.ExpectError("_questPool is null"); // the parade has no quests and no pages for its window
        game.ExpectError("ImageTabGroupMetaBeh");
        game.Do(() => redirects.ShowCollection(game.Entity(ParadeCollection)));
        game.Do(() => redirects.FindChest(game.Entity(ParadeChest)));
        // The messages are compared with their tabs: the collection opens the quests tab, and the
        // chest opens the pass with that chest given.
        Assert.Equal([new(parade, EventWindowTab.Quests, ShowCollection: true), new(parade, EventWindowTab.BattlePass, game.Entity(ParadeChest))], opened);
    }

    [Theory]
    [InlineData("big-business", nameof(EventWindow2))]
    [InlineData("science-festival", nameof(LabEventWindow))]
    [InlineData("recycling-festival", nameof(PlasticEventWindow))]
    [InlineData("flight-race", nameof(RatingEventWindow))]
    [InlineData("newcomers-school", nameof(NewbieEventWindow))]
    public void AChestOfARunningPassLeadsIntoTheWindowOfItsEvent(string name, string window)
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.RunEvent(name);
        game.CloseWindows();
        var ending = new ShowMeWalk(game).Follow(() => game.Get<IRedirectSystem>().FindChest(game.Entity("captains-chest")));
        Assert.Equal(window, ending.Place);
    }

    /// <summary>
    /// The first game serves only to copy its entities and ends with this method. The second gets
    /// them together with the made-up ones, and the caller has to dispose it.
    /// </summary>
    static PlayedGame Start(Events events)
    {
        using var plain = PlayedGame.Start();
        var collection = Make(ParadeCollection, "Flags", GameConst.EVENT_COLLECTION_TAG_ID);
        var chest = Make(ParadeChest, "Drum", GameConst.CHEST_TAG_ID);
        var parade = Make(
            Parade,
            "Parade",
            GameConst.GAME_EVENT_TAG_ID,
            new EventCollectionMetaBeh { Items = [new() { GameItem = collection }] },
            new BattlePassPageMetaBeh { Items = [new() { GoodsGameItem = chest }] });
        var db = new DbSystem([.. plain.Get<IDb>().GetEntities(), Make(Fair, "Fair", GameConst.GAME_EVENT_TAG_ID), parade, collection, chest]);
        return PlayedGame.Start(new()
        {
            Prepare = services =>
            {
                services.Substitute<IDb>(db);
                services.Substitute<IEventsService>(events);
            },
        });
    }

    static Entity Make(int id, string name, int tag, params IBehavior[] records) =>
        new() { Id = id, Name = name, Tags = [new() { Id = tag }], Behaviors = [.. records] };

    sealed class Events : IEventsService
    {
        /// <summary>
        /// Subscribers are never told of a change, so the game sees an added event only when it
        /// reads ActiveEvents.
        /// </summary>
        public event Action OnEventsChange { add { } remove { } }

        public List<IGameEvent> ActiveEvents { get; } = [];

        public IGameEvent? GetGameEvent(Entity? eventEntity) => null;

        public void Refresh() { }
    }
}
