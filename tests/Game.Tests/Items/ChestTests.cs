/*
 * Tests what chests yield, how they are opened, bought and used, and how their window and rows
 * look. Most of it runs on a small DropGame with hand-made chests and a ChestOpenerModel; the last
 * two tests play the whole game and read AnimatedChestWindow. xUnit makes a new instance for each
 * test, so the inventory starts fresh, while the static chests are shared and must stay unchanged.
 */
using static Ostrevia.Game.Tests.TestItems;

namespace Ostrevia.Game.Tests;

public class ChestTests
{
    static readonly Entity Trunk = With(6702, GameConst.CHEST_TAG_ID, new Drop { Count = 2, Items = [Drops(Bricks, 3), Drops(Tomatoes, 4)] });
    /// <summary>
    /// A chance of 0 leaves the roll nothing to choose, which makes opening this chest fail.
    /// </summary>
    static readonly Entity Broken = With(6703, GameConst.CHEST_TAG_ID, new Drop { Count = 1, Items = [Drops(Bricks, chance: 0)] });
    static readonly StorePage.StorePageItem Offer = new() { GoodsGameItem = Trunk, CurrencyGameItem = Banknotes, Count = 12 };

    readonly DropGame _game = new(Trunk, Broken);
    readonly ChestOpenerModel _opener;

    public ChestTests()
    {
        // Agrees to each purchase at once, so Buy can run to its end without a window.
        _game.Messages.AddListener<SpendConfirmationMessage>(message => message.OnConfirm?.Invoke());
        var items = _game.Items;
        var till = new Till(items.Inventory, new NoPopups(), new KeysAsTexts(), _game.Messages);
        _opener = new(items.Inventory, items.Db, items.Conditions, _game.Sounds, _game.Providers, _game.System, _game.Messages, till);
    }

    [Fact]
    public void SeveralChestsShowEachThingOnceAndOnlyWhatFoundRoom()
    {
        _game.Items.City.Resize(10);
        _game.Items.Inventory.AddItem(Trunk, 4, Reason);
        // Asking for five with four in stock gives null and takes none: three are opened next and
        // one is left.
        Assert.Null(_opener.TryOpen(Trunk, 5));
        // Three trunks hold 9 bricks and 12 tomatoes. With room for 10 of a thing, two tomatoes
        // find no place and the result leaves them out.
        Assert.Equal([(Bricks, 9), (Tomatoes, 10)], _opener.TryOpen(Trunk, 3)!.Select(item => (item.Entity, item.Count)));
        Assert.Equal((1, 9, 10), (_game.Items.Count(Trunk), _game.Items.Count(Bricks), _game.Items.Count(Tomatoes)));
    }

    [Fact]
    public void AChestThatCannotBeRolledIsNotLost()
    {
        _game.Items.Inventory.AddItem(Broken, 1, Reason);
        Assert.Throws<InvalidOperationException>(() => _opener.TryOpen(Broken, 1));
        Assert.Equal(1, _game.Items.Count(Broken));
    }

    [Fact]
    public void AChestIsOnlySoldForItsWholePrice()
    {
        var missing = new List<Entity>();
        int bought = 0;
        _game.Messages.AddListener<NotEnoughCurrencyMessage>(message => missing.Add(message.Entity));
        _game.Items.Inventory.AddItem(Banknotes, 23, Reason);
        for (int i = 0; i < 2; i++) _opener.Buy(Offer, () => bought++);
        // 23 banknotes pay the price of 12 once and leave 11; the second try buys nothing and
        // reports the currency that is short.
        Assert.Equal((1, 1, 11), (bought, _game.Items.Count(Trunk), _game.Items.Count(Banknotes)));
        Assert.Equal([Banknotes], missing);
    }

    [Fact]
    public void AChestTellsHowLikelyItHoldsAThing()
    {
        // A lone entry is certain, however small its chance.
        Assert.Equal([1], ChancesOf(new Drop { Count = 3, Items = [Drops(Tomatoes, chance: 0.2f)] }));
        // The bricks are certain and use up one of the three draws. The other two draws are even
        // between tomatoes and banknotes, so each turns up with 1 − 0.5 × 0.5 = 0.75.
        Assert.Equal([1, 0.75f, 0.75f], ChancesOf(new Drop { Count = 3, Items = [Drops(Bricks), Drops(Tomatoes, 1, 0.1f), Drops(Banknotes, 1, 0.1f)] }));

        IEnumerable<float> ChancesOf(Drop drop) =>
            _game.Providers.GetContents(With(6704, GameConst.CHEST_TAG_ID, drop)).Select(item => item.Chance).OrderDescending();
    }

    [Fact]
    public void AnItemIsUsedByItsKind()
    {
        var buff = Item(1052, GameConst.TIME_LIMITED_BUFF);
        var opened = new List<ChestOpenWindow>();
        _game.Messages.AddListener<ChestOpenWindow>(opened.Add);
        var use = new SequencedItemUseService(new ChestUseService(_game.Messages), new BuffUseService(_game.Items.Buffs, _game.Items.Inventory));

        // No trunk is in stock: using a chest just asks for its window, whereas a buff has to be
        // in the inventory.
        Assert.True(use.TryUse(Line(Trunk, 1)));
        Assert.False(use.TryUse(Line(Bricks, 1)));
        Assert.False(use.TryUse(Line(buff, 1)));
        Assert.Empty(_game.Items.Buffs.Active);
        _game.Items.Inventory.AddItem(buff, 2, Reason);
        Assert.True(use.TryUse(Line(buff, 2)));
        Assert.Equal([new(Trunk, 1)], opened);
        Assert.Equal([buff], _game.Items.Buffs.Active);
        // One of two is left although the line said 2, so a use takes a single buff.
        Assert.Equal(1, _game.Items.Count(buff));
    }

    /// <summary>
    /// Left and right bound the visible part of a group, from 0 to 1. Opacity is the width between
    /// them, 1 − 0.2 = 0.8. The pivot is 0 when the left is cut off, 1 when the right is, 0.5 for a
    /// whole group and -3 when nothing shows.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 1, 0, 0.8f)]
    [InlineData(0, 0.8f, 1, 0.8f)]
    [InlineData(1, 1, -3, 0)]
    [InlineData(0, 0, -3, 0)]
    [InlineData(0, 1, 0.5f, 1)]
    public void TitlesAndSkiesFollowTheirGroups(float left, float right, float pivot, float opacity) =>
        Assert.Equal((pivot, opacity), (ChestHudRow.PivotOfTitle(left, right), ChestHudRow.OpacityOfGroup(left, right)));

    sealed class NoPopups : ITextPopupService
    {
        public void LaunchTextPopup(System.Numerics.Vector2 from, TextInfo data) { }
        public void LaunchTextPopupNearCursor(TextInfo data) { }
    }

    [Fact]
    public void AChestThatIsLockedByLevelIsNotSoldAfterOneWasOpened()
    {
        using var game = PlayedGame.Start();
        // Money is at hand, so an empty purse is not why the button is missing.
        game.Give("banknotes", 100);
        game.Give("mechanics-box");
        game.Send(new ChestOpenWindow(game.Entity("mechanics-box"), 1));
        game.WaitUntil(() => game.View<AnimatedChestWindow>().IsAnimationCompleted);
        Assert.False(game.View<AnimatedChestWindow>().MoreButton.Active);
    }

    [Fact]
    public void CollectStaysInItsPlaceWhenTheNextChestIsForSale()
    {
        using var game = PlayedGame.Start();
        var alone = Open("mechanics-box");
        var besideAnOffer = Open("wooden-crate");
        // Makes sure that an offer really stands beside the button now, or the two places would
        // match without proving anything.
        Assert.True(game.View<AnimatedChestWindow>().MoreButton.Active);
        Assert.InRange(System.Numerics.Vector2.Distance(alone, besideAnOffer), 0, 1);

        System.Numerics.Vector2 Open(string chest)
        {
            game.Give(chest);
            game.Send(new ChestOpenWindow(game.Entity(chest), 1));
            game.WaitUntil(() => game.View<AnimatedChestWindow>().IsAnimationCompleted);
            var place = game.View<AnimatedChestWindow>().ButtonOk.ScreenBounds.Centre;
            game.Press("btn_collect");
            return place;
        }
    }
}
