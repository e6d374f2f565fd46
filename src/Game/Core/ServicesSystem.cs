namespace Ostrevia.Game;

/// <summary>Every service of the game, each once, under the type that its users know it by.</summary>
public sealed class ServicesSystem
{
    readonly OrderedDictionary<Type, object> _container = [];

    public void Add<T>(T service) where T : class
    {
        if (!_container.TryAdd(typeof(T), service))
            throw new InvalidOperationException($"Multiple references for singleton dependency of type {typeof(T).Name}");
    }

    /// <summary>Fails for a service that was not added before: registrars run in the order of their dependencies.</summary>
    public T Get<T>() where T : class => (T)_container[typeof(T)];

    public bool Has<T>() where T : class => _container.ContainsKey(typeof(T));

    /// <summary>Whatever is a T, in the order in which it was added; a service with two keys comes twice.</summary>
    public IEnumerable<T> GetAll<T>() => _container.Values.OfType<T>();
}
