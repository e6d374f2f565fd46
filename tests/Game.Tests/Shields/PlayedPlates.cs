namespace Ostrevia.Game.Tests;

static class PlayedPlates
{
    /// <summary>Looks at an object, and waits until its plates have popped in or out.</summary>
    public static List<BaseShieldView> Plates(this PlayedGame game, KeyObject owner)
    {
        game.LookAt(owner.MapObject!.GetVisualCenter());
        game.Wait(0.5f);
        return [.. game.Get<IShieldManager>().GetShield(owner)];
    }

    /// <summary>Taps the only plate of an object with the pointer, and waits a moment.</summary>
    public static void TapPlate(this PlayedGame game, KeyObject owner)
    {
        game.Hands.Tap(game.Plates(owner).Single());
        game.Settle();
    }

    /// <summary>Lists the picture keys of the object's plates, from the left.</summary>
    public static List<string> Icons(this PlayedGame game, KeyObject owner)
    {
        game.Plates(owner);
        return [.. game.Get<IShieldManager>().GetModel(owner)!.Descriptions.Where(plate => plate.View is not null).Select(plate => plate.Data.Icon)];
    }

    /// <summary>Takes away the roads beside a building, and returns their tiles.</summary>
    public static List<Tile> CutOff(this PlayedGame game, KeyObject building)
    {
        var roads = game.Get<IRoadsService>();
        var tiles = roads.GetRoadsAroundRect(building.MapObject!.GetGround()!.Value).ConvertAll(road => road.Tile);
        game.Do(() => tiles.ForEach(tile => roads.RemoveRoad(tile)));
        game.Do(game.Get<IKeyObjectEventRaiser>().RoadUpdated);
        return tiles;
    }

    public static void LayRoads(this PlayedGame game, List<Tile> tiles)
    {
        game.Do(() => game.Get<IRoadsService>().AddRoads(tiles));
        game.Do(game.Get<IKeyObjectEventRaiser>().RoadUpdated);
    }
}
