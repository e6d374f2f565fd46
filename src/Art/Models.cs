using System.Collections.Concurrent;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>All models, each made when it is first asked for.</summary>
public static class Models
{
    static readonly IReadOnlyDictionary<string, Recipe> Recipes = new Catalogue().Recipes;
    static readonly ConcurrentDictionary<(string, int), Lazy<Model>> Made = new();

    /// <summary>Bakes the shade. Without it models are quickly made and flat, which will do where nobody looks. Set it first of all.</summary>
    public static ShadeStore? Shades { get; set; }

    public static IEnumerable<string> Names => Recipes.Keys;

    public static bool Has(int entity) => Recipes.ContainsKey($"p{entity}");

    /// <summary>A building, vehicle or walker by its entity.</summary>
    public static ModelNode For(int entity, int look = 0) => Build($"p{entity}", look);

    /// <param name="look">tells equal things apart where they may differ in form or colour; any number</param>
    public static ModelNode Build(string name, int look = 0) => new(name, look);

    /// <summary>Gives all models their keys among the assets.</summary>
    public static void Register()
    {
        foreach (string name in Names) Assets.Add($"Prefabs/{name}", () => Build(name));
    }

    /// <summary>A model that looks to +z, whatever its own front is: for pictures and showcases.</summary>
    public static Node3D Portrait(string name, int look = 0)
    {
        var stand = new Node3D { Name = name };
        var model = stand.Add(Build(name, look));
        if (Recipes[name].Ground is not null) model.LocalRotation = Turn.Yaw(90);
        return stand;
    }

    /// <summary>Makes models on all cores, so that nobody waits for them later.</summary>
    public static void Prepare(IEnumerable<string> names) =>
        Parallel.ForEach(names.SelectMany(name => Enumerable.Range(0, Recipes[name].Methods.Length).Select(form => (name, form))), each => Form(each.name, each.form));

    internal static Rect? GroundOf(int entity) => Recipes.GetValueOrDefault($"p{entity}")?.Ground;

    internal static Recipe RecipeOf(string name) => Recipes[name];

    internal static Model Form(string name, int form) => Made.GetOrAdd((name, form), static key => new(() =>
    {
        var recipe = Recipes[key.Item1];
        return Model.Make(key.Item1, recipe.Methods[key.Item2], recipe.Reach, recipe.Edge);
    })).Value;
}
