/*
 * Checks a drop's way from dice to screen: rolling by chance or weight, extra providers and
 * conditions, limits and buffs when it is given, and the splitting of an amount into icons. Dice
 * tests feed DropRollService with the scripted Draws. Most others build a fresh DropGame, set
 * stock and limits first, and compare what was returned, shown or announced.
 */
using static Ostrevia.Game.Tests.TestItems;

namespace Ostrevia.Game.Tests;

public class DropTests
{
    static readonly Entity Token = Item(4001, GameConst.DROP_TOKEN_BUFFED_TAG);

    /// <summary>
    /// With count 0 each item takes its own draw and comes if the draw is below its chance: 0.4
    /// passes 0.5, 0.6 does not. With a count, items of chance 1 or more come first without dice,
    /// and the places left are drawn by weight, with repeats. For 4 places and 0.5 1 0.5, item 1 is
    /// certain, then 0.1, 0.6 and 0.1 pick 0, 2 and 0.
    /// </summary>
    [Theory]
    [InlineData(0, "1 0.5 0", "0.999 0.4 0", "0 1")]
    [InlineData(0, "1 0.5 0", "0.999 0.6 0", "0")]
    [InlineData(2, "1 2 0.3 0.7", "", "0 1")]
    [InlineData(1, "1 1", "", "0")]
    [InlineData(3, "1 2 0.3 0.7", "0.2", "0 1 2")]
    [InlineData(4, "0.5 1 0.5", "0.1 0.6 0.1", "1 0 2 0")]
    [InlineData(5, "", "", "")]
    public void ItemsComeOutByTheirOwnDiceOrByWeight(int count, string chances, string draws, string rolled)
    {
        var items = Numbers(chances).Select(chance => Drops(Bricks, chance: chance)).ToList();
        var roll = new DropRollService(new Draws(Numbers(draws))).GetDropRoll();
        Assert.Equal(rolled, string.Join(' ', roll.RollItems(new Drop { Count = count, Items = items }).Select(item => items.IndexOf(item))));

        // Removing empty entries turns "" into no numbers, where parsing it would throw.
        static float[] Numbers(string text) =>
            [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture))];
    }

    [Fact]
    public void ADropThatCannotBeFilledSaysSo()
    {
        // Bricks fills one of the two places, which leaves a total weight of 0 for the other.
        // Draws is empty, so rolling before checking would raise a different exception.
        var roll = new DropRollService(new Draws()).GetDropRoll();
        var error = Assert.Throws<InvalidOperationException>(() => roll.RollItems([Drops(Bricks), Drops(Coins, chance: 0)], 2));
        Assert.Equal("NO WAY TO ROLL 0 Chance!", error.Message);
    }

    /// <summary>
    /// 0.3f lies slightly above 0.3, so 100 * 0.3f is just over 30, and 131 fits rounding up.
    /// Diesel has room for 500 - 480 = 20 of its 50; Passengers, already at 500, drop out of the
    /// list.
    /// </summary>
    [Theory]
    [InlineData(GameConst.QUEST_TAG_ID, 131)]
    [InlineData(GameConst.COLLECTION_TAG_ID, 131)]
    [InlineData(GameConst.COMMERCIAL_TAG_ID, 100)]
    public void OnlyRewardsHaveBuffedExperience(int tag, int experience)
    {
        var game = new DropGame(Token);
        game.Items.Buffs[EffectType.ExperienceIncreaseAll] = 0.3f;
        game.Items.City.Resize(500);
        game.Items.Inventory.AddItem(Diesel, 480, Reason);
        game.Items.Inventory.AddItem(Passengers, 500, Reason);
        var source = With(900, tag, new Drop { Items = [Drops(Experience, 100), Drops(Diesel, 50), Drops(Passengers, 5)] });
        Assert.Equal([(Experience, experience), (Diesel, 20)], game.System.GetDropItems(source).Select(item => (item.GameItem, item.Count)));
    }

    [Fact]
    public void ThePlayerSeesWhatFoundRoomAndIsToldAboutTheRest()
    {
        var game = new DropGame(Token);
        var told = new List<string>();
        game.Messages.AddListener<ToastMessage>(toast => told.Add(toast.Text));
        game.Items.City.Resize(12);
        game.System.DropWorld([Drops(Tomatoes, 10), Drops(Coins, 900)], default, Reason);
        Assert.Empty(told);
        // Of 12 places 10 are taken, so 2 tomatoes are shown and the cut triggers the toast.
        game.System.DropWorld([Drops(Tomatoes, 10)], default, Reason);
        Assert.Equal([(Tomatoes, 10), (Coins, 900), (Tomatoes, 2)], game.Shown.Select(info => (info.DropEntity, info.Count)));
        Assert.Equal(["text_cargo_storage_full_no_bldg"], told);
    }

    [Fact]
    public void OnlyWhatFoundRoomIsCelebrated()
    {
        var game = new DropGame(Token);
        var celebrated = new List<DropItem>();
        game.Messages.AddListener<RewardMessage>(reward => celebrated.AddRange(reward.Drop));
        game.Items.City.Resize(12);
        game.System.Celebrate(new([Drops(Tomatoes, 12), Drops(Coffee, 1), Drops(Coins, 5)]), Reason);
        game.System.Celebrate(new([Drops(Coffee, 1)]), Reason);
        Assert.Equal([(Tomatoes, 12), (Coins, 5)], celebrated.Select(item => (item.GameItem, item.Count)));
    }

    /// <summary>
    /// Certain lines of one item merge at the place of the first, 60 + 150 = 210. Lines with a
    /// chance stay apart, even from others of the same item.
    /// </summary>
    [Fact]
    public void ACardAddsUpWhatComesForCertain()
    {
        List<DropItem> lines = [Drops(Coins, 60), Drops(Bricks, 1, chance: 0.2f), Drops(Coins, 150), Drops(Bricks, 2, chance: 0.2f), Drops(Bricks, 4)];
        Assert.Equal([(Coins, 210), (Bricks, 1), (Bricks, 2), (Bricks, 4)], lines.GetSums().Select(line => (line.GameItem, line.Count)));
    }

    [Fact]
    public void ConditionalItemsComeWhileTheyAreMissing()
    {
        var atMostNone = new BaseConditions.Condition
        {
            ConditionId = GameConditionType.MaxCountInInventory,
            Operator = OperatorTypes.LessOrEqual,
            Value = "0",
        };
        var source = With(
            900,
            GameConst.COMMERCIAL_TAG_ID,
            new DropConditionalMetaBeh { Items = [new() { DropItem = Drops(Bricks), Conditions = [atMostNone] }] });
        var game = new DropGame(Token);
        Assert.Equal([Bricks], game.Conditional.GetDrop(source).Select(item => item.GameItem));

        game.Items.Inventory.AddItem(Bricks, 1, Reason);
        Assert.False(game.Conditional.HasConditionalDropFiltered(source));
        // One brick breaks the condition count <= 0 and empties the drop, yet the preview still
        // lists the item.
        Assert.Empty(game.Conditional.GetDrop(source));
        Assert.Single(game.Conditional.GetPreview(source));
    }

    [Fact]
    public void AnEventAddsItsTokensToASourceUntilItEnds()
    {
        var game = new DropGame(Token);
        game.Items.Buffs[EffectType.TokenDropIncrease] = 0.5f;
        var eventDrop = new Drop { Items = [Drops(Token, 10)] };
        var key = ProviderKey.FromEntity(Item(2003));
        var source = With(900, GameConst.COMMERCIAL_TAG_ID, new Drop { Items = [Drops(Coins, 7)] });
        game.Providers.AddDropProvider(source, new BuffedDropProvider(new EventDropProvider(key, eventDrop, game.Rolls), game.Items.Buffs));
        game.Providers.AddToken(Item(4002));
        game.Providers.AddToken(Token);

        // 10 tokens and half as many again give 15. The second pass makes sure that the buff is
        // not written back into the shared event drop, where it would grow again.
        for (int i = 0; i < 2; i++) Assert.Equal([7, 15], game.Providers.GetRolledDropItems(source).Select(item => item.Count));
        Assert.Equal([7, 15], game.Providers.GetPreviewDropItems(source).Select(item => item.Count));
        Assert.Equal(Token, game.Providers.GetToken(source));

        game.Providers.RemoveDropProviderFromAllSources(ProviderKey.Empty);
        game.Providers.RemoveDropProviderFromAllSources(key);
        Assert.Equal([7], game.Providers.GetRolledDropItems(source).Select(item => item.Count));
        Assert.Null(game.Providers.GetToken(source));
    }

    [Fact]
    public void ATutorialGivesWhatItPromised()
    {
        var game = new DropGame(Token);
        var source = With(900, GameConst.COMMERCIAL_TAG_ID, new Drop { Items = [Drops(Coins, 7)] });
        game.Providers.AddDropProvider(source, new FirstTutorialV2DropProvider(new Drop { Items = [Drops(Bricks, 3, chance: 0)] }, game.State));
        Assert.Equal(Coins, Assert.Single(game.Providers.GetRolledDropItems(source)).GameItem);

        // The provider was registered before this change, so it must read the state at each call.
        // Its drop then replaces the coins, and a chance of 0 does not hold the bricks back.
        game.State.CurrentTutorial = TutorialType.Buffs;
        Assert.Equal(Bricks, Assert.Single(game.Providers.GetRolledDropItems(source)).GameItem);
        Assert.Equal(Bricks, Assert.Single(game.Providers.GetPreviewDropItems(source)).GameItem);
    }

    /// <summary>
    /// Larger steps come first and a rest below ten flies as one icon: 1234 gives one 1000, two
    /// 100, three 10 and a 4.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "1")]
    [InlineData(10, "10")]
    [InlineData(25, "10 10 5")]
    [InlineData(100, "100")]
    [InlineData(1234, "1000 100 100 10 10 10 4")]
    [InlineData(2_000_005, "1000000 1000000 5")]
    public void AmountsFlyInAHandfulOfIcons(int count, string icons) =>
        Assert.Equal(icons, string.Join(' ', DropFountain.Split(new DropBlank(Coins, count)).Select(piece => piece.Count)));

    [Fact]
    public void AHugeAmountFliesInThirtyIcons()
    {
        // Steps of a million would make over two thousand icons. Sum on ints is checked, so one
        // unit too many throws instead of wrapping.
        var icons = DropFountain.Split(new DropBlank(Coins, int.MaxValue)).ToList();
        Assert.Equal((30, int.MaxValue), (icons.Count, icons.Sum(piece => piece.Count)));
    }

    /// <summary>
    /// Plays back the given draws in order. One draw more than listed runs off the array and
    /// throws, so a row without draws also proves that no dice were used.
    /// </summary>
    sealed class Draws(params float[] draws) : Random(0)
    {
        int _next;

        public override float NextSingle() => draws[_next++];
    }
}
