/*
 * Checks the repair of one aircraft with items, by waiting, and by paying to skip the wait. Each
 * test starts with a fresh game and a kingfisher, damages it through Repairs, and then uses the
 * repair window or lets time pass. Full health is 95, and a complete breakdown ends at 19, a fifth
 * of it.
 */
namespace Ostrevia.Game.Tests;

public sealed class RepairTests : IDisposable
{
    const int Coins = GameConst.SOFT_ID, Banknotes = GameConst.HARD_ID;

    readonly PlayedGame _game = PlayedGame.Start();
    readonly Transport _aircraft;

    public RepairTests() => _aircraft = _game.GiveVehicle("kingfisher");

    ITransportRepairAndDamageController Repairs => _game.Get<ITransportRepairAndDamageController>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OwnedItemsAreUsedOthersBoughtAndAWholeVehicleTakesNothing()
    {
        _game.Give("service-kit");
        _game.Hold(Coins, 1000);
        _game.Do(() => Repairs.TakeHealthPoints(_aircraft, 70));
        OpenWindow();

        PressFirstCard("service-kit");
        // The owned kit is used up and costs no coins. The toolbox that follows is not owned, so
        // it is bought for 350 and fills the aircraft to 95.
        Assert.Equal((85, 0, 1000), (_aircraft.Health, _game.Count("service-kit"), _game.Count(Coins)));

        PressFirstCard("toolbox");
        Assert.Equal((95, 0, 650), (_aircraft.Health, _game.Count("toolbox"), _game.Count(Coins)));

        PressFirstCard("toolbox");
        Assert.True(_game.Sees("text_vehicle_hp_full"));
        Assert.Equal(650, _game.Count(Coins));

        void PressFirstCard(Thing expected)
        {
            // The card is looked up at each press, because the first one changes from the kit to
            // the toolbox once the kit is gone.
            var card = ((TransportRepairWindow)_game.TopWindow!).Cards.Cards[0];
            Assert.Equal(expected.Id, card.Item!.Id);
            _game.Hands.Tap(card.Button);
            _game.Settle();
        }
    }

    [Fact]
    public void WhoUsesSeveralItemsInARowLosesNoClick()
    {
        _game.Give("service-kit", 3);
        _game.Do(() => Repairs.TakeHealthPoints(_aircraft, 90));
        OpenWindow();
        for (int click = 0; click < 2; click++)
        {
            _game.Hands.Tap(((TransportRepairWindow)_game.TopWindow!).Cards.Cards[0].Button);
            // The second tap follows after only 0.2 seconds and must still count: two of the three
            // kits are used.
            _game.Wait(0.2f);
        }

        Assert.Equal((95, 1), (_aircraft.Health, _game.Count("service-kit")));
    }

    [Fact]
    public void SkippingABreakdownCostsTheShareOfTheTimeThatIsLeft()
    {
        _game.Hold(Banknotes, 10);
        BreakDown();
        _game.Skip(_aircraft.RepairTimeForCompleteBreakdown / 2);
        OpenWindow();
        _game.Press("btn_skip");

        // With half the repair time left the skip costs 4 of the 10 banknotes.
        Assert.Equal(6, _game.Count(Banknotes));
        Assert.Equal(19, _aircraft.Health);
        Assert.False(Repairs.TryShowPopup(_aircraft));
    }

    [Fact]
    public void TheHangarShowsTheStrengthThatABreakdownEndsWith()
    {
        BreakDown();
        _game.Send(new OpenFlightWindowMessage());
        _game.Settle();
        Assert.True(_game.Hands.Sees("0/95"));

        // The window stays open from before, so it has to follow the repair by itself.
        _game.Skip(_aircraft.RepairTimeForCompleteBreakdown);
        Assert.True(_game.Hands.Sees("19/95"));
    }

    [Fact]
    public void ARepairThatHasEndedMeanwhileIsNotPaidFor()
    {
        var offers = _game.Hear<BuyAttentionPopupMessage>();
        _game.Hold(Banknotes, 10);
        BreakDown();
        OpenWindow();
        _game.Skip(_aircraft.RepairTimeForCompleteBreakdown);
        // The offer was made while the repair still ran. Accepting it after the end must take no
        // banknotes.
        _game.Do(offers.Single().OnBuyButtonClick!);

        Assert.Equal((19, 10), (_aircraft.Health, _game.Count(Banknotes)));
    }

    /// <summary>
    /// After 5 minutes the repair is still running and health is 0; after 30 it is over.
    /// </summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(30, 19)]
    public void TheRepairTimerRunsWhileTheGameIsClosed(int minutesAway, int health)
    {
        _game.WaitForAutosave();
        BreakDown();
        using var later = _game.RestartAfterCrash(TimeSpan.FromMinutes(minutesAway));
        Assert.Equal(health, later.Fleet.Single().Health);
    }

    /// <summary>
    /// Far more than the 95 points there are, so health ends at 0 and the breakdown begins.
    /// </summary>
    void BreakDown() => _game.Do(() => Repairs.TakeHealthPoints(_aircraft, 1000));

    void OpenWindow()
    {
        _game.Do(() => Repairs.TryShowWindow(_aircraft));
        _game.Settle();
    }
}
