/*
 * Sets up the real camera, control, map and raycast services on a simulated stage, for tests that
 * feed in pointer and key input and look at the camera or the recorded gestures. The constructor
 * registers the services, loads the saved state, places a house and runs frames until the camera
 * is steady. After that, time passes through Frame, which Move, Wait and Hold call repeatedly.
 * Dispose it to release the stage.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>A camera over a piece of own land with one house, and the player's hands on it.</summary>
public sealed class CameraCity : IDisposable
{
    public static readonly Vector2 Middle = new(960, 540);

    readonly float _frame;

    /// <summary>
    /// The order matters: the profile must be registered before AddFamily, which is handed a method
    /// of it, and the savers run after the systems that they fill. A higher frame rate means
    /// shorter frames, not faster gestures.
    /// </summary>
    public CameraCity(int frameRate = 60, bool isDeveloper = false)
    {
        _frame = 1f / frameRate;
        Services.Add(Stage);
        Services.Add(new GameState { IsDeveloper = isDeveloper });
        Services.AddMainScene(new MainScene(Stage));
        Services.Add<IProfileService>(new FakeProfile(new ExpansionsStorageV1 { Expansions = [(0, 0), (1, 0), (1, 1), (0, 1)] }));
        Services.AddFamily(Services.Get<IProfileService>().GetProfile().GetContainer);
        Services.AddTimeService();
        Services.AddMessageService();
        Services.AddTileMapSystem();
        Services.AddCameraBoundsEventProducers();
        Services.AddControlSystem();
        Services.AddCameraSystem();
        Services.AddTraceableService();
        Services.AddMapObjectsDispatcherSystem();
        Services.AddMapObjectMapper();
        Services.AddExpansionsSystem();
        foreach (var (_, saver) in Services.GetContainer<(SaveStep, ISaver)>().FlushItems()) Stage.RunUntilDone(saver.Deserialize);

        // Comes after loading, because AddHouse needs the world and the map object mapper.
        House = AddHouse(Land);
        Control = Services.Get<IPlayerControl>();
        Control.DragStarted += () => Heard.Add("start");
        Control.DragFinished += () => Heard.Add("end");
        Control.Tapped += () => Heard.Add("tap");
        Control.DoubleTap += () => Heard.Add("double");
        Control.LongTapped += () => Heard.Add("long");
        Services.AddMapEventsSystem();
        Services.InstallRaycastSolvers();
        Services.Get<IMainScene>().GameLoader.Hide();
        Services.Get<ITimeService>().Enable();
        Control.Enable();
        Services.Get<ICameraSystem>().Focus(Land);

        // In these frames their length evens out.
        for (int i = 0; i < 40; i++) Frame();
    }

    /// <summary>The middle of the player's land, where the house stands and at which the camera looks.</summary>
    public static Vector3 Land => new(-24, 0, 24);

    public Stage Stage { get; } = new();
    public ServicesSystem Services { get; } = new();
    public IPlayerControl Control { get; }
    public MapObject House { get; }

    /// <summary>The gestures for which the player's hands were taken.</summary>
    public List<string> Heard { get; } = [];

    public Camera Camera => Services.Get<ICameraSystem>().Camera;
    public RootCanvas Screen => Services.Get<IMainScene>().Interface;

    public MapObject AddHouse(Vector3 place)
    {
        var house = new MapObject(Services.Get<IMainScene>().World, "house", (1, 1));
        house.Place(place);
        house.Transform.Add(new Collider(new(5, 4, 5), new(0, 2, 0)));
        Services.Get<IMapObjectMapper>().AddMapping(house);
        return house;
    }

    /// <summary>
    /// Wheel movement and pressed keys last for one frame and are cleared here; held keys and
    /// buttons stay until changed.
    /// </summary>
    public void Frame()
    {
        Stage.Frame(_frame);
        Stage.Device.Wheel = 0;
        Stage.Device.Pressed.Clear();
    }

    /// <summary>Moves the pointer to a place in so many seconds, with these buttons held.</summary>
    public void Move(Vector2 to, float seconds, PointerButtons buttons = PointerButtons.None, Action? eachFrame = null)
    {
        var from = Stage.Device.PointerOnScreen;
        // The buttons stay down after the last frame, so a drag ends with the next Move or Wait
        // that passes none.
        Stage.Device.Buttons = buttons;
        // At least one frame runs even for zero seconds, so the pointer does arrive. Half a second
        // at 60 frames per second gives 30 steps.
        int frames = Math.Max(1, (int)MathF.Round(seconds / _frame));
        for (int i = 1; i <= frames; i++)
        {
            var point = Vector2.Lerp(from, to, i / (float)frames);
            // The device counts height from the opposite edge: on a screen 1080 high, a y of 100
            // is passed on as 980.
            Stage.Device.Pointer = new(point.X, Stage.Device.ScreenSize.Y - point.Y);
            Frame();
            eachFrame?.Invoke();
        }
    }

    /// <summary>
    /// Moves to where the pointer already is, with no buttons, so waiting also releases a button
    /// held before.
    /// </summary>
    public void Wait(float seconds) => Move(Stage.Device.PointerOnScreen, seconds);

    public void Hold(Key key, float seconds)
    {
        Stage.Device.Held.Add(key);
        Wait(seconds);
        // Releases all held keys, including any that a test added itself.
        Stage.Device.Held.Clear();
    }

    /// <summary>
    /// Fails the test at once if the point does not meet the ground plane, so callers can use the
    /// result unchecked.
    /// </summary>
    public Vector3 GroundAt(Vector2 point)
    {
        Assert.True(Services.Get<IRaycastSystem>().TryGetPlanePosition(point, out var ground));
        return ground;
    }

    public void Dispose() => Stage.Dispose();
}
