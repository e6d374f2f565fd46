namespace Ostrevia.Game;

/// <summary>
/// Prepares the scene behind the loading screen. When the loading screen disappears, the first aircraft is landing, and the guide greets the
/// player. If the start of the game has left a warning, the player reads and closes it first.
/// </summary>
sealed class V7_TS_1_3_plane_landing(ServiceContainer service, FirstTutorialScene scene) : BaseTutorialStep(service, "v7_1_3_plane_landing")
{
    const float ZoomSeconds = 1.5f, SecondsToGreeting = 2, AircraftZoom = 70, LookAhead = 8;

    bool _isSplashScreenHidden, _isReadingWarning;

    protected override bool WaitsForPlayer => _isReadingWarning || base.WaitsForPlayer;

    protected override void Exec()
    {
        Service.ScreenBlockSystem.BlockScreen();
        Service.WindowQueueController.OnWindowDeactivated += GoOnAfterWarning;
        OnFinish(() => Service.WindowQueueController.OnWindowDeactivated -= GoOnAfterWarning);
        scene.StopCityTraffic();
        scene.FreezeHouses();
        scene.Lock(FirstTutorialScene.BUS_NODE_TO_LOCK_TAG);
        scene.Lock(FirstTutorialScene.TAX_NODE_TO_LOCK_TAG);
        Service.Hud.HideAll();
        Service.Hud.SetSoundButtonActive(true);
        Service.TransportSeller.Buy(Service.GetEntity(FirstTutorialV7.AIRCRAFT_ID), (_, aircraft) => BringIn(aircraft), null, null);
    }

    /// <summary>Hides the loading screen when the aircraft begins to land, or when there is no aircraft.</summary>
    protected override void DoUpdate()
    {
        if (scene.Aircraft?.KeyObject.MapObject is null or { IsActive: true, Transform.Position.Y: >= 0 }) HideSplashScreen();
    }

    protected override void Retry() => HideSplashScreen();

    /// <summary>Lets the aircraft land. Aircraft land when their flight ends, so this aircraft gets a flight that ends at once.</summary>
    void BringIn(Transport aircraft)
    {
        var vehicle = aircraft.KeyObject;
        scene.Aircraft = aircraft;
        vehicle.MapObject!.SetActive(false);
        Service.State.TutorialSkipsLanding = true;
        Service.ParkingSystem.FindParkingWithTransport(vehicle)?.Release(vehicle);

        var flight = Service.GetEntity(FirstTutorialV7.FLIGHT_ID);
        var contract = Service.ContractService.CreateAircraftContract(aircraft, flight);
        Service.ContractService.StartContractImmediately(contract, load: false);
        Service.AircraftFlightService.StartFlight(aircraft, flight);
        Service.RatingSystem.LeaveOutFlight(aircraft);
        contract.Complete(acceleration: false);
    }

    void HideSplashScreen()
    {
        if (_isSplashScreenHidden) return;
        _isSplashScreenHidden = true;
        Service.Hud.ShowOne();
        Service.LoadingService.LoadingComplete();
        if (scene.Aircraft?.KeyObject.MapObject is { } aircraft) Follow(aircraft.Transform);

        var camera = Service.CameraSystem.Camera;
        camera.Distance = TutorialZoomController.Farthest;
        Service.Stage.Tweens.To(() => camera.Distance, zoom => camera.Distance = zoom, AircraftZoom, ZoomSeconds);
        After(SecondsToGreeting, Greet);
    }

    /// <summary>Greets the player, or lets him close a warning first, which the dialog would cover.</summary>
    void Greet()
    {
        _isReadingWarning = Service.WindowQueueController.HasWindowsInQueue;
        if (_isReadingWarning)
        {
            Service.ScreenBlockSystem.UnblockScreen();
            return;
        }

        Service.ScreenBlockSystem.BlockScreen();
        SayAndFinish("text_tutorial_orlena_hello");
    }

    void GoOnAfterWarning(IWindowViewData closed)
    {
        if (_isReadingWarning) Greet();
    }

    /// <summary>
    /// Lets the camera look at a point ahead of the aircraft. The camera lags behind, and the dialog would otherwise cover the rolling
    /// aircraft.
    /// </summary>
    void Follow(Node3D aircraft)
    {
        Service.CameraSystem.Focus(aircraft.Position);
        Service.FocusProvider.SetTarget(() => aircraft.Position + aircraft.Forward * LookAhead);
    }
}

/// <summary>Lets the aircraft ask for passengers. Meanwhile the bus is moved to its place before the stop, out of sight.</summary>
sealed class V7_TS_1_7_not_enough_citizens(ServiceContainer service) : BaseTutorialStep(service, "v7_1_7_not_enough_citizens")
{
    protected override void Exec()
    {
        Service.BubbleManagerSystem.ForceSpawnTutorialBubble();
        SayAndFinish("1_7_not_enough_citizens", DialogService.DialogCharacterPosition.Right);
        V7_TS_2_6_bus_loading.PutBusBeforeStop(Service.CityBusSystem);
    }
}
