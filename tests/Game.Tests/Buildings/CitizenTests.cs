/*
 * Tests how homes send out citizens and how a school turns arriving ones into specialists, in a
 * played game whose walking service is swapped for a recorder. Start puts the one _walkers field
 * in the place of ICitizenWalks, and walks from before and after a restart land in its one list.
 * The game asks for a walker through Walk, which a test can make refuse, and a test brings a pupil
 * in through Arrive, which raises the arrival event. A pupil needs a slot first, so SendCitizen
 * takes one before it announces him.
 */
namespace Ostrevia.Game.Tests;

/// <summary>Homes and schools, with walkers who only note where they came from.</summary>
public sealed class CitizenTests
{
    readonly NotedWalkers _walkers = new();

    [Fact]
    public void AHomeSendsNobodyAsASiteAndThenItsCitizensEvenly()
    {
        using var game = Start();
        var home = game.Place("little-cottage").MapObject!;
        game.Wait(15);
        Assert.Empty(_walkers.From(home));

        // Six walkers come in five minutes, and a tenth sooner beside the park.
        game.WaitUntil(() => _walkers.From(home).Count == 1, atMostSeconds: 60);
        // Six walkers in 300 seconds are one every 50 seconds, and a tenth less makes 45, so the
        // second must come between 44 and 46 seconds after the first.
        game.Wait(44);
        Assert.Single(_walkers.From(home));
        game.Wait(2);
        Assert.Equal(2, _walkers.From(home).Count);

        _walkers.Refuses = true;
        // The 45 seconds run out while walks are refused. The citizen who was due then has to
        // leave soon after the refusal ends, and only one may come.
        game.Wait(50);
        _walkers.Refuses = false;
        game.Wait(7.1f);
        Assert.Equal(3, _walkers.From(home).Count);
    }

    [Fact]
    public void ASchoolTrainsTheWaitingCitizenNextAndKeepsASpecialistForWhomThereIsNoRoom()
    {
        using var game = Start();
        var school = game.Component<PassengerConversionComponent>(game.Build("travel-school"));
        var door = school.KeyObject.MapObject!;
        SendCitizen(game, school);
        SendCitizen(game, school);

        _walkers.Refuses = true;
        game.Skip(minutes: 2);
        game.Do(school.Freeze);
        _walkers.Refuses = false;
        game.Wait(8);
        // Two minutes were enough for a training, and walks are accepted again, so it is the
        // freeze alone that holds the specialist back.
        Assert.Empty(_walkers.From(door));

        game.Do(school.UnFreeze);
        game.Wait(8);
        Assert.Equal([PassengerType.Tourist], _walkers.From(door));
        // One specialist has left and one contract runs, which is the training of the second
        // citizen.
        Assert.True(Assert.Single(game.Get<IContractService>().GetContract(school.KeyObject)).IsRunning());

        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(2));
        later.Wait(8);
        // Walks are matched by map object, and the restarted game has objects of its own, so the
        // tourist of the first run does not count here.
        Assert.Equal([PassengerType.Tourist], _walkers.From(later.Building("travel-school").MapObject!));
    }

    [Fact]
    public void PupilsWhoWaitTakeUpPlacesThroughARoadAndOneOfThemIsKeptThroughACrash()
    {
        using var game = Start();
        var school = game.Component<PassengerConversionComponent>(game.Build("travel-school"));
        SendCitizen(game, school);
        game.WaitForAutosave();
        for (int waiting = 0; waiting < 3; waiting++) SendCitizen(game, school);
        // Released slots are those of pupils still on their way. The ones who have arrived go on
        // filling places, which is why just one more slot can be taken.
        school.ReleaseAllSlots();
        Assert.True(school.TakeSlot());
        Assert.False(school.TakeSlot());

        using var later = game.RestartAfterCrash();
        later.Skip(minutes: 1);
        later.Wait(8);
        later.Skip(minutes: 1);
        // Four pupils came before the crash, and two tourists leave after it: the one in training
        // and one of the three who waited.
        Assert.Equal([PassengerType.Tourist, PassengerType.Tourist], _walkers.From(later.Building("travel-school").MapObject!));
    }

    [Fact]
    public void BoostsShortenATrainingOnce()
    {
        using var game = Start();
        var school = game.Component<PassengerConversionComponent>(game.Build("travel-school"));
        SendCitizen(game, school);

        foreach (string boost in (string[])["training-boost-30-min", "training-boost-6-h"])
        {
            game.StartBoost(boost);
            // The value is 12 after the first boost and still 12 after the second, so a second
            // boost takes nothing more off.
            Assert.Equal(12, school.DeltaTime);
        }
    }

    PlayedGame Start() => PlayedGame.Start(new() { Prepare = services => services.Substitute<ICitizenWalks>(_walkers) });

    /// <summary>
    /// Needs a free place in the school, or the first check fails.
    /// </summary>
    void SendCitizen(PlayedGame game, PassengerConversionComponent school)
    {
        Assert.True(school.TakeSlot());
        game.Do(() => _walkers.Arrive(school.KeyObject.MapObject!));
    }

    sealed class NotedWalkers : ICitizenWalks
    {
        readonly List<(MapObject House, PassengerType Type)> _walks = [];

        public event Action<MapObject>? OnWalkerFinish;

        public bool Refuses { get; set; }

        /// <summary>
        /// Gives a new list in the order of the walks, so a result that was fetched earlier does
        /// not grow with later walks.
        /// </summary>
        public List<PassengerType> From(MapObject house) => [.. _walks.Where(walk => walk.House == house).Select(walk => walk.Type)];

        public void Arrive(MapObject place) => OnWalkerFinish?.Invoke(place);

        /// <summary>
        /// A refused walk is not noted, so the counts hold only walks that the caller was told had
        /// begun.
        /// </summary>
        public bool Walk(int walkerId, MapObject house, PassengerType passengerType)
        {
            if (!Refuses) _walks.Add((house, passengerType));
            return !Refuses;
        }

        /// <summary>
        /// Turns down each walk to a school, so pupils arrive only when a test calls Arrive.
        /// </summary>
        public bool WalkToPassengerConversionBuilding(int walkerId, MapObject house) => false;
    }
}
