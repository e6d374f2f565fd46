namespace Ostrevia.Game;

/// <summary>The side from which an arrow points at a part of a window.</summary>
/// <param name="Depth">how far the arrow reaches into its target, in points</param>
public readonly record struct ArrowSide(ArrowType Type, float Depth)
{
    /// <summary>The size of pictures that tell the player something, such as a coin. Larger pictures are scenery.</summary>
    const float LargestIcon = 100;

    const float FarthestReach = 30;

    static readonly ArrowType[] All = [ArrowType.Up, ArrowType.Left, ArrowType.LeftFlip, ArrowType.Right, ArrowType.Down];

    /// <summary>
    /// Finds the side on which the arrow covers the fewest words and icons, such as a price, a time or a reward. This is the wished side if the
    /// arrow covers nothing there. Sides without room on the screen are left out.
    /// </summary>
    public static ArrowSide Choose(ArrowType wished, View window, ArrowPlace place)
    {
        List<View> views = [];
        window.FindAll(views);
        var contents = views.FindAll(view => IsContent(view) && view.IsSeen).ConvertAll(view => view.ScreenBounds);
        var screen = window.Root!.ScreenBounds;
        return All.Prepend(wished)
            .SelectMany(type => new ArrowSide[] { new(type, 0), new(type, FarthestReach) })
            .Where(side => side.HasRoom(place, screen))

            // From above or below, the arrow reaches into its target only when it has no other room: it would cover the words there.
            .DistinctBy(side => (side.Type, side.Type is ArrowType.Up or ArrowType.Down ? 0 : side.Depth))
            .DefaultIfEmpty(new(wished, 0))
            .MinBy(side => contents.Sum(content => AreaOf(content.Intersect(side.WayAt(place)))));
    }

    /// <summary>Returns the place at which the arrow of this side points.</summary>
    public ArrowPlace Reach(ArrowPlace place) => place with { Target = place.Target?.Grow(-Depth) };

    static float AreaOf(Rect part) => part.IsEmpty ? 0 : part.Width * part.Height;

    static bool IsContent(View view) => view switch
    {
        Label label => label.Text != "",
        Image { Picture: not null } image => Math.Max(image.Width, image.Height) <= LargestIcon,
        _ => false,
    };

    bool HasRoom(ArrowPlace place, Rect screen)
    {
        var tip = Reach(place).TipFor(Type);
        var body = ArrowController.BodyAt(Type, tip);
        return screen.Contains(body.Min) && screen.Contains(body.Max) && ArrowController.HasRoomAside(Type, tip, screen.Width);
    }

    Rect WayAt(ArrowPlace place) => ArrowController.WayAt(Type, Reach(place).TipFor(Type));
}
