/*
 * Checks when GameLogic asks for a save by counting OnGameSave while a fake clock is played
 * forward. The constructor subscribes the counter, enables the clock and then starts the logic, so
 * each test begins at zero saves with time running. All tests drive the one TimedStage, whose
 * clock the logic shares.
 */
namespace Ostrevia.Game.Tests;

public class GameLogicTests
{
    readonly TimedStage _timed = new();
    readonly TimeService _clock;
    readonly GameState _state = new();
    readonly GameLogic _logic;
    int _saves;

    public GameLogicTests()
    {
        _clock = _timed.Clock;
        _logic = new GameLogic(_clock, _state);
        _logic.OnGameSave += () => _saves++;
        _clock.Enable();
        _logic.Start();
    }

    [Fact]
    public async Task ItSavesEveryTenSecondsAndWhenTheGameIsLeft()
    {
        _timed.Play(9);
        Assert.Equal(0, _saves);
        _timed.Play(2);
        Assert.Equal(1, _saves);
        _timed.Play(10);
        Assert.Equal(2, _saves);

        // Leaving and coming back add two saves together, from 2 to 4.
        _timed.Minimise(true);
        Assert.Equal(_clock.NowUtcUnixTime, _clock.PauseStartTime);
        _timed.Minimise(false);
        Assert.Equal(4, _saves);

        // A system clock set back by three days must not hold up the ten-second rhythm: 21 seconds
        // still bring two or three saves.
        _timed.System.AdjustTime(_timed.System.GetUtcNow().AddDays(-3));
        _timed.Play(21);
        Assert.InRange(_saves, 6, 7);

        // The save of leaving is the last one, however long the end takes.
        _saves = 0;
        await _timed.Stage.Quit();
        _timed.Play(21);
        Assert.Equal(1, _saves);
    }

    [Fact]
    public async Task QuittingWhileMinimisedKeepsTheStartOfThePause()
    {
        _timed.Minimise(true);
        _timed.System.Advance(TimeSpan.FromHours(1));
        await _timed.Stage.Quit();
        // The hour spent minimised before quitting must not move the pause's start.
        Assert.Equal(TimedStage.Start.ToUnixTimeSeconds(), _clock.PauseStartTime);
    }

    [Fact]
    public async Task ATutorialSavesByItselfAndAResetNeverAgain()
    {
        _state.CurrentTutorial = TutorialType.Buffs;
        _timed.Play(30);
        _timed.Minimise(true);
        _timed.Minimise(false);
        await _timed.Stage.Quit();
        Assert.Equal(0, _saves);
        _logic.SaveGame();
        Assert.Equal(1, _saves);

        int resets = 0;
        _state.CurrentTutorial = null;
        _logic.OnResetGame += () => resets++;
        _logic.ResetGame();
        _logic.SaveGame();
        _timed.Play(30);
        // The one save is the explicit call made during the tutorial; after ResetGame neither
        // SaveGame nor 30 seconds of play adds another.
        Assert.Equal((1, 1), (_saves, resets));
    }
}
