namespace Ostrevia.Game;

/// <summary>
/// Counts the completed orders of each building. The count belongs to the key object, so it begins at 0 again after an upgrade or a stay in the
/// warehouse.
/// </summary>
public interface IPointsService
{
    int GetPoints(KeyObject building);
    void AddPoints(KeyObject building, int points);
    void RemovePoints(KeyObject building);
}

public sealed class PointsService(PointsStorageV1 storage) : IPointsService
{
    public int GetPoints(KeyObject building) => Find(building)?.Points ?? 0;

    public void AddPoints(KeyObject building, int points)
    {
        if (Find(building) is not { } box) storage.PointsBoxSaveData.Add(box = new() { PointsBoxId = building.Id });
        box.Points += points;
        storage.SetDirty();
    }

    public void RemovePoints(KeyObject building)
    {
        storage.PointsBoxSaveData.RemoveAll(box => box.PointsBoxId == building.Id);
        storage.SetDirty();
    }

    PointsBoxSaveData? Find(KeyObject building) => storage.PointsBoxSaveData.Find(box => box.PointsBoxId == building.Id);
}

public static class PointsServiceRegister
{
    public static void AddPointsService(this ServicesSystem services) => services.Add<IPointsService, PointsService>();
}
