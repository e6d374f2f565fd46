using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// Creates the components of each building, and finds them again. For a key object without components the answer is null, false or an empty
/// list.
/// </summary>
public interface IComponentsService
{
    event Action<MapObject> OnConstractionComplete;

    /// <summary>Raised when the player has tried to collect passengers from a building, but the terminal has no room for them.</summary>
    event Action OnPassengersLimitReached;

    void CreateCityComponents(KeyObject keyObject);

    /// <summary>Creates the components of a building at the airport, in the logistic centre or on the oil field.</summary>
    void CreateAirportComponents(KeyObject keyObject);

    /// <summary>Returns the first component that is a T. Null when there is none.</summary>
    T? GetComponent<T>(KeyObject keyObject) where T : class;

    /// <summary>Returns all components that are a T, as a new list, in the order in which they were created.</summary>
    List<T> GetComponents<T>(KeyObject keyObject) where T : class;

    /// <summary>Whether the first component that is a T does its work. Further components of this kind are ignored.</summary>
    bool HasActiveComponent<T>(KeyObject keyObject) where T : class, IComponent;

    /// <summary>Finds the first component that is a T, if it does its work. Further components of this kind are ignored.</summary>
    bool TryGetActiveComponent<T>(KeyObject keyObject, [NotNullWhen(true)] out T? component) where T : class, IComponent;

    /// <summary>Returns all components of the building. The list becomes empty when the components are removed.</summary>
    IReadOnlyList<IComponent> GetComponents(KeyObject keyObject);

    List<T> GetAllComponentsOfType<T>() where T : class;

    /// <summary>Removes all components, from the last to the first.</summary>
    void RemoveAllComponents(KeyObject keyObject);

    // Nothing in the game uses the member below.

    /// <summary>Returns the components that are a T, from all buildings that have this entity.</summary>
    List<T> GetComponents<T>(int entityId) where T : class;
}

public sealed class ComponentsService(ComponentSets sets) : IComponentsService
{
    readonly OrderedDictionary<KeyObject, List<IComponent>> _components = [];

    public event Action<MapObject>? OnConstractionComplete;
    public event Action? OnPassengersLimitReached;

    public void CreateCityComponents(KeyObject keyObject) => Keep(keyObject, sets.Create(keyObject, isInCity: true));

    public void CreateAirportComponents(KeyObject keyObject) => Keep(keyObject, sets.Create(keyObject, isInCity: false));

    public T? GetComponent<T>(KeyObject keyObject) where T : class => GetComponents(keyObject).FirstOf<T>();

    public List<T> GetComponents<T>(KeyObject keyObject) where T : class => [.. GetComponents(keyObject).OfType<T>()];

    public bool HasActiveComponent<T>(KeyObject keyObject) where T : class, IComponent => GetComponent<T>(keyObject) is { Active: true };

    public bool TryGetActiveComponent<T>(KeyObject keyObject, [NotNullWhen(true)] out T? component) where T : class, IComponent
    {
        component = GetComponent<T>(keyObject) is { Active: true } active ? active : null;
        return component is not null;
    }

    public IReadOnlyList<IComponent> GetComponents(KeyObject keyObject) =>
        _components.TryGetValue(keyObject, out var components) ? components : Array.Empty<IComponent>();

    public List<T> GetComponents<T>(int entityId) where T : class => Collect<T>(entity => entity.Id == entityId);

    public List<T> GetAllComponentsOfType<T>() where T : class => Collect<T>(_ => true);

    public void RemoveAllComponents(KeyObject keyObject)
    {
        if (!_components.TryGetValue(keyObject, out var components)) return;
        while (components.Count > 0) (components.Pop() as IDeactivatedComponent)?.Deactivate();
        _components.Remove(keyObject);
    }

    void Keep(KeyObject building, List<IComponent> components)
    {
        _components[building] = components;
        components.FirstOf<GenerationComponent>()?.OnPassengersLimitReached += () => OnPassengersLimitReached.CallEach();
        components.FirstOf<ConstructionComponent>()?.OnCompleted += () =>
        {
            if (building.MapObject is { } mapObject) OnConstractionComplete.CallEach(mapObject);
        };
    }

    List<T> Collect<T>(Func<Entity, bool> matches) =>
        [.. _components.Where(building => matches(building.Key.Entity)).SelectMany(building => building.Value.OfType<T>())];
}

public static class ComponentServiceRegister
{
    public static void AddComponentsService(this ServicesSystem services)
    {
        var components = services.Add<IComponentsService, ComponentsService>(new ComponentSets(services));
        services.Add(services.New<Refusals>());
        services.Add(services.New<BuildingServices>());

        // The contracts of buildings are saved with the map.
        var contracts = services.Get<IContractService>();
        var storage = services.Get<BuildingServices>().Storage;
        contracts.OnContractStart += MarkMap;
        contracts.OnContractAcceleratedFinish += MarkMap;
        contracts.OnContractClaim += MarkMap;
        contracts.OnContractCancel += MarkMap;

        void MarkMap(KeyObject owner, IContract contract)
        {
            if (components.GetComponents(owner).Count > 0) storage.SetDirty();
        }
    }
}
