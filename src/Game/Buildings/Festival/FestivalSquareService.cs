namespace Ostrevia.Game;

/// <summary>
/// Builds and removes the squares on the festival ground. A square is the camp of an event, or the plain square that stands there while there
/// is no camp. An id that belongs to no square is ignored.
/// </summary>
public interface IFestivalSquareService
{
    event Action OnActiveFestivalSquaresChange;

    /// <summary>Returns the squares that are active, in the order in which they were activated. The list follows later changes.</summary>
    IReadOnlyList<int> GetActiveFestivalSquares();

    void ActivateFestivalSquare(int id);
    void DeactivateFestivalSquare(int id);
}

public sealed class FestivalSquareService(
    FestivalSquareStorageV1 storage,
    IDb db,
    ITerritoryCreatorSystem creator,
    IMapObjectSystem map,
    IKeyObjectEventDispatcher events) : IFestivalSquareService, IShouldInitializeOnGameLoad
{
    const int DefaultFestivalSquare = GameConst.DEFAULT_FESTIVAL_CAMP_ID;

    readonly List<int> _activeFestivalSquares = [];
    readonly Queue<Action> _tasks = [];
    bool _executing;

    public event Action? OnActiveFestivalSquaresChange;

    List<FestivalSquareData> Records => storage.FestivalSquareData;

    public IReadOnlyList<int> GetActiveFestivalSquares() => _activeFestivalSquares;

    public void ActivateFestivalSquare(int id) => Request(id, Activate);

    public void DeactivateFestivalSquare(int id) => Request(id, Deactivate);

    public int GetPriority() => LoadOrder.Square;

    public Task<LoadingState> Load()
    {
        events.OnKeyObjectUpgraded += FollowUpgrade;
        foreach (var record in Records.ToList()) ActivateFestivalSquare(record.Id);
        if (_activeFestivalSquares.Count == 0) ActivateFestivalSquare(DefaultFestivalSquare);
        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>Runs a task as soon as the present task has ended. A task that fails does not stop the next one.</summary>
    void Request(int id, Action<FestivalSquare> task)
    {
        if (FestivalSquare.All.FirstOrDefault(square => square.Id == id) is not { } square || db.GetEntitiesById(id) is null) return;
        _tasks.Enqueue(() => task(square));
        if (_executing) return;

        _executing = true;
        while (_tasks.TryDequeue(out var next)) next.CallEach();
        _executing = false;
    }

    void Activate(FestivalSquare square)
    {
        if (_activeFestivalSquares.Contains(square.Id)) return;
        if (square.Id != DefaultFestivalSquare) DeactivateFestivalSquare(DefaultFestivalSquare);

        var record = FindRecord(square);
        if (record is null) Records.Add(record = new() { Id = square.Id });
        if (FindBuilding(square) is { } standing) record.FestivalSquareId = standing.Id;
        else Build(square, record);
        storage.SetDirty();

        _activeFestivalSquares.Add(square.Id);
        OnActiveFestivalSquaresChange.CallEach();
    }

    void Deactivate(FestivalSquare square)
    {
        var further = FindRecord(square)?.Buildings ?? [];
        foreach (var building in map.Buildings.Where(building => further.Contains(building.Id)).ToList()) map.Remove(building);
        map.Remove(FindBuilding(square));
        Records.RemoveAll(record => record.Id == square.Id);
        storage.SetDirty();

        if (_activeFestivalSquares.Remove(square.Id)) OnActiveFestivalSquaresChange.CallEach();
        if (_activeFestivalSquares.Count == 0 && square.Id != DefaultFestivalSquare) ActivateFestivalSquare(DefaultFestivalSquare);
    }

    void Build(FestivalSquare square, FestivalSquareData record)
    {
        record.FestivalSquareId = Create(square.Ground)?.Id ?? 0;
        record.Buildings = [.. square.Buildings.Select(Create).OfType<KeyObject>().Select(building => building.Id)];
    }

    KeyObject? Create(FestivalSquare.Spot spot) =>
        db.GetEntitiesById(spot.EntityId) is not null && creator.CreateMapObject(spot.ToBuildingData(), out var created) ? created.KeyObject : null;

    /// <summary>Remembers the new key object of an upgraded building, so that the building is removed together with the camp.</summary>
    void FollowUpgrade(KeyObject upgraded, KeyObject old, bool accelerate)
    {
        if (Records.Find(record => record.Buildings.Contains(old.Id)) is not { } camp) return;
        camp.Buildings.Remove(old.Id);
        camp.Buildings.Add(upgraded.Id);
        storage.SetDirty();
    }

    FestivalSquareData? FindRecord(FestivalSquare square) => Records.Find(record => record.Id == square.Id);

    /// <summary>
    /// Finds the building of a square by its entity. A saved id would not do: when a key object is gone, another building may get its id.
    /// </summary>
    KeyObject? FindBuilding(FestivalSquare square) => map.FindByEntityId(square.Id).FirstOrDefault();
}

public static class FestivalSquareServiceRegister
{
    public static void AddFestivalSquareService(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<IFestivalSquareService, FestivalSquareService>());
}
