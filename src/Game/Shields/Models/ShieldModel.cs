using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Knows one state of a building or vehicle that deserves a plate. It is asked in every frame in which its object is in view, so it
/// allocates nothing while that state stays the same. One that subscribes to something is <see cref="IDisposable"/>.
/// </summary>
public abstract class ShieldModelComponent
{
    public bool WaitsForFirstTutorial { get; set; }

    /// <summary>Null while the state does not hold.</summary>
    public abstract ShieldDescriptionData? Describe();
}

/// <summary>The one or two plates over a building or vehicle. Two that are active at once lean apart.</summary>
/// <param name="findOwner">null once that has left the map</param>
public sealed class ShieldModel(Func<MapObject?> findOwner, IShieldFilterService filter, params ShieldDescription[] descriptions)
    : ICullableObject<ShieldViewSystem>, IDisposable
{
    public ShieldModel(KeyObject keyObject, IShieldFilterService filter, params ShieldDescription[] descriptions)
        : this(() => keyObject.MapObject, filter, descriptions)
    {
    }

    public IReadOnlyList<ShieldDescription> Descriptions => descriptions;
    public bool IsMoving { get; init; }

    /// <summary>The second plate takes the place of the first, rather than standing beside it.</summary>
    public bool ShowsOneAtATime { get; init; }

    public Vector2 Position { get; private set; } = findOwner()?.GetPlaceBelowShield().ToXZ() ?? default;

    public void Show(ShieldViewSystem culler)
    {
        foreach (var description in descriptions) culler.Show(description);
    }

    public void Hide(ShieldViewSystem culler)
    {
        foreach (var description in descriptions) culler.Hide(description);
    }

    public void Refresh()
    {
        if (findOwner() is not { Transform.IsOn: true } mapObject || filter.HidesAllOver(mapObject))
        {
            foreach (var description in descriptions) description.Clear();
            return;
        }

        var position = mapObject.GetShieldPosition();
        Position = position.ToXZ();
        foreach (var description in descriptions)
        {
            description.Position = position;
            description.Refresh(filter);
        }

        if (descriptions is [var first, var second]) Arrange(first, second);
    }

    public void Dispose()
    {
        foreach (var description in descriptions) description.Dispose();
    }

    void Arrange(ShieldDescription first, ShieldDescription second)
    {
        if (ShowsOneAtATime && second.Active) first.Clear();
        first.TurnPosition = first.Active && second.Active ? 1 : 0;
        second.TurnPosition = -first.TurnPosition;
    }
}
