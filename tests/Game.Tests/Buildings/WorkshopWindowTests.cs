using static Ostrevia.Playing.RecyclingFixture;

namespace Ostrevia.Game.Tests;

public sealed class WorkshopWindowTests
{
    [Fact]
    public void AnOrderIsStartedSkippedAndClaimedAndASlotBought()
    {
        using var game = PlayedGame.Start();
        var mall = game.Component<GenerationSlotsComponent>(game.Build("mall"));
        game.Give("banknotes", 100);
        game.Do(mall.OpenWindow);
        Press(game, "btn_start");
        Assert.IsType<ItemShortageWindow>(game.TopWindow);

        game.Give("tomatoes", 12);
        int banknotes = game.Count("banknotes");
        Press(game, "btn_start");
        Press(game, "btn_skip");
        Assert.Equal((0, banknotes - 8), (game.Count("tomatoes"), game.Count("banknotes")));
        Press(game, "btn_unlock");
        Assert.Single(mall.Slots.Skip(1), slot => slot.WasBought);

        int coins = game.Count("coins");
        game.Press("btn_claim");
        Assert.InRange(game.Count("coins") - coins, 900, 1000);
    }

    [Fact]
    public void LandThatIsNotOwnedIsShown()
    {
        using var game = PlayedGame.Start();
        game.Do(game.Component<GenerationSlotsComponent>(game.Building("mall")).OpenWindow);
        game.Wait(1);
        Assert.False(game.Sees("btn_start"));
        Press(game, "btn_show_me");
        game.Wait(1);
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void ARefusedUpgradeLeavesThePlantWorkingAndAPaidOneGivesItsInputsBack()
    {
        using var game = PlayedGame.Start();
        var plant = game.BuildRecyclingPlant();
        game.Give(Input, InputCount);
        game.Do(() => plant.StartContract(plant.Slots[0]));
        Upgrade();
        Assert.IsType<ItemShortageWindow>(game.TopWindow);
        Assert.True(plant.Slots[0].Contract.IsRunning());

        game.CloseWindows();
        game.Give("coins", 32_000);
        game.Entity($"{Kind}-2").Get<ConstructionRequirements>()!.Items.ForEach(item => game.Give(item.GameItem, item.Count));
        Upgrade();
        Assert.True(game.Component<UpgradeBuildingComponent>(plant.KeyObject).IsActiveUpgrade());
        Assert.Equal(InputCount, game.Count(Input));
        Assert.Null(game.TopWindow);

        void Upgrade()
        {
            game.Do(plant.OpenWindow);
            Press(game, "btn_upgrade");
            Press(game, "btn_ok");
            game.Wait(1);
        }
    }

    [Fact]
    public void TheToyFactoryIsFilledSkippedAndEmptied()
    {
        using var game = PlayedGame.Start();
        var factory = game.BuildToyFactory();
        game.Give(Input, Capacity + 1);
        game.Give("banknotes", 10);
        game.Do(factory.OpenWindow);
        Press(game, "text_max");
        Press(game, "text_max");
        Assert.Equal(1, game.Count(Input));

        Press(game, "btn_skip");
        Press(game, "btn_claim");
        Assert.Equal(2, game.Count(Output));
        Assert.True(game.Sees("text_event_factory_waiting"));
    }

    static void Press(PlayedGame game, string key)
    {
        game.Wait(1);
        game.Press(key);
    }
}
