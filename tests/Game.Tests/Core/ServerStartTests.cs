/*
 * Runs the parts of ServicesSystem that ask the servers for game parameters and for a later save,
 * with FakeNetwork in place of a connection. Begin starts a request on the stage and returns its
 * unfinished task. Answer then supplies the reply and runs one frame, in which the waiting code
 * goes on. A test must therefore call Begin, then Answer, and only then look at the task or await
 * it.
 */
namespace Ostrevia.Game.Tests;

/// <summary>What the start asks of the servers, answered by hand.</summary>
public class ServerStartTests
{
    readonly TimedStage _timed = new();
    readonly FakeNetwork _network = new();
    readonly ServicesSystem _services = new();
    readonly GameState _state = new();
    readonly GameLoader _screen;

    public ServerStartTests()
    {
        var scene = new MainScene(_timed.Stage);
        _screen = scene.GameLoader;
        _services.Add<INetworkSystem>(_network);
        _services.AddMainScene(scene);
        _services.Add<ILocalizationService>(new LocalizationService2(Locale.English, null!));
        _services.Add(_state);
    }

    [Fact]
    public void TheStartWaitsUntilTheServerAnswers()
    {
        var start = Begin(_services.AddGameParams);
        // Text that is not JSON, JSON that is not an object, and a word where a number belongs
        // must all end in the same notice, and pressing its button must ask again.
        foreach (string nonsense in (string[])["no connection", "[]", """{ "adv": "yes" }"""])
        {
            Answer(nonsense);
            Assert.Equal("text_no_internet", _screen.Notice?.Message);
            _screen.Press(_screen.Notice!.Buttons[0]);
            _timed.Stage.Frame(0);
            Assert.Null(_screen.Notice);
        }

        Answer("""{ "adv": 1, "level_rate_window": 5, "delay_rate_window": 100, "friend_min_version": "0.1.0" }""");
        Assert.True(start.IsCompletedSuccessfully);
        var gameParams = _services.Get<IGameParams>();
        // The reply has no min_version, which gives an empty string and does not stop the start;
        // adv 1 is read as true.
        Assert.Equal((true, 5, 100, "", "0.1.0"), (gameParams.Advertising, gameParams.PlayerLevelToShowRateWindow,
            gameParams.DelayRateWindow, gameParams.MinGameVersion, gameParams.FriendMinGameVersion));
    }

    /// <summary>
    /// The allowed and refused values place the running game at 1.0 or above but below 1.0.1.
    /// Trailing zeros make no difference, and text that is no version locks nobody out.
    /// </summary>
    [Theory]
    [InlineData("1.0", true)]
    [InlineData("1.0.0.0", true)]
    [InlineData("0.99", true)]
    [InlineData("new", true)]
    [InlineData("1.0.1", false)]
    [InlineData("2.0", false)]
    public void AnOldGameMustBeUpdated(string lowest, bool mayPlay)
    {
        var start = Begin(_services.AddGameParams);
        Answer($$"""{ "min_version": "{{lowest}}" }""");
        Assert.Equal(mayPlay, start.IsCompletedSuccessfully);
        // A task wraps its failure in an AggregateException, so the real reason is the inner one.
        if (!mayPlay) Assert.IsType<GameTooOldException>(start.Exception?.InnerException);
    }

    /// <summary>
    /// The status decides what value means: with 100 it is the profile, with 102 the removal time.
    /// Any other status, an empty object or an unreadable reply gives empty data instead of an
    /// error.
    /// </summary>
    [Theory]
    [InlineData("""{ "result": { "status": 100, "value": "city", "num": 7 } }""", "city", 0, 7)]
    [InlineData("""{ "result": { "status": 102, "value": 86400 } }""", "", 86400, 0)]
    [InlineData("""{ "result": { "status": 5, "value": "city" } }""", "", 0, 0)]
    [InlineData("""{ }""", "", 0, 0)]
    [InlineData("no connection", "", 0, 0)]
    public async Task ALaterSaveComesFromTheServer(string reply, string profile, int removalTime, int saveNumber)
    {
        string folder = Directory.CreateTempSubdirectory("ostrevia").FullName;
        using var playerFolder = new PlayerFolder(folder);
        _services.Add(new SettingsStore(playerFolder));
        // Without a session token the result comes without any reply; a request sent here would
        // leave this await hanging.
        Assert.Equal(new ServerData("", 0, 0), await Begin(_services.GetServerData));

        _network.GetSession().SetToken("token");
        var data = Begin(_services.GetServerData);
        Answer(reply);
        // ServerData takes the save number before the removal time, the reverse of this method's
        // parameters.
        Assert.Equal(new ServerData(profile, saveNumber, removalTime), await data);
    }

    /// <summary>
    /// The task can be returned only because Run calls the delegate before it returns.
    /// </summary>
    T Begin<T>(Func<T> start) where T : Task
    {
        T? task = null;
        _timed.Stage.Run(() => task = start());
        return task!;
    }

    void Answer(string json)
    {
        _network.Answer(json);
        _timed.Stage.Frame(0);
    }
}
