namespace Ostrevia.Game;

/// <summary>Offers a block of land when the player taps it, except while he edits the city.</summary>
public interface ITryToExpandCitySystem
{
    void Enable();
    void Disable();
}

public sealed class TryToExpandCitySystem : ITryToExpandCitySystem
{
    bool _enabled = true;

    public TryToExpandCitySystem(IMapControlSystem mapControl, IExpansionsSystem expansions) => mapControl.OnExpansionClick += info =>
    {
        if (_enabled) expansions.TryShowExpandWindow(info.Tile);
    };

    public void Enable() => _enabled = true;

    public void Disable() => _enabled = false;
}

public static class TryToExpandCitySystemRegister
{
    public static void AddTryToExpandCitySystem(this ServicesSystem services) => services.Add<ITryToExpandCitySystem, TryToExpandCitySystem>();
}
