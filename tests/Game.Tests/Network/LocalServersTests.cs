/*
 * Checks the servers that run inside the game: what they remember of a player, how they survive
 * damaged or unwritable files, and whom they refuse. Each test gets a temporary folder of its own,
 * and each Visit is one run of a game on that folder, so two visits in a row show what was stored
 * in between. A visit signs in while it is constructed; after that, Ask sends one command through
 * the real network system and returns its answer. Tests that touch the files call FinishWriting
 * first, because writing may still be under way when an answer arrives.
 */
using Microsoft.Extensions.Time.Testing;
using Ostrevia.LocalServer;

namespace Ostrevia.Game.Tests;

public sealed class LocalServersTests : IDisposable
{
    const string Player = "12ab34cd-0b7e-4c55-9a51-6f2f3c1d7e90";
    const string Other = "22ab34cd-0b7e-4c55-9a51-6f2f3c1d7e90";

    readonly PlayerFolder _folder = new(Directory.CreateTempSubdirectory("servers").FullName);

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void WhatTheServersKnowOfAPlayerOutlivesTheRun()
    {
        using (var visit = new Visit(_folder, Player))
        {
            // The 55 is the number by which the directive is accepted in the second visit.
            visit.Servers.State.Directives.Add(new(1, 55, """{"battlepass_id":2003}"""));
            visit.Ask(handler => CmdSetLevelProfile.Command(handler, 7));
            visit.Ask(handler => CmdSetInfoProfile.Command(handler, new("Zoë_+", 2200, 1, 2, 3, 4)));
        }

        using (var visit = new Visit(_folder, Player))
        {
            Assert.Equal((7, "Zoë_+", 4), (visit.Servers.State.Level, visit.Servers.State.Card!.Name, visit.Servers.State.Card.TruckMastering));
            Assert.Single(visit.Ask(CmdGetServerDirective.Command).Data.GetDictionary("result").GetList("value")!);
            Assert.True(visit.Ask(handler => CmdAcceptServerDirective.Command(handler, 55)).IsOk);
            // Accepting a directive takes it off the list, so it is not handed out twice.
            Assert.Empty(visit.Ask(CmdGetServerDirective.Command).Data.GetDictionary("result").GetList("value")!);
        }

        // The same folder must not show one player's memory to another.
        using (var visit = new Visit(_folder, Other)) Assert.Equal(0, visit.Servers.State.Level);
    }

    [Fact]
    public void MondaysLetterNamesTheFestivalOfItsWeek()
    {
        // Days are counted from the Unix epoch, which was a Thursday, so day 4 is the first
        // Monday.
        const int FirstMonday = 4;
        // The clock starts on a Wednesday, so each step of seven days crosses exactly one Monday.
        var clock = new FakeTimeProvider(new(2026, 1, 7, 12, 0, 0, TimeSpan.Zero));
        using var visit = new Visit(_folder, Player, clock, new CalendarSlot(0, FirstMonday, EveryDays: 7, 6 * 3600, 159 * 3600, [869, 2180, 2003]));
        visit.Ask(handler => CmdSetLevelProfile.Command(handler, FriendsConst.FIRST_LEVEL));
        // Four sign-ins give three festival letters: the first brings none, and the later ones
        // name 2180, 2003 and then 869, where the slot's list starts again.
        for (int week = 0; week <= 3; week++)
        {
            visit.Ask(CmdInitProfile.Command);
            clock.Advance(TimeSpan.FromDays(7));
        }

        Assert.Equal(
            ["text_mail_festival_2180", "text_mail_festival_2003", "text_mail_festival_869"],
            visit.Servers.State.Circle.Letters.Where(letter => letter.Id > 1000).Select(letter => letter.TextKey));
    }

    [Fact]
    public void ADamagedMemoryIsKeptAndANewOneBegins()
    {
        // The text breaks off after a key, so it cannot be read as JSON.
        File.WriteAllText(Path.Combine(_folder.Path, "servers.json"), "{ \"level\": ");
        using var visit = new Visit(_folder, Player);
        Assert.True(visit.Ask(CmdInitProfile.Command).IsOk);
        // The unreadable file is set aside under a new name, not overwritten.
        Assert.Single(Directory.GetFiles(_folder.Path, "servers.json.damaged*"));
    }

    /// <summary>
    /// Each gap leaves valid JSON with a missing or null part, so the memory has to be checked for
    /// its content and not just for its syntax.
    /// </summary>
    [Theory]
    [InlineData("\"circle\":{", "\"circle\":null,\"lost\":{")]
    [InlineData("\"items\":", "\"lost\":")]
    [InlineData("\"letters\":[", "\"letters\":[null,")]
    [InlineData("\"items\":[", "\"items\":[null,")]
    public void AMemoryWithGapsGivesWayToItsLastGoodCopy(string whole, string gap)
    {
        using (var visit = new Visit(_folder, Player))
        {
            // The letter and its one item keep both lists from being empty; otherwise a null and a
            // comma put in front would break the JSON itself.
            visit.Servers.State.Circle.Letters.Add(new(1, "text_mail_week_1", 5, [new(529, 1)]));
            // Two requests make two saves: the file then holds level 7 and the copy before it
            // level 6.
            for (int level = 6; level < 8; level++) visit.Ask(handler => CmdSetLevelProfile.Command(handler, level));
        }

        string file = Path.Combine(_folder.Path, "servers.json");
        _folder.FinishWriting();
        string saved = File.ReadAllText(file);
        // If the text to replace were absent, Replace would change nothing and the test would
        // prove nothing.
        Assert.Contains(whole, saved);
        File.WriteAllText(file, saved.Replace(whole, gap));
        using var later = new Visit(_folder, Player);
        // Level 6 shows that the earlier copy was read: the damaged file would give 7, a new
        // memory 0.
        Assert.Equal(6, later.Servers.State.Level);
        Assert.Single(later.Servers.State.Circle.Letters);
    }

    [Fact]
    public void WhatCouldNotBeWrittenIsWrittenWithTheNextRequest()
    {
        // A directory of this name stands where the servers want to write their new file, so the
        // writing fails.
        string obstacle = Path.Combine(_folder.Path, "servers.json.new");
        using (var visit = new Visit(_folder, Player, new FakeTimeProvider()))
        {
            // Whatever signing in has set going must be written before the obstacle appears.
            _folder.FinishWriting();
            Directory.CreateDirectory(obstacle);
            visit.Ask(handler => CmdSetInfoProfile.Command(handler, new("Zoë", 2200, 1, 2, 3, 4)));
            // The failed attempt has to be over before the obstacle goes, or it might still
            // succeed.
            _folder.FinishWriting();
            Directory.Delete(obstacle);
            // This request only reads, so the name can reach the file only if the servers remember
            // that a write is owed.
            visit.Ask(CmdGetServerDirective.Command);
        }

        using var later = new Visit(_folder, Player);
        Assert.Equal("Zoë", later.Servers.State.Card?.Name);
    }

    [Fact]
    public void StrangersAndUnknownWishesAreRefused()
    {
        // This code yields no token, so the visit goes on without being signed in.
        using var visit = new Visit(_folder, "null");
        Assert.Equal(NetResultCode.REGISTRATION_OUT, visit.Ask(CmdInitProfile.Command).ResultCode);
        visit.Session.SetToken("guessed");
        Assert.Equal(NetResultCode.TokenError, visit.Ask(CmdInitProfile.Command).ResultCode);
        // A refused token also ends the session, so the game knows that it must sign in again.
        Assert.False(visit.Session.IsActive);

        // Even a player who is signed in gets no answer to an unsupported command, an unknown
        // method or a path that leads out of the served folder.
        using var known = new Visit(_folder, Player);
        Assert.False(known.Ask(CmdRemoveAccount.Command).IsOk);
        Assert.False(known.Ask(handler => new CmdDASBase(handler, ServerType.Friends, "cln_no_such_method")).IsOk);
        Assert.False(known.Ask(handler => new CmdDCurl(handler, ServerType.CDN, "../servers.json")).IsOk);
    }

    [Fact]
    public void ReportedErrorsGoIntoAFileWithoutThePlayersKey()
    {
        // The key is passed in two places of the report, and the log must contain it in neither.
        using (var visit = new Visit(_folder, Player))
            visit.Ask(handler => CmdLog.Command(handler, CmdLog.CmdLogType.Error, "Löwe\n  at the zoo", Player, "Löwe", "0", Player, "Zoë"));
        string log = File.ReadAllText(Path.Combine(_folder.Path, "errors.log"));
        Assert.Contains($"{GameVersion.Text} Löwe\n  at the zoo", log);
        Assert.DoesNotContain(Player, log);
    }

    /// <summary>One run of a game that does nothing but talk to its servers.</summary>
    sealed class Visit : IDisposable
    {
        readonly Stage _stage = new();
        readonly NetworkSystem _network;

        /// <summary>
        /// Signs the player in, so the servers and the network must exist before the first Ask.
        /// Session is ready by then, because property initialisers run before the constructor's
        /// body. If no token comes back, the session stays without one.
        /// </summary>
        public Visit(PlayerFolder folder, string code, TimeProvider? clock = null, params CalendarSlot[] slots)
        {
            Servers = new LocalServers(folder, clock ?? TimeProvider.System) { Calendar = new(slots) };
            // Names ending in .invalid never resolve, so a request that slipped past the local
            // servers would fail instead of reaching a network.
            var addresses = new Dictionary<ServerType, string>
            {
                [ServerType.AuthGoogle] = "http://game.invalid/auth/",
                [ServerType.Profile] = "http://game.invalid/profile/",
                [ServerType.Friends] = "http://game.invalid/friends/",
                [ServerType.CDN] = "http://game.invalid/cdn/",
                [ServerType.Log] = "http://game.invalid/log/",
            };
            _network = new NetworkSystem(_stage, Session, addresses, Servers);
            if (Ask(handler => new CmdAuthGoogle(handler, code, 0)).Data.GetString("token") is { Length: > 0 } token) Session.SetToken(token);
        }

        public LocalServers Servers { get; }
        public MobileSession Session { get; } = new();

        /// <summary>
        /// Sends one command and returns its answer. The answer must not come during Schedule and
        /// must be there after a single frame; if it is not, reading the value throws and the test
        /// fails.
        /// </summary>
        public NetResult Ask(Func<IResultHandler, INetCommand> command)
        {
            var answer = new Answer();
            ((INetworkSystem)_network).Schedule(command(answer));
            Assert.Null(answer.Result);
            _stage.Frame(0);
            return answer.Result!.Value;
        }

        public void Dispose() => _network.Dispose();
    }

    sealed class Answer : IResultHandler
    {
        public NetResult? Result { get; private set; }

        public void HandleResult(NetResult result) => Result = result;
    }
}
