using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Says by which methods and in which colours a model is made. Several methods make several forms, for things that should not all look alike.
/// </summary>
/// <param name="Reach">the distance up to which the parts of the model shade each other, in units</param>
/// <param name="Edge">the length to which edges are cut, in units, so that the shade can change along them</param>
sealed record Recipe(Action<Clay>[] Methods, (Paint First, Paint Second)[] Colours, float Reach = 2.2f, float Edge = 1.3f)
{
    /// <summary>Makes a piece of the model for pictures. Null when a picture can show the whole model.</summary>
    public Action<Clay>? ForPictures { get; init; }

    public Shadow Shadow { get; init; } = Shadow.True;

    /// <summary>The ground of a building, measured from the origin of the model. Null for everything else.</summary>
    public Rect? Ground { get; init; }

    /// <summary>
    /// Whether the model is paving. Paving may surround other buildings, so it takes taps only where its surface is, and not on the whole
    /// rectangle around it.
    /// </summary>
    public bool IsPaving { get; init; }
}

/// <summary>
/// Holds the recipes of all models by name. The model of an entity is called "p" and the number of the entity; all others have the names by
/// which the code asks for them.
/// </summary>
sealed partial class Catalogue
{
    static readonly (Paint, Paint)[] Plain = [(White, White)];

    /// <summary>Colours of houses, in pairs of walls and roof.</summary>
    static readonly (Paint, Paint)[] HouseColours =
    [
        (Cream, Terracotta), (Butter, Teal), (White, Navy), (Mint, Poppy), (Peach, Slate),
        (Sky, Terracotta), (Cream, Plum), (Rose, Teal), (White, Poppy), (Lilac, Navy),
    ];

    readonly Dictionary<string, Recipe> _recipes = [];

    public Catalogue()
    {
        AddCity();
        AddAirport();
        AddYard();
        AddVehicles();
        AddItems();
        AddStreets();
        AddSurroundings();
    }

    public IReadOnlyDictionary<string, Recipe> Recipes => _recipes;

    /// <summary>Adds a building of this size in tiles. One method makes all its levels.</summary>
    void Levels(Site site, int width, int length, Action<Clay, int> method, (Paint, Paint)[] colours, params int[] entities)
    {
        for (int i = 0; i < entities.Length; i++)
        {
            int level = i + 1;
            Add(entities[i], Building(site, width, length, [clay => method(clay, level)], colours));
        }
    }

    /// <summary>
    /// Adds buildings of one kind that bear different numbers. Apart from the numbers, they differ at most in small things, such as the colour.
    /// </summary>
    void Numbered(Site site, int width, int length, Action<Clay, int> method, params int[] entities) => Levels(site, width, length, method, Plain, entities);

    void Single(Site site, int width, int length, Action<Clay> method, params int[] entities)
    {
        var recipe = Building(site, width, length, [method], Plain);
        foreach (int entity in entities) Add(entity, recipe);
    }

    /// <summary>Adds something that lies on the ground and throws no shadow.</summary>
    /// <param name="isOutline">whether the thing takes taps on the whole rectangle around it, and not only where its surface is</param>
    void Flat(int entity, Action<Clay> method, bool isOutline = false, Action<Clay>? forPictures = null) =>
        Add(entity, new([method], Plain, 1, 24) { Shadow = Shadow.None, IsPaving = !isOutline, ForPictures = forPictures });

    void Add(int entity, Recipe recipe) => _recipes.Add($"p{entity}", recipe);

    public static Recipe Building(Site site, int width, int length, Action<Clay>[] forms, (Paint, Paint)[] colours)
    {
        int tiles = width * length;
        return new([.. forms.Select(form => (Action<Clay>)(origin => form(site.On(origin, width, length))))], colours, tiles < 9 ? 2.2f : 3.5f, tiles switch { 1 => 1.3f, < 9 => 1.8f, _ => 2.5f })
        {
            Ground = site.Ground(width, length),
        };
    }
}

/// <summary>
/// Says where the middle of a building's ground lies, seen from the origin of the model: 1 stands for +x or +z, -1 for the opposite direction,
/// and 0 for an origin in the middle. A building that is not turned looks to -x.
/// </summary>
readonly record struct Site(int X, int Z)
{
    const float Half = (float)Clay.Tile / 2;

    /// <summary>The site of buildings in the city. Their origin is the middle of their base tile, which is a corner of their ground.</summary>
    public static readonly Site City = new(-1, 1);
    public static readonly Site Yard = new(1, 1);
    public static readonly Site TaxOffice = new(1, -1);
    public static readonly Site BusStation = new(-1, -1);
    public static readonly Site Middle = new(0, 0);

    public Clay On(Clay origin, int width, int length)
    {
        var middle = origin.On(X * (width - 1) * Half, Z * (length - 1) * Half, 270);

        return LooksSideways(width, length) ? middle.Turned(-90) : middle;
    }

    /// <summary>Returns the width and the depth of the ground, as seen by somebody who stands in front of the building.</summary>
    public (double Width, double Depth) Front(int width, int length) =>
        LooksSideways(width, length) ? (width * Clay.Tile, length * Clay.Tile) : (length * Clay.Tile, width * Clay.Tile);

    /// <summary>
    /// Whether the front of an unturned building looks to -z instead of -x. That puts the front of a narrow city building on its long side.
    /// </summary>
    public bool LooksSideways(int width, int length) => this == City && width > length && length == 1;

    public Rect Ground(int width, int length) => new((X * (width - 1) - width) * Half, (Z * (length - 1) - length) * Half, width * 2 * Half, length * 2 * Half);
}
