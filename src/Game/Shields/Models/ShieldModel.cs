using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Decides when an object has a plate, and what the plate shows. <see cref="Describe"/> may be called in every frame, so it must not allocate
/// memory while nothing changes. A component that subscribes to something has to be <see cref="IDisposable"/>.
/// </summary>
public abstract class ShieldModelComponent
{
    public bool WaitsForFirstTutorial { get; set; }

    /// <summary>Returns what the plate shows. Null while there is no reason for a plate.</summary>
    public abstract ShieldDescriptionData? Describe();
}

/// <summary>The one or two plates over an object. When both are shown, they lean away from each other.</summary>
/// <param name="findOwner">finds the object; null when it has left the map</param>
public sealed class ShieldModel(Func<MapObject?> findOwner, IShieldFilterService filter, params ShieldDescription[] descriptions)
    : ICullableObject<ShieldViewSystem>, IDisposable
{
    public ShieldModel(KeyObject keyObject, IShieldFilterService filter, params ShieldDescription[] descriptions)
        : this(() => keyObject.MapObject, filter, descriptions)
    {
    }

    public IReadOnlyList<ShieldDescription> Descriptions => descriptions;
    public bool IsMoving { get; init; }

    /// <summary>Whether the second plate replaces the first one instead of standing beside it.</summary>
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
