using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows which blocks of land the player can buy next. Each of these blocks has an outline, and a lock in its middle.</summary>
public sealed class ExpansionsBorder
{
    static readonly Colour Line = new("FFF6E2", 0.9f);

    readonly World _world;
    readonly Node3D _parent;
    readonly IResourceSystem _resourceSystem;
    readonly IExpansionsSystem _expansions;
    readonly Dictionary<Expansion, (Node3D Sign, Node3D? Lock)> _signs = [];
    float _heading;

    public ExpansionsBorder(World world, IResourceSystem resourceSystem, IExpansionsSystem expansions)
    {
        _world = world;
        _resourceSystem = resourceSystem;
        _expansions = expansions;
        _parent = world.Add(new Node3D { Name = "land for sale" });
        expansions.OnExpansionAdded += _ => RecalculateLines();
        world.Stage!.AfterCamera.Add(_ => FaceCamera());
    }

    public void Enable() => _parent.Active = true;

    /// <summary>Hides the borders while the player is in another player's city.</summary>
    public void Disable() => _parent.Active = false;

    /// <summary>Brings the borders up to date. Only borders that have changed are removed or added.</summary>
    public void RecalculateLines()
    {
        var forSale = _expansions.GetPurchasableExpansions();
        foreach (var bought in _signs.Keys.Except(forSale).ToList())
        {
            _signs.Remove(bought, out var old);
            old.Sign.Destroy();
        }

        foreach (var expansion in forSale.Where(expansion => !_signs.ContainsKey(expansion))) _signs.Add(expansion, MakeSign(expansion));
        _heading = float.NaN;
    }

    void FaceCamera()
    {
        if (_heading == _world.Camera.Heading) return;
        _heading = _world.Camera.Heading;
        foreach (var (_, padlock) in _signs.Values)
            if (padlock is not null) padlock.LocalRotation = Turn.Yaw(_heading + 180);
    }

    (Node3D, Node3D?) MakeSign(Expansion expansion)
    {
        var sign = _parent.Add(new Node3D { LocalPosition = expansion.Centre });
        sign.Add(new GroundMark { Size = expansion.Ground.Size - new Vector2(0.5f), Colour = Line, Fill = 0.08f, Rim = 0.3f, Corner = 2 });
        Node3D? padlock = null;
        _resourceSystem.InstantiateAsync<Node3D>("Prefabs/Lock_territory_icon", sign, made => padlock = made);
        return (sign, padlock);
    }
}
