/*
 * Checks when badges appear and when they go, first on a bare indicator system with chains, then
 * in a played game. Most game tests take the same path: something new raises a marker, opening and
 * closing the right window clears the dot, and Shows reads the result. Dot and gift are checked
 * apart, because looking at a window clears the one but not the other.
 */
namespace Ostrevia.Game.Tests;

public sealed class BadgeTests
{
    const IndicatorType Dot = IndicatorType.DefaultIndicator, Gift = IndicatorType.GiftIndicator;

    [Fact]
    public void AChainAloneDecidesItsTargetAndForgetsASourceThatGoes()
    {
        var locker = new IndicatorLocker();
        // System and chains are given the same locker, and the test expects a direct Drop on the
        // target of a chain to have no effect.
        IIndicatorSystem badges = new IndicatorSystem(locker);
        var chains = new IndicatorChains(badges, locker);
        var mail = chains.AddAnyActive("mail", [IndicatorID.Gifts, IndicatorID.Messages], IndicatorID.Mailbox);
        // The target of the first chain is the source of the second, so a change at Gifts has to
        // pass through Mailbox to reach MainMenu.
        chains.AddAnyActive("menu", [IndicatorID.Mailbox], IndicatorID.MainMenu);
        var menu = badges.Get(IndicatorID.MainMenu);

        badges.Raise(IndicatorID.Gifts);
        badges.Drop(IndicatorID.MainMenu);
        Assert.True(menu.IsShown(Dot));
        badges.Acknowledge(IndicatorID.Gifts);
        Assert.True(menu is { Active: true, Acknowledged: true });
        // Gifts is still active but acknowledged. The new gift marker from Messages wins, and the
        // menu shows it in place of the dot.
        badges.Raise(IndicatorID.Messages, Gift);
        Assert.True(menu.IsShown(Gift) && !menu.IsShown(Dot));

        // The two sources leave in different ways, one destroyed and one taken out of its chain.
        // With neither left, the menu must go dark although Gifts was never dropped.
        badges.Destroy(IndicatorID.Messages);
        mail.RemoveSource(IndicatorID.Gifts);
        Assert.True(menu is { Active: false, ActiveGift: false });
    }

    [Fact]
    public void NewGoodsMarkTheWarehouseUntilItWasOpenedAndAChestIsMarkedEvenAfterARestart()
    {
        using var game = PlayedGame.Start();
        Assert.False(Shows(game, IndicatorID.Warehouse, Dot));
        game.Give("bricks", 2);
        game.Give("wooden-crate");
        Assert.True(Shows(game, IndicatorID.Warehouse, Dot));

        game.Press("btn_menu_warehouse");
        game.Settle();
        game.CloseWindows();
        Assert.False(Shows(game, IndicatorID.Warehouse, Dot));

        // New bricks would mark the warehouse again, but that mark is not expected to outlive the
        // restart. The crate given earlier must still mark the chest.
        game.Give("bricks");
        game.WaitForAutosave();
        using var later = game.RestartAfterCrash();
        Assert.False(Shows(later, IndicatorID.Warehouse, Dot));
        Assert.True(Shows(later, IndicatorID.ChestHud, Gift));
    }

    [Fact]
    public void ACompleteCollectionKeepsItsGiftUntilItIsClaimed()
    {
        using var game = PlayedGame.Start();
        var collections = game.Get<ICollectionsService>();
        var collection = collections.Collections[0];
        foreach (var item in collection.RequireItems) game.Give(item.GameItem, item.Count);
        Assert.True(Shows(game, IndicatorID.Collections, Dot));

        // Looking at the collections clears the dot only. The gift marker stays until the claim
        // below.
        game.Hands.Tap(game.View<OrdersWidgetView>().OrdersButton);
        game.Settle();
        game.CloseWindows();
        Assert.False(Shows(game, IndicatorID.Collections, Dot));
        Assert.True(Shows(game, IndicatorID.Collections, Gift));

        game.Do(() => collections.ClaimCollection(collection));
        Assert.False(Shows(game, IndicatorID.Collections, Gift));
    }

    [Fact]
    public void AQuestThatComesBehindAFoldedListMarksTheBookUntilItWasOpened()
    {
        using var game = PlayedGame.Start();
        Assert.False(Shows(game, IndicatorID.QuestBook, Dot));
        // The list is folded before level 3 brings new quests, so that they arrive out of sight.
        game.Hands.Tap(game.View<QuestsWidgetView>().ExpandButton);
        game.Settle();
        game.AtLevel(3).Settle();
        game.CloseWindows();
        Assert.True(Shows(game, IndicatorID.QuestBook, Dot));

        game.Press("btn_menu_quests");
        game.Settle();
        game.CloseWindows();
        Assert.False(Shows(game, IndicatorID.QuestBook, Dot));
    }

    [Fact]
    public void TheFirstTaskOfARankThatGetsDoneAfterTheStartMarksTheProfileUntilItIsSeen()
    {
        using var game = PlayedGame.Start();
        Assert.False(Shows(game, IndicatorID.Profile, Dot));
        game.AtLevel(10);
        // Makes sure that a task really is done. Without one, the badge check below would say
        // nothing about tasks.
        Assert.Contains(game.Get<IRoadmapService>().TargetAchievement!.RoadmapTasks, task => task.IsCompleted());
        Assert.True(Shows(game, IndicatorID.Profile, Dot));

        game.CloseWindows();
        game.Send(new ProfileWindowMessage());
        game.Settle();
        game.CloseWindows();
        Assert.False(Shows(game, IndicatorID.Profile, Dot));
    }

    /// <summary>
    /// Asks for one kind of marker only, so a badge that shows a gift does not pass for one with a
    /// dot.
    /// </summary>
    static bool Shows(PlayedGame game, IndicatorID badge, IndicatorType marker) => game.Get<IIndicatorSystem>().Get(badge).IsShown(marker);
}
