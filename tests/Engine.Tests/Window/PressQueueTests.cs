/*
 * Checks that PressQueue plays clicks at the places where they happened.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class PressQueueTests
{
    [Fact]
    public void ClicksWithinOneSlowFrameReachTheirButtonsAndNotWhatLiesUnderThePointerByNow()
    {
        using var stage = new Stage();
        var root = stage.Root.Add(new RootCanvas());
        var queue = new PressQueue();
        List<int> clicked = [];
        foreach (int x in (int[])[-300, 0, 300])
            root.Add(new Button { Size = new(100), Position = new(x, 0), Action = () => clicked.Add(x) });
        stage.Frame(0.5f);

        foreach (int x in (int[])[-300, 0])
        {
            queue.AddChange(isDown: true, new(960 + x, 540));
            queue.AddChange(isDown: false, new(960 + x, 540));
        }

        for (int i = 0; i < 6; i++)
        {
            // Each turn first sets the present state, with the pointer over the third button and
            // nothing pressed. PlayNext must put the recorded place and button over it. Six turns
            // are enough for the four changes.
            stage.Device.Pointer = new(960 + 300, 540);
            stage.Device.Buttons = PointerButtons.None;
            queue.PlayNext(stage.Device, Vector2.One);
            stage.Frame(0.5f);
        }

        Assert.Equal([-300, 0], clicked);
    }
}
