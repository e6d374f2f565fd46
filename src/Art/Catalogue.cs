using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Says how a model is made: by which methods (more than one for things that should not all look alike), and in which colours.
/// </summary>
/// <param name="Reach">the distance up to which its parts take light from each other</param>
/// <param name="Edge">the length to which edges are cut, so that the shade can change along them</param>
sealed record Recipe(Action<Clay>[] Methods, (Paint First, Paint Second)[] Colours, float Reach = 2.2f, float Edge = 1.3f)
{
    /// <summary>Makes what pictures show in place of a model that is too long for them.</summary>
    public Action<Clay>? ForPictures { get; init; }

    public Shadow Shadow { get; init; } = Shadow.True;

    /// <summary>The ground that belongs to a building, as its origin sees it.</summary>
    public Rect? Ground { get; init; }

    /// <summary>Whether the model is paving. Paving may wind around other buildings, so it is tapped on its own triangles only.</summary>
    public bool IsPaving { get; init; }
}

/// <summary>Holds the recipes of all models by their names: "p" and the number of the entity, or what the game calls them.</summary>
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

    /// <summary>Adds equal buildings that only differ in the number painted on them.</summary>
    void Numbered(Site site, int width, int length, Action<Clay, int> method, params int[] entities) => Levels(site, width, length, method, Plain, entities);

    void Single(Site site, int width, int length, Action<Clay> method, params int[] entities)
    {
        var recipe = Building(site, width, length, [method], Plain);
        foreach (int entity in entities) Add(entity, recipe);
    }

    /// <summary>Adds something that lies on the ground and throws no shadow.</summary>
    /// <param name="isOutline">whether it only stakes out its ground, and is tapped anywhere within</param>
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
/// Where the ground of a building lies beside its origin, counted in half widths and half lengths less half a tile. Unturned buildings look to
/// -x.
/// </summary>
readonly record struct Site(int X, int Z)
{
    const float Half = (float)Clay.Tile / 2;

    /// <summary>The site of a city building, whose origin is the middle of the corner tile from which the city counts.</summary>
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

    /// <summary>The width and depth of the ground for somebody who looks at the building's front.</summary>
    public (double Width, double Depth) Front(int width, int length) =>
        LooksSideways(width, length) ? (width * Clay.Tile, length * Clay.Tile) : (length * Clay.Tile, width * Clay.Tile);

    /// <summary>Whether the building looks along its width. In the city nothing looks down the narrow side of its ground.</summary>
    bool LooksSideways(int width, int length) => this == City && width > length && length == 1;

    public Rect Ground(int width, int length) => new((X * (width - 1) - width) * Half, (Z * (length - 1) - length) * Half, width * 2 * Half, length * 2 * Half);
}
