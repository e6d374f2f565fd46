using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Switches on the lights in front of a runway while an aircraft lands. Runway 0 is the left one, runway 1 the right one.</summary>
public interface IAirportLightDecorationManager
{
    void TurnOnLights(int index);
    void TurnOffLights(int index);
}

public sealed class AirportLightDecorationManager(IMapObjectSystem mapObjectSystem) : IAirportLightDecorationManager
{
    public void TurnOnLights(int index) => Show(index, true);
    public void TurnOffLights(int index) => Show(index, false);

    /// <summary>
    /// Switches the lights of a runway on or off. Nothing happens for a runway that is not built yet, because it has no lights.
    /// </summary>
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
