/*
 * Builds the camera with its bounds and director, registers them as services, and places the
 * camera when the game loads. AddCameraBoundsEventProducers has to run before AddCameraSystem,
 * because the constructor of CameraBounds takes both producers. AddCameraSystem in turn registers
 * the ICameraSystem that CameraDefaultPlacement takes and the IFocusProvider that TraceableService
 * takes.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Decides where the camera looks when the game begins. For a new player it looks at the middle of the land.</summary>
public sealed class CameraDefaultPlacement(ICameraSystem camera, IExpansionsSystem expansions, ProfileIdV1 profile) : IShouldInitializeOnGameLoad
{
    public int GetPriority() => LoadOrder.Buildings;

    public Task<LoadingState> Load()
    {
        if (profile.FirstTime) LookAtLand();
        else LookAtCity();
        return Task.FromResult(LoadingState.Loaded);
    }

    void LookAtLand()
    {
        var land = default(Rect);
        foreach (var expansion in expansions.GetAllPurchasedExpansions()) land = land.Include(expansion.Ground);

        // The camera looks from across the river. From there one sees the fronts of the first houses, with the airport behind them.
        camera.Camera.Heading = 38;
        camera.Camera.Tilt = 35;
        camera.Camera.Distance = 125;
        // The rectangle is the land seen from above, so its Y is the z of the world.
        camera.Focus(new(land.Centre.X, 0, land.Centre.Y));
    }

    /// <summary>
    /// Sets no tilt, unlike LookAtLand, so the camera keeps the tilt it has.
    /// </summary>
    void LookAtCity()
    {
        camera.Camera.Heading = 28.8f;
        camera.Camera.Distance = 48.24f;
        camera.Focus(new(-9, 0, 22));
    }
}

public static class CameraInstaller
{
    public static void AddCameraBoundsEventProducers(this ServicesSystem services)
    {
        services.Add<IEventProducer<CameraBounds.MapObjectPlacedOnMap>>(new BaseEventProducer<CameraBounds.MapObjectPlacedOnMap>());
        services.Add<IEventProducer<CameraBounds.ExpansionPlacedOnMap>>(new BaseEventProducer<CameraBounds.ExpansionPlacedOnMap>());
    }

    public static void AddCameraSystem(this ServicesSystem services)
    {
        var control = services.Get<IPlayerControl>();
        var world = services.Get<IMainScene>().World;
        var bounds = services.New<CameraBounds>();
        var settings = new CameraMovementSettings();
        // Camera and director share one CameraBounds. Restrict reads the present rectangle at each
        // call, so both limits widen as the land grows.
        var camera = new CameraSystem(world.Camera, settings, bounds.Restrict);
        var director = new CameraDirector(camera, bounds, control);
        // The director is subscribed before the camera, so that its orders for a frame come before
        // Move in that frame.
        services.Get<ITimeService>().OnAnimationFrameUpdate += director.Tick;
        services.Get<ITimeService>().OnAnimationFrameUpdate += camera.Move;
        services.Add(bounds);
        services.Add(settings);
        services.Add<IRaycastSystem, RaycastSystem>();
        services.Add<ICameraSystem>(camera);
        services.Add<ICameraMover>(camera);
        // One director serves both interfaces, so MoveTo on one drops the target set through the
        // other.
        services.Add<IFocusProvider>(director);
        services.Add<IMoveCameraToFocus>(director);
    }

    public static void AddTraceableService(this ServicesSystem services) =>
        services.Add<ITraceableService, TraceableService>();

    public static void ResolveDefaultCameraPlacement(this ServicesSystem services) => services.AddToLoadSequence(services.New<CameraDefaultPlacement>());
}
