using System.Collections.Concurrent;

namespace Ostrevia.Art;

/// <summary>All models by name, each made when it is first asked for.</summary>
public static class Models
{
    static readonly Dictionary<string, Action<Clay>> Methods = new()
    {
        ["cottage long"] = Cottages.Long,
        ["cottage winged"] = Cottages.Winged,
        ["cottage bungalow"] = Cottages.Bungalow,
        ["cottage tall"] = Cottages.Tall,
        ["diner"] = Shops.Diner,
    };

    static readonly ConcurrentDictionary<string, Lazy<Model>> Made = new();

    public static IEnumerable<string> Names => Methods.Keys;

    public static Model Named(string name) => Made.GetOrAdd(name, _ => new(() => Model.Make(name, Methods[name]))).Value;
}
