using System.Numerics;

namespace Ostrevia.Game;

// Steps that change how a vehicle looks or sounds, or that tell somebody about it.

sealed class SetTransportModelActiveChainElement(bool isActive) : InstantChainElement
{
    protected override void Apply() => Vehicle.MapObject?.SetActive(isActive);
}

/// <summary>
/// Hides the aircraft below the ground until it lands. The step before this one has reserved a stand, and has thereby moved the aircraft onto
/// that stand.
/// </summary>
sealed class HideAircraftModelChainElement : InstantChainElement
{
    const float Depth = 30;

    protected override void Apply() => Vehicle.MapObject?.Transform.Position -= Depth * Vector3.UnitY;

    protected override void Reset() { }
}

sealed class AircraftSoundElement(bool isActive, IMapSoundSystem sounds) : InstantChainElement
{
    protected override void Apply()
    {
        if (isActive) sounds.PlayAircraftSound(Vehicle);
        else sounds.StopAircraftSound(Vehicle);
    }

    protected override void Reset() => sounds.StopAircraftSound(Vehicle);
}

sealed class AircraftScrewAnimationChainElement(Action<AircraftScrew> show) : InstantChainElement
{
    protected override void Apply()
    {
        if (AircraftScrew.Of(Vehicle) is { } screw) show(screw);
    }

    protected override void Reset() => AircraftScrew.Of(Vehicle)?.ShowScrew();
}

sealed class SendActionStartLandingGuestAircraft(IGuestAircraftsAnimationDispatcher landings) : InstantChainElement
{
    protected override void Apply() => landings.DispatchStartLandingAnimation(Vehicle);

    protected override void Reset() { }
}

/// <summary>
/// Calls back exactly once. If the chain is stopped before this step, the reset of the step calls back. If the chain is stopped later, the
/// reset does nothing.
/// </summary>
sealed class CallbackExecutionChainElement(Action? callback) : InstantChainElement
{
    bool _hasCalled;

    protected override void Apply()
    {
        if (_hasCalled) return;
        _hasCalled = true;
        callback.CallEach();
    }
}
