/*
 * Builds an interface of about two thousand views and demands that moving and reordering them
 * allocates nothing once it is warmed up. The same local function plays the warm-up and the
 * measured frames.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void TwoThousandViewsCostNoMemory()
    {
        using var stage = new Stage();
        var root = stage.Root.Add(new RootCanvas());
        var plates = root.Add(new Canvas { Inset = 0, Covers = Covering.Taps });
        for (int i = 0; i < 100; i++) plates.Add(new Button(new Label($"{i}"), new Image()) { Size = new(92) });
        for (int window = 0; window < 8; window++)
        {
            var cards = new Row { Spacing = 24 };
            for (int i = 0; i < 23; i++)
                cards.Add(new Column(
                    new Label($"Card {i}"),
                    new Image(),
                    new Label("1/5"),
                    new Row(new Image(), new Label("20")),
                    new Button(new Label("Buy"))) { Padding = 24 });
            root.Add(new Canvas { Inset = 0, Order = 3 + 3 * window }).Add(new ScrollView(cards) { Size = new(1800, 800) });
        }

        var all = new List<View>();
        root.FindAll(all);
        // 100 plates of 3 views, 8 windows of 23 cards with 9 views and 3 views around them, and
        // the plates' canvas make 1981.
        Assert.InRange(all.Count, 1900, 2200);

        int frame = 0;
        void PlayFrames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                frame++;
                stage.Device.Pointer = new(frame % 1920, 500);
                for (int plate = 0; plate < 100; plate++) ((View)plates.Children[plate]).Position = new((plate * 17 + frame) % 1000, plate * 5);
                // With 100 children, index 99 is the end, so the order changes too.
                plates.Children[frame % 100].SiblingIndex = 99;
                stage.Frame(1 / 60f);
            }
        }

        // The warm-up lets buffers grow and code compile before the count, which covers this
        // thread alone.
        PlayFrames(2000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        PlayFrames(1000);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
