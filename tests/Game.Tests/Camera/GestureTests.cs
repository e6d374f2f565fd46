/*
 * Plays scripted pointer gestures on a CameraCity and checks what the map control reports, in
 * which order, and whether the map moves. The Gestures table pairs steps with the expected words;
 * its test adds the map's own events to city.Heard, where the city already notes words such as
 * "start", "end" and "tap", and compares the joined text. The remaining tests cover claimed drags,
 * a window that closes under the pointer, long press progress, land beyond the own and the
 * developers' console.
 */
using System.Numerics;
using static Ostrevia.Engine.PointerButtons;

namespace Ostrevia.Game.Tests;

public class GestureTests
{
    /// <summary>
    /// Moves the pointer to To within Seconds while Buttons are held. A release comes from a
    /// following step without buttons, or from the Wait after the last step.
    /// </summary>
    public sealed record Step(float Seconds, PointerButtons Buttons, Vector2 To);

    /// <summary>
    /// Lawn is open ground, Shield lies within the canvas on the right that covers taps only, and
    /// Button within the strip along the top, since y counts upwards.
    /// </summary>
    static readonly Vector2 Lawn = new(500, 540), Shield = new(1500, 540), Button = new(960, 1000);

    /// <summary>What the hand does, and what it is taken for. The house stands in the middle.</summary>
    public static TheoryData<string, Step[], string> Gestures => new()
    {
        { "tap", [new(0.1f, Left, Lawn)], "start end tap tile" },
        { "trembling tap", [new(0.1f, Left, Lawn + new Vector2(14, 0))], "start end tap tile" },
        { "slow tap", [new(0.7f, Left, Lawn)], "start end" },
        { "tap on the house", [new(0.1f, Left, CameraCity.Middle)], "start end tap house" },
        {
            "double tap",
            [new(0.1f, Left, CameraCity.Middle), new(0.1f, None, CameraCity.Middle), new(0.1f, Left, CameraCity.Middle)],
            "start end tap house start end tap house double house twice"
        },
        { "two taps", [new(0.1f, Left, Lawn), new(0.6f, None, Lawn), new(0.1f, Left, Lawn)], "start end tap tile start end tap tile" },
        { "long tap", [new(1.2f, Left, CameraCity.Middle)], "start long house long end start end" },
        { "drag", [new(0.3f, Left, Lawn + new Vector2(200, 50))], "start end" },
        { "drag there and back", [new(0.1f, Left, Lawn + new Vector2(200, 50)), new(0.1f, Left, Lawn)], "start end" },
        { "drag that ends over the interface", [new(0.3f, Left, Button)], "start end" },
        { "drag with a second finger", [new(0.2f, Left, Lawn), new(0.2f, Left | Right, Lawn), new(0.1f, Left, Lawn)], "start end start end" },
        { "tap on the interface", [new(0.1f, None, Button), new(0.1f, Left, Button)], "" },
        { "drag from the interface", [new(0.1f, None, Button), new(0.1f, Left, Button), new(0.2f, Left, Lawn)], "" },
        { "tap on a shield", [new(0.1f, None, Shield), new(0.1f, Left, Shield)], "start end" },
        { "long tap on a shield", [new(0.1f, None, Shield), new(1.2f, Left, Shield)], "start end" },
    };

    /// <summary>
    /// The cases mark the limits of a tap. Straying 14 pixels is still a tap, but 200 pixels is a
    /// drag even if the pointer returns; 0.7 seconds is too slow. A pause of 0.1 seconds joins two
    /// taps into a double tap, while 0.6 leaves them apart. A second finger ends the running
    /// gesture and starts another.
    /// </summary>
    [Theory]
    [MemberData(nameof(Gestures))]
    public void EachGestureIsHeardInItsOrder(string name, Step[] gesture, string heard)
    {
        foreach (int frameRate in (int[])[60, 30, 12])
        {
            using var city = new CameraCity(frameRate);
            // The strip swallows the whole gesture, so nothing is heard. The canvas below covers
            // taps only: "start" and "end" still come through, but no tap or long press.
            city.Screen.Add(new Canvas { At = Corner.Top, Size = new(1920, 150) }).Add(new Veil(Palette.Shade) { Inset = 0 });
            city.Screen.Add(new Canvas { At = Corner.Right, Size = new(500, 200), Covers = Covering.Taps }).Add(new Veil(Palette.Shade) { Inset = 0 });
            var map = city.Services.Get<IMapControlSystem>();
            map.OnTileClick += _ => city.Heard.Add("tile");
            map.OnMapObjectClick += mapObject => city.Heard.Add(mapObject.Transform.Name);
            map.OnMapObjectDoubleClick += mapObject => city.Heard.Add(mapObject.Transform.Name + " twice");
            map.OnMapObjectLongClick += mapObject => city.Heard.Add(mapObject.Transform.Name + " long");

            // Places the pointer before the first press. A gesture that begins with a button
            // elsewhere than on the house starts on Lawn, so a first step to Lawn + (200, 50) is a
            // drag from there and not a press at its end.
            city.Move(gesture[0].Buttons is None || gesture[0].To == CameraCity.Middle ? gesture[0].To : Lawn, 0.1f);
            foreach (var (seconds, buttons, to) in gesture) city.Move(to, seconds, buttons);
            // Releases the last button and leaves time for what follows the release to be heard.
            city.Wait(0.2f);
            Assert.Equal($"{name} at {frameRate}: {heard}", $"{name} at {frameRate}: {string.Join(' ', city.Heard)}");
        }
    }

    [Fact]
    public void ABuildingOrTileIsDraggedByWhoeverClaimsItAndElseTheMap()
    {
        using var city = new CameraCity();
        var map = city.Services.Get<IMapControlSystem>();
        bool claims = true;
        // The first handler declines, which must not keep the second one from claiming the drag.
        map.OnMapObjectDragStarted += _ => false;
        map.OnMapObjectDragStarted += mapObject => claims && mapObject == city.House;

        map.OnTileDragStarted += _ => claims;

        // The ends of these drags are never reported, and yet the later ones move the map.
        Assert.False(DragMovesMap(CameraCity.Middle));
        Assert.False(DragMovesMap(Lawn));
        // Both claiming handlers read this variable at each call, so from here on the same drags
        // fall to the map.
        claims = false;
        Assert.True(DragMovesMap(Lawn));
        Assert.True(DragMovesMap(CameraCity.Middle));

        // Drags 100 pixels from the given point and tells whether the pivot moved at all. The Wait
        // lets go of the button, so the next call begins a new drag.
        bool DragMovesMap(Vector2 from)
        {
            var before = city.Camera.Pivot;
            city.Move(from, 0.1f);
            city.Move(from + new Vector2(0, 100), 0.3f, Left);
            city.Wait(0.1f);
            return city.Camera.Pivot != before;
        }
    }

    [Fact]
    public void ADragOnAWindowThatClosesGoesOnOnTheMap()
    {
        using var city = new CameraCity();
        var window = city.Screen.Add(new Veil(Palette.Shade) { Inset = 0 });
        city.Move(Lawn, 0.1f);
        city.Move(Lawn + new Vector2(20, 0), 0.1f, Left);
        window.Destroy();
        // The press began on the window, so the drag has to be handed over once the window is
        // gone. The button stays down throughout, and the map hears one "start" and one "end".
        city.Control.TakeOverDrag();
        city.Move(Lawn + new Vector2(200, 0), 0.1f, Left);
        city.Wait(0.1f);
        Assert.Equal(["start", "end"], city.Heard);
        Assert.NotEqual(CameraCity.Land, city.Camera.Pivot);
    }

    [Fact]
    public void ALongPressTellsHowFarItIsAndOnWhat()
    {
        using var city = new CameraCity();
        var told = new List<(MapObject? On, float Percent)>();
        city.Services.Get<IMapControlSystem>().MapObjectLongPercentChanged += (on, percent) => told.Add((on, percent));
        city.Move(CameraCity.Middle, 0.1f);
        city.Move(CameraCity.Middle, 0.5f, Left);
        city.Wait(0.1f);
        Assert.All(told[..^1], step => Assert.Equal(city.House, step.On));
        // Sorting must change nothing, so the share never falls while the button is held. The last
        // entry is left out because it is the drop to 0 on release.
        Assert.Equal(told[..^1].Select(step => step.Percent).Order(), told[..^1].Select(step => step.Percent));
        // Half a second of holding reaches 0.48, give or take 0.03, and the release reports
        // exactly 0.
        Assert.Equal((0.48f, 0), (told[^2].Percent, told[^1].Percent), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.03f && a.Item2 == b.Item2);
    }

    [Fact]
    public void LandBeyondTheOwnIsOfferedByItsTile()
    {
        using var city = new CameraCity();
        Tile? tapped = null;
        city.Services.Get<IMapControlSystem>().OnExpansionClick += info => tapped = info.Tile;
        // Brings a corner of the own land to the middle of the screen, so that the tap 60 pixels
        // from there falls on a tile outside it.
        city.Services.Get<ICameraSystem>().Focus(new(-48, 0, 48));
        city.Move(CameraCity.Middle + new Vector2(0, 60), 0.1f);
        city.Move(CameraCity.Middle + new Vector2(0, 60), 0.1f, Left);
        city.Wait(0.1f);
        Assert.Equal(new Tile(8, 8), tapped);
    }

    [Fact]
    public void TheConsoleOfDevelopersKeepsKeysAndPointerFromTheGame()
    {
        using var city = new CameraCity(isDeveloper: true);
        var console = city.Services.Get<IDebugControl>();
        int backs = 0;
        city.Control.OnCancel += () => backs++;
        // The test connects the console's events to its own open and close handlers; without that
        // the keys below would not switch it.
        console.ConsoleToggled += console.OnOpen;
        console.ConsoleClosed += console.OnClose;

        Press(Key.Backquote);
        city.Move(Lawn, 0.1f, Left);
        city.Hold(Key.Left, 0.2f);
        // With the console open, neither the click nor the arrow key gets through: nothing is
        // heard and the pivot is still where the city began.
        Assert.Equal((0, CameraCity.Land), (city.Heard.Count, city.Camera.Pivot));
        // The first Escape is spent on closing the console, and only the second one reaches the
        // game as a cancel.
        Press(Key.Escape);
        Assert.Equal(0, backs);
        Press(Key.Escape);
        Assert.Equal(1, backs);

        void Press(Key key)
        {
            city.Stage.Device.Pressed.Add(key);
            city.Frame();
        }
    }
}
