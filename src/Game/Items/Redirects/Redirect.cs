namespace Ostrevia.Game;

/// <summary>What a way still asks of the player. The less, the better.</summary>
public enum Nearness
{
    /// <summary>Nothing: he has it, or can take it now.</summary>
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

/// <summary>One way to what the player wants.</summary>
/// <param name="Go">leads him on</param>
/// <param name="OpensAt">the level that a locked way waits for; 0 for any other</param>
public sealed record Redirect(Nearness Nearness, Action Go, int OpensAt = 0)
{
    /// <summary>For a goal that is reached only after something else than this way leads to.</summary>
    public Redirect But(Nearness atBest) => Nearness < atBest ? this with { Nearness = atBest } : this;
}

static class RedirectExtensions
{
    /// <summary>Marks the way as locked while the player's level does not allow the thing that it leads to.</summary>
    public static Redirect WithLockOf(this Redirect way, Entity thing, IGameConditionsService conditions) =>
        thing.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out var level) && !conditions.CheckCondition(thing, level)
            ? way with { Nearness = Nearness.Locked, OpensAt = Math.Max(way.OpensAt, level.ValueIntFirst) }
            : way;

    /// <summary>The first of those that ask the least; null where no way leads on.</summary>
    public static Redirect? Nearest(this IEnumerable<Redirect?> ways) => ways.OfType<Redirect>().MinBy(way => (way.Nearness, way.OpensAt));
}
