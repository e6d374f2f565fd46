using System.Collections.Concurrent;

namespace Ostrevia.Art;

/// <summary>All models, each made when it is first asked for.</summary>
public static class Models
{
    static readonly IReadOnlyDictionary<string, Recipe> Recipes = new Catalogue().Recipes;
    static readonly ConcurrentDictionary<(string, int), Lazy<Model>> Made = new();

    public static IEnumerable<string> Names => Recipes.Keys;

    /// <param name="look">tells equal things apart where they may differ in form or colour; any number</param>
    public static Model Named(string name, int look = 0)
    {
        var recipe = Recipes[name];
        int form = look % recipe.Methods.Length;
        return Made.GetOrAdd((name, form), _ => new(() => Model.Make(name, recipe.Methods[form], recipe.Reach, recipe.Edge))).Value;
    }
}
