namespace Ostrevia.SaveStress;

/// <summary>The saved state of a player who has built for months.</summary>
public static class LateCity
{
    /// <param name="mark">the number that stands in every building, vehicle and item, and so tells whole cities from mixed ones</param>
    public static void Fill(Profile profile, int mark)
    {
        long now = 1_900_000_000 + mark;
        var contract = new ContractData { FinishTime = now, Duration = 3600, State = 1, TimeLeft = 1800 };
        profile.GetContainer<MapStorageV1>().Buildings = [.. Enumerable.Range(1, 900).Select(id => new BuildingData
        {
            KeyObjectID = id,
            EntityID = mark,
            Position = (id * 6, 0, id * 3),
            Tile = (id % 40, id / 40),
            DispatchType = DispatchType.City,
            PlaceAsTile = true,
            Components =
            [
                new ConstructionComponentData(),
                new GenerationComponentData { Contract = contract },
                new GenerationSlotsComponentData
                {
                    SlotsData = [.. Enumerable.Range(1, 4).Select(slot => new GenerationSlotData { Id = slot, WasBought = true, Contract = contract })],
                },
            ],
        })];
        profile.GetContainer<RoadsStorageV1>().Roads = [.. Enumerable.Range(0, 600).Select(tile => (tile % 40, tile / 40))];
        profile.GetContainer<TransportStorageV1>().Transports = [.. Enumerable.Range(1001, 60).Select(id => new TransportData
        {
            ID = id,
            EntityID = mark,
            Properties = new() { Health = 100, SpeedUpgrade = 3 },
            Contract = contract,
            Flight = new() { EntityID = 500 },
        })];
        profile.GetContainer<InventoryStorageV1>().Items = [.. Enumerable.Range(1, 800).Select(id => new InventoryItemData { ID = id, Count = mark })];
    }

    /// <summary>Returns the mark of a city that is whole, and fails for a city that is put together from two.</summary>
    public static int ReadMark(Profile profile)
    {
        int[] marks =
        [
            .. profile.GetContainer<MapStorageV1>().Buildings.Select(building => building.EntityID),
            .. profile.GetContainer<TransportStorageV1>().Transports.Select(transport => transport.EntityID),
            .. profile.GetContainer<InventoryStorageV1>().Items.Select(item => item.Count),
        ];
        return marks.Length == 900 + 60 + 800 && marks.Distinct().Count() == 1
            ? marks[0]
            : throw new InvalidDataException($"A city of {marks.Length} things with {marks.Distinct().Count()} marks.");
    }
}
