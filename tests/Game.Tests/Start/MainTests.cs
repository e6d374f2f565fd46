namespace Ostrevia.Game.Tests;

public class MainTests
{
    [Fact]
    public void EachLineStandsBelowThoseThatItNeeds() => Learn(new());

    [Fact]
    public void ALineThatStandsTooEarlyIsToldItsPlace()
    {
        var lines = new MainLines();
        int index = lines.All.FindIndex(line => line.Text == "services.AddRoadMatrixSystem();");
        lines.All.Insert(0, lines.All[index]);
        lines.All.RemoveAt(index + 1);

        var error = Assert.Throws<InvalidOperationException>(() => Learn(lines));
        Assert.Equal(
            "services.AddRoadMatrixSystem(); stands too early in Main.cs. It asks for IRoadsService: move it below services.AddRoadsService();",
            error.InnerException!.Message);
    }

    /// <summary>Services of which none asks for the other may come in any order, and so may the listeners of an event.</summary>
    [Fact]
    public void TheOrderOfIndependentLinesChangesNothing()
    {
        var lines = new MainLines();
        Learn(lines);
        var usual = Play(Main.AddSystems);
        for (int seed = 1; seed <= 3; seed++) Assert.Equal(usual, Play(lines.Shuffle(seed)));
    }

    /// <summary>With all that a start can have, so that each line asks for all that it may need.</summary>
    static void Learn(MainLines lines)
    {
        using var game = PlayedGame.Start(new() { AddSystems = lines.Learn, IsDeveloper = true, Scenery = true });
    }

    /// <summary>What a player finds after a little play and a crash. None of it hangs on chance.</summary>
    static List<string> Play(Action<ServicesSystem> addSystems)
    {
        var game = PlayedGame.Start(new() { AddSystems = addSystems }).AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.Do(() => game.Get<IBureauSystem>().CompleteOrder(restaurant));
        game.Wait(1);
        game.CloseWindows();
        game.Upgrade(game.Build("flower-stall"));
        game.StartFlight(game.GiveVehicle("little-sparrow"));
        game.Skip(minutes: 5);
        using var later = game.RestartAfterCrash();
        later.Wait(2);

        var city = later.Get<ICityParams>();
        var consumption = later.Get<ICityParamsConsumption>();
        return
        [
            $"level {later.Get<IPlayerLevelController>().CurrentLevel}, people {later.Get<IPlayerData>().Population}",
            $"limits {string.Join(' ', Enum.GetValues<GameParamsModifiersTypes>().Select(limit => city.GetParameter((int)limit)))}",
            $"use {consumption.BuildingPopulationConsumption} {consumption.ElectricityConsumption}",
            $"orders {later.Get<IBureauSystem>().TotalOrdersCompleted}, open {later.Get<IBureauSystem>().GetAllSlots().Count(slot => slot.Value is not null)}",
            .. later.Get<IMapObjectSystem>().Buildings.Select(building => $"stands {building.Entity.Id}").Order(StringComparer.Ordinal),
            .. later.Fleet.Select(vehicle => $"vehicle {vehicle.KeyObject.Entity.Id} {vehicle.Contract.Value?.State.Value}"),
            .. later.Get<IQuestSystem>().GetPlayerActiveQuests()
                .Select(quest => $"quest {quest.Entity.Id} {string.Join(' ', quest.Tasks.Select(task => task.CurrentProgress))}").Order(StringComparer.Ordinal),
        ];
    }
}
