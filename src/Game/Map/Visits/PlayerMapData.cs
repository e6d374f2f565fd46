namespace Ostrevia.Game;

/// <summary>What is seen of a friend's city. All its buildings are known to this game, and stand at their <see cref="BuildingData.Position"/>.</summary>
public sealed record PlayerMapData(FriendInfo Info, MapStorageV1 Map, RoadsStorageV1 Roads, TransportStorageV1 Transport)
{
    const int MostBytes = 1 << 20;

    /// <summary>Of buildings, of roads and of vehicles: more than all the land that can be bought has tiles.</summary>
    const int MostOfEach = 2000;

    /// <summary>Reads a public profile, which may come from anybody: what is unknown is left out, and what is beyond all bounds refused.</summary>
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
