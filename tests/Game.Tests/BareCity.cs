namespace Ostrevia.Game.Tests;

/// <summary>The real game without the airport and the houses of a new player, for tests that lay out their own map.</summary>
static class BareCity
{
    /// <summary>Starts from these storages, otherwise with four blocks of empty land and an empty purse. Nothing is written.</summary>
    public static PlayedGame Start(GameSetup setup, params IDataContainer[] storages)
    {
        IDataContainer[] empty =
        [
            new MapStorageV1(), new RoadsStorageV1(), new KeyObjectManagerStorageV1(), new InventoryStorageV1(),
            new ExpansionsStorageV1 { Expansions = [(0, 0), (1, 0), (1, 1), (0, 1)] },
        ];
        var builder = new ProfileBuilder(new("guid", new TimeService(new Stage())));
        foreach (var storage in empty.Concat(storages)) builder.Add(storage);
        var profile = new FakeProfile([.. builder.GetProfile().GetContainers()]);

        var game = PlayedGame.Start(setup with { Prepare = setup.Prepare + Substitute });
        game.ExpectError("MISSED_BUILDING");
        game.Do(() => game.Get<IFestivalSquareService>().DeactivateFestivalSquare(GameConst.DEFAULT_FESTIVAL_CAMP_ID));
        game.Wait(1.5f);
        return game;

        void Substitute(ServicesSystem services)
        {
            services.Substitute<IProfileService>(profile);
            services.Substitute<IDataMigrationSystem>(new NoMigrations());
        }
    }

    /// <summary>Takes the place of the migrations, which would add what the airport lacks.</summary>
    sealed class NoMigrations : IDataMigrationSystem
    {
        public bool TryMigrate() => true;
    }
}
