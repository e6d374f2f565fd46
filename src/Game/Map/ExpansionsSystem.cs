/*
 * Holds the player's blocks twice: in a grid for finding them by position, and in a list that
 * keeps their order. CreateExpansion fills both, for loaded and for new blocks alike, so they
 * agree. It also raises the event that a block was placed on the map, while OnExpansionAdded
 * follows only from InstallExpansion. Saving writes the list, and loading replays it in the same
 * order.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>The land that the player owns, in blocks of 4 x 4 tiles.</summary>
public interface IExpansionsSystem
{
    /// <summary>Not for the blocks that come from the save.</summary>
    event Action<Expansion> OnExpansionAdded;

    bool TryToGetPurchasedExpansion(Tile tile, [NotNullWhen(true)] out Expansion? expansion);

    /// <summary>In the order in which they came to the player.</summary>
    IReadOnlyList<Expansion> GetAllPurchasedExpansions();

    IEnumerable<Tile> GetTiles(Expansion expansion);

    /// <param name="x">counts blocks</param>
    Expansion? GetExpansion(int x, int y);

    /// <summary>An own block lies beside this one.</summary>
    bool HasPurchasedNeighbors(int x, int y);
}

public sealed class ExpansionsSystem(
    ITileMap tileMap,
    IEventProducer<CameraBounds.ExpansionPlacedOnMap> expansionPlaced,
    ExpansionsStorageV1 storage) : IExpansionsSystem, ISaver
{
    static readonly Tile[] Beside = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly Expansion?[,] _matrix = new Expansion?[Expansion.GridSize, Expansion.GridSize];
    readonly List<Expansion> _expansions = [];
    int _purchasedExpansions;

    public event Action<Expansion>? OnExpansionAdded;

    public bool TryToGetPurchasedExpansion(Tile tile, [NotNullWhen(true)] out Expansion? expansion)
    {
        // Tile (5, -1) gives block (1, -1), because BlockOf rounds down. That lies outside the
        // grid, so the answer is null.
        var block = Expansion.BlockOf(tile);
        return (expansion = GetExpansion(block.X, block.Y)) is not null;
    }

    /// <summary>
    /// This is the live list, not a copy. A loop over it throws if a block is added before the loop
    /// goes on.
    /// </summary>
    public IReadOnlyList<Expansion> GetAllPurchasedExpansions() => _expansions;

    public IEnumerable<Tile> GetTiles(Expansion expansion)
    {
        // Goes column after column: block (2, 1) gives (8, 4), (8, 5) and so on up to (11, 7).
        for (int x = 0; x < Expansion.Size; x++)
            for (int y = 0; y < Expansion.Size; y++) yield return expansion.Min + (x, y);
    }

    public Expansion? GetExpansion(int x, int y) => Expansion.IsInGrid((x, y)) ? _matrix[x, y] : null;

    /// <summary>
    /// Diagonal blocks do not count. A block beyond the grid has no neighbours here, even if it
    /// touches an own block.
    /// </summary>
    public bool HasPurchasedNeighbors(int x, int y) =>
        Expansion.IsInGrid((x, y)) && Array.Exists(Beside, step => GetExpansion(x + step.X, y + step.Y) is not null);

    Task ISaver.Serialize()
    {
        storage.Expansions = _expansions.ConvertAll(expansion => (expansion.BaseTile.X, expansion.BaseTile.Y));
        storage.PurchasedExpansions = _purchasedExpansions;
        storage.SetDirty();
        return Task.CompletedTask;
    }

    Task ISaver.Deserialize()
    {
        // A saved block that is listed twice or lies outside the grid is skipped.
        foreach (var (column, row) in storage.Expansions) CreateExpansion((column, row));
        _purchasedExpansions = storage.PurchasedExpansions;
        return Task.CompletedTask;
    }

    /// <summary>Makes the block of a tile the player's own; null when it is already, or cannot be.</summary>
    public Expansion? InstallExpansion(Tile tile)
    {
        if (CreateExpansion(Expansion.BlockOf(tile)) is not { } expansion) return null;
        // Raised after the block is stored, so listeners that ask for the own land already find
        // it.
        OnExpansionAdded.CallEach(expansion);
        return expansion;
    }

    Expansion? CreateExpansion(Tile block)
    {
        // The grid check has to come first, since the array throws for a block outside it.
        if (!Expansion.IsInGrid(block) || _matrix[block.X, block.Y] is not null) return null;
        var expansion = _matrix[block.X, block.Y] = new Expansion(block);
        _expansions.Add(expansion);
        expansionPlaced.RaiseEvent(new(expansion, tileMap));
        return expansion;
    }
}

public static class ExpansionsSystemRegister
{
    public static void AddExpansionsSystem(this ServicesSystem services)
    {
        var system = new ExpansionsSystem(
            services.Get<ITileMap>(),
            services.Get<IEventProducer<CameraBounds.ExpansionPlacedOnMap>>(),
            services.Get<IProfileService>().GetProfile().GetContainer<ExpansionsStorageV1>());
        services.Add<IExpansionsSystem>(system);
        services.AddSaver(SaveStep.Expansions, system);
    }
}
