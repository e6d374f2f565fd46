/*
 * Keeps one sign in the world for each block of land that the expansions system offers for sale.
 * Recalculate compares the signs with the current offer, and runs whenever a block is added.
 * Blocks from the save do not raise that event, so the first signs need a call from outside.
 */
namespace Ostrevia.Game;

/// <summary>Shows which land can be bought next: an outline, and a lock in the middle.</summary>
public sealed class ExpansionsBorder
{
    static readonly Colour Line = new("FFF6E2", 0.9f);

    readonly Node3D _parent;
    readonly IResourceSystem _resourceSystem;
    readonly IExpansionsSystem _expansions;
    /// <summary>
    /// Expansions are records, so a block finds its sign by its BaseTile, whichever instance is
    /// asked for.
    /// </summary>
    readonly Dictionary<Expansion, Node3D> _signs = [];

    public ExpansionsBorder(Node3D world, IResourceSystem resourceSystem, IExpansionsSystem expansions)
    {
        (_parent, _resourceSystem, _expansions) = (world.Add(new Node3D { Name = "land for sale" }), resourceSystem, expansions);
        expansions.OnExpansionAdded += _ => Recalculate();
    }

    public void Enable() => _parent.Active = true;

    /// <summary>While a friend's city is visited.</summary>
    public void Disable() => _parent.Active = false;

    /// <summary>Only what has changed comes or goes.</summary>
    public void Recalculate()
    {
        var forSale = _expansions.GetPurchasableExpansions();
        // The list is made first, since the loop removes entries from the dictionary that the
        // query reads.
        foreach (var bought in _signs.Keys.Except(forSale).ToList())
        {
            _signs.Remove(bought, out var sign);
            sign!.Destroy();
        }

        foreach (var expansion in forSale.Where(expansion => !_signs.ContainsKey(expansion))) _signs.Add(expansion, _parent.Add(MakeSign(expansion)));
    }

    Node3D MakeSign(Expansion expansion)
    {
        const float side = Expansion.Size * TileMapSettings.TileSize;
        var sign = new Node3D { LocalPosition = expansion.Centre };
        // Half a unit shorter than the block, which leaves a gap between the outlines of
        // neighbouring blocks.
        sign.Add(new GroundMark { Size = new(side - 0.5f), Colour = Line, Fill = 0.08f, Rim = 0.3f, Corner = 2 });
        _resourceSystem.InstantiateAsync<Node3D>("Prefabs/Lock_territory_icon", sign, null);
        return sign;
    }
}
