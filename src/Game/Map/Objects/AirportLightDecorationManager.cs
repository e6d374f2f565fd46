using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Lights the approach to a runway while an aircraft comes down on it: 0 is the left one, 1 the right one.</summary>
public interface IAirportLightDecorationManager
{
    void TurnOnLights(int index);
    void TurnOffLights(int index);
}

public sealed class AirportLightDecorationManager(IMapObjectSystem mapObjectSystem) : IAirportLightDecorationManager
{
    public void TurnOnLights(int index) => Show(index, true);
    public void TurnOffLights(int index) => Show(index, false);

    /// <summary>The lights grow with their runway; one that is still to be built has none.</summary>
    void Show(int index, bool isOn)
    {
        var runways = mapObjectSystem
            .FindByTag(GameConst.RUNWAY_TAG_ID)
            .Select(runway => runway.MapObject)
            .OfType<MapObject>()
            .OrderBy(runway => runway.Transform.Position.X);
        (runways.ElementAtOrDefault(index)?.ViewTransform as ModelNode)?.Piece("approach lights")?.Active = isOn;
    }
}

public static class AirportLightDecorationRegister
{
    public static void AddAirportLightDecoration(this ServicesSystem services) =>
        services.Add<IAirportLightDecorationManager, AirportLightDecorationManager>();
}
