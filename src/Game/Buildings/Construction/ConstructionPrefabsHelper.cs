namespace Ostrevia.Game;

/// <summary>Chooses the scaffold for a building.</summary>
public static class ConstructionPrefabsHelper
{
    /// <summary>The scaffolds from the smallest to the largest, with their sides in tiles.</summary>
    static readonly (int Short, int Long, int ConstructionId)[] Scaffolds =
        [(1, 1, 411), (1, 2, 412), (2, 2, 413), (3, 3, 414), (3, 4, 415), (4, 7, 465), (5, 8, 416)];

    /// <summary>Returns the smallest scaffold that covers the ground. When none does, the largest one is returned.</summary>
    public static int GetConstructionIdByBuildingSize(int x, int y) =>
        Scaffolds.FirstOrDefault(scaffold => scaffold.Short >= Math.Min(x, y) && scaffold.Long >= Math.Max(x, y), Scaffolds[^1]).ConstructionId;
}
