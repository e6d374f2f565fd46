namespace Ostrevia.Playing;

/// <summary>
/// The city that the automatic player had at level 30. The game of that time has saved its files, and they are never replaced by newer ones:
/// they are the old save that every later version must load.
/// </summary>
public static class KeptCity
{
    public const int Level = 30;

    /// <summary>The time at which the game starts in the city: a few minutes after its player had left.</summary>
    public static readonly DateTimeOffset Now = new(2026, 4, 19, 8, 15, 0, TimeSpan.Zero);

    /// <summary>The folder of the city. Play only on a copy of it.</summary>
    public static string Folder => Path.Combine(AppContext.BaseDirectory, "KeptCity");

    /// <summary>The setup of a game that starts in the city, with the offers and events in which the city took part.</summary>
    public static GameSetup Setup => new() { City = Folder, Now = Now, Offers = true, Events = true };

    /// <summary>Counts the city's buildings without the factories of a camp, which come and go with their festival.</summary>
    public static int CountBuildings(IMapObjectSystem map) =>
        map.Buildings.Count(building => !building.Entity.HasTagFromList(GameConst.IDLE_PRODUCTION_TAG_ID, GameConst.EVENT_SLOT_PRODUCTION_TAG_ID));

    public static void CopyTo(string folder) => PlayedGame.CopyFiles(Folder, folder);
}
