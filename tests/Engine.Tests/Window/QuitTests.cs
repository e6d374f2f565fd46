/*
 * Checks that quitting waits for all its work, even if one piece throws. The delay of 0.5 outlasts
 * the first frame of 0.2 but not the four after it.
 */
namespace Ostrevia.Engine.Tests;

public class QuitTests
{
    [Fact]
    public void TheGameEndsWhenItsWorkIsDoneAlsoWhenSomeOfItFails()
    {
        using var stage = new Stage();
        bool saved = false;
        stage.BeforeQuit.Add(() => throw new InvalidOperationException("on purpose"));
        stage.BeforeQuit.Add(async () =>
        {
            await stage.Tasks.Delay(0.5);
            saved = true;
        });

        Assert.Same(stage.Quit(), stage.Quit());
        stage.Frame(0.2f);
        Assert.False(stage.HasQuit);

        for (int i = 0; i < 4; i++) stage.Frame(0.2f);
        Assert.True(stage.HasQuit && saved);
    }
}
