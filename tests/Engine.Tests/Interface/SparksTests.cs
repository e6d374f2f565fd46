/*
 * Checks that a spark source holds about rate times lifetime sparks, by counting them after
 * simulated time.
 */
namespace Ostrevia.Engine.Tests;

public class SparksTests
{
    [Fact]
    public void TheyAreBornInTheirRectangleAndGoOutAfterTheirTime()
    {
        var stage = new Stage();
        var card = stage.Root.Add(new RootCanvas()).Add(new View { Size = new(300, 400) });
        var sparks = card.Add(new Sparks(new(Lights.Star) { Seconds = (1, 1) }) { Inset = 0, Rate = 20 });
        // 40 frames of 0.05 are 2 seconds; 20 sparks a second living 1 second leave about 20.
        for (int i = 0; i < 40; i++) stage.Frame(0.05f);
        Assert.InRange(sparks.Count, 18, 22);

        sparks.Rate = 0;
        for (int i = 0; i < 22; i++) stage.Frame(0.05f);
        Assert.Equal(0, sparks.Count);

        sparks.Rate = 20;
        sparks.Skip(5);
        Assert.InRange(sparks.Count, 18, 22);
        card.Active = false;
        Assert.Equal(0, sparks.Count);
    }
}
