using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>How a model is made: its methods (more than one for things that should not all look alike) and its colours.</summary>
/// <param name="Reach">how far its parts take light from each other</param>
/// <param name="Edge">edges are cut to this length, so that the shade can change along them</param>
sealed record Recipe(Action<Clay>[] Methods, (Paint First, Paint Second)[] Colours, float Reach = 2.2f, float Edge = 1.3f);

/// <summary>The recipes of all models by their names.</summary>
sealed partial class Catalogue
{
    const double Tile = 6;

    /// <summary>Pairs of walls and roof.</summary>
    static readonly (Paint, Paint)[] HouseColours =
    [
        (Cream, Terracotta), (Butter, Teal), (White, Navy), (Mint, Poppy), (Peach, Slate),
        (Sky, Terracotta), (Cream, Plum), (Rose, Teal), (White, Poppy), (Lilac, Navy),
    ];

    static readonly (Paint, Paint)[] Plain = [(White, White)];

    readonly Dictionary<string, Recipe> _recipes = [];

    public Catalogue()
    {
        AddCity();
    }

    public IReadOnlyDictionary<string, Recipe> Recipes => _recipes;

    /// <summary>The levels of a building, one method for all.</summary>
    /// <param name="site">leads from the origin, where the game puts the building, to the middle of its ground; there it looks to its street</param>
    void Levels(Site site, int width, int length, Action<Clay, int> method, (Paint, Paint)[] colours, params int[] entities)
    {
        for (int i = 0; i < entities.Length; i++)
        {
            int level = i + 1;
            Add(entities[i], new([clay => method(site.On(clay, width, length), level)], colours, width * length < 9 ? 2.2f : 3.5f, width * length switch { 1 => 1.3f, < 9 => 1.8f, _ => 2.5f }));
        }
    }

    void Add(int entity, Recipe recipe) => _recipes.Add($"p{entity}", recipe);
}

/// <summary>
/// Where the ground of a building lies beside its origin, in half widths and half lengths less half a tile.
/// Unturned, buildings look to -x.
/// </summary>
readonly record struct Site(int X, int Z)
{
    /// <summary>The origin is the middle of the corner tile from which the city counts.</summary>
    public static readonly Site City = new(-1, 1);
    public static readonly Site Yard = new(1, 1);
    public static readonly Site TaxOffice = new(1, -1);
    public static readonly Site BusStation = new(-1, -1);
    public static readonly Site Middle = new(0, 0);

    public Clay On(Clay origin, int width, int length)
    {
        const double half = 3;
        var middle = origin.On(X * (width - 1) * half, Z * (length - 1) * half, 270);

        // A building two tiles deep and one wide would look down its narrow side.
        return width > length && length == 1 ? middle.Turned(-90) : middle;
    }
}
