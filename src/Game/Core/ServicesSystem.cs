using System.Reflection;
using Microsoft.Extensions.DependencyInjection;

namespace Ostrevia.Game;

/// <summary>Every service of the game, each once, under the type that its users know it by.</summary>
public sealed class ServicesSystem : IServiceProvider
{
    static readonly MethodInfo[] Makers =
        Array.FindAll(typeof(ServicesSystem).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic), method => method.Name == nameof(Make));

    readonly OrderedDictionary<Type, object> _container = [];
    readonly List<(Type Base, Func<Type, object> Find)> _families = [];
    readonly HashSet<Type> _substituted = [];

    /// <summary>For the test of the order: somebody looks for a service, whether it is there or not.</summary>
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
    public T Get<T>() where T : class => Find(typeof(T)) as T ?? throw new KeyNotFoundException($"{typeof(T).Name} was not added before.");

    public bool Has<T>() where T : class => Find(typeof(T)) is not null;

    /// <summary>Whatever is a T, in the order in which it was added; a service with two keys comes twice.</summary>
    public IEnumerable<T> GetAll<T>() => _container.Values.OfType<T>();

    /// <summary>
    /// Calls the constructor of T. Each parameter takes the extra value of its type, or else the service. Whoever makes such objects
    /// later asks for a function: a Func&lt;Offer, OfferCard&gt; makes a card from an offer and the services that the card needs.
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

    /// <summary>A function that calls the constructor of its result with its own arguments and the services.</summary>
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
