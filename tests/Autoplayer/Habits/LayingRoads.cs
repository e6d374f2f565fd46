namespace Ostrevia.Autoplayer;

/// <summary>Runs a street through new land before anything is built there, and leads a road to each building that has none.</summary>
public sealed class LayingRoads(Player player) : Habit(player)
{
    /// <summary>The distance between two streets, in tiles. The four rows of tiles between them hold everything that the shop sells.</summary>
    const int StreetPitch = 5, FirstStreet = 1;

    readonly Land _land = new(player.Game);

    public override bool TryAct()
    {
        var road = FindRoad();
        if (road.Count == 0) return false;

        Player.Press(Player.Hud.MenuWidget.BuildingModeButton, () => Get<ICityEditorController>().IsActive);
        var roadMode = Game.View<BuildingHUDView>().Roads;
        Player.Press(roadMode, () => roadMode.IsSelected);
        for (; road.Count > 0; road = FindRoad())
            foreach (var tile in road) Player.Tap(tile, () => Get<IRoadsService>().HasRoadTile(tile));
        return Player.Did("road");
    }

    List<Tile> FindRoad()
    {
        var cutOff = (
            from building in Map.Buildings
            let place = building.MapObject
            where place is { Enabled: true } && Components.HasActiveComponent<FreezeOnRoadMissingComponent>(building)
            select place.FootprintAt(place.PlacementData!.Tile)).ToList();
        return _land.FindRoadTo(tile => tile.Y % StreetPitch == FirstStreet || cutOff.Exists(ground => Land.Beside(tile).Any(ground.Contains)));
    }
}
