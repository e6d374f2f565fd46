/*
 * Checks that a click repeated at the place of "Try again", or repeated too soon, opens no old
 * city. Notices are asked and answered straight through GameLoader, while Hands measures and taps
 * the buttons that appear. The first half compares places on the screen, the second half plays
 * with the time between taps.
 */
namespace Ostrevia.Game.Tests;

public sealed class LoadingScreenTests
{
    [Fact]
    public void WhoeverClicksTryAgainOnceMoreOpensNoOldCity()
    {
        using var stage = new Stage();
        var scene = new MainScene(stage);
        var hands = new Hands(stage);
        var tryAgain = new NoticeButton("Try again", ButtonColour.Orange);
        var old = Enumerable.Range(1, 3).Select(weeks => new NoticeButton($"{weeks} weeks ago", ButtonColour.White)).ToArray();

        Show(new("The game could not start.", new("Quit", ButtonColour.White), tryAgain));
        var clicked = hands.SeenOf(hands.Buttons()[^1]);
        foreach (var answers in (NoticeButton[][])[[old[0], tryAgain], [.. old, tryAgain], old])
        {
            Show(new("Which city?", answers));
            Assert.Equal(answers.Length, hands.Buttons().Count);
            // Old cities come before "Try again" in each set of answers, so with four buttons the
            // first three are compared with the clicked place.
            Assert.All(hands.Buttons().Take(answers.Count(old.Contains)), button => Assert.True(hands.SeenOf(button).Intersect(clicked).IsEmpty));
        }

        // Whoever goes on clicking has not read the question yet.
        Show(new("Which city?", old));
        hands.Wait(1);
        scene.GameLoader.Press(old[0]);
        scene.GameLoader.Ask(new("Really?", old)).Forget();
        for (int i = 0; i < 4; i++)
        {
            hands.Wait(0.5f);
            hands.Tap(old[0].Text);
        }

        // Nor has somebody whose second click was meant for a window in front of this one.
        hands.Wait(1);
        foreach (bool isInFront in (bool[])[false, true])
        {
            stage.Device.Focused = isInFront;
            hands.Wait(0.1f);
        }

        hands.Tap(old[0].Text);
        // An open notice also proves that the four taps of the loop were ignored, since an
        // accepted one would have closed it.
        Assert.NotNull(scene.GameLoader.Notice);
        hands.Wait(1);
        hands.Tap(old[0].Text);
        Assert.Null(scene.GameLoader.Notice);

        void Show(Notice notice)
        {
            if (scene.GameLoader.Notice is { } last) scene.GameLoader.Press(last.Buttons[^1]);
            scene.GameLoader.Ask(notice).Forget();
            hands.Wait(1);
        }
    }
}
