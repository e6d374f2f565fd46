using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Gives each building its components and finds them again. A key object without components yields null, false or an empty list.</summary>
public interface IComponentsService
{
    event Action<MapObject> OnConstractionComplete;

    /// <summary>A building could not deliver its passengers: the city holds all that it can.</summary>
    event Action OnPassengersLimitReached;

    void CreateCityComponents(KeyObject keyObject);

    /// <summary>For the airport, the logistic centre and the oil field.</summary>
    void CreateAirportComponents(KeyObject keyObject);

    bool HasComponent<T>(KeyObject keyObject) where T : class;

    /// <summary>The first component that is a T.</summary>
    T? GetComponent<T>(KeyObject keyObject) where T : class;

    /// <summary>A new list, in the order in which the components were made.</summary>
    List<T> GetComponents<T>(KeyObject keyObject) where T : class;

    /// <summary>Asks the first component that is a T, and no other.</summary>
    bool HasActiveComponent<T>(KeyObject keyObject) where T : class, IComponent;

    /// <summary>Asks the first component that is a T, and no other.</summary>
    bool TryGetActiveComponent<T>(KeyObject keyObject, [NotNullWhen(true)] out T? component) where T : class, IComponent;

    /// <summary>The live list.</summary>
    IReadOnlyList<IComponent> GetComponents(KeyObject keyObject);

    /// <summary>Of all buildings of this entity.</summary>
    List<T> GetComponents<T>(int entityId) where T : class;

    /// <summary>Of all buildings whose entity has this tag.</summary>
    List<T> GetComponentsByTag<T>(int tagId) where T : class;

    List<T> GetAllComponentsOfType<T>() where T : class;

    /// <summary>Deactivates them from the last to the first.</summary>
    void RemoveAllComponents(KeyObject keyObject);
}

/// <summary>No building has a component.</summary>
public sealed class StandInComponents : IComponentsService
{
    public event Action<MapObject> OnConstractionComplete { add { } remove { } }
    public event Action OnPassengersLimitReached { add { } remove { } }

    public void CreateCityComponents(KeyObject keyObject) { }
    public void CreateAirportComponents(KeyObject keyObject) { }
    public bool HasComponent<T>(KeyObject keyObject) where T : class => false;
    public T? GetComponent<T>(KeyObject keyObject) where T : class => null;
    public List<T> GetComponents<T>(KeyObject keyObject) where T : class => [];
    public bool HasActiveComponent<T>(KeyObject keyObject) where T : class, IComponent => false;

    public bool TryGetActiveComponent<T>(KeyObject keyObject, [NotNullWhen(true)] out T? component) where T : class, IComponent
    {
        component = null;
        return false;
    }

    public IReadOnlyList<IComponent> GetComponents(KeyObject keyObject) => [];
    public List<T> GetComponents<T>(int entityId) where T : class => [];
    public List<T> GetComponentsByTag<T>(int tagId) where T : class => [];
    public List<T> GetAllComponentsOfType<T>() where T : class => [];
    public void RemoveAllComponents(KeyObject keyObject) { }
}

public static class ComponentServiceRegister
{
    public static void AddComponentsService(this ServicesSystem services) => services.Add<IComponentsService, StandInComponents>();
}
