/*
 * Creates the star images once; setting the count later only restyles them by their place in the
 * row.
 */
namespace Ostrevia.Game;

/// <summary>A row of stars. Earned stars are golden, and the others are grey.</summary>
public sealed class Stars : Row
{
    static readonly Colour Missing = new("BFCDDD");

    public Stars(float size = 32, int most = 5)
    {
        Spacing = -size * 0.04f;
        for (int i = 0; i < most; i++) Add(new Image(Assets.Picture("thing_star")) { Size = new(size) });
        // Must follow the loop, because the setter reaches only stars already added.
        Count = 0;
    }

    public int Count
    {
        set
        {
            foreach (var (place, star) in Children.OfType<Image>().Index())
            {
                // Places start at 0, so a count of 3 lights places 0 to 2.
                bool isReached = place < value;
                star.Effect = isReached ? Effect.None : Effect.Silhouette;
                star.Tint = isReached ? Colour.White : Missing;
            }
        }
    }
}
