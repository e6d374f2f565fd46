using Ostrevia.Playing;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Asks the game to show the way to every quest, item, order and trip, in cities of several levels. The benchmark fails when the way leads
/// nowhere or to a wrong place.
/// </summary>
static class ShowMeBenchmark
{
    static readonly string[] UsualLevels = ["3", "9", "17", "24", "30"];

    /// <param name="cities">levels, for each of which a poor and a grown city are made, or the folders of cities that were played</param>
    public static int Run(string[] cities)
    {
        Log.PrintsInfo = false;
        string path = Path.GetFullPath("artifacts/show-me.tsv");
        using var table = File.CreateText(path);
        int faults = 0;
        foreach (string city in cities is [] ? UsualLevels : cities)
        {
            faults += int.TryParse(city, out int level)
                ? WalkMade(level, "poor", MakePoor, table) + WalkMade(level, "grown", Grow, table)
                : WalkPlayed(city, table);
        }

        Console.WriteLine($"{faults} faults. All endings are in {path}");
        return faults == 0 ? 0 : 1;
    }

    static int WalkMade(int level, string name, Action<PlayedGame> prepare, TextWriter table)
    {
        using var game = PlayedGame.Start().AtLevel(level);
        prepare(game);
        return Walk(game, name, table);
    }

    static int WalkPlayed(string folder, TextWriter table)
    {
        using var game = PlayedGame.Start(new() { City = folder, Now = TimeProvider.System.GetUtcNow() });
        return Walk(game, Path.GetFileName(folder), table);
    }

    /// <summary>
    /// Asks for every way in one city. If the game only refuses with a short message, that is a fault, unless the player's level is too low.
    /// </summary>
    static int Walk(PlayedGame game, string city, TextWriter table)
    {
        int level = game.Get<IPlayerData>().CurrentLevel;
        var walk = new ShowMeWalk(game);
        var judge = new ShowMeJudge(game);
        int faults = 0;
        foreach (var goal in walk.AllGoals)
        {
            bool isActive = game.Get<IQuestSystem>().GetPlayerActiveQuests().Exists(quest => quest.Entity == goal.Entity && !quest.IsCompleted());
            var ending = walk.Follow(goal.Ask);
            string about = goal.Entity.Get<Quest>()?.Items.FirstOrDefault()?.GameItem?.Name ?? "";
            string state = isActive ? "active" : goal.Entity.IsAppropriateByPlayerLevel(game.Get<IGameConditionsService>()) ? "open" : "locked";
            string? fault = ending.Kind is EndingKind.Toast && state != "locked" ? "is refused" : judge.FindFault(goal, ending);
            string line = string.Join('\t', level, city, goal.Kind, goal.Entity, about, ending.Kind, state, fault, ending.Place, ending.Detail);
            table.WriteLine(line);
            if (fault is null) continue;
            Console.WriteLine(line);
            faults++;
        }

        return faults;
    }

    /// <summary>Makes a city without money, without vehicles, and with roads on all land that was free.</summary>
    static void MakePoor(PlayedGame game)
    {
        var inventory = game.Get<IInventoryService>();
        foreach (var money in new[] { SOFT_ID, HARD_ID }.Select(id => game.Entity(id)))
            game.Do(() => inventory.TryTakeItem(money, inventory.GetItemCount(money), new CheatContext()));

        var land = game.Get<IExpansionsSystem>();
        var tiles = game.Get<ITileMap<MapObject>>();
        var free = land.GetAllPurchasedExpansions().SelectMany(land.GetTiles).Where(tile => tiles.CanPlaceOnTile(tile) && !tiles.GetContent(tile, out _));
        game.Do(() => game.Get<IRoadsService>().AddRoads([.. free]));
    }

    /// <summary>
    /// Makes a city with money, the restaurants, workshops and upgrades of its level, a free aircraft and truck, and an aircraft under way.
    /// </summary>
    static void Grow(PlayedGame game)
    {
        var db = game.Get<IDb>();
        var conditions = game.Get<IGameConditionsService>();
        game.Give(SOFT_ID, 1_000_000);
        game.Give(HARD_ID, 1_000);
        int[] tags = [COMMERCIAL_CONTRACT_BUILDING_TAG_ID, MANUFACTURING_BUILDING_TAG_ID, PRODUCTION_WITH_SLOT_TAG_ID, CITIZEN_PRODUCTION_BUILDING_TAG_ID];
        foreach (var kind in tags.SelectMany(Kinds).Distinct().Where(kind => game.Buildings(kind) is []).ToList()) game.Build(kind);

        foreach (var first in game.Get<IMapObjectSystem>().Buildings.DistinctBy(building => building.Entity).ToList())
            for (var building = first; CanGrow(building);) building = game.Upgrade(building);
        game.Wait(seconds: 1);
        game.CloseWindows();

        var helper = game.Get<IRedirectHelper>();
        foreach (var type in new[] { TransportType.Aircraft, TransportType.Truck })
            if (helper.GetTransportFromShop(type) is { } best) game.GiveVehicle(best);
        game.StartFlight(game.GiveVehicle("dragonfly"));

        IEnumerable<Entity> Kinds(int tag) => db.GetEntitiesByTagId(tag).Where(kind =>
            kind.IsBuilding() && kind.GetPrevUpgrade() is null && kind.IsAppropriateByPlayerLevel(conditions)
            && !kind.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID));

        bool CanGrow(KeyObject building) =>
            game.Get<IComponentsService>().GetComponent<UpgradeBuildingComponent>(building) is not null
            && building.Entity.GetUpgrade() is { } next
            && next.IsAppropriateByPlayerLevel(conditions)
            && conditions.CheckAccessibilityCondition(next, GameConditionType.BuildingBuilt);
    }
}
