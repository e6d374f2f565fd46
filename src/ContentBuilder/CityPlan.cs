using System.Buffers;
using Ostrevia.Art;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// A city that the player can visit. Its author draws it in letters, with north at the top and the main road along the right edge. The builder
/// saves it in the form in which a player's game uploads a city, so it always fits the format of the saves.
/// </summary>
public sealed class CityPlan
{
    const char Road = '#', Lawn = '.';

    /// <summary>
    /// The turns of a building, each with the step to the tile in front of it. When several turns suit a building equally well, the first of
    /// them is taken. The game first shows a city from the south-west, so fronts to the south and west come first.
    /// </summary>
    static readonly (Orientation Turn, Tile Ahead)[] Fronts =
        [(Orientation.Turn270, (0, -1)), (Orientation.NoTurn, (1, 0)), (Orientation.Turn180, (-1, 0)), (Orientation.Turn90, (0, 1))];

    readonly Library _library;
    readonly Problems _problems;
    readonly string _name;
    readonly long _level;
    readonly Dictionary<Tile, (char Letter, Place Place)> _tiles = [];
    readonly MapStorageV1 _map = (MapStorageV1)new MapLoader().Default();
    readonly RoadsStorageV1 _roads = (RoadsStorageV1)new RoadsLoader().Default();
    readonly TransportStorageV1 _transport = new();

    public CityPlan(Source plan, Source legend, Library library, Problems problems)
    {
        _library = library;
        _problems = problems;
        _name = Path.GetFileNameWithoutExtension(plan.Place.File);
        if (plan["level"]?.TryWhole(out _level) is not true) problems.Add(plan.Place, "a city needs a \"level\"");

        var rows = plan["map"]?.Items ?? [];
        foreach (var (row, line) in rows.Index())
            foreach (var (column, letter) in line.Text.Index()) _tiles[(line.Text.Length - 1 - column, rows.Count - 1 - row)] = (letter, line.Place);

        GrowAirport();
        LayRoads();
        PutUpBuildings(legend);
        foreach (var (index, building) in _map.Buildings.Index()) building.KeyObjectID = building.PlaceAsTile ? 1000 + index : building.KeyObjectID;
        foreach (var (index, name) in (plan["vehicles"]?.Items ?? []).Index())
            _transport.Transports.Add(new() { EntityID = FindOpen(name, name.Place)?.Id ?? 0, ID = 5000 + index });
    }

    public void Write(string assets)
    {
        var content = new ArrayBufferWriter<byte>();
        new MapLoader().Write(content, _map);
        new RoadsLoader().Write(content, _roads);
        new TransportLoader().Write(content, _transport);
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Path.Combine(assets, "cities")).FullName, _name), content.WrittenSpan);
    }

    /// <summary>
    /// Removes the town with which a new game begins. Everything outside the town, such as the airport, is upgraded as far as the city's level
    /// allows.
    /// </summary>
    void GrowAirport()
    {
        _map.Buildings.RemoveAll(building => building.PlaceAsTile);
        foreach (var building in _map.Buildings)
            if (_library.Things.Find(thing => thing.Id == building.EntityID) is { } first) building.EntityID = OpenLevelsOf(first)[^1].Id;

        if (Stands(THIRD_AIRCRAFT_PARKING_ID))
            _map.Buildings.Find(building => building.EntityID == _library.Find("taxiway")?.Id)?.EntityID = RunwayMapObjectController.CalcTaxiwayScheme(Stands);

        bool Stands(int entityId) => _map.Buildings.Exists(building => building.EntityID == entityId);
    }

    void LayRoads()
    {
        _roads.Roads.RemoveAll(road => road.X >= 0);
        _roads.Roads.AddRange(_tiles.Keys.Where(tile => LetterAt(tile) is Road).Select(tile => (tile.X, tile.Y)));
    }

    void PutUpBuildings(Source legend)
    {
        var open = _tiles.Keys.Where(tile => LetterAt(tile) is not (Road or Lawn)).ToHashSet();
        foreach (var corner in open.OrderBy(tile => tile.Y).ThenBy(tile => tile.X).ToList().Where(open.Contains))
        {
            var (letter, place) = _tiles[corner];
            if (legend[$"{letter}"] is not { } name) _problems.Add(place, $"the legend has no letter '{letter}'");
            else if (FindOpen(name, place) is { } kind && !TryPutUp(kind, corner, open)) _problems.Add(place, $"the letters '{letter}' do not fit {kind.Key}");
        }
    }

    /// <summary>
    /// Puts up a building, with its front to a road if possible. Buildings that cover only one tile get different levels, as in a city that has
    /// grown over time.
    /// </summary>
    bool TryPutUp(Thing kind, Tile corner, HashSet<Tile> open)
    {
        var size = (Width: Side("width"), Length: Side("length"));
        var choices =
            from front in Fronts
            let turn = Models.LooksSouth(size.Width, size.Length) ? front.Turn.Next() : front.Turn
            let ground = new Footprint(corner - new Footprint(default, turn, size).Corner, turn, size)
            let tiles = TilesOf(ground)
            where tiles.TrueForAll(tile => open.Contains(tile) && LetterAt(tile) == LetterAt(corner))
            orderby tiles.Exists(tile => LetterAt(tile + front.Ahead) is Road) descending
            select (ground, tiles);
        if (choices.FirstOrDefault() is not (var chosen, [_, ..] covered)) return false;

        open.ExceptWith(covered);
        var levels = OpenLevelsOf(kind);
        _map.Buildings.Add(new()
        {
            EntityID = covered.Count == 1 ? levels[(corner.X * corner.X + 5 * corner.Y) % 7 % levels.Count].Id : levels[^1].Id,
            Tile = (chosen.BaseTile.X, chosen.BaseTile.Y),
            Position = TileMap.ToWorld(chosen.BaseTile).ToTuple(),
            Orientation = chosen.Orientation,
            DispatchType = DispatchType.City,
            PlaceAsTile = true,
        });
        return true;

        int Side(string name) => kind.Source[nameof(Building)]?[name]?.TryWhole(out long tiles) is true ? (int)tiles : 1;
    }

    static List<Tile> TilesOf(Footprint ground)
    {
        List<Tile> tiles = [];
        foreach (var tile in ground) tiles.Add(tile);
        return tiles;
    }

    /// <summary>Returns the letter of a tile. Beyond the right edge of the map lies the main road.</summary>
    char LetterAt(Tile tile) => tile.X < 0 ? Road : _tiles.GetValueOrDefault(tile, (Lawn, default)).Letter;

    Thing? FindOpen(Source name, Place place)
    {
        var thing = _library.Find(name.Text, name.Place);
        if (thing is not null && !IsOpen(thing)) _problems.Add(place, $"a player of level {_level} cannot have {thing.Key} yet");
        return thing;
    }

    List<Thing> OpenLevelsOf(Thing first)
    {
        List<Thing> levels = [first];
        while (levels[^1].Source["Upgrade"] is { } name && _library.Find(name.Text) is { } next && IsOpen(next)) levels.Add(next);
        return levels;
    }

    bool IsOpen(Thing thing) => thing.Source["opens"]?.TryWhole(out long level) is not true || level <= _level;
}
