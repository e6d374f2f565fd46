/*
 * Checks in developer mode that the assistant has a chain ready after two seconds, and that
 * running it moves the camera.
 */
namespace Ostrevia.Game.Tests;

public sealed class GameAssistantTests
{
    [Fact]
    public void ItShowsAnEmptyStandOrASiteAndRestsDuringTutorials()
    {
        using var game = PlayedGame.Start(new() { IsDeveloper = true });
        var assistant = game.Get<IGameAssistantSystem>();
        var camera = game.Get<ICameraSystem>().Camera;
        game.Wait(2);
        Assert.True(assistant.HasChain);

        var before = camera.Pivot;
        game.Send(new GameAssistantExecute());
        Assert.True(System.Numerics.Vector3.Distance(before, camera.Pivot) > 10);

        // Sets the tutorial by hand, with no lesson running; that alone must clear the chain.
        game.Get<GameState>().CurrentTutorial = TutorialType.Buffs;
        game.Settle();
        Assert.False(assistant.HasChain);
    }
}
