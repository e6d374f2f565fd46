using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Game.Tests;

public class GameLogicTests
{
    readonly FakeTimeProvider _system = new(new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero));
    readonly Stage _stage;
    readonly TimeService _clock;
    readonly GameState _state = new();
    readonly GameLogic _logic;
    int _saves;

    public GameLogicTests()
    {
        _stage = new Stage(clock: _system);
        _clock = new TimeService(_stage);
        _logic = new GameLogic(_clock, _state);
        _logic.OnGameSave += () => _saves++;
        _clock.Enable();
        _logic.Start();
    }

    [Fact]
    public void ItSavesEveryTenSecondsAndWhenTheGameIsLeft()
    {
        Play(9);
        Assert.Equal(0, _saves);
        Play(2);
        Assert.Equal(1, _saves);
        Play(10);
        Assert.Equal(2, _saves);

        Minimise(true);
        Assert.Equal(_clock.NowUtcUnixTime, _clock.PauseStartTime);
        Minimise(false);
        _clock.OnApplicationQuit();
        Assert.Equal(5, _saves);

        _system.AdjustTime(_system.GetUtcNow().AddDays(-3));
        Play(21);
        Assert.InRange(_saves, 7, 8);
    }

    [Fact]
    public void ATutorialSavesByItselfAndAResetNeverAgain()
    {
        _state.TutorialIsActive = true;
        Play(30);
        Minimise(true);
        Minimise(false);
        _clock.OnApplicationQuit();
        Assert.Equal(0, _saves);
        _logic.SaveGame();
        Assert.Equal(1, _saves);

        int resets = 0;
        _state.TutorialIsActive = false;
        _logic.OnResetGame += () => resets++;
        _logic.ResetGame();
        _logic.SaveGame();
        Play(30);
        Assert.Equal((1, 1), (_saves, resets));
    }

    void Minimise(bool minimised)
    {
        _stage.Device.Minimised = minimised;
        _stage.Frame(0);
    }

    void Play(int seconds)
    {
        for (int i = 0; i < seconds * 20; i++)
        {
            _system.Advance(TimeSpan.FromSeconds(0.05));
            _stage.Frame(0.05f);
        }
    }
}
