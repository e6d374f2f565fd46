/*
 * Moves the game by way of invented input: one side decides what the player does, the other feeds
 * it to the device. `Play` registers `Hold` as an input callback and starts the `Wander` loop, and
 * the two meet only in the private fields for pointer, buttons, wheel and key. `Wander` and its
 * helpers change these fields over several frames, and `Hold` copies them to the device. The loop
 * ends once `IsDone` is true, which depends on whether `ReachCity` has been called.
 */
using System.Numerics;
using Ostrevia.Engine;

/// <summary>
/// A player without a plan, who clicks, drags, types and resizes the window at random in the real game. In minutes he finds faults that
/// thousands of players would find in a week.
/// </summary>
sealed class Wanderer(double seconds, int seed)
{
    static readonly Key[] Keys = [Key.Escape, Key.Left, Key.Right, Key.Up, Key.Down, Key.Q, Key.E, Key.Enter, Key.Tab];
    static readonly (int Width, int Height)[] Sizes = [(1280, 720), (1920, 1080), (1024, 768), (1600, 700)];

    static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(2);

    readonly Random _random = new(seed);
    long _start = TimeProvider.System.GetTimestamp();
    Vector2 _pointer = new(640, 360);
    PointerButtons _buttons;
    float _wheel;
    Key? _key;

    public bool HasReachedCity { get; private set; }

    /// <summary>
    /// Until the city is reached the limit is two minutes from construction; afterwards it is
    /// `seconds`, counted from the first `ReachCity`.
    /// </summary>
    public bool IsDone => TimeProvider.System.GetElapsedTime(_start) > (HasReachedCity ? TimeSpan.FromSeconds(seconds) : LongestStart);

    /// <summary>Called when the city has been reached. The wanderer's seconds begin to count at the first call.</summary>
    public void ReachCity()
    {
        if (HasReachedCity) return;
        HasReachedCity = true;
        _start = TimeProvider.System.GetTimestamp();
    }

    /// <summary>Takes the place of mouse and keyboard. Call this before anything else listens to the input.</summary>
    public void Play(Stage stage, Action<int, int> resize)
    {
        stage.Input.Add(_ => Hold(stage.Device));
        stage.Run(() => Wander(stage, resize).Forget());
    }

    /// <summary>
    /// Pointer and buttons persist until changed, but wheel and key are cleared after one use, so a
    /// single choice does not repeat in later frames.
    /// </summary>
    void Hold(DeviceInput device)
    {
        device.Pointer = _pointer;
        device.Buttons = _buttons;
        device.Wheel = _wheel;
        device.Pressed.Clear();
        device.Typed.Clear();
        if (_key is { } key) device.Press(key);
        _wheel = 0;
        _key = null;
    }

    async Task Wander(Stage stage, Action<int, int> resize)
    {
        while (!IsDone)
        {
            await stage.Tasks.Delay(_random.NextDouble() * 0.4);
            // Of 20 equal draws, 0 to 7 aim at a button, and 19 resizes only one time in four, so
            // 1 in 80 overall.
            switch (_random.Next(20))
            {
                case < 8: await Click(stage, Button(stage) ?? Anywhere(stage)); break;
                case < 12: await Click(stage, Anywhere(stage)); break;
                case < 15: await Drag(stage, PointerButtons.Left); break;
                case 15: await Drag(stage, PointerButtons.Right); break;
                case 16 or 17: _wheel = _random.Next(-3, 4); break;
                case 18: _key = Keys[_random.Next(Keys.Length)]; break;
                default:
                    if (_random.Next(4) > 0) break;
                    var (width, height) = Sizes[_random.Next(Sizes.Length)];
                    resize(width, height);
                    break;
            }
        }
    }

    async Task Click(Stage stage, Vector2 pixel)
    {
        _pointer = pixel;
        // The pointer rests on its target for a frame before the button goes down.
        await stage.Tasks.NextFrame();
        _buttons = PointerButtons.Left;
        // One click in ten is a long press.
        await stage.Tasks.Delay(_random.Next(10) == 0 ? 1.2 : 0.05);
        _buttons = PointerButtons.None;
    }

    async Task Drag(Stage stage, PointerButtons button)
    {
        var (from, to) = (Anywhere(stage), Anywhere(stage));
        _pointer = from;
        await stage.Tasks.NextFrame();
        _buttons = button;
        for (float part = 0; part < 1; part += 0.1f)
        {
            _pointer = Vector2.Lerp(from, to, part);
            await stage.Tasks.NextFrame();
        }

        _buttons = PointerButtons.None;
    }

    Vector2 Anywhere(Stage stage) => stage.Device.WindowSize * new Vector2(_random.NextSingle(), _random.NextSingle());

    Vector2? Button(Stage stage)
    {
        if (stage.Root.Find<RootCanvas>() is null) return null;
        var buttons = new Hands(stage).Buttons();
        if (buttons.Count == 0) return null;
        var middle = buttons[_random.Next(buttons.Count)].ScreenBounds.Centre;
        // Flips Y, then turns points into pixels: with a height of 720, a middle at Y 100 and 2
        // pixels per point, Y becomes 1240.
        return new Vector2(middle.X, stage.Device.ScreenSize.Y - middle.Y) * stage.Device.PixelsPerPoint;
    }
}
