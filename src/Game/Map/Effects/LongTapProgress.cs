using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows how long the player must still press on a building until he can move it: a ring closes over the building, and the building trembles
/// more and more.
/// </summary>
public sealed class LongTapProgressView : Image
{
    const float Strength = 0.2f, Seconds = 0.1f;

    readonly IRaycastSystem _raycastSystem;
    MapObject? _inHand;
    Motion? _shaking;

    public LongTapProgressView(IMapControlSystem mapControl, IRaycastSystem raycastSystem, IMapObjectDispatcher dispatcher) : base(Signs.Timer)
    {
        _raycastSystem = raycastSystem;
        Size = new(128);
        Active = false;
        TakesTaps = false;
        mapControl.MapObjectLongPercentChanged += Show;
        dispatcher.EditStarted += mapObject => Take(mapObject);
        dispatcher.EditFinished += _ => Take(null);
    }

    /// <summary>Remembers the building that the player is already moving. That building gets no ring.</summary>
    void Take(MapObject? mapObject)
    {
        _inHand = mapObject;
        Active = false;
    }

    void Show(MapObject? held, float percent)
    {
        var place = Vector2.Zero;
        Active = percent > 0
            && held is not null
            && held != _inHand
            && held.IsMovable()
            && _raycastSystem.TryGetScreenPosition(held.GetRotationCenter(), out place);
        if (!Active) return;
        ScreenPosition = place;
        Fill = Fill.Ring(percent);
        Opacity = percent;
        Shake(held!, percent);
    }

    void Shake(MapObject held, float percent)
    {
        if (_shaking is { IsRunning: true } || held.ViewTransform is not { } view) return;
        var strength = Strength * percent * new Vector3(1, 0, 1);
        _shaking = Stage!.Tweens
            .Shake(() => Vector3.Zero, place => view.LocalPosition = place, strength, Seconds)
            .On(view)
            .OnKill(() => view.LocalPosition = Vector3.Zero);
    }
}

public static class LongTapProgressRegister
{
    public static void AddLongTapProgressView(this ServicesSystem services) => services.Get<IOverlayController>().ShieldsParent.Add(
        services.New<LongTapProgressView>());
}
