/*
 * Checks the removal of a player's account, from the question to the player up to the end of the
 * game. The test class listens for both kinds of popup itself, so it can press the button of the
 * question and read what the player is told. FakeNetwork holds back the command until a test
 * supplies the answer. What blocks the screen is read from the game loader's notice, whose button
 * is pressed in the same way.
 */
namespace Ostrevia.Game.Tests;

public sealed class RemoveAccountTests : IDisposable, IListener<TwoButtonsAttentionPopupMessage>, IListener<OkPopupMessage>
{
    readonly SavedGame _game = new();
    readonly FakeNetwork _network = new();
    readonly IRemoveAccountSystem _system;
    readonly GameLoader _screen;
    readonly List<string> _told = [];
    TwoButtonsAttentionPopupMessage? _question;

    public RemoveAccountTests()
    {
        var services = _game.Services;
        // The fake network is in place before the removal system is added, so no request leaves
        // the test.
        services.Add<INetworkSystem>(_network);
        services.Get<IMessageService>().AddListener<TwoButtonsAttentionPopupMessage>(this);
        services.Get<IMessageService>().AddListener<OkPopupMessage>(this);
        services.AddRemoveAccountSystem();
        // Any number but 0 will do: it lets a test see that the removal has reset it.
        services.Get<SettingsStore>().Set("SAVE_NUMBER", 41);
        _system = services.Get<IRemoveAccountSystem>();
        _screen = services.Get<IMainScene>().GameLoader;
    }

    public void Dispose() => _game.Dispose();

    void IListener<TwoButtonsAttentionPopupMessage>.ReceiveMessage(TwoButtonsAttentionPopupMessage message) => _question = message;

    void IListener<OkPopupMessage>.ReceiveMessage(OkPopupMessage message) => _told.Add(message.Message);

    [Fact]
    public void ARefusalIsToldAndChangesNothing()
    {
        _system.RemoveAccount();
        // Nothing may be sent before the player has confirmed.
        Assert.Empty(_network.Commands);
        _question!.Button.OnButtonClicked!();
        _network.Answer("""{ "error": "not today" }""");
        Assert.Equal(["text_account_not_removed"], _told);
        Assert.False(_game.Services.Get<GameState>().AccountIsRemoved);
    }

    [Fact]
    public void OnceRemovedTheGameSavesNothingAndEnds()
    {
        _system.RemoveAccount();
        _question!.Button.OnButtonClicked!();
        _game.Stage.Run(() => _network.Answer("OK"));
        // The listener comes after the answer, so it catches just the saves that follow the
        // removal.
        _game.Services.Get<IGameLogic>().OnGameSave += () => Assert.Fail("It was saved.");
        _game.Services.Get<IGameLogic>().SaveGame();
        Assert.Equal(0, _game.Services.Get<SettingsStore>().GetNumber("SAVE_NUMBER"));
        Assert.Equal("text_logout_done", _screen.Notice?.Message);
        _screen.Press(_screen.Notice!.Buttons[0]);
        // Quitting takes effect with a frame, not with the press itself.
        _game.Stage.Frame(0);
        Assert.True(_game.Stage.HasQuit);
    }

    /// <summary>
    /// With time left, the notice gives way to the game once its button is pressed. A negative
    /// number means that the account is gone: the button quits, and the start never completes.
    /// </summary>
    [Theory]
    [InlineData(3600, "text_deleting_process\ntext_time_left", true)]
    [InlineData(-1, "account_was_removed", false)]
    public void TheStartSaysWhatBecomesOfTheAccount(int secondsLeft, string message, bool mayPlay)
    {
        Task start = null!;
        // The task cannot be awaited here, because it stays open until the button is pressed.
        _game.Stage.Run(() => start = _system.BlockLoading(secondsLeft));
        // Only the beginning is compared, as the notice may go on with the time that is left.
        Assert.StartsWith(message, _screen.Notice?.Message);
        _screen.Press(_screen.Notice!.Buttons[0]);
        _game.Stage.Frame(0);
        Assert.Equal((mayPlay, !mayPlay), (start.IsCompleted, _game.Stage.HasQuit));
    }
}
