using System.Runtime.ExceptionServices;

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
            error.Message);
    }

    /// <summary>Services of which none asks for the other may come in any order, and so may the listeners of an event.</summary>
    [Fact]
    public void TheOrderOfIndependentLinesChangesNothing()
    {
        var lines = new MainLines();
        Learn(lines);
        var usual = Play(Main.AddSystems);
        for (int seed = 1; seed <= 3; seed++)
        {
            var order = lines.Shuffle(seed);
            var found = TryPlay(order);
            if (found.SequenceEqual(usual)) continue;
            Assert.Fail($"""
                The game changes when {FindCulprit(lines, order, usual).Text} runs before lines that stand above it in Main.cs.
                It asks for none of them, so a listener counts on who hears an event first: let it listen to the event that comes after the deed.
                Usual: {string.Join("; ", usual.Except(found))}
                Now: {string.Join("; ", found.Except(usual))}
                """);
        }
    }

    /// <summary>The first line of this order that makes a difference. The lines after it run as they stand in Main.cs.</summary>
    static MainLine FindCulprit(MainLines lines, List<MainLine> order, List<string> usual)
    {
        int same = 0, other = order.Count;
        while (other - same > 1)
        {
            int middle = (same + other) / 2;
            var early = order[..middle];
            if (TryPlay([.. early, .. lines.All.Except(early)]).SequenceEqual(usual)) same = middle;
            else other = middle;
        }

        return order[other - 1];
    }

    /// <summary>Starts with everything that a start can have, so that each line asks for all that it may need.</summary>
    static void Learn(MainLines lines)
    {
        try
        {
            using var game = PlayedGame.Start(new() { AddSystems = lines.Learn, IsDeveloper = true, Scenery = true });
        }
        catch (InvalidOperationException failure) when (failure.InnerException is { } advice)
        {
            ExceptionDispatchInfo.Throw(advice);
        }
    }

    static List<string> TryPlay(List<MainLine> order)
    {
        try
        {
            return Play(services => order.ForEach(line => line.Run(services)));
        }
        catch (Exception failure)
        {
            return [$"{failure}"];
        }
    }

    /// <summary>
    /// Lists what a player finds after a little play and a crash. None of it depends on chance, or on how long other threads take. So the quest
    /// that counts citizens is left out: they come by themselves while the game starts.
    /// </summary>
    static List<string> Play(Action<ServicesSystem> addSystems)
    {
        var game = PlayedGame.Start(new() { AddSystems = addSystems }).AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.Do(() => game.Get<IBureauSystem>().CompleteOrder(restaurant));
        game.Settle();
        game.CloseWindows();
        game.Upgrade(game.Build("flower-stall"));
        game.StartFlight(game.GiveVehicle("little-sparrow"));
        game.Skip(minutes: 5);
        using var later = game.RestartAfterCrash();
        later.Settle();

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
            .. later.Get<IQuestSystem>().GetPlayerActiveQuests().Where(quest => quest.Entity != later.Entity("suitcases-packed"))
                .Select(quest => $"quest {quest.Entity.Id} {string.Join(' ', quest.Tasks.Select(task => task.CurrentProgress))}").Order(StringComparer.Ordinal),
        ];
    }
}
