using System.Collections.Concurrent;
using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>Gives all models. Each model is made when somebody first asks for it.</summary>
public static class Models
{
    static readonly IReadOnlyDictionary<string, Recipe> Recipes = new Catalogue().Recipes;
    static readonly ConcurrentDictionary<(Action<Clay>, float, float), Lazy<Model>> Made = new();

    /// <summary>The pieces of ground on which buildings stand in pictures, by width and depth.</summary>
    static readonly ConcurrentDictionary<Vector2, Model> Plots = new();

    /// <summary>
    /// Gives the models their shade. Without it models are made quickly but look flat, which is enough where nobody looks at them. Set this
    /// before any model is made.
    /// </summary>
    public static ShadeStore? Shades { get; set; }

    public static IEnumerable<string> Names => Recipes.Keys;

    /// <summary>Whether a building of the city looks south while it is not turned. Most buildings look west.</summary>
    public static bool LooksSouth(int width, int length) => Site.City.LooksSideways(width, length);

    public static bool Has(int entity) => Recipes.ContainsKey($"p{entity}");

    /// <summary>Makes a building, vehicle or walker by its entity.</summary>
    public static ModelNode For(int entity, int look = 0) => Build($"p{entity}", look);

    /// <param name="look">any number; two models of the same name may differ in form or colour when their numbers differ</param>
    public static ModelNode Build(string name, int look = 0) => new(name, look);

    /// <summary>Lists the names of a model's pieces, in all forms of the model. No mesh has to be made for that.</summary>
    public static string[] PiecesOf(string name) => [.. RecipeOf(name).Methods.SelectMany(Model.PiecesOf).Distinct()];

    /// <summary>Registers all models under their keys among the assets, and for each entity also a picture of its model.</summary>
    public static void Register()
    {
        foreach (string name in Names) Assets.Add($"Prefabs/{name}", () => Build(name));
        foreach (string name in Names.Where(name => name[0] == 'p' && char.IsAsciiDigit(name[^1])))
            Assets.Add($"Images/i{name[1..]}", new ModelPicture(() => OnPlot(name)));
    }

    /// <summary>Makes a model for pictures. A building stands on a thick slab of ground.</summary>
    public static Node3D OnPlot(string name)
    {
        const float thick = 0.8f;
        if (Recipes[name].ForPictures is { } piece) return new MeshNode(Make(name, piece, 1, 1000).Parts[0].Mesh);
        var portrait = Portrait(name);
        if (Recipes[name].Ground is not { } ground) return portrait;
        var plot = Plots.GetOrAdd(ground.Size, size => Model.Make("plot", clay => Shape(clay, size), 1, 1000));
        var model = (Node3D)portrait.Children[0];
        model.LocalPosition = new(0, thick, 0);
        model.Add(new MeshNode(plot.Parts[0].Mesh) { LocalPosition = new(ground.Centre.X, -thick, ground.Centre.Y) });
        return portrait;

        static void Shape(Clay clay, Vector2 size) => clay
            .Slab(Paints.Soil, size.X, thick - 0.05, size.Y, 0.3, 0.08)
            .At(0, thick - 0.06)
            .Slab(Paints.Lawn, size.X, 0.05, size.Y, 0.3, 0.02);
    }

    /// <summary>
    /// Makes a model for pictures, with its front to +z. Only narrow city buildings look to -x, since their front is on their long side.
    /// </summary>
    public static Node3D Portrait(string name, int look = 0)
    {
        var stand = new Node3D { Name = name };
        var model = stand.Add(Build(name, look));
        if (Recipes[name].Ground is not null) model.LocalRotation = Turn.Yaw(90);
        return stand;
    }

    /// <summary>Makes models on all cores ahead of time, so that nobody has to wait for them later.</summary>
    public static void Prepare(IEnumerable<string> names) =>
        Parallel.ForEach(names.SelectMany(name => Enumerable.Range(0, RecipeOf(name).Methods.Length).Select(form => (name, form))), each => Form(each.name, each.form));

    internal static Rect? GroundOf(int entity) => GroundOf($"p{entity}");
    internal static Rect? GroundOf(string name) => Recipes.GetValueOrDefault(name)?.Ground;

    /// <summary>
    /// Finds the recipe of a model. A thing without a model gets that of a building site, so that there is always something to see.
    /// </summary>
    internal static Recipe RecipeOf(string name)
    {
        if (Recipes.TryGetValue(name, out var recipe)) return recipe;
        Log.Warning($"There is no model {name}.");
        return Recipes["p411"];
    }

    internal static Model Form(string name, int form)
    {
        var recipe = RecipeOf(name);
        return Make(name, recipe.Methods[form], recipe.Reach, recipe.Edge);
    }

    /// <summary>Makes a model. Things that are made by the same method share their meshes, so that they are drawn together.</summary>
    static Model Make(string name, Action<Clay> method, float reach, float edge) =>
        Made.GetOrAdd((method, reach, edge), _ => new(() => Model.Make(name, method, reach, edge))).Value;
}
