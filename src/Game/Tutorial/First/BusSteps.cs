/*
 * Carries the first tutorial from the houses to the terminal: a citizen walks to the stop, the bus
 * picks him up, and the ride ends the sequence. Steps that wait for the city attach handlers to
 * its systems in Exec and detach them through OnFinish. The steps also depend on each other
 * through the scene's locks and the boarding provider, which one step sets and a later one undoes,
 * so their order matters.
 */
using System.Numerics;
using static Ostrevia.Game.FirstTutorialScene;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

sealed class V7_TS_2_1_residential_focus(ServiceContainer service) : BaseTutorialStep(service, "v7_2_1_residential_focus")
{
    protected override void Exec()
    {
        FocusOn(Service.FindBuilding(RESIDENTIAL_TAG_ID));
        Service.TutorialZoomController.SmoothZoom(TutorialZoomController.Nearest);
        // Ends without waiting for the zoom, so the next step can begin meanwhile.
        Finish();
    }
}

/// <summary>Lets a citizen walk from his house to the bus stop, followed by the camera.</summary>
sealed class V7_TS_2_2_orlena_citizens_explain(ServiceContainer service) : BaseTutorialStep(service, "v7_2_2_orlena_citizens_explain")
{
    const float SecondsToWalk = 1.5f, WalkerSpeed = 4;

    protected override void Exec()
    {
        SayMeanwhile("2_2_orlena_citizens_explain");
        // The walk is delayed by 1.5 seconds, so the handlers below are attached before the
        // citizen appears.
        After(SecondsToWalk, Walk);

        var walkers = Service.PassengerWalkerSystem;
        walkers.OnWalkerSpawn += Hurry;
        walkers.OnWalkerStart += Follow;
        walkers.OnWalkerFinish += Arrive;
        // Without this, later walkers would still pull the camera along and finish a step that is
        // already over.
        OnFinish(() =>
        {
            walkers.OnWalkerSpawn -= Hurry;
            walkers.OnWalkerStart -= Follow;
            walkers.OnWalkerFinish -= Arrive;
        });
    }

    protected override void Retry() => Walk();

    static void Hurry(Walker walker) => walker.SetCustomSpeed(WalkerSpeed);

    void Walk()
    {
        if (Service.FindBuilding(RESIDENTIAL_TAG_ID)?.MapObject is not { } house) return;
        int citizen = WalkerIds.Random(Service.Stage.Random);
        Service.PassengersBoardingSystemTutorialProvider.SetupFirstWalker(citizen);
        // Stays enabled after this step, through the boarding; V7_TS_2_7_bus_end disables it when
        // it finishes.
        Service.PassengersBoardingSystemTutorialProvider.Enable();
        Service.PassengerWalkerSystem.Walk(citizen, house, PassengerType.Common);
    }

    void Follow(Walker walker, MapObject house) => FocusOn(walker.WalkerKeyObject);

    void Arrive(MapObject busStop) => Finish();
}

sealed class V7_TS_2_5_orlena_about_transport(ServiceContainer service) : DialogStep(service, "v7_2_5_orlena_about_transport", "2_5_orlena_about_transport")
{
    protected override void Exec()
    {
        // Removes the bubble that V7_TS_1_7_not_enough_citizens spawned.
        Service.BubbleManagerSystem.ForceDeSpawnTutorialBubble();
        FocusBetween(Service.FindBuilding(BUS_STOP_TAG_ID), Service.CityBusSystem.GetFirstBus()?.KeyObject);
        base.Exec();
    }
}

/// <summary>Lets the bus drive to the stop, where the citizen boards.</summary>
sealed class V7_TS_2_6_bus_loading(ServiceContainer service, FirstTutorialScene scene) : BaseTutorialStep(service, "v7_2_6_bus_loading")
{
    static readonly Vector3 BeforeStop = new(-10.387f, 0, 10.537f);

    public static void PutBusBeforeStop(ICityBusSystem buses)
    {
        buses.GetFirstBus()?.ForgetVisits();
        buses.TutorialReplaceBus(buses.GetFirstBus(), BeforeStop);
    }

    protected override void Exec()
    {
        Service.CityBusSystem.OnBoardingFinished += Boarded;
        OnFinish(() => Service.CityBusSystem.OnBoardingFinished -= Boarded);
        // Released only after subscribing, so that the boarding which this makes possible is not
        // missed.
        scene.Release(BUS_NODE_TO_LOCK_TAG);
    }

    /// <summary>
    /// Sets the bus back to its starting point, so that it approaches the stop again.
    /// </summary>
    protected override void Retry() => PutBusBeforeStop(Service.CityBusSystem);

    void Boarded(CityBus bus, MapObject busStop) => Finish();
}

/// <summary>Lets the bus bring its passenger to the terminal.</summary>
sealed class V7_TS_2_7_bus_end(ServiceContainer service, FirstTutorialScene scene) : DriveHomeStep(service, "v7_2_7_bus_end")
{
    static readonly Vector3 BeforeTerminal = new(7.921f, 0.286f, 85.466f);

    protected override ServiceVehicle? Vehicle => Service.CityBusSystem.GetFirstBus();

    protected override void Exec()
    {
        Service.CityBusSystem.OnFinishRace += Arrive;
        OnFinish(() =>
        {
            Service.CityBusSystem.OnFinishRace -= Arrive;
            Service.PassengersBoardingSystemTutorialProvider.Disable();
        });
        // Ends the freeze and, below, the second lock from V7_TS_1_3_plane_landing, while the bus
        // node released for boarding is locked again.
        scene.UnfreezeHouses();
        scene.Release(TAX_NODE_TO_LOCK_TAG);
        scene.Lock(BUS_NODE_TO_LOCK_TAG);
        base.Exec();
    }

    protected override void JumpAhead()
    {
        // Camera and bus get the same position, so the bus is in view after the jump.
        Service.FocusProvider.ForcePosition(BeforeTerminal);
        Service.CityBusSystem.TutorialReplaceBus(Service.CityBusSystem.GetFirstBus(), BeforeTerminal);
    }
}
