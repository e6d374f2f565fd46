using System.Reflection;
using Microsoft.Extensions.DependencyInjection;

namespace Ostrevia.Game;

/// <summary>Holds the services of the game, each under the type by which its users ask for it.</summary>
public sealed class ServicesSystem : IServiceProvider
{
    static readonly MethodInfo[] Makers =
        Array.FindAll(typeof(ServicesSystem).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic), method => method.Name == nameof(Make));

    readonly OrderedDictionary<Type, object> _container = [];
    readonly List<(Type Base, Func<Type, object> Find)> _families = [];
    readonly HashSet<Type> _substituted = [];

    /// <summary>
    /// Raised when some code asks for a service, whether the service exists or not. A test uses this to check the order in which services are
    /// added.
    /// </summary>
    internal event Action<Type>? Asked;

    internal event Action<Type>? Added;

    public T Add<T>(T service) where T : class
    {
        Add(typeof(T), service);
        return service;
    }

    public void Add(Type key, object service)
    {
        Added?.Invoke(key);
        if (_substituted.Remove(key)) return;
        if (!_container.TryAdd(key, service))
            throw new InvalidOperationException($"Multiple references for singleton dependency of type {key.Name}");
    }

    /// <summary>
    /// Uses this service in place of the one that will be added later under the same type. Tests and tools call this before the start.
    /// </summary>
    public void Substitute<T>(T service) where T : class
    {
        Add(service);
        _substituted.Add(typeof(T));
    }

    /// <summary>Creates a service with <see cref="New{T}"/> and adds it under its interface.</summary>
    public TService Add<TKey, TService>(params object[] extra) where TKey : class where TService : TKey
    {
        var service = New<TService>(extra);
        Add<TKey>(service);
        return service;
    }

    /// <summary>
    /// Lets constructors ask for any class that derives from T, such as a storage of the profile. The function finds the object for the class.
    /// </summary>
    public void AddFamily<T>(Func<Type, T> find) where T : class => _families.Add((typeof(T), find));

    /// <summary>
    /// Finds a service. Throws when the service has not been added yet: each service must be added before those that need it.
    /// </summary>
    public T Get<T>() where T : class => Find(typeof(T)) as T ?? throw new KeyNotFoundException($"{typeof(T).Name} was not added before.");

    public bool Has<T>() where T : class => Find(typeof(T)) is not null;

    /// <summary>
    /// Lists all services that are a T, in the order in which they were added. A service that was added under two types is listed twice.
    /// </summary>
    public IEnumerable<T> GetAll<T>() => _container.Values.OfType<T>();

    /// <summary>
    /// Creates a T with its constructor. Each parameter gets the extra value of its type, or else the service. A class that has to create such
    /// objects itself asks for a function in its constructor: a Func&lt;IGameQuest, QuestModel&gt; creates a model from a quest and the
    /// services that the model needs.
    /// </summary>
    public T New<T>(params object[] extra) => ActivatorUtilities.CreateInstance<T>(this, extra);

    object? IServiceProvider.GetService(Type key)
    {
        if (key == typeof(ServicesSystem)) return this;
        if (Find(key) is { } service) return service;
        if (_families.Find(family => key.IsAssignableTo(family.Base)).Find is { } find) return find(key);
        return key.Name.StartsWith("Func`", StringComparison.Ordinal) ? Factory(key) : null;
    }

    object? Find(Type key)
    {
        Asked?.Invoke(key);
        return _container.GetValueOrDefault(key);
    }

    /// <summary>Makes a function that creates its result from its own arguments and the services.</summary>
    Delegate Factory(Type function)
    {
        var types = function.GenericTypeArguments;
        var make = Makers.First(method => method.GetGenericArguments().Length == types.Length);
        return make.MakeGenericMethod(types).CreateDelegate(function, this);
    }

    T Make<T>() => New<T>();
    T Make<T1, T>(T1 first) => New<T>(first!);
    T Make<T1, T2, T>(T1 first, T2 second) => New<T>(first!, second!);
    T Make<T1, T2, T3, T>(T1 first, T2 second, T3 third) => New<T>(first!, second!, third!);
    T Make<T1, T2, T3, T4, T>(T1 first, T2 second, T3 third, T4 fourth) => New<T>(first!, second!, third!, fourth!);
}
