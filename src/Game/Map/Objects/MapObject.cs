using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The side of a key object that stands in the world: a place, a turn, a size on the ground and a model. A city building
/// stands with its origin in the middle of its base tile.
/// </summary>
public sealed class MapObject
{
    const float HalfTile = TileMapSettings.TileSize / 2f;

    static readonly Vector3 AboveAircraft = new(0, 6.5f, 0);

    readonly List<IMapObjectAnimator> _animators = [];
    Vector3? _shieldHeight;
    bool _animationsPlaying;

    /// <param name="world">what the object is to be seen in</param>
    /// <param name="size">width and length in tiles, before it is turned</param>
    public MapObject(Node3D world, string name, (int X, int Y) size)
    {
        Size = size;
        Transform = world.Add(new Node3D { Name = name });
    }

    /// <summary>It has got another model.</summary>
    public event Action? ViewChanged;

    /// <summary>It is about to leave the world for good.</summary>
    public event Action? Destroying;

    public (int X, int Y) Size { get; private set; }

    /// <summary>The origin; the model hangs below it.</summary>
    public Node3D Transform { get; }

    public Orientation Orientation { get; private set; }
    public KeyObject? KeyObject { get; private set; }

    /// <summary>The model, as soon as there is one.</summary>
    public Node3D? ViewTransform { get; private set; }

    public IBuildingAnimation? BuildingAnimation { get; private set; }

    /// <summary>What was saved of it, or will be.</summary>
    public BuildingData? PlacementData { get; private set; }

    public bool IsActive { get; private set; } = true;

    /// <summary>False for a building that waits on land which the player does not own.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Tiles along X, as it stands.</summary>
    public int Width => FootprintAt(default).Width;

    /// <summary>Tiles along Y, as it stands.</summary>
    public int Height => FootprintAt(default).Height;

    bool IsPlacedAsTile => PlacementData is { PlaceAsTile: true };

    public Footprint FootprintAt(Tile baseTile) => new(baseTile, Orientation, Size);

    /// <summary>The tiles on which it has settled, also while the player carries it about; null for what does not stand on city tiles.</summary>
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

    /// <summary>Puts a model in place of the one that it had.</summary>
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

    /// <summary>Puts it down on this tile. That is the place which is saved, also while the player carries it about later.</summary>
    public void Settle(Tile tile)
    {
        Place(TileMap.ToWorld(tile));
        PlacementData!.Tile = (tile.X, tile.Y);
        PlacementData.Orientation = Orientation;
    }

    /// <summary>The middle of its ground.</summary>
    public Vector3 GetVisualCenter() => Transform.Position + (PlacementData is { PlaceAsTile: false } ? GetOffset() : FootprintAt(default).ToVisualCenter);

    /// <summary>What stays in place when the player turns it.</summary>
    public Vector3 GetRotationCenter() => IsPlacedAsTile ? FootprintAt(PlacementData!.Tile).RotationCenter : GetVisualCenter();

    /// <summary>Leads from the origin to the middle of the ground of what does not stand on city tiles.</summary>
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

    /// <summary>From the ground to where the object's shield floats.</summary>
    public Vector3 GetShieldHeight()
    {
        if (_shieldHeight is { } known) return known;
        if (ViewTransform is null) return GameConst.DEFAULT_SHIELD_OFFSET;

        // A stand is bare ground beside a lamp mast: its plate belongs just above the vehicle.
        if (KeyObject?.Entity.HasTagFromList(GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.GUEST_STAND_TAG_ID) is true) return AboveAircraft;

        // Never far below the top: a scaffold is hollow in the middle, and a tower at the back should stay in sight.
        float height = ViewTransform.Children.OfType<Collider>().Select(box => Math.Max(box.MeasureRoof(), box.Size.Y * 0.7f)).DefaultIfEmpty().Max();
        var above = IsForTransport() ? GameConst.DEFAULT_SHIELD_OFFSET : GameConst.DEFAULT_SHIELD_OFFSET_FOR_BUILDINGS;
        _shieldHeight = above + new Vector3(0, height, 0);
        return _shieldHeight.Value;
    }

    public Vector3 GetShieldPosition() => GetPlaceBelowShield() + GetShieldHeight();

    /// <summary>All that is needed to tell whether the shield may be in view; measuring its height takes longer.</summary>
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

    /// <summary>Where a sign on the ground points it out.</summary>
    public Vector3 GetMarkerPosition() =>
        IsPlacedAsTile ? GetVisualCenter().ToX0Z()
        : Transform.Exists ? Transform.Position.ToX0Z() + GetOffset()
        : Vector3.Zero;

    /// <summary>A stand for aircraft or trucks.</summary>
    public bool IsForTransport() =>
        KeyObject?.Entity.HasTagFromList(GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.TRUCK_PARKING_TAG_ID) ?? false;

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
    /// <summary>Hides the object while another city is shown; its own switch stays as it is.</summary>
    public static void Hide(this MapObject mapObject) => mapObject.Transform.Active = false;

    public static void Show(this MapObject mapObject) => mapObject.Transform.Active = true;

    /// <summary>Starts or stops the pieces of the model that move while the building works.</summary>
    public static void ShowWork(this MapObject mapObject, bool isWorking)
    {
        if (isWorking) mapObject.PlayAnimations();
        else mapObject.StopAnimations();
    }
}
