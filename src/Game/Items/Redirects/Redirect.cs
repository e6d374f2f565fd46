namespace Ostrevia.Game;

/// <summary>How near the player is to something that he wants. The nearest value comes first.</summary>
public enum Nearness
{
    /// <summary>The player has the thing, or can take it now.</summary>
    Ready,

    /// <summary>The player can start the work for it now, or only has to wait for work that is under way.</summary>
    Startable,

    /// <summary>The player has to buy, build or free something first.</summary>
    Later,

    /// <summary>The player has to reach a higher level first.</summary>
    Locked,

    /// <summary>The player has to wait for an event.</summary>
    Closed,
}

/// <summary>A way to what the player wants.</summary>
/// <param name="Go">leads the player there</param>
/// <param name="OpensAt">the level at which a locked way opens; 0 for any other way</param>
public sealed record Redirect(Nearness Nearness, Action Go, int OpensAt = 0)
{
    /// <summary>
    /// Returns this way, marked as no nearer than the given value. This is for a way that alone does not bring what the player wants, or brings
    /// it only by chance.
    /// </summary>
    public Redirect But(Nearness atBest) => Nearness < atBest ? this with { Nearness = atBest } : this;
}

static class RedirectExtensions
{
    /// <summary>Marks the way as locked while the player's level does not allow the thing to which it leads.</summary>
    public static Redirect WithLockOf(this Redirect way, Entity thing, IGameConditionsService conditions) =>
        thing.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out var level) && !conditions.CheckCondition(thing, level)
            ? way with { Nearness = Nearness.Locked, OpensAt = Math.Max(way.OpensAt, level.ValueIntFirst) }
            : way;

    /// <summary>
    /// Finds the nearest way, or the first of several that are equally near. Of locked ways, the one that opens at the lowest level is the
    /// nearest. Null when there is no way.
    /// </summary>
    public static Redirect? Nearest(this IEnumerable<Redirect?> ways) => ways.OfType<Redirect>().MinBy(way => (way.Nearness, way.OpensAt));
}
