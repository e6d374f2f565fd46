/*
 * Builds a hundred buttons and eight shelves of cards on one stage, then plays the same frames
 * twice and prints the mean time of the second round. The first round takes the costs that come
 * only once, such as compiling the code and the first layout.
 */
using System.Diagnostics;
using System.Numerics;

namespace Ostrevia.Benchmarks;

/// <summary>Measures a frame of an interface with two thousand views, while the pointer and a hundred of the views move.</summary>
static class InterfaceBenchmark
{
    const int Frames = 3000;

    public static void Run()
    {
        using var stage = new Stage();
        var root = stage.Root.Add(new RootCanvas());
        var plates = root.Add(new Canvas { Inset = 0, Covers = Covering.Taps });
        for (int i = 0; i < 100; i++) plates.Add(new Button(new Label($"{i}"), new Image()) { Size = new(92) });
        for (int window = 0; window < 8; window++) root.Add(new Canvas { Inset = 0, Order = 3 + 3 * window }).Add(MakeShelf());

        PlayFrames();
        long start = Stopwatch.GetTimestamp();
        PlayFrames();
        Console.WriteLine($"a frame {Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames:F3} ms    (limit 1)");

        void PlayFrames()
        {
            for (int frame = 0; frame < Frames; frame++)
            {
                stage.Device.Pointer = new(frame % 1920, 500);
                // Each button moves by one a frame and jumps back at 1000. Button 2 is at 34 + 970
                // = 1004 in frame 970, which becomes 4.
                for (int plate = 0; plate < 100; plate++) ((View)plates.Children[plate]).Position = new((plate * 17 + frame) % 1000, plate * 5);
                stage.Frame(1 / 60f);
            }
        }
    }

    /// <summary>
    /// A card is made of 9 views, so a shelf has 23 * 9 + 2 = 209. Eight shelves with their
    /// canvases and the hundred buttons of 3 views come to nearly two thousand.
    /// </summary>
    static ScrollView MakeShelf()
    {
        var cards = new Row { Spacing = 24 };
        for (int i = 0; i < 23; i++)
            cards.Add(new Column(
                new Label($"Card {i}"),
                new Image(),
                new Label("1/5"),
                new Row(new Image(), new Label("20")),
                new Button(new Label("Buy"))) { Padding = 24 });
        return new(cards) { Size = new(1800, 800) };
    }
}
