namespace Ostrevia.Game;

/// <summary>
/// Changes the look of the city while the player builds. Everything fades except the building that he places or moves, and the free tiles of
/// his land are bright.
/// </summary>
public sealed class ConstructionMode
{
    readonly World _world;
    readonly Node3D _grid;
    readonly IExpansionsSystem _expansions;
    readonly ITileMap<MapObject> _map;
    readonly Dictionary<Expansion, TileGrid> _grids = [];
    readonly List<MeshNode> _meshes = [];
    Motion? _dimming;
    MapObject? _inHand;

    public ConstructionMode(
        World world,
        IExpansionsSystem expansions,
        ITileMap<MapObject> map,
        IMapObjectDispatcher dispatcher,
        ICityEditorController editor)
    {
        _world = world;
        _expansions = expansions;
        _map = map;
        _grid = world.Add(new Node3D { Name = "GridParent", Active = false });
        editor.OnStartEdit += () => Show(true);
        editor.OnFinishEdit += () => Show(false);
        expansions.OnExpansionAdded += _ => Fill();
        map.ObjectPlaced += (_, _) => Fill();
        map.ObjectRemoved += (_, _) => Fill();
        dispatcher.EditStarted += TakeInHand;
        dispatcher.EditFinished += StepBack;
    }

    void Show(bool isOn)
    {
        _grid.Active = isOn;
        Fill();
        _dimming?.Kill();
        _dimming = _world.Stage!.Tweens.To(() => _world.Dimming, dimming => _world.Dimming = dimming, isOn ? 1 : 0, 0.25f);
    }

    void Fill()
    {
        if (!_grid.Active) return;
        foreach (var expansion in _expansions.GetAllPurchasedExpansions())
        {
            if (!_grids.TryGetValue(expansion, out var grid))
            {
                grid = _grid.Add(new TileGrid { Dimension = Expansion.Size, LocalPosition = expansion.Centre, Fill = 0.4f });
                _grids.Add(expansion, grid);
            }

            // The grid begins at the south-west corner, which has the largest X and the smallest Y.
            var first = expansion.Min + (Expansion.Size - 1, 0);
            for (int i = 0; i < grid.Tiles.Length; i++)
                grid.Tiles[i] = _map.CanPlaceOnTile(first + (-i % Expansion.Size, i / Expansion.Size)) ? TileMark.Free : TileMark.None;
        }
    }

    void TakeInHand(MapObject mapObject)
    {
        _inHand = mapObject;
        mapObject.ViewChanged += Brighten;
        Brighten();
    }

    void Brighten()
    {
        if (_inHand is not null) SetBright(_inHand, true);
    }

    /// <summary>Fades a building that has landed, like the rest of the city.</summary>
    void StepBack(MapObject mapObject)
    {
        mapObject.ViewChanged -= Brighten;
        _inHand = null;
        _world.Stage!.Tweens.Call(BuildingMotion.LandingSeconds, () => SetBright(mapObject, mapObject == _inHand)).On(mapObject.Transform);
    }

    void SetBright(MapObject mapObject, bool isBright)
    {
        _meshes.Clear();
        mapObject.Transform.FindAll(_meshes);
        foreach (var mesh in _meshes) mesh.StaysBright = isBright;
    }
}

public static class ConstructionModeRegister
{
    public static void AddConstructionMode(this ServicesSystem services) => services.Add(services.New<ConstructionMode>());
}
