namespace Ostrevia.Game;

/// <summary>A thing that can stand on the festival ground: the plain square, or the camp of an event with its buildings.</summary>
/// <param name="Id">the entity of the square itself</param>
public sealed record FestivalSquare(int Id, params FestivalSquare.Spot[] Buildings)
{
    const int PlasticToyFactoryLvl0 = 1981;
    const int PlasticToyFactoryLvl1 = 1982;

    public static IReadOnlyList<FestivalSquare> All { get; } =
    [
        new(GameConst.DEFAULT_FESTIVAL_CAMP_ID),
        new(
            GameConst.PLASTIC_FESTIVAL_CAMP_ID,
            new Spot(GameConst.RECYCLING_FACTORY_ID, -93, -39, Orientation.Turn180),
            new Spot(PlasticToyFactoryLvl1, -63, -57, Orientation.Turn270),
            new Spot(PlasticToyFactoryLvl0, -33, -57, Orientation.Turn270),
            new Spot(PlasticToyFactoryLvl0, -81, -69, Orientation.Turn90),
            new Spot(PlasticToyFactoryLvl0, -51, -69, Orientation.Turn90)),
        new(GameConst.SCIENCE_FESTIVAL_CAMP_ID),
        new(GameConst.BIG_BUSINESS_FESTIVAL_CAMP_ID),
    ];

    public Spot Ground => new(Id, -61, -61, Orientation.Turn90);

    public sealed record Spot(int EntityId, float X, float Z, Orientation Orientation)
    {
        public BuildingData ToBuildingData() =>
            new() { EntityID = EntityId, Position = (X, 0, Z), Orientation = Orientation, DispatchType = DispatchType.LogisticCenter };
    }
}
