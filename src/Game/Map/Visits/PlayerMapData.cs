namespace Ostrevia.Game;

/// <summary>
/// The visible part of another player's city. It contains only buildings that this version of the game knows. The
/// <see cref="BuildingData.Position"/> of each building is filled in, even if the building stands on tiles.
/// </summary>
public sealed record PlayerMapData(FriendInfo Info, MapStorageV1 Map, RoadsStorageV1 Roads, TransportStorageV1 Transport)
{
    const int MostBytes = 1 << 20;

    /// <summary>
    /// The highest number of buildings, of road tiles and of vehicles that a city may have. Even a city that fills all the land for sale stays
    /// below this number.
    /// </summary>
    const int MostOfEach = 2000;

    /// <summary>
    /// Reads the public profile of another player. Anybody may have written it, so unknown things are left out, and impossible numbers are
    /// refused.
    /// </summary>
    public static PlayerMapData Read(FriendInfo info, byte[] content, IDb db)
    {
        if (content.Length > MostBytes) throw new InvalidDataException("The city is too large.");
        var (map, roads, transport) = ProfileSerializer.DeserializePublic(content);
        var city = new PlayerMapData(info, map ?? new(), roads ?? new(), transport ?? new());
        if (city.Map.Buildings.Count > MostOfEach || city.Roads.Roads.Count > MostOfEach || city.Transport.Transports.Count > MostOfEach)
            throw new InvalidDataException("The city holds too much.");

        city.Map.Buildings.RemoveAll(building => building is null || !IsKnown(building, db));
        city.Transport.Transports = [.. city.Transport.Transports.OfType<TransportData>().DistinctBy(vehicle => vehicle.ID)];
        if (!city.Map.Buildings.TrueForAll(MapLoader.IsInWorld)) throw new InvalidDataException("A building stands outside the world.");
        new MapLoader().Load(city.Map);
        new RoadsLoader().Load(city.Roads);
        foreach (var building in city.Map.Buildings.Where(building => building.PlaceAsTile)) building.Position = TileMap.ToWorld(building.Tile).ToTuple();
        return city;
    }

    static bool IsKnown(BuildingData building, IDb db) =>
        db.GetEntitiesById(building.EntityID)?.Get<Building>() is not null && Enum.IsDefined(building.Orientation);
}
