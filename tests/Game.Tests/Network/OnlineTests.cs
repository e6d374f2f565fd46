/*
 * Plays the game against its servers: signing in, reporting saves, signing in again, and going on
 * when no answer comes. Some tests use a whole PlayedGame; the others take a SavedGame and add
 * just the systems that deal with the network, in the order of AddServers, session and AddSystems.
 * The servers answer inside the game, over HTTP or not at all. As answers from outside take real
 * time, the Wait helpers draw frames until a condition holds or 20 seconds have passed.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Game.Tests;

/// <summary>Tests what the game and its servers do for each other.</summary>
public class OnlineTests
{
    const string Guid = "12ab34cd-0b7e-4c55-9a51-6f2f3c1d7e90";

    [Theory]
    [InlineData("within the game")]
    [InlineData("over HTTP")]
    public void ANewPlayerIsSignedInAndEachSaveIsReported(string way)
    {
        using var game = new SavedGame();
        using var serverFolder = new PlayerFolder(Path.Combine(game.Path, "servers"));
        // Without a server over HTTP, the requests go to game.invalid and are answered within the
        // game.
        using var http = way == "over HTTP" ? new ServersOverHttp(serverFolder) : null;

        // Games beside this one write to the same log.
        var log = new ConcurrentQueue<string>();
        void Listen(LogEntry entry) => log.Enqueue($"{entry.Message} {entry.Stack}");
        Log.Written += Listen;

        Start(game, http?.Address ?? "http://game.invalid/");
        // The user id is ten million plus the first six hex digits of the Guid: 0x12ab34 is
        // 1223476, which makes 11223476.
        Wait(game, () => game.Services.Get<IPlayerData>().UserId == $"{10_000_000 + 0x12ab34}");
        Assert.True(game.Services.Get<SettingsStore>().Has($"ACC_CREATED_{Guid}"));
        Assert.True(game.Services.Get<IGameParams>().Advertising);

        var clock = (TimeService)game.Services.Get<ITimeService>();
        for (int save = 1; save < 4; save++)
        {
            // With the clock set back to zero, a later time can only have come from a server, so
            // each round proves that the save was reported and answered.
            clock.SetServerTime(0);
            Assert.True(game.Wait(game.Services.Get<ISaveService>().Save));
            Wait(game, () => clock.ServerTime > 1_700_000_000);
            Assert.Equal(save, game.Services.Get<SettingsStore>().GetNumber("SAVE_NUMBER"));
        }

        // Listening stops before the lines are searched, and no handler outlives the test.
        Log.Written -= Listen;
        string city = Convert.ToBase64String(game.ProfileService.ReadPrivate()!);
        // The end of the encoded city is enough to recognise it, even in a line that holds only
        // the last part.
        string[] secrets = [Guid, game.Services.Get<INetworkSystem>().GetSession().GetToken(), city[^40..]];
        Assert.DoesNotContain(log, line => Array.Exists(secrets, line.Contains));
    }

    [Fact]
    public void APlayerWhomTheServersForgetIsSignedInAgain()
    {
        using var game = PlayedGame.Start();
        var session = game.Services.Get<INetworkSystem>().GetSession();
        game.Wait(seconds: 2);
        session.SetToken("of yesterday");
        // The servers do not know this token, so any command that needs one brings about a new
        // sign-in.
        game.Services.Get<INetworkSystem>().Schedule(CmdListGift.Command(null));
        game.Wait(seconds: 2);
        Assert.NotEqual("of yesterday", session.GetToken());
        Assert.True(session.IsActive);

        int signedIn = 0;
        session.OnChangeState += () => signedIn++;
        // A pause just short of two hours keeps the session; one just beyond it leads to exactly
        // one new sign-in.
        game.Leave(TimeSpan.FromSeconds(7100));
        Assert.Equal(0, signedIn);
        game.Leave(TimeSpan.FromSeconds(7300));
        game.Settle();
        Assert.Equal(1, signedIn);
        Assert.False(game.Services.Get<IMainScene>().GameLoader.IsShown);
    }

    [Fact]
    public void AFailedSignInAfterALongPauseIsReportedAsAProblemWithTheToken()
    {
        using var game = PlayedGame.Start();
        // Expected errors are announced before the pause that causes them.
        game.ExpectError("Can't make token");
        game.ExpectError("Can't refresh token after pause");
        game.ExpectError("No directives");
        var reports = new Reports();
        game.Get<IExceptionManager>().SwitchLogManager(reports);
        // The servers give no token for this key, so signing in after the pause must fail.
        game.Get<SettingsStore>().Set(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY, "nobody");
        game.Services.Get<INetworkSystem>().GetSession().ResetToken();
        // Three hours is well past the pause after which the game signs in again.
        game.Leave(TimeSpan.FromHours(3));
        game.Settle();
        string[] expected = ["Token: Can't make token", "Token: Problem with google accaunt after pause"];
        // Intersect keeps the order of the reports but drops others and repeats, so this checks
        // that both came and in which order, not how often. The spelling must match the reported
        // text exactly.
        Assert.Equal(expected, reports.Intersect(expected));
    }

    /// <summary>
    /// Plain HTTP is allowed for game.invalid, which stays within the game, but not for a real
    /// host. In the fourth address, game.invalid is only the user name and the host is
    /// game.example. The last one has no scheme.
    /// </summary>
    [Theory]
    [InlineData("https://game.example/", true)]
    [InlineData("http://game.invalid/", true)]
    [InlineData("http://game.example/", false)]
    [InlineData("http://game.invalid@game.example/", false)]
    [InlineData("game.example", false)]
    public void NoKeyGoesToAnAddressWhereOthersCouldReadIt(string address, bool isAllowed)
    {
        using var game = new SavedGame();
        game.Services.Add<IEnvironmentSystem>(new Addresses(address));
        // Without a dictionary, the network takes its addresses from the environment system and
        // throws on one that it does not accept.
        var failure = Xunit.Record.Exception(game.Services.AddNetworkSystem);
        Assert.Equal(isAllowed, failure is null);
        if (!isAllowed) Assert.Contains($"\"{address}\"", failure!.Message);
    }

    [Fact]
    public void TheGameGoesOnWhenItsServersFallSilent()
    {
        using var silent = new Loopback(_ => Task.Delay(Timeout.Infinite));
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        using var game = new SavedGame(clock: time);
        AddServers(game, silent.Address);
        game.Stage.RunUntilDone(game.Services.AddNetworkSessionSystem);
        // A silent server can sign nobody in, so the session gets its token by hand.
        game.Services.Get<INetworkSystem>().GetSession().SetToken("token");
        AddSystems(game);
        // Saving must succeed each time although no report is ever answered.
        for (int save = 0; save < 5; save++) Assert.True(game.Wait(game.Services.Get<ISaveService>().Save));

        int seconds = 0;
        game.Services.Get<ITimeService>().OnPerSecondUpdate += () => seconds++;
        game.Stage.Device.Minimised = true;
        // The game needs a frame to notice that it was minimised before the clock jumps ahead.
        game.Stage.Frame(0);
        time.Advance(TimeSpan.FromHours(3));
        game.Stage.Device.Minimised = false;
        // These frames make 18 seconds of play. The game's clock has to tick again within them,
        // but at most six times.
        for (int i = 0; i < 180; i++) game.Stage.Frame(0.1f);
        Assert.InRange(seconds, 2, 6);
        // Finishing may not wait for requests that will never be answered.
        game.Stage.RunUntilDone(game.Services.Get<INetworkSystem>().Finish, atMostSeconds: 4);
    }

    /// <summary>Runs the part of the start that has to do with the servers.</summary>
    static void Start(SavedGame game, string address)
    {
        AddServers(game, address);
        Wait(game, game.Services.AddNetworkSessionSystem);
        Assert.True(game.Services.Get<INetworkSessionSystem>().IsActive);
        Wait(game, game.Services.AddGameParams);
        Wait(game, game.Services.GetServerData);
        AddSystems(game);
    }

    static void AddServers(SavedGame game, string address)
    {
        // The key is stored before the network is added, so that signing in finds this player and
        // creates no other.
        game.Services.Get<SettingsStore>().Set(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY, Guid);
        game.Services.Add<IExceptionManager>(new ExceptionManager(game.Stage));
        game.Services.AddNetworkSystem(new Dictionary<ServerType, string>
        {
            [ServerType.AuthGoogle] = $"{address}auth/",
            [ServerType.Profile] = $"{address}profile/",
            [ServerType.Friends] = $"{address}friends/",
            [ServerType.CDN] = $"{address}cdn/",
            [ServerType.Log] = $"{address}log/",
        });
    }

    static void AddSystems(SavedGame game)
    {
        game.Services.Add<IDb>(new EmptyDb());
        game.Services.AddTechnicalMessagesController();
        game.Services.AddPlayerLevelDispatcherSystem();
        game.Services.AddPlayerData();
        game.Services.AddNetworkSessionConnection();
        game.Services.AddNetworkObserverSystem();
        game.Services.AddSaveService();
        // The clock starts last, when everything that may listen to it is there.
        game.Services.Get<ITimeService>().Enable();
    }

    static void Wait(SavedGame game, Func<Task> start)
    {
        Task task = null!;
        // The task is started on the stage, so that it runs as game code does and goes on with the
        // frames.
        game.Stage.Run(() => task = start());
        Wait(game, () => task.IsCompleted);
        // A finished task may have failed; this throws its own exception instead of hiding it.
        task.GetAwaiter().GetResult();
    }

    /// <summary>Waits in real time, because the servers may be outside the game.</summary>
    static void Wait(SavedGame game, Func<bool> isSo)
    {
        for (var time = Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            // A condition that never comes true fails here instead of hanging the test run.
            Assert.InRange(time.Elapsed.TotalSeconds, 0, 20);
            game.Stage.Frame(0.001f);
        }
    }

    sealed class Addresses(string address) : IEnvironmentSystem
    {
        /// <summary>
        /// Offers a single address, in the nested form in which the network system looks for it.
        /// </summary>
        public Dictionary<string, object?> GetDescription() => new() { ["urls"] = new Dictionary<string, object?> { ["profile"] = address } };
    }

    sealed class Reports : List<string>, INetLogManager
    {
        public void SendLog(string title, string text, CmdLog.CmdLogType type) => Add($"{title}: {text}");
    }
}
