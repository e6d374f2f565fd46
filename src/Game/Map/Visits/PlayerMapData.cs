namespace Ostrevia.Game;

/// <summary>
/// The visible part of a friend's city. It contains only buildings that this game knows, and each stands at its <see
/// cref="BuildingData.Position"/>.
/// </summary>
public sealed record PlayerMapData(FriendInfo Info, MapStorageV1 Map, RoadsStorageV1 Roads, TransportStorageV1 Transport)
{
    const int MostBytes = 1 << 20;

    /// <summary>The most buildings, roads or vehicles that a city may have. The land that can be bought has fewer tiles.</summary>
    const int MostOfEach = 2000;

    /// <summary>Reads a public profile, which may come from anybody. Unknown things are left out, and impossible numbers are refused.</summary>
    public static PlayerMapData Read(FriendInfo info, byte[] content, IDb db)
    {
        if (content.Length > MostBytes) throw new InvalidDataException("The city is too large.");
        var (map, roads, transport) = ProfileSerializer.DeserializePublic(content);
        var city = new PlayerMapData(info, map ?? new(), roads ?? new(), transport ?? new());
        if (city.Map.Buildings.Count > MostOfEach || city.Roads.Roads.Count > MostOfEach || city.Transport.Transports.Count > MostOfEach)
            throw new InvalidDataException("The city holds too much.");

        city.Map.Buildings.RemoveAll(building => building is null || !IsKnown(building, db));
        city.Transport.Transports = [.. city.Transport.Transports.OfType<TransportData>().DistinctBy(vehicle => vehicle.ID)];
        new MapLoader().Load(city.Map);
        new RoadsLoader().Load(city.Roads);
        foreach (var building in city.Map.Buildings.Where(building => building.PlaceAsTile)) building.Position = TileMap.ToWorld(building.Tile).ToTuple();
        return city;
    }

    static bool IsKnown(BuildingData building, IDb db) =>
        db.GetEntitiesById(building.EntityID)?.Get<Building>() is not null && Enum.IsDefined(building.Orientation);
}
