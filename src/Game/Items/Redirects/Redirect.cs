namespace Ostrevia.Game;

/// <summary>What the player still has to do on the way to something. The less it is, the better.</summary>
public enum Nearness
{
    /// <summary>Nothing: the player has it, or can take it now.</summary>
    Ready,

    /// <summary>To start it, or to wait for what is under way.</summary>
    Startable,

    /// <summary>To buy, build or free something first.</summary>
    Later,

    /// <summary>To reach a level.</summary>
    Locked,

    /// <summary>To wait for an event.</summary>
    Closed,
}

/// <summary>A way to what the player wants.</summary>
/// <param name="Go">leads the player on</param>
/// <param name="OpensAt">the level for which a locked way waits; 0 for any other way</param>
public sealed record Redirect(Nearness Nearness, Action Go, int OpensAt = 0)
{
    /// <summary>Marks the way as no nearer than this, because the player reaches his goal only after something else.</summary>
    public Redirect But(Nearness atBest) => Nearness < atBest ? this with { Nearness = atBest } : this;
}

static class RedirectExtensions
{
    /// <summary>Marks the way as locked while the player's level does not allow the thing to which it leads.</summary>
    public static Redirect WithLockOf(this Redirect way, Entity thing, IGameConditionsService conditions) =>
        thing.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out var level) && !conditions.CheckCondition(thing, level)
            ? way with { Nearness = Nearness.Locked, OpensAt = Math.Max(way.OpensAt, level.ValueIntFirst) }
            : way;

    /// <summary>The nearest way, or the first of several that are equally near. Null when no way leads on.</summary>
    public static Redirect? Nearest(this IEnumerable<Redirect?> ways) => ways.OfType<Redirect>().MinBy(way => (way.Nearness, way.OpensAt));
}
