using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The land that the player owns, in blocks of 4 x 4 tiles. The player can buy a block that lies beside his land.</summary>
public interface IExpansionsSystem
{
    /// <summary>Raised when the player gets a block. Blocks from the save do not raise it.</summary>
    event Action<Expansion> OnExpansionAdded;

    bool TryToGetPurchasedExpansion(Tile tile, [NotNullWhen(true)] out Expansion? expansion);

    /// <summary>Returns the player's blocks, in the order in which he got them.</summary>
    IReadOnlyList<Expansion> GetAllPurchasedExpansions();

    IEnumerable<Tile> GetTiles(Expansion expansion);

    /// <param name="x">the column of the block, counted in blocks</param>
    Expansion? GetExpansion(int x, int y);

    /// <summary>Whether the player may buy the block around a tile now, if he can pay for it.</summary>
    bool CanPurchaseExpansion(Tile tile);

    /// <summary>Returns all blocks that the player may buy now, if he can pay for them.</summary>
    List<Expansion> GetPurchasableExpansions();

    /// <summary>Asks the player whether he wants to buy the block around a tile. False when it is not for sale.</summary>
    bool TryShowExpandWindow(Tile tile);

    /// <summary>Suggests a block to buy, and gives its first tile.</summary>
    bool TryGetRandomExpansionForBuying(out Tile tile);

    /// <summary>Suggests a block beside the main road, and gives its first tile.</summary>
    bool TryGetUpExpansionForBuying(out Tile tile);

    /// <summary>Whether the player owns a block beside this one.</summary>
    bool HasPurchasedNeighbors(int x, int y);

    /// <summary>
    /// Finds the block that the player should buy next if he wants to reach a building outside his land. Returns the place of the first tile of
    /// the block.
    /// </summary>
    Vector3 GetNearestExpansionTileToMapObject(MapObject mapObject);
}

public sealed class ExpansionsSystem(
    ITileMap tileMap,
    IMessageService messages,
    IEventProducer<CameraBounds.ExpansionPlacedOnMap> expansionPlaced,
    ExpansionsStorageV1 storage) : IExpansionsSystem, ISaver
{
    static readonly Tile[] Beside = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    readonly Expansion?[,] _matrix = new Expansion?[Expansion.GridSize, Expansion.GridSize];
    readonly List<Expansion> _expansions = [];

    public event Action<Expansion>? OnExpansionAdded;

    /// <summary>How many blocks the player has paid for. This decides the price of the next one.</summary>
    public int PurchasedExpansions { get; private set; }

    public bool TryToGetPurchasedExpansion(Tile tile, [NotNullWhen(true)] out Expansion? expansion)
    {
        var block = Expansion.BlockOf(tile);
        return (expansion = GetExpansion(block.X, block.Y)) is not null;
    }

    public IReadOnlyList<Expansion> GetAllPurchasedExpansions() => _expansions;

    public IEnumerable<Tile> GetTiles(Expansion expansion)
    {
        for (int x = 0; x < Expansion.Size; x++)
            for (int y = 0; y < Expansion.Size; y++) yield return expansion.Min + (x, y);
    }

    public Expansion? GetExpansion(int x, int y) => Expansion.IsInGrid((x, y)) ? _matrix[x, y] : null;

    public bool CanPurchaseExpansion(Tile tile)
    {
        var block = Expansion.BlockOf(tile);
        return GetExpansion(block.X, block.Y) is null && HasPurchasedNeighbors(block.X, block.Y);
    }

    public List<Expansion> GetPurchasableExpansions() =>
    [
        .. from expansion in _expansions
           from step in Beside
           let block = new Expansion(expansion.BaseTile + step)
           where CanPurchaseExpansion(block.Min)
           group block by block.BaseTile into same
           select same.First(),
    ];

    public bool TryShowExpandWindow(Tile tile)
    {
        if (!CanPurchaseExpansion(tile)) return false;
        messages.SendMessage(new BuyExpansionMessage(tile));
        return true;
    }

    public bool TryGetRandomExpansionForBuying(out Tile tile)
    {
        // Blocks to the west or north of the player's land are suggested first, so that the city grows away from its oldest corner.
        var steps = from expansion in _expansions from step in (Tile[])[(1, 0), (0, 1)] select Expansion.FirstTileOf(expansion.BaseTile + step);
        return TryFind(steps.Concat(GetPurchasableExpansions().Select(expansion => expansion.Min)), out tile);
    }

    public bool TryGetUpExpansionForBuying(out Tile tile) =>
        TryFind(Enumerable.Range(0, Expansion.GridSize).Select(y => Expansion.FirstTileOf((0, y))), out tile);

    public bool HasPurchasedNeighbors(int x, int y) =>
        Expansion.IsInGrid((x, y)) && Array.Exists(Beside, step => GetExpansion(x + step.X, y + step.Y) is not null);

    public Vector3 GetNearestExpansionTileToMapObject(MapObject mapObject)
    {
        tileMap.TryGetTile(mapObject.Transform.Position, out var tile);
        var block = Expansion.BlockOf(tile);
        var nearest = GetPurchasableExpansions().MinBy(expansion => Math.Abs(expansion.BaseTile.X - block.X) + Math.Abs(expansion.BaseTile.Y - block.Y));
        return tileMap.TileToWorld(nearest?.Min ?? tile);
    }

    /// <summary>Gives the player the block around a tile. Null when it is not for sale.</summary>
    /// <param name="isPaid">whether the player has paid for the block, so that the next one costs more</param>
    public Expansion? PurchaseExpansion(Tile tile, bool isPaid)
    {
        if (!CanPurchaseExpansion(tile)) return null;
        var expansion = CreateExpansion(Expansion.BlockOf(tile));
        if (isPaid) PurchasedExpansions++;
        storage.SetDirty();
        OnExpansionAdded.CallEach(expansion);
        return expansion;
    }

    Task ISaver.Serialize()
    {
        storage.Expansions = _expansions.ConvertAll(expansion => (expansion.BaseTile.X, expansion.BaseTile.Y));
        storage.PurchasedExpansions = PurchasedExpansions;
        storage.SetDirty();
        return Task.CompletedTask;
    }

    Task ISaver.Deserialize()
    {
        foreach (var (column, row) in storage.Expansions)
            if (Expansion.IsInGrid((column, row)) && GetExpansion(column, row) is null) CreateExpansion((column, row));
        PurchasedExpansions = storage.PurchasedExpansions;
        return Task.CompletedTask;
    }

    bool TryFind(IEnumerable<Tile> proposals, out Tile tile)
    {
        foreach (var proposal in proposals)
        {
            tile = proposal;
            if (CanPurchaseExpansion(tile)) return true;
        }

        tile = default;
        return false;
    }

    Expansion CreateExpansion(Tile block)
    {
        var expansion = _matrix[block.X, block.Y] = new Expansion(block);
        _expansions.Add(expansion);
        expansionPlaced.RaiseEvent(new(expansion));
        return expansion;
    }
}

public static class ExpansionsSystemRegister
{
    public static void AddExpansionsSystem(this ServicesSystem services)
    {
        var system = services.New<ExpansionsSystem>();
        services.Add(system);
        services.Add<IExpansionsSystem>(system);
        services.AddSaver(SaveStep.Expansions, system);
    }
}
