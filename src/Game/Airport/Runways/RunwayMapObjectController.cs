namespace Ostrevia.Game;

/// <summary>
/// Keeps the taxiways of the airport up to date. All of them are one building. Once the airport has a third stand, the form of this building
/// depends on which runways are long, and on whether there is a sixth stand.
/// </summary>
public sealed class RunwayMapObjectController(IMapObjectSystem map, ITerritoryCreatorSystem territorySystem)
{
    const int ShortShort = 380, LongShort = 378, ShortLong = 381, LongLong = 379;

    static readonly (float X, float Y, float Z) TaxiwayPosition = (81, 0, 87);

    public void FitTaxiwayTo(KeyObject upgraded)
    {
        if (!upgraded.Entity.HasTagFromList(GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.RUNWAY_TAG_ID)) return;
        if (!Stands(GameConst.THIRD_AIRCRAFT_PARKING_ID)) return;

        int fitting = CalcTaxiwayScheme(Stands);
        if (map.FindByTag(GameConst.TAG_TAXIWAY).FirstOrDefault() is not { } taxiway || taxiway.Entity.Id == fitting) return;
        map.Remove(taxiway);
        var data = new BuildingData { EntityID = fitting, PlaceAsTile = false, Position = TaxiwayPosition, DispatchType = DispatchType.Airport };
        territorySystem.CreateMapObject(data, out _);
    }

    /// <param name="stands">tells whether the airport has a building with this entity id</param>
    public static int CalcTaxiwayScheme(Func<int, bool> stands)
    {
        bool hasSixthStand = stands(GameConst.STAND_6_ID);
        return (LeftIsLong: GameConst.RUNWAY_L.Any(stands), RightIsLong: GameConst.RUNWAY_R.Any(stands)) switch
        {
            (false, false) => hasSixthStand ? GameConst.TAXIWAY_2_L_SHORT_R_SHORT : ShortShort,
            (true, false) => hasSixthStand ? GameConst.TAXIWAY_2_L_LONG_R_SHORT : LongShort,
            (false, true) => hasSixthStand ? GameConst.TAXIWAY_2_L_SHORT_R_LONG : ShortLong,
            (true, true) => hasSixthStand ? GameConst.TAXIWAY_2_L_LONG_R_LONG : LongLong,
        };
    }

    bool Stands(int entityId) => map.FindByEntityId(entityId).Any();
}
