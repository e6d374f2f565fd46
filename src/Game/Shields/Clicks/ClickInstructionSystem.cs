/*
 * Turns a tap on a map object into a list of possible answers from the click table and tries them
 * in order until one returns true. Taps from the map pass through a filter first, while other code
 * can call the two click methods directly.
 */
namespace Ostrevia.Game;

/// <summary>One way to answer a tap. When it returns false, the next way in the list is tried.</summary>
public delegate bool ClickChain(KeyObject tapped);

public sealed class ClickInstructionSystem : IClickInstructionSystem
{
    readonly ClickTable _table;
    /// <summary>
    /// Holds back only taps that come from the map; direct calls of the click methods work even
    /// while this is false.
    /// </summary>
    bool _isEnabled = true;

    public ClickInstructionSystem(ClickTable table, IMapControlSystem mapControl)
    {
        _table = table;
        mapControl.OnMapObjectClick += mapObject => Pass(mapObject, ClickByMapObject);
        mapControl.OnMapObjectDoubleClick += mapObject => Pass(mapObject, DoubleClickByMapObject);
    }

    public void ClickByMapObject(KeyObject keyObject) => Exec(_table.ForClick(keyObject.Entity), keyObject);

    public void DoubleClickByMapObject(KeyObject keyObject) => Exec(_table.ForDoubleClick(keyObject.Entity), keyObject);

    public void Disable() => _isEnabled = false;

    public void Enable() => _isEnabled = true;

    static void Exec(ClickChain[] instruction, KeyObject tapped)
    {
        // The order in the table decides which answer wins, and if all of them return false, the
        // tap has no further effect.
        foreach (var chain in instruction)
            if (chain(tapped)) return;
    }

    void Pass(MapObject mapObject, Action<KeyObject> click)
    {
        // Map objects without a key object are ignored, since the table is searched by entity.
        if (_isEnabled && mapObject.KeyObject is { } tapped) click(tapped);
    }
}

public static class OnMapClickInstructionServiceRegister
{
    public static void AddOnMapClickInstructionService(this ServicesSystem services)
    {
        services.Add(services.New<BuildingClickChains>());
        services.Add(services.New<VehicleClickChains>());
        services.Add(services.New<TrafficClickChains>());
        // The table and the quit event share this one instance, so CollectAll runs on the same
        // object that answers the taps.
        var guests = services.New<GuestAircraftClickChain>();
        services.Get<ITimeService>().OnApplicationQuitEvent += guests.CollectAll;
        var table = services.New<ClickTable>(services.New<ServiceClickChains>(), services.New<AvailabilityClickChains>(), guests);
        services.Add<IClickInstructionSystem, ClickInstructionSystem>(table);
    }
}
