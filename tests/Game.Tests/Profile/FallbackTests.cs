/*
 * Starts the whole game repeatedly on a temporary folder whose saves are old, missing, damaged or
 * fail to load, and checks which city opens and how many questions the player gets. The state
 * between starts lies in that folder, so the order of calls in a test is the player's history. A
 * test builds saves with SaveAs, spoils them or cuts starts off, and then answers the questions
 * through a callback. In the questions about cities, the last button retries the present one, and
 * those before it open others.
 */
using Microsoft.Extensions.Time.Testing;
using Ostrevia.SaveStress;

namespace Ostrevia.Game.Tests;

/// <summary>Tests whole starts with files that stand in their way.</summary>
public sealed class FallbackTests
{
    const int Cottage = 18, CityHall = 1, Diner = 56, Runway = 77, RunwayLevel2 = 127, Taxiway = 377, LaterTaxiway = 378;

    /// <summary>At this time, a save of some hours ago is not about to become an hour older.</summary>
    static readonly DateTimeOffset TenPastNoon = StartedGame.Noon.AddMinutes(10);

    /// <summary>
    /// xUnit makes a new instance for each test case, so no two share a folder. The field can
    /// change, because a test may go on from a copy of an earlier state.
    /// </summary>
    string _folder = Directory.CreateTempSubdirectory("fallback").FullName;

    [Fact]
    public void ASaveThatCannotBeLoadedGivesWayWithoutAWordToOneOfTheSameMinutes()
    {
        // Both saves are of the same age, so going back to Good loses no play worth a question,
        // and the callback throws should one come. Nothing is saved in the loop, so the second
        // start meets the same failure.
        SaveAs("Good");
        SaveAs("Bad");
        for (int start = 1; start <= 2; start++)
        {
            using var game = StartedGame.In(_folder, services => FailIf(services, name => name == "Bad"), _ => throw new Exception("A question"));
            Assert.Equal("Good", NameIn(game));
            Assert.Null(game.Runner.Services.Get<IProfileService>().Trouble);
        }
    }

    [Fact]
    public void StartsThatAreCutOffCostNothingAndAfterThreeThePlayerChooses()
    {
        SaveAs("First", hoursAgo: 5);
        SaveAs("Second", hoursAgo: 1);
        // Seven is well past the three cut-offs that bring a question, but CutOffStart presses the
        // last button and so stays with Second. Play still gets its one question, and no copy may
        // have been set aside as refused.
        for (int i = 0; i < 7; i++) CutOffStart();
        Assert.Equal(("Second", 1), Play(triesOther: false));
        Assert.Empty(Directory.GetFiles(_folder, "*.refused*"));
        // Play has saved, which ends the earlier count: two more cut-offs are fewer than three, so
        // the next start asks nothing. The notes are read before that start can change them.
        for (int i = 0; i < 2; i++) CutOffStart();
        string notes = File.ReadAllText(PathOf("starts.txt"));
        Assert.Equal(("Second", 0), Play(triesOther: false));

        // If these notes could not be deleted, they lead nobody back to the save of that time.
        SaveAs("Third");
        File.WriteAllText(PathOf("starts.txt"), notes);
        Assert.Equal(("Third", 0), Play(triesOther: false));
    }

    [Fact]
    public void ACityOfTheSameMinutesIsTriedWhenTheGameCrashesWithTheLatestAgainAndAgain()
    {
        SaveAs("Good");
        SaveAs("Bad");
        // Between cities hours apart, three cut-offs would bring a question. These two are of the
        // same minutes, so Good opens without one, and as Play saves it, the start after that
        // opens Good as well.
        for (int i = 0; i < 3; i++) CutOffStart();
        Assert.Equal(("Good", 0), Play(triesOther: false));
        Assert.Equal(("Good", 0), Play(triesOther: false));
    }

    /// <summary>After three starts that were cut off, the player opens the older city by mistake.</summary>
    [Fact]
    public void WhoeverLeavesACityIsOfferedItOnceAtTheNextStart()
    {
        SaveAs("First", hoursAgo: 5);
        byte[] third = File.ReadAllBytes(Save);
        SaveAs("Second", hoursAgo: 1);
        for (int i = 0; i < 3; i++) CutOffStart();

        // If that city does not load either, he chooses once more.
        Assert.Equal(("Second", 2), Play(triesOther: true, fails: "First"));
        for (int i = 0; i < 3; i++) CutOffStart();
        // The failure a moment ago has not cost First its place among the choices. The copy of the
        // folder keeps the moment after Second was left, from which the test goes on in two ways.
        Assert.Equal(("First", 1), Play(triesOther: true));
        string left = CopyFolder();

        // The last button declines Second for good. At the next start there is no question left,
        // so triesOther has nothing to press.
        Assert.Equal(("First", 1), Play(triesOther: false));
        Assert.Equal(("First", 0), Play(triesOther: true));

        // Whoever errs each time can go back each time.
        _folder = left;
        foreach (string city in (string[])["Second", "First", "Second", "First"]) Assert.Equal((city, 1), Play(triesOther: true));

        // And whoever goes back to a city that does not load for the moment can open the other one meanwhile.
        Assert.Equal(("First", 2), Play(triesOther: true, fails: "Second"));
        Assert.Equal(("Second", 1), Play(triesOther: true));

        // Of several cities, those that he has neither opened nor declined stay on offer. That holds even if most of them fail for the moment.
        File.WriteAllBytes($"{Save}.refused9", third);
        Assert.Equal(3, CountChoices(_ => false));
        // Lets the first three loads of one start fail and the fourth succeed.
        int starts = 0;
        Assert.Equal(3, CountChoices(_ => ++starts <= 3));
        Assert.Equal(3, CountChoices(_ => false));

        // When nothing loads, the next start follows a failure, and is no time for a final answer.
        int asked = 0;
        using (var broken = StartedGame.In(_folder, services => FailIf(services, _ => true), notice => notice.Buttons[++asked == 2 ? ^1 : 0]))
            Assert.Equal("text_start_failed", broken.Runner.Failure?.Message);
        Play(triesOther: false);
        Assert.Equal(3, CountChoices(_ => false));

        // Presses the last button at the second question and the first button at others, so that a
        // start with failures on its way still ends in a city. The result is the number of buttons
        // in the first question: 3 means two other cities and the present one. Without a question
        // the index throws.
        int CountChoices(Func<string, bool> fails)
        {
            List<Notice> questions = [];
            using var game = StartedGame.In(_folder, services => FailIf(services, fails), notice =>
            {
                questions.Add(notice);
                return notice.Buttons[questions.Count == 2 ? ^1 : 0];
            });
            Assert.Null(game.Runner.Failure);
            Assert.True(SaveIn(game));
            return questions[0].Buttons.Length;
        }
    }

    [Fact]
    public void StartsThatFailForAMomentCostNoHoursUnlessThePlayerGivesThemUp()
    {
        SaveAs("First", hoursAgo: 5);
        SaveAs("Second", hoursAgo: 1);
        // Only the first load fails, whichever city it is, so the question comes and the answer to
        // it can succeed.
        int starts = 0;
        string killedWhileAsking = "";
        using (var game = StartedGame.In(_folder, services => FailIf(services, _ => ++starts == 1), notice =>
        {
            Assert.Contains("min\u00A0ago", notice.Message);
            Assert.Contains("h\u00A0ago", Assert.Single(notice.Buttons.SkipLast(1)).Text);
            // Copied while the question is open, this folder is what a game killed before the
            // answer leaves behind.
            killedWhileAsking = CopyFolder();
            return notice.Buttons[0];
        }))
        {
            Assert.Equal("First", NameIn(game));
            Assert.True(SaveIn(game));
        }

        // The player is asked again, and may also try the later city once more.
        using (var game = StartedGame.In(killedWhileAsking, answer: notice => notice.Buttons[^1])) Assert.Equal("Second", NameIn(game));
        Assert.Empty(Directory.GetFiles(killedWhileAsking, "*.refused*"));

        // The later city is offered until the player does not want it any more.
        Assert.Equal(("First", 2), Play(triesOther: true, fails: "Second"));
        Assert.Equal(("First", 1), Play(triesOther: false));
        Assert.Equal(("First", 0), Play(triesOther: true));
    }

    [Fact]
    public void AFailureThatSaysNothingOfTheCityIsReportedAndAfterThreeThePlayerChooses()
    {
        SaveAs("First", hoursAgo: 5);
        SaveAs("Second", hoursAgo: 1);
        // An IOException tells of the disk and not of the city, so each start ends with it and
        // does not turn to First. The predicate throws it itself, before Picky gets to its own
        // exception.
        for (int i = 0; i < 3; i++)
        {
            using var failed = StartedGame.In(_folder, services => FailIf(services, _ => throw new IOException("Another program holds it.")));
            Assert.IsType<IOException>(failed.Runner.Failure);
        }

        Assert.Contains("Another program holds it.", string.Concat(Directory.GetFiles(_folder, "errors.log*").Select(File.ReadAllText)));
        foreach (bool triesAgain in (bool[])[true, false])
        {
            // Each answer gets its own copy of the folder, or the first start would change what
            // the second one finds. The last button retries Second, and the one before it opens
            // First.
            using var game = StartedGame.In(CopyFolder(), answer: notice => notice.Buttons[triesAgain ? ^1 : ^2]);
            Assert.Equal(triesAgain ? "Second" : "First", NameIn(game));
        }
    }

    [Fact]
    public void TheCityThatThePlayerChoseStaysOpenThoughTheGameIsKilledBeforeItsFirstSave()
    {
        SaveAs("First", hoursAgo: 5);
        SaveAs("Second", hoursAgo: 1);
        for (int i = 0; i < 3; i++) CutOffStart();
        using var game = StartedGame.In(_folder, answer: notice => notice.Buttons[^2]);
        Assert.Equal("First", NameIn(game));
        // Waits for what is written after the choice, but does not save the city. The copy below
        // is made while this game still runs, as a kill would leave the files.
        game.Runner.Services.Get<ProfileService>().FinishWriting();

        using var next = StartedGame.In(CopyFolder());
        Assert.Equal("First", NameIn(next));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACityThatThePlayerChoseOnAFullDiskStaysOpen(bool hasRoomLater)
    {
        SaveSecondBesideFirst();
        // A directory at the name of a .new file keeps the game from writing there, as a full disk
        // would.
        string[] obstacles = [$"{Save}.new", PathOf(ProfileSerializer.LOADED_PROFILE + ".new")];
        foreach (string obstacle in obstacles) Directory.CreateDirectory(obstacle);
        using (var game = StartedGame.In(_folder, answer: notice => notice.Buttons[0]))
        {
            Assert.False(SaveIn(game));
            if (hasRoomLater) MakeRoom();
            // Once there is room, the next saves must succeed in the same game. Without room they
            // go on failing, and the choice has to outlast a game that could not save.
            for (int i = 0; i < 2; i++) Assert.Equal(hasRoomLater, SaveIn(game));
        }

        if (!hasRoomLater) MakeRoom();
        int starts = 0;
        // The first load fails, whichever city is tried, and First must open all the same.
        using var next = StartedGame.In(_folder, services => FailIf(services, _ => ++starts == 1));
        Assert.Equal("First", NameIn(next));

        void MakeRoom()
        {
            // Deleting without recursion throws if a directory is not empty, so this also shows
            // that the game put nothing into the obstacles.
            foreach (string obstacle in obstacles) Directory.Delete(obstacle);
        }
    }

    [Fact]
    public void TheChosenCityStaysAmongTheChoicesWhenItFailsForAMoment()
    {
        List<byte[]> saves = [];
        foreach (int hoursAgo in (int[])[30, 25, 20, 9, 5, 1])
        {
            SaveAs($"{hoursAgo}", hoursAgo);
            saves.Add(File.ReadAllBytes(Save));
        }

        // These are the cities of 30, 25 and 20 hours ago. As refused copies they bring a question
        // before anything is loaded.
        for (int i = 0; i < 3; i++) File.WriteAllBytes($"{Save}.refused{i}", saves[i]);
        // The 2 comes about like this: the first question is answered with 20 h, that load is the
        // first and fails, the second question must offer 20 h again, and the second load
        // succeeds.
        int questions = 0, starts = 0;
        using var game = StartedGame.In(_folder, services => FailIf(services, _ => ++starts == 1), notice =>
        {
            questions++;
            return notice.Buttons.First(button => button.Text.Contains("20\u00A0h"));
        }, now: TenPastNoon);
        Assert.Equal(("20", 2), (NameIn(game), questions));
    }

    [Theory]
    [InlineData("PrivateProfile.bin.refused1")]
    [InlineData("PrivateProfile.bin")]
    public void ASaveThatAVirusScannerTakesWhileThePlayerChoosesIsNotLost(string taken)
    {
        SaveSecondBesideFirst();
        using (var game = StartedGame.In(_folder, answer: notice =>
        {
            // The file vanishes after the question has offered its city, in one case the chosen
            // copy and in the other the present save, so the game cannot count on reading it after
            // the answer.
            File.Delete(PathOf(taken));
            return notice.Buttons[0];
        }))
        {
            for (int i = 0; i < 2; i++) Assert.True(SaveIn(game));
            Assert.Equal("First", NameIn(game));
        }

        Assert.Equal(("Second", 1), Play(triesOther: true));
        Assert.Equal(("First", 1), Play(triesOther: true));
    }

    [Fact]
    public void OnlyAnAnswerThatLedToTheCityDeclinesAnother()
    {
        SaveSecondBesideFirst();

        // The disk is so full that the game cannot even note the failure.
        string obstacle = PathOf("starts.txt.new");
        Directory.CreateDirectory(obstacle);
        // This start fails with whichever city it tries, and the obstacle keeps that out of the
        // notes. Its answers led to no city, so the next start must ask again; the one after that
        // follows an answer that did lead to one, and asks nothing.
        using (var broken = StartedGame.In(_folder, services => FailIf(services, _ => true))) Assert.NotNull(broken.Runner.Failure);
        Directory.Delete(obstacle);
        Assert.Equal(("Second", 1), Play(triesOther: false));
        Assert.Equal(("Second", 0), Play(triesOther: false));

        // Whoever wants the declined one after all is offered it again, although it does not load for the moment.
        for (int i = 0; i < 3; i++) CutOffStart();
        // The first button tries First, which fails, and the last one goes back to Second. First
        // must still be on offer at the start after it.
        Assert.Equal(("Second", 2), Play(triesOther: true, fails: "First"));
        Assert.Equal(("First", 1), Play(triesOther: true));
    }

    [Fact]
    public void WhoeverLeavesACityThatDoesNotLoadKeepsTheSaveBeforeIt()
    {
        SaveAs("Old", hoursAgo: 9);
        SaveAs("Good", hoursAgo: 5);
        SaveAs("Bad", hoursAgo: 1);
        for (int i = 0; i < 3; i++) CutOffStart();
        // The other cities come with the latest first: button 0 is Good, button 1 is Old, and the
        // last one retries Bad.
        using (var game = StartedGame.In(_folder, answer: notice => notice.Buttons[1]))
        {
            Assert.Equal("Old", NameIn(game));
            Assert.True(SaveIn(game));
        }

        // The first answer goes back to Bad, which fails, and the second picks Good by its age of
        // 5 hours. Saving Old must therefore not have cost the player Good, which he passed over.
        int questions = 0;
        using var next = StartedGame.In(_folder, services => FailIf(services, name => name == "Bad"), notice =>
            ++questions == 1 ? notice.Buttons[0] : notice.Buttons.First(button => button.Text.Contains("5\u00A0h")), now: TenPastNoon);
        Assert.Equal("Good", NameIn(next));
    }

    [Fact]
    public void WhoeverLeavesACityKeepsTheCopyOfTheSameMinutesThatStillLoads()
    {
        SaveAs("First", hoursAgo: 5);
        byte[] first = File.ReadAllBytes(Save);
        using (var game = StartedGame.In(_folder))
        {
            // Moving the start of the session back counts as an hour of play. Good and Bad are
            // thus later than First, but of the same minutes as each other.
            game.Runner.Services.Get<ITimeService>().SessionId -= ITimeService.HourInSeconds;
            foreach (string name in (string[])["Good", "Bad"])
            {
                game.Runner.Services.Get<IPlayerData>().SetName(name);
                Assert.True(SaveIn(game));
                if (name == "Good") File.Copy(Save, PathOf("good"));
            }
        }

        // Now Bad is the present save, Good the last good one and First a refused one. Leaving Bad
        // for First must keep Good too, because the last start chooses the city it left, fails
        // with Bad and has to find Good.
        File.Move(PathOf("good"), Save + PlayerFolder.LastGood, overwrite: true);
        File.WriteAllBytes($"{Save}.refused1", first);
        Assert.Equal(("First", 1), Play(triesOther: true));
        using var next = StartedGame.In(_folder, services => FailIf(services, name => name == "Bad"), notice => notice.Buttons[0]);
        Assert.Equal("Good", NameIn(next));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASaveThatWasGivenUpIsNotTakenForTheLastOneAfterABreak(bool wasSavedOnce)
    {
        SaveAs("Before");
        byte[] before = File.ReadAllBytes(Save);
        SaveAs("GivenUp");
        // SaveAs leaves GivenUp as the latest save and as the one before it. With Before as the
        // last good copy, the folder looks as if GivenUp had been saved a single time.
        if (wasSavedOnce) File.WriteAllBytes(Save + PlayerFolder.LastGood, before);
        int session;
        // This is the session number of GivenUp. The next game opens Before and takes one more, so
        // that its save belongs to a later session than the city given up.
        using (var game = StartedGame.In(_folder)) session = game.Runner.Services.Get<ITimeService>().SessionNum;
        using (var game = StartedGame.In(_folder, services => FailIf(services, name => name == "GivenUp"), now: StartedGame.Noon.AddHours(1)))
        {
            Assert.Equal("Before", NameIn(game));
            game.Runner.Services.Get<IPlayerData>().SetName("After");

            // A break begins a new session, and the player only plays for a moment after it.
            game.Runner.Services.Get<ITimeService>().SessionNum = session + 1;
            Assert.True(SaveIn(game));
        }

        // After fails here, and the first city on offer must be Before, from which it was played
        // on, and not GivenUp.
        using var next = StartedGame.In(_folder, services => FailIf(services, name => name == "After"), notice => notice.Buttons[0]);
        Assert.Equal("Before", NameIn(next));
    }

    [Fact]
    public void FailuresAreRememberedWhileAnotherProgramHoldsTheSave()
    {
        SaveAs("Only");
        CutOffStart();
        // Asks the notes directly, without a game. FileShare.None shuts others out of the save, so
        // the cut-off start must be known without reading the city.
        using var folder = new PlayerFolder(_folder);
        using var held = new FileStream(Save, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Assert.True(new EarlierStarts(folder).LastWasInVain);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void ThePlayerLearnsOfAMissingSaveAlsoWhenStartsFailOnTopOfIt(int cutOff)
    {
        // With both copies of Third deleted, Second is the latest city left, and it opens if no
        // start was cut off. After one cut-off it also fails to load, so First opens. After three,
        // First opens by itself, since the cities are of the same minutes.
        foreach (string name in (string[])["First", "Second", "Third"]) SaveAs(name);
        foreach (string copy in (string[])[Save, Save + PlayerFolder.LastGood]) File.Delete(copy);
        for (int i = 0; i < cutOff; i++) CutOffStart();
        using var game = StartedGame.In(_folder, services => FailIf(services, name => cutOff == 1 && name == "Second"));
        Assert.Equal(cutOff == 0 ? "Second" : "First", NameIn(game));
        Assert.True(game.Says("text_save_older"));
    }

    [Fact]
    public void WhoeverTriesThePresentSaveAgainLearnsThatALaterOneIsMissing()
    {
        foreach (int hoursAgo in (int[])[9, 5, 1]) SaveAs($"{hoursAgo}", hoursAgo);
        foreach (string copy in (string[])[Save, Save + PlayerFolder.LastGood]) File.Delete(copy);
        // The city of 1 hour ago is deleted, so that of 5 hours ago is the present one. Its first
        // load fails, the last button retries it, and the second load succeeds: two loads in all.
        int starts = 0;
        using var game = StartedGame.In(_folder, services => FailIf(services, _ => ++starts == 1), notice => notice.Buttons[^1]);
        Assert.Equal(("5", 2), (NameIn(game), starts));
        Assert.True(game.Says("text_save_older"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerLearnsOfADamageBeforeHeChoosesForGood(bool isMissing)
    {
        SaveSecondBesideFirst();
        if (isMissing) File.Delete(Save);
        else File.WriteAllBytes(Save, [0]);
        // A question would throw here, because the player has to hear of the damage first. The
        // offer of First waits for the next start.
        using (var game = StartedGame.In(_folder, answer: _ => throw new Exception("A question")))
        {
            Assert.True(game.Says("text_save_older"));
            Assert.True(SaveIn(game));
        }

        Assert.Equal(("First", 1), Play(triesOther: true));
    }

    /// <summary>
    /// A save that has only moved to its .new name looks like a game killed while replacing it, and
    /// there is no loss to report. A deleted save is reported, although a copy brings back the same
    /// city.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMissingSaveIsToldOfUnlessTheGameWasKilledWhileReplacingIt(bool wasBeingReplaced)
    {
        SaveAs("Good");
        string save = PathOf(ProfileSerializer.PRIVATE_PROFILE);
        if (wasBeingReplaced) File.Move(save, save + ".new");
        else File.Delete(save);

        using var game = StartedGame.In(_folder);
        Assert.Equal("Good", game.Runner.Services.Get<IPlayerData>().UserName);
        Assert.Equal(!wasBeingReplaced, game.Says("text_save_older"));
    }

    [Theory]
    [InlineData("Only")]
    [InlineData("First", "Second")]
    public void AGameThatCanLoadNothingLeavesAllCopiesAlone(params string[] sessions)
    {
        foreach (string name in sessions) SaveAs(name);
        // The second start shows that the first failure changed nothing. While no city loads, no
        // copy may be set aside as refused or damaged, so that the latest opens once loading works
        // again.
        for (int i = 0; i < 2; i++)
        {
            using var broken = StartedGame.In(_folder, services => FailIf(services, _ => true));
            Assert.Equal("text_start_failed", broken.Runner.Failure?.Message);
        }

        Assert.Empty(Directory.GetFiles(_folder, "*.refused*").Concat(Directory.GetFiles(_folder, "*.damaged*")));
        using var mended = StartedGame.In(_folder);
        Assert.Equal(sessions[^1], NameIn(mended));
        Assert.Null(mended.Runner.Services.Get<IProfileService>().Trouble);
    }

    [Theory]
    [InlineData("lost")]
    [InlineData("damaged")]
    public void LostSettingsAndADamagedIdCostNeitherTheIdNorTheFriends(string trouble)
    {
        SaveAs("Good");
        // IdIn disposes of its game before the settings are spoiled. Either the id loses its last
        // three characters or the settings files are deleted, and the next start must still come
        // up with the same id.
        string id = IdIn(StartedGame.In(_folder));
        if (trouble == "damaged") File.WriteAllText(PathOf("settings.json"), File.ReadAllText(PathOf("settings.json")).Replace(id, id[..^3]));
        else foreach (string file in Directory.GetFiles(_folder, "settings.json*")) File.Delete(file);
        Assert.Equal(id, IdIn(StartedGame.In(_folder)));

        static string IdIn(StartedGame game)
        {
            using (game) return game.Runner.Services.Get<SettingsStore>().GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY);
        }
    }

    [Fact]
    public void AnImpossibleValueCostsNothingElse()
    {
        SaveAs("Good");
        using (var save = new SavedGame(_folder))
        {
            var buildings = save.Profile.GetContainer<MapStorageV1>().Buildings;
            // No tile lies there, so the diner has to end up in the inventory, as the count of 1
            // below shows.
            buildings.Single(building => building.EntityID == Diner).Tile.X = int.MinValue;
            var runway = buildings.Single(building => building.EntityID == Runway);
            (runway.EntityID, runway.Position.Z) = (RunwayLevel2, float.NaN);
            // Runway and taxiway each get another entity id together with a coordinate that cannot
            // be used. They must come back at (105, 0, 110) and (81, 0, 87).
            var taxiway = buildings.Single(building => building.EntityID == Taxiway);
            (taxiway.EntityID, taxiway.Position.X) = (LaterTaxiway, 9000);

            // The player has moved the city hall, and a cottage stands at its first place.
            var hall = buildings.Single(building => building.EntityID == CityHall);
            // The cottage takes the tile before the hall's own is spoiled, or it would get Y 9000
            // as well. As its first place is now taken, the hall must turn up at tile (3, 7).
            buildings.First(building => building.EntityID == Cottage).Tile = hall.Tile;
            hall.Tile.Y = 9000;
            save.Profile.GetContainer<RoadsStorageV1>().Roads.Add((0, 70_000));
            // Flips a single bit of the stored time; the date must come back to the day of the
            // start.
            save.Profile.GetContainer<TimeStorageV1>().GameDateTime ^= 1L << 40;
            Assert.True(save.Save());
        }

        using var game = StartedGame.In(_folder);
        Assert.Null(game.Runner.Failure);
        Assert.Equal("Good", NameIn(game));
        var services = game.Runner.Services;
        Assert.Null(services.Get<IProfileService>().Trouble);
        Assert.Equal(1, services.Get<IInventoryService>().GetItemCount(services.Get<IDb>().GetEntitiesById(Diner)!));
        Assert.Equal((105, 0, 110), PlaceOf(RunwayLevel2));
        Assert.Equal((81, 0, 87), PlaceOf(LaterTaxiway));
        Assert.Equal(TileMap.ToWorld((3, 7)).ToTuple(), PlaceOf(CityHall));
        Assert.DoesNotContain((0, 70_000), services.Get<IRoadsService>().GetAllRoadsTiles().Select(tile => (tile.X, tile.Y)));
        Assert.Equal(StartedGame.Noon.Date, services.Get<ITimeService>().GameDateTime.Date);

        (float, float, float) PlaceOf(int entity) =>
            services.Get<IMapObjectSystem>().Buildings.Single(building => building.Entity.Id == entity).MapObject!.Transform.Position.ToTuple();
    }

    [Fact]
    public void AStartWhoseFramesStopIsAbandonedAndThePlayerMayOpenAnOlderCopy()
    {
        SaveAs("First", hoursAgo: 5);
        SaveAs("Second", hoursAgo: 1);
        var clock = new FakeTimeProvider();
        using var stage = new Stage(clock: clock);
        using var runner = new Runner(stage, _folder, _ => { });
        var answers = new List<bool>();
        // The watchdog abandons the start after a minute without frames. Frames run only until the
        // profile service exists: 50 seconds later is within the limit, and 50 + 20 = 70 is beyond
        // it.
        using var watchdog = new Watchdog(stage, TimeSpan.FromMinutes(1), () => answers.Add(runner.Abandon()));
        stage.Run(() => runner.Start().Forget());
        stage.RunUntilDone(async () =>
        {
            while (!runner.Services.Has<ProfileService>()) await stage.Tasks.NextFrame();
        }, atMostSeconds: 0);

        clock.Advance(TimeSpan.FromSeconds(50));
        Assert.Empty(answers);
        clock.Advance(TimeSpan.FromSeconds(20));
        Assert.Equal([true], answers);
        // One abandoned start is enough to bring the question, where cut-off starts take three.
        Assert.Equal(("First", 1), Play(triesOther: true));
    }

    [Fact]
    public void AHangingStartIsFollowedByAnotherAlsoWhenThePlayerHadTriedTheSaveAgain()
    {
        SaveAs("First", hoursAgo: 5);
        SaveAs("Second", hoursAgo: 1);
        int questions = 0;
        // The first start asks nothing and is abandoned. The second asks once, is told to try
        // Second again, and must be given up all the same, which makes one question in all.
        for (int i = 0; i < 2; i++)
        {
            using var stage = new Stage();
            using var runner = new Runner(stage, _folder, _ => { });
            stage.Run(() => runner.Start().Forget());
            for (; !runner.Services.Has<ProfileService>(); stage.Frame(0.1f))
            {
                if (runner.Screen.Notice is not { } notice) continue;
                questions++;
                runner.Screen.Press(notice.Buttons[^1]);
            }

            Assert.True(runner.Abandon());
        }

        Assert.Equal(1, questions);
    }

    [Fact]
    public void TimeInWhichNoFrameCouldBeginDoesNotEndTheStart()
    {
        var clock = new FakeTimeProvider(StartedGame.Noon);
        using var stage = new Stage(clock: clock);
        using var runner = new Runner(stage, _folder, _ => { })
        {
            AddSystems = services =>
            {
                Main.AddSystems(services);
                // Held joins the game's own systems and moves the clock on by an hour during the
                // start. A limit that counted this hour would end the start with a failure.
                services.AddToLoadSequence(new Held(stage, clock));
            },
        };
        Task<bool>? start = null;
        stage.Run(() => start = runner.Start());
        for (; !start!.IsCompleted; stage.Frame(0.1f))
            if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
        Assert.Null(runner.Failure);
    }

    [Fact]
    public void ADiskThatFailsOnlyAtTheEndStillBringsTheQuestion()
    {
        using var game = StartedGame.In(_folder);
        Assert.True(SaveIn(game));
        Directory.CreateDirectory(PathOf(ProfileSerializer.PRIVATE_PROFILE + ".new"));
        game.Stage.AskToQuit();
        game.Stage.RunUntilDone(() => game.Runner.Services.Get<ISaveService>().Saving, atMostSeconds: 0, frame: 0);
        Assert.True(game.Says("text_exit_unsaved_inquiry"));
    }

    [Fact]
    public void NoDamageLocksThePlayerOutOrChangesTheCity() => Assert.Equal(8, Damage.Run(4, seed: 1).Values.Sum());

    [Fact]
    public void FilesThatDoNotMatterStopNoStart()
    {
        Directory.CreateDirectory(PathOf("settings.json"));
        // The length is 100 * 1,048,576 = 104,857,600 bytes. The settings are a directory, which
        // cannot be read as a file.
        using (var huge = File.Create(PathOf("servers.json"))) huge.SetLength(100 << 20);
        using var game = StartedGame.In(_folder);
        Assert.Null(game.Runner.Failure);
    }

    [Fact]
    public void WithoutTheLockNothingIsSavedAndThePlayerIsToldAtOnceAndBeforeLeaving()
    {
        Directory.CreateDirectory(PathOf("running.lock"));
        using var game = StartedGame.In(_folder);
        Assert.True(game.Says("text_save_failed"));

        // Cancel comes first, since the game must go on after it and ask anew at the next attempt
        // to leave.
        foreach (string answer in (string[])["Cancel", "Quit"])
        {
            game.Stage.AskToQuit();
            game.Stage.RunUntilDone(() => game.Runner.Services.Get<ISaveService>().Saving);
            Assert.True(game.Says("text_exit_unsaved_inquiry"));
            Assert.False(game.Stage.HasQuit);
            new Hands(game.Stage).Tap(answer);
            Assert.False(game.Says("text_exit_unsaved_inquiry"));
        }

        game.Stage.RunUntilDone(async () =>
        {
            while (!game.Stage.HasQuit) await game.Stage.Tasks.NextFrame();
        });
        Assert.True(game.Runner.IsUnsaved);

        // The errors of games in other tests are written here, too, and may fill the first file.
        string[] files = Directory.GetFiles(_folder);
        // GetFiles leaves out the directory that blocks the lock. Only error logs may be there, so
        // neither a city nor settings have been written.
        Assert.All(files, file => Assert.StartsWith(PathOf("errors.log"), file));
        Assert.Contains("The saved city could not be changed", string.Concat(files.Select(File.ReadAllText)));
    }

    [Fact]
    public void ThePlayersChoiceOfQualityOutlastsTheNextStart()
    {
        using (var first = StartedGame.In(_folder)) first.Runner.Services.Get<IQualityService>().Set60FPS(false);
        using var second = StartedGame.In(_folder);
        Assert.False(second.Runner.Services.Get<IQualityService>().Is60FPS);
    }

    /// <summary>Starts the game and saves, and returns the name of the city and the number of questions.</summary>
    /// <param name="triesOther">whether the player answers the first question with its first button, and not with its last</param>
    (string City, int Questions) Play(bool triesOther, string? fails = null)
    {
        int questions = 0;
        using var game = StartedGame.In(_folder, services => FailIf(services, name => name == fails), notice =>
        {
            questions++;
            // triesOther counts for the first question only. Later ones get the last button, which
            // leads back from a city that failed.
            return notice.Buttons[triesOther && questions == 1 ? 0 : ^1];
        });
        if (questions == 0) Assert.Null(game.Runner.Services.Get<IProfileService>().Trouble);
        // Saving makes the opened city the present one, on which the next call in a test builds.
        Assert.True(SaveIn(game));
        return (NameIn(game), questions);
    }

    /// <summary>
    /// The predicate runs when Picky loads, so it sees the name of the city just opened. It runs
    /// again at each further load, which lets a test count loads in it.
    /// </summary>
    static void FailIf(ServicesSystem services, Func<string, bool> fails) =>
        services.AddToLoadSequence(new Picky(() => fails(services.Get<IPlayerData>().UserName)));

    static string NameIn(StartedGame game) => game.Runner.Services.Get<IPlayerData>().UserName;

    static bool SaveIn(StartedGame game)
    {
        // A save that fails does not show in the call itself, so the result is read from IsUnsaved
        // afterwards.
        game.Stage.RunUntilDone(game.Runner.Services.Get<ISaveService>().Save, frame: 0, atMostSeconds: 0);
        return !game.Runner.IsUnsaved;
    }

    /// <summary>Plays for the hours, until the latest save and the one before it both have this name.</summary>
    void SaveAs(string name, int hoursAgo = 0)
    {
        // Goes on with the city in the folder and renames it, so the earlier names remain only in
        // older copies. With hoursAgo 5 the clock stands five hours before noon, and the session
        // begins five hours earlier still.
        using var game = StartedGame.In(_folder, now: StartedGame.Noon.AddHours(-hoursAgo));
        game.Runner.Services.Get<IPlayerData>().SetName(name);
        game.Runner.Services.Get<ITimeService>().SessionId -= hoursAgo * ITimeService.HourInSeconds;
        Assert.True(SaveIn(game));
    }

    /// <summary>Makes one city the present save, and keeps another beside it for the player to choose.</summary>
    void SaveSecondBesideFirst()
    {
        SaveAs("First", hoursAgo: 5);
        // First has to be read before Second takes its place in the file. Put back as a refused
        // copy, it makes the next start ask before it loads.
        byte[] first = File.ReadAllBytes(Save);
        for (int i = 0; i < 2; i++) SaveAs("Second");
        File.WriteAllBytes($"{Save}.refused1", first);
    }

    /// <summary>Leaves the files as a start does that is killed as soon as it has opened the city.</summary>
    void CutOffStart()
    {
        string killed = "";
        using (var stage = new Stage())
        {
            using var runner = new Runner(stage, _folder, _ => { });
            stage.Run(() => runner.Start().Forget());
            // Steps the frames by hand, so that the start stops as soon as the profile service
            // exists. FinishWriting then waits until the notes of this start are on the disk.
            for (; !runner.Services.Has<ProfileService>(); stage.Frame(0.1f))
                if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
            runner.Services.Get<PlayerFolder>().FinishWriting();
            // Copied while the runner still lives, so that nothing it does when disposed of can
            // count. The folder is replaced only after that.
            killed = CopyFolder();
        }

        Directory.Delete(_folder, recursive: true);
        PlayedGame.CopyFiles(killed, _folder);
    }

    /// <summary>
    /// Takes a snapshot, also while a game runs in the folder, so that a test can start from the
    /// same state more than once.
    /// </summary>
    string CopyFolder()
    {
        string copy = Directory.CreateTempSubdirectory("fallback").FullName;
        PlayedGame.CopyFiles(_folder, copy);
        return copy;
    }

    /// <summary>
    /// Worked out at each use, because a test may point the folder elsewhere.
    /// </summary>
    string Save => PathOf(ProfileSerializer.PRIVATE_PROFILE);

    string PathOf(string name) => Path.Combine(_folder, name);

    /// <summary>
    /// Makes the start fail from within the loading sequence. Load is not async, so the exception
    /// leaves the call itself and not a returned task.
    /// </summary>
    sealed class Picky(Func<bool> fails) : IShouldInitializeOnGameLoad
    {
        public int GetPriority() => 5;

        public Task<LoadingState> Load() => fails() ? throw new InvalidOperationException("on purpose") : Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>While it loads, the player holds the window for an hour.</summary>
    sealed class Held(Stage stage, FakeTimeProvider clock) : IShouldInitializeOnGameLoad
    {
        public int GetPriority() => 5;

        public async Task<LoadingState> Load()
        {
            // The frames before and after put the hour between two frames, as if none could begin
            // in it.
            await stage.Tasks.NextFrame();
            clock.Advance(TimeSpan.FromHours(1));
            await stage.Tasks.NextFrame();
            return LoadingState.Loaded;
        }
    }
}
