using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The place of a key object in the world: where it stands, how it is turned, its size on the ground and its model. A building of the city has
/// its origin in the middle of its base tile.
/// </summary>
public sealed class MapObject
{
    const float HalfTile = TileMapSettings.TileSize / 2f;

    static readonly Vector3 AboveAircraft = new(0, 6.5f, 0);

    readonly List<IMapObjectAnimator> _animators = [];
    Vector3? _shieldHeight;
    bool _animationsPlaying;

    /// <param name="world">the node below which the object is shown</param>
    /// <param name="size">the width and the length in tiles, before the object is turned</param>
    public MapObject(Node3D world, string name, (int X, int Y) size)
    {
        Size = size;
        Transform = world.Add(new Node3D { Name = name });
    }

    /// <summary>Raised when the object has got a new model.</summary>
    public event Action? ViewChanged;

    /// <summary>Raised before the object leaves the world for good.</summary>
    public event Action? Destroying;

    public (int X, int Y) Size { get; private set; }

    /// <summary>The node at the origin of the object. The model hangs below it.</summary>
    public Node3D Transform { get; }

    public Orientation Orientation { get; private set; }
    public KeyObject? KeyObject { get; private set; }

    /// <summary>The model. Null when the object has none.</summary>
    public Node3D? ViewTransform { get; private set; }

    public IBuildingAnimation? BuildingAnimation { get; private set; }

    /// <summary>The record of the object in the save.</summary>
    public BuildingData? PlacementData { get; private set; }

    public bool IsActive { get; private set; } = true;

    /// <summary>Whether the player owns the land below the building.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>The number of tiles along X, with the present turn.</summary>
    public int Width => FootprintAt(default).Width;

    /// <summary>The number of tiles along Y, with the present turn.</summary>
    public int Height => FootprintAt(default).Height;

    bool IsPlacedAsTile => PlacementData is { PlaceAsTile: true };

    public Footprint FootprintAt(Tile baseTile) => new(baseTile, Orientation, Size);

    /// <summary>
    /// Returns the tiles on which the object stands, or stood before the player picked it up. Null for something that does not stand on the
    /// tiles of the city.
    /// </summary>
    public Footprint? GetGround() => PlacementData is { PlaceAsTile: true } placement ? new(placement.Tile, placement.Orientation, Size) : null;

    public void SetKeyObject(KeyObject? keyObject)
    {
        KeyObject?.ClearMapObject();
        KeyObject = keyObject;
        if (keyObject is null || PlacementData is null) return;

        PlacementData.KeyObjectID = keyObject.Id;
        PlacementData.EntityID = keyObject.Entity.Id;
        if (keyObject.Entity.Get<Building>() is { } building) Size = (building.Width, building.Length);
    }

    public void SetMapObjectData(BuildingData data) => PlacementData = data;

    /// <summary>Replaces the model.</summary>
    public void UpdateViewTransform(Node3D? view)
    {
        RemoveViewTransform();
        if (view is null) return;

        ViewTransform = Transform.Add(view);
        view.LocalPosition = Vector3.Zero;
        view.FindAll(_animators);
        BuildingAnimation = view.Find<IBuildingAnimation>();
        PlayOrStop();
        ViewChanged.CallEach();
    }

    public void Destroy()
    {
        Destroying.CallEach();
        RemoveViewTransform();
        Transform.Destroy();
    }

    public void RemoveViewTransform()
    {
        _animators.Clear();
        _shieldHeight = null;
        BuildingAnimation = null;
        ViewTransform?.Destroy();
        ViewTransform = null;
    }

    public void PlayAnimations()
    {
        _animationsPlaying = true;
        PlayOrStop();
    }

    public void StopAnimations()
    {
        _animationsPlaying = false;
        PlayOrStop();
    }

    public void SetActive(bool isActive)
    {
        if (IsActive == isActive) return;
        IsActive = Transform.Active = isActive;
    }

    public void SetOrientation(Orientation orientation)
    {
        Transform.LocalRotation = Turn.Yaw(orientation.GetAngle());
        Orientation = orientation;
    }

    public void Place(Vector3 position) => Transform.Position = position;

    /// <summary>
    /// Puts the object down on a tile, which becomes its saved place. That place does not change while the player carries the object around
    /// later.
    /// </summary>
    public void Settle(Tile tile)
    {
        Place(TileMap.ToWorld(tile));
        PlacementData!.Tile = (tile.X, tile.Y);
        PlacementData.Orientation = Orientation;
    }

    /// <summary>Returns the middle of the ground below the object.</summary>
    public Vector3 GetVisualCenter() => Transform.Position + (PlacementData is { PlaceAsTile: false } ? GetOffset() : FootprintAt(default).ToVisualCenter);

    /// <summary>
    /// Returns the place for the ring that closes while the player presses on the object. It is the middle of the ground below the object or,
    /// if that lies on the edge between two tiles, the middle of one of these tiles.
    /// </summary>
    public Vector3 GetRotationCenter() => IsPlacedAsTile ? FootprintAt(PlacementData!.Tile).RotationCenter : GetVisualCenter();

    /// <summary>
    /// Returns the offset from the origin to the middle of the ground, for something that does not stand on the tiles of the city.
    /// </summary>
    public Vector3 GetOffset()
    {
        var entity = KeyObject?.Entity;
        float width = (Size.X - 1) * HalfTile, length = (Size.Y - 1) * HalfTile;
        var (x, z) =
            entity.HasTag(GameConst.TAX_OFFICE_TAG_ID) ? (-width, length)
            : entity.HasTagFromList(GameConst.BUS_STATION_TAG_ID, GameConst.SERVICE_TRANSPORT_TAG_ID) ? (width, length)
            : entity.HasTag(GameConst.PRODUCTION_WITH_SLOT_TAG_ID) ? (-width, -length)
            : entity.HasTag(GameConst.IDLE_PRODUCTION_TAG_ID) ? Orientation is Orientation.Turn90 ? (length, -width) : (-length, width)
            : entity.HasTag(GameConst.OIL_REFINERY_TAG_ID) ? (-length, -width)
            : entity.HasTag(GameConst.TERMINAL_SECTION_TAG_ID) ? (-width, -length)
            : entity.HasTagFromList(GameConst.PARKING_TAG_ID, GameConst.CARGO_STORAGE_TAG_ID) ? (width, length)
            : entity.HasTagFromList(GameConst.OPERATIVE_TAG_ID, GameConst.RESERVE_HANGAR_TAG_ID, GameConst.RESERVE_GARAGE_TAG_ID) ? (width, -length)
            : entity.HasTagFromList(GameConst.TERMINAL_TAG_ID, GameConst.CONTROL_TOWER_TAG_ID) ? (-width, -length)
            : entity.HasTag(GameConst.RUNWAY_TAG_ID) ? (0, length - 12)
            : (0f, 0f);
        return new(x, 0, z);
    }

    /// <summary>Returns how far above the ground the plate of the object floats.</summary>
    public Vector3 GetShieldHeight()
    {
        if (_shieldHeight is { } known) return known;
        if (ViewTransform is null) return GameConst.DEFAULT_SHIELD_OFFSET;

        // A stand for aircraft is bare ground with a lamp mast beside it. Its plate belongs just above the aircraft, not above the mast.
        if (KeyObject?.Entity.HasTagFromList(GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.GUEST_STAND_TAG_ID) is true) return AboveAircraft;

        // The plate floats above the roof in the middle, so that a tower at the back stays visible. But a scaffold is hollow there, so the
        // plate is never lower than 70 % of the building's height.
        float height = ViewTransform.Children.OfType<Collider>().Select(box => Math.Max(box.MeasureRoof(), box.Size.Y * 0.7f)).DefaultIfEmpty().Max();
        var above = IsForTransport() ? GameConst.DEFAULT_SHIELD_OFFSET : GameConst.DEFAULT_SHIELD_OFFSET_FOR_BUILDINGS;
        _shieldHeight = above + new Vector3(0, height, 0);
        return _shieldHeight.Value;
    }

    public Vector3 GetShieldPosition() => GetPlaceBelowShield() + GetShieldHeight();

    /// <summary>
    /// Returns the place on the ground below the plate. This is enough to decide whether the plate may be visible, and it is found faster than
    /// the height.
    /// </summary>
    public Vector3 GetPlaceBelowShield()
    {
        if (PlacementData is null) return (ViewTransform ?? Transform).Position;
        var ground = IsPlacedAsTile ? GetVisualCenter() : PlacementData.Position.ToVector3() + GetOffset();
        return ground.ToX0Z();
    }

    public Vector3 GetCameraFocusPosition()
    {
        if (KeyObject is null) return Vector3.Zero;
        bool isWide = KeyObject.Entity.HasTagFromList(
            GameConst.RUNWAY_TAG_ID, GameConst.OPERATIVE_TAG_ID, GameConst.BUS_STATION_TAG_ID, GameConst.TAX_OFFICE_TAG_ID);
        return isWide ? GetShieldPosition() : GetVisualCenter();
    }

    /// <summary>Returns the place on the ground where a marker for the object is shown.</summary>
    public Vector3 GetMarkerPosition() =>
        IsPlacedAsTile ? GetVisualCenter().ToX0Z()
        : Transform.Exists ? Transform.Position.ToX0Z() + GetOffset()
        : Vector3.Zero;

    /// <summary>Whether the object is a stand for the player's own aircraft or trucks.</summary>
    public bool IsForTransport() => (KeyObject?.Entity).IsStand();

    void PlayOrStop()
    {
        foreach (var animator in _animators)
        {
            if (_animationsPlaying) animator.Play();
            else animator.Stop();
        }
    }
}

public static class MapObjectExtensions
{
    /// <summary>Hides the object, for example while another city is shown. <see cref="MapObject.IsActive"/> does not change.</summary>
    public static void Hide(this MapObject mapObject) => mapObject.Transform.Active = false;

    public static void Show(this MapObject mapObject) => mapObject.Transform.Active = true;

    /// <summary>Starts or stops the pieces of the model that move while the building works.</summary>
    public static void ShowWork(this MapObject mapObject, bool isWorking)
    {
        if (isWorking) mapObject.PlayAnimations();
        else mapObject.StopAnimations();
    }
}
