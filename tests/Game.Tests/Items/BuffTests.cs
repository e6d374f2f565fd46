/*
 * Tests boosts: how their values are shown, how they add up, last and run out across a crash, and
 * what loading does with saved entries that no longer fit.
 */
namespace Ostrevia.Game.Tests;

public sealed class BuffTests
{
    [Fact]
    public void ATrainingBoostTellsTheTimeThatItSaves()
    {
        // The value is the part of the time that remains: 0.4 saves 60% and turns an interval of
        // 100 into 40.
        Assert.Equal("−60%", BuffHelper.GetData(EffectType.SpecCitizenProductionBoost)!.Format(0.4f));
        Assert.Equal(40, PassengerConversionComponent.GetDuration(new() { Interval = 100 }, 0.4f));
    }

    [Fact]
    public void BoostsAddUpLastLongerWhenUsedAgainAndRunOutAfterACrashToo()
    {
        using var game = PlayedGame.Start();
        game.WaitForAutosave();
        Use(game, "city-boost");
        Use(game, "city-boost");
        Use(game, "market-day");
        // A second city-boost prolongs the first and does not double it: its 0.25 plus 0.5 from
        // market-day makes 0.75.
        Assert.Equal(0.75f, game.Get<IBuffSystem>().GetModifier(EffectType.CommerceProfitIncrease));
        game.Do(() => game.Get<IBuffSystem>().RemoveBuff(game.Entity("market-day")));

        using var later = game.RestartAfterCrash();
        // Two uses together still run after 105 minutes and are over after 120.
        later.Skip(minutes: 105);
        Assert.Equal(0.25f, later.Get<IBuffSystem>().GetModifier(EffectType.CommerceProfitIncrease));
        later.CloseWindows();
        later.Send(new BuffsWindowMessage());
        Assert.True(later.Hands.Sees("+25%"));

        later.Skip(minutes: 15);
        Assert.Equal(0, later.Get<IBuffSystem>().BuffsCount());
        Assert.Null(later.Get<IWindowQueueController>().GetWindowViewData<BuffsWindow>());
    }

    [Fact]
    public void ASavedBoostThatIsNoneAnyMoreIsDropped()
    {
        using var game = PlayedGame.Start();
        var storage = new BuffStorageV1
        {
            Buffs = [new() { EntityID = 999_999 }, new() { EntityID = game.Entity("tailwind").Id }],
            InfiniteBuffs = [new() { EntityID = GameConst.SOFT_ID }],
        };
        var buffs = game.Services.New<BuffSystem>(storage);
        buffs.Load();
        // The unknown id and the entity that is no boost leave the storage lists as well, so just
        // tailwind stays.
        Assert.Equal((1, 1, 0), (buffs.BuffsCount(), storage.Buffs.Count, storage.InfiniteBuffs.Count));
    }

    /// <summary>
    /// 12.5 percent shows as 12, not 13, and 0.7f, which is slightly below 0.7, must not slip to
    /// 69.
    /// </summary>
    [Theory]
    [InlineData(0.125f, "+12%")]
    [InlineData(0.7f, "+70%")]
    public void AnEffectIsShownInWholePercents(float value, string text) => Assert.Equal(text, BuffHelper.FormatValue(value));

    static void Use(PlayedGame game, Thing boost)
    {
        game.Give(boost);
        game.Do(() => game.Get<IItemUseService>().TryUse(new InventoryItem(game.Entity(boost), 1)));
    }
}
