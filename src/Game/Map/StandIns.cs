namespace Ostrevia.Game;

// What the map needs of areas that are still to be built, under the names that they will have. Each type here goes when
// the real one comes.

/// <summary>A model whose work can be seen: wheels that turn, smoke that rises.</summary>
public interface IMapObjectAnimator
{
    void Stop();
    void Play();
}

/// <summary>Names the parts of a building's model that short scenes move.</summary>
public interface IBuildingAnimation : IDisposable
{
    Node3D? GetAnimatedTransform(int index);
}

public static class CameraBounds
{
    public readonly record struct MapObjectPlacedOnMap(MapObject MapObject, ITileMap TileMap);
    public readonly record struct ExpansionPlacedOnMap(Expansion Expansion, ITileMap TileMap);
}

public static class MapStandInsRegister
{
    public static void AddMapStandIns(this ServicesSystem services)
    {
        Log.Info("The map uses stand-ins for what is not built yet.");
        services.Add<IEventProducer<CameraBounds.MapObjectPlacedOnMap>>(new BaseEventProducer<CameraBounds.MapObjectPlacedOnMap>());
        services.Add<IEventProducer<CameraBounds.ExpansionPlacedOnMap>>(new BaseEventProducer<CameraBounds.ExpansionPlacedOnMap>());
    }
}
