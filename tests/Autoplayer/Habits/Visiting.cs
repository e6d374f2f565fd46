namespace Ostrevia.Autoplayer;

/// <summary>Once a day the player visits a friend and waves at the parked vehicles. The friends' waves at home are collected at once.</summary>
public sealed class Visiting(Player player) : Habit(player)
{
    const int MostWaves = 6, SecondsForAVisit = 300;

    /// <summary>
    /// The stands that were tried and brought no wave. An aircraft's speech bubble may take the place of the plate, and such a wave waits for
    /// the next visit.
    /// </summary>
    readonly HashSet<int> _triedStands = [];

    bool _hasVisited;

    IVisitService Visits => Get<IVisitService>();
    bool IsTravelling => Get<IMainScene>().GameLoader.IsShown;

    public override bool TryAct() => Level >= FriendsConst.FIRST_LEVEL && (CollectWave() || Visit());

    bool CollectWave()
    {
        var waves = Get<IGuestClicksSystem>();
        var (type, id, friend) = waves.GetActiveClicks().FirstOrDefault(wave => wave.Type is ClickType.Parking && !_triedStands.Contains(wave.Id));
        if (friend is null || !waves.IsActive || waves.GetKeyObject(type, id) is not { MapObject.Enabled: true } stand) return false;
        _triedStands.Add(id);
        Player.TapPlate(stand, () => !waves.HasActiveClick(type, id));
        return Player.Did("wave collected");
    }

    bool Visit()
    {
        bool hasVisitedToday = _hasVisited || Visits.VisitCount.GetVisitsLeft() < FriendsConst.MAX_VISITS_AMOUNT;
        if (hasVisitedToday || Player.SecondsLeft < SecondsForAVisit) return false;
        var awake = Game.Friends.FriendsData.Friends.FindAll(friend => !Game.Friends.IsSleepingFriend(friend));
        if (awake is []) return false;

        _hasVisited = true;
        var host = awake[Game.Now.DayOfYear % awake.Count];
        var window = Player.Open<FriendsWindow>(Player.Hud.MenuWidget.ButtonFriends);
        Travel(Befriending.Find(Player, window, FriendWindowTab.Friends, host, card => card.VisitFriendButton), isAway: true);
        try
        {
            foreach (var vehicle in Get<TransportPlacement>().GetTransports().Take(MostWaves))
                Player.Tap(vehicle.View, "a friend's vehicle", () => Visits.ClickTransport.IsClicked(host.IntoPlayerID(), vehicle.TransportData.ID));
        }
        catch (InterruptedException)
        {
            // The way home must be taken all the same.
        }

        Player.ReturnToCity();
        Travel(Game.View<GuestBottomPanelView>().HomeButton, isAway: false);
        return Player.Did("visit");
    }

    void Travel(View button, bool isAway)
    {
        Player.Press(button, () => IsTravelling);
        Game.WaitForJourney();
        if (Visits.IsVisiting != isAway) throw Player.Stuck("The journey has ended where it began");
    }
}
