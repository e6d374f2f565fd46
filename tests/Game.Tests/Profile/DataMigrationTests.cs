/*
 * Checks what the migrations change in a profile: nothing for a new player, and for an old one the
 * buildings, items and roads in which it differs from the starting city. What they give must be
 * given once, so the tests migrate or load again and expect the same result.
 */
namespace Ostrevia.Game.Tests;

public class DataMigrationTests
{
    [Fact]
    public void ANewPlayerNeedsNone()
    {
        using var game = new SavedGame();
        game.Save();
        var before = game.ProfileService.ReadPrivate();
        Assert.True(new DataMigrationSystem(game.Profile, new EmptyDb()).TryMigrate());
        game.Save();
        Assert.Equal(before, game.ProfileService.ReadPrivate());
    }

    [Fact]
    public void AnOldProfileGainsWhatTheStartingCityGained()
    {
        using var game = new SavedGame();
        var map = game.Profile.GetContainer<MapStorageV1>();
        var unlocked = MapLoader.GetUnlockedBuildingsDefault().ConvertAll(building => building.EntityID);
        int[] late = [382, 1385, 603, 1390, 2357, 2358, 2359, 2360, 2361, .. unlocked];
        var full = map.Buildings.ToDictionary(building => building.KeyObjectID);
        map.Buildings.RemoveAll(building => late.Contains(building.EntityID));
        map.WereUnlockedBuildingsDefaultMigrate = false;
        // Key object ids are in use outside the map, too. With 130 here and 140 in a truck slot,
        // the first building added must get 141.
        game.Profile.GetContainer<TransportStorageV1>().Transports.Add(new() { ID = 130 });
        game.Profile.GetContainer<ReserveStorageV1>().TruckSlots.AddRange([new(), new() { TransportKeyObjectID = 140 }]);
        game.Profile.GetContainer<ExpansionsStorageV1>().Expansions.AddRange([(2, 2), (5, 4)]);
        game.Inventory.Items.Add(new() { ID = 2659, Count = 2 });
        var roads = game.Profile.GetContainer<RoadsStorageV1>().Roads;
        var newRoads = roads.ToArray();
        // Adds 4 + 27 = 31 road tiles, from (-5, 12) to (-8, 12) and on to (-8, 39), which the
        // migration has to take away.
        roads.AddRange([.. Enumerable.Range(5, 4).Select(x => (-x, 12)), .. Enumerable.Range(13, 27).Select(y => (-8, y))]);

        var migrations = new DataMigrationSystem(game.Profile, new EmptyDb());
        Assert.True(migrations.TryMigrate());
        // The second run must find nothing left to do.
        Assert.True(migrations.TryMigrate());

        var added = map.Buildings.Where(building => late.Contains(building.EntityID)).ToArray();
        Assert.Equal(late.Except([2643, 2659]), added.Select(building => building.EntityID));
        Assert.Equal([141, 142, 143, 144, 146, 147, 148, 149, .. Enumerable.Range(150, added.Length - 8)], added.Select(building => building.KeyObjectID));
        // Entity 2361 is the ninth in the list, hence added[8]. The eight before it use up 141 to
        // 149 without 145, so it gets 150.
        var office = full.Values.Single(building => building.EntityID == 2361);
        Assert.Equivalent(new BuildingData { KeyObjectID = 150, EntityID = 2361, Position = office.Position, Orientation = office.Orientation }, added[8]);
        // Entities 2643 and 2659 go to the inventory and not to the map, where the 2 already owned
        // become 3.
        Assert.Equal([(2659, 3), (2643, 1)], game.Inventory.Items[5..].Select(item => (item.ID, item.Count)));
        Assert.Equal(newRoads, roads);
    }

    [Fact]
    public void WhatPlacesForOrdersHaveCostIsPaidBackOnceHoweverOftenTheSaveIsLoaded()
    {
        // 7 * 55 = 385 is paid back, so each of the three starts must show 124 + 385 = 509.
        const int Saved = 124, PaidBack = 7 * (15 + 40);
        using var game = PlayedGame.Start(new() { City = KeptCity.Folder, Now = KeptCity.Now });
        Assert.Equal(Saved + PaidBack, game.Count("banknotes"));
        using var again = game.RestartAfterPowerCut();
        Assert.Equal(Saved + PaidBack, again.Count("banknotes"));
        using var later = again.RestartAfterCrash();
        Assert.Equal(Saved + PaidBack, later.Count("banknotes"));
    }
}

/// <summary>
/// Knows no entities, and throws if a migration asks for the flights.
/// </summary>
sealed class EmptyDb : IDb
{
    public bool IsDbRead => true;
    public AircraftsFlightContainer AircraftsFlightContainer => throw new NotSupportedException();
    public List<Entity> GetEntities() => [];
    public List<Entity> GetEntitiesByTagId(int tagId) => [];
    public Entity? GetEntitiesById(int id) => null;
    public IReadOnlyList<string> GetProfanityFilterListEn() => [];
}
