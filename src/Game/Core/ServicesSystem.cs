using Microsoft.Extensions.DependencyInjection;

namespace Ostrevia.Game;

/// <summary>Every service of the game, each once, under the type that its users know it by.</summary>
public sealed class ServicesSystem : IServiceProvider
{
    readonly OrderedDictionary<Type, object> _container = [];
    readonly List<(Type Base, Func<Type, object> Find)> _families = [];
    readonly HashSet<Type> _promised = [];
    readonly HashSet<Type> _substituted = [];

    public T Add<T>(T service) where T : class
    {
        Add(typeof(T), service);
        return service;
    }

    public void Add(Type key, object service)
    {
        if (_substituted.Remove(key)) return;
        if (!_container.TryAdd(key, service))
            throw new InvalidOperationException($"Multiple references for singleton dependency of type {key.Name}");
    }

    /// <summary>For tests and tools, before the start: whoever asks for T gets this one, in place of what a registrar will add.</summary>
    public void Substitute<T>(T service) where T : class
    {
        Add(service);
        _substituted.Add(typeof(T));
    }

    /// <summary>Makes a service with <see cref="New{T}"/> and adds it under its interface.</summary>
    public TService Add<TKey, TService>(params object[] extra) where TKey : class where TService : TKey
    {
        var service = New<TService>(extra);
        Add<TKey>(service);
        return service;
    }

    /// <summary>Lets constructors ask for any class below T, which somebody else keeps: the storages of the profile.</summary>
    public void AddFamily<T>(Func<Type, T> find) where T : class => _families.Add((typeof(T), find));

    /// <summary>Fails for a service that was not added before: registrars run in the order of their dependencies.</summary>
    public T Get<T>() where T : class => (T)_container[typeof(T)];

    public bool Has<T>() where T : class => _container.ContainsKey(typeof(T));

    /// <summary>Whatever is a T, in the order in which it was added; a service with two keys comes twice.</summary>
    public IEnumerable<T> GetAll<T>() => _container.Values.OfType<T>();

    /// <summary>
    /// Calls the constructor of T. Each parameter takes the extra value of its type, or else the service. A constructor asks for
    /// <see cref="Lazy{T}"/> where the service is added later than it, and reads that only once the game loads.
    /// </summary>
    public T New<T>(params object[] extra) => ActivatorUtilities.CreateInstance<T>(this, extra);

    /// <summary>Fails when a constructor has asked for a <see cref="Lazy{T}"/> whose service never came.</summary>
    public void CheckLateServices()
    {
        if (_promised.FirstOrDefault(key => !_container.ContainsKey(key)) is { } missing)
            throw new KeyNotFoundException($"{missing.Name} was asked for, but never added.");
    }

    object? IServiceProvider.GetService(Type key)
    {
        if (key == typeof(ServicesSystem)) return this;
        if (_container.TryGetValue(key, out object? service)) return service;
        if (_families.Find(family => key.IsAssignableTo(family.Base)).Find is { } find) return find(key);
        if (!key.IsGenericType || key.GetGenericTypeDefinition() != typeof(Lazy<>)) return null;
        _promised.Add(key.GenericTypeArguments[0]);
        return Activator.CreateInstance(typeof(LateService<>).MakeGenericType(key.GenericTypeArguments), this);
    }

    sealed class LateService<T>(ServicesSystem services) : Lazy<T>(services.Get<T>, LazyThreadSafetyMode.PublicationOnly) where T : class;
}
