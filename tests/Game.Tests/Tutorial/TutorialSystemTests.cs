namespace Ostrevia.Game.Tests;

public sealed class TutorialSystemTests
{
    [Fact]
    public void ATutorialThatWasInterruptedTwiceIsSkippedForGood()
    {
        var game = StartWithTrucks();
        for (int start = 1; start <= 3; start++)
        {
            Trigger(game);
            Assert.Equal(start < 3, game.Get<GameState>().TutorialIsActive);
            game = game.Restart();
        }

        Assert.True(Profile(game).TruckTutorialFinished);
        Assert.Equal(0, Profile(game).TutorialFails);
        game.Dispose();
    }

    [Fact]
    public void OneRunsAtATimeAndItsEndIsRemembered()
    {
        using var game = StartWithTrucks();
        game.Get<TutorialScripts>().Mastering = _ => throw new InvalidOperationException("A second tutorial has started.");
        Trigger(game);
        bool hasOpenedPass = false;
        game.Do(() => game.Get<ITutorialSystem>().CreateMasteringTutorial(() => hasOpenedPass = true));
        Assert.True(hasOpenedPass);

        new Pupil(game).FollowUntil(null);
        using var later = game.RestartAfterCrash();
        Trigger(later);

        Assert.False(later.Get<GameState>().TutorialIsActive);
        Assert.Equal(0, Profile(later).TutorialFails);
    }

    static PlayedGame StartWithTrucks()
    {
        using var grown = PlayedGame.Start().AtLevel(6);
        var folder = Directory.CreateTempSubdirectory("ostrevia");
        grown.SaveAs(folder.FullName);
        var game = PlayedGame.Start(new() { Tutorials = true, City = folder.FullName });
        folder.Delete(recursive: true);
        return game;
    }

    static ProfileIdV1 Profile(PlayedGame game) => game.Get<IProfileService>().GetProfile().GetContainer<ProfileIdV1>();

    static void Trigger(PlayedGame game)
    {
        game.Get<TutorialScripts>().Truck = _ => new Greeting(game.Get<ServiceContainer>());
        game.Do(game.Get<ITutorialTriggerService>().TruckTutorialTrigger);
        game.Wait(1);
    }

    sealed class Greeting(ServiceContainer service) : BaseTutorial(TutorialType.Truck, "greeting", [new DialogStep(service, "hello", "text_tutorial_expand")])
    {
        public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.TruckTutorialFinished = true;
    }
}
