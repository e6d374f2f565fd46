/*
 * Checks which offer answers a shortage of items and how often one offer may answer. Each test
 * registers Reaction records through AddReaction, reports a shortage through ItemShortageTrigger,
 * and reads the outcome from the returned bool or from the Missing entity that a reaction has
 * stored. Triggers looks the service up in the current game on each use, so a test can put a
 * restarted game in place of the first and go on asking.
 */
using static Ostrevia.Game.TriggerTypes;

namespace Ostrevia.Game.Tests;

public sealed class OfferTriggerTests : IDisposable
{
    PlayedGame _game = PlayedGame.Start();

    IOfferTriggerService Triggers => _game.Get<IOfferTriggerService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OfSeveralShortagesTheFirstKindIsAnswered()
    {
        (string[] Needed, TriggerTypes Kind, string Item)[] cases =
        [
            (["coins", "diesel"], NotEnoughDiesel, "diesel"),
            (["bricks", "land-certificate"], NotEnoughLandCertificates, "land-certificate"),
            (["bricks", "headphones"], NotEnoughFlightItems, "headphones"),
            (["beams", "bricks"], NotEnoughConstructionItems, "beams"),
            (["tourists"], NotEnoughTourists, "tourists"),
        ];
        var reactions = Enum.GetValues<TriggerTypes>().Select(kind => new Reaction(kind, PeriodTypes.EveryTime)).ToList();
        reactions.ForEach(Triggers.AddReaction);
        foreach (var (needed, kind, item) in cases)
        {
            // The same reactions serve all the cases, so the last answer is cleared first;
            // otherwise Assert.Single would count it beside the new one.
            reactions.ForEach(reaction => reaction.Missing = null);
            Assert.True(Triggers.ItemShortageTrigger([.. needed.Select(name => new InventoryItem(_game.Entity(name), 1_000_000))]));
            var answer = Assert.Single(reactions, reaction => reaction.Missing is not null);
            Assert.Equal((kind, _game.Entity(item)), (answer.TriggerTypes, answer.Missing));
        }

        // The stock of a new game covers one coin, so there is no shortage to answer.
        Assert.False(Triggers.ItemShortageTrigger([new InventoryItem(_game.Entity("coins"), 1)]));
    }

    [Theory]
    [InlineData(PeriodTypes.None, false, false, false, false)]
    [InlineData(PeriodTypes.EverySession, true, false, true, true)]
    [InlineData(PeriodTypes.EveryDay, true, false, false, true)]
    [InlineData(PeriodTypes.EveryTime, true, true, true, true)]
    public void AnOfferAnswersAsOftenAsItsPeriodSays(PeriodTypes period, bool first, bool again, bool afterRestart, bool nextDay)
    {
        Assert.Equal((first, again), (Ask(), Ask()));
        _game = _game.RestartAfterCrash();
        Assert.Equal(afterRestart, Ask());
        _game = _game.Restart(TimeSpan.FromDays(1));
        Assert.Equal(nextDay, Ask());

        bool Ask()
        {
            // The reaction is added before each ask, which also serves the restarted games. With
            // EverySession and EveryDay the second ask shows that adding it again earns no new
            // turn.
            Triggers.AddReaction(new Reaction(NotEnoughCoins, period));
            return Triggers.ItemShortageTrigger(_game.Entity("coins"));
        }
    }

    [Fact]
    public void AnOfferThatDeclinesKeepsItsTurn()
    {
        // EveryDay allows one answer a day. The refusal of the toolbox must not use it up, or the
        // bricks would get none.
        var reaction = new Reaction(NotEnoughConstructionItems, PeriodTypes.EveryDay) { Declines = _game.Entity("toolbox") };
        Triggers.AddReaction(reaction);
        Assert.False(Triggers.ItemShortageTrigger(_game.Entity("toolbox")));
        Assert.True(Triggers.ItemShortageTrigger(_game.Entity("bricks")));
    }

    sealed record Reaction(TriggerTypes TriggerTypes, PeriodTypes PeriodTypes) : ITriggerReactionProvider
    {
        public int TriggerId => (int)TriggerTypes;
        public Entity? Declines { get; init; }
        public Entity? Missing { get; set; }

        public bool React(Entity missing)
        {
            Missing = missing;
            // Missing is set even when the reaction declines. With Declines left null it accepts
            // whatever is missing.
            return missing != Declines;
        }
    }
}
