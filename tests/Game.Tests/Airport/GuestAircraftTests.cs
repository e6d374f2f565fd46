/*
 * Follows guest aircraft from the offer at the radar over parking and payment to their departure,
 * and checks that rewards are paid once, also across a restart. The tests share the field _game,
 * which a restart replaces; Guests reads its service through that field and so follows to the new
 * game, and Dispose ends the current one. Serve, StandOf and Cards reach a guest through the
 * service, its stand and its card.
 */
using System.Numerics;
using static Ostrevia.Game.GuestAircraftState;

namespace Ostrevia.Game.Tests;

public sealed class GuestAircraftTests : IDisposable
{
    PlayedGame _game = PlayedGame.Start();

    IGuestAircraftService Guests => _game.Get<IGuestAircraftService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AGuestIsAcceptedAtTheRadarPaysOnceAndMakesRoomForAnother()
    {
        _game.Tap("radar");
        var guest = _game.Guest(0);
        _game.Hands.Tap(Cards()[0].AcceptButton);
        _game.WaitUntil(() => guest.State.Value is Parked, atMostSeconds: 60);
        _game.Settle();
        Assert.Null(_game.TopWindow);
        // The camera must have moved to the parked guest, to within 3 units.
        Assert.InRange(Vector3.Distance(_game.Get<World>().Camera.Pivot, guest.KeyObject!.MapObject!.Transform.Position), 0, 3);

        int coins = _game.Count("coins");
        var stand = StandOf(guest);
        // A tap on the aircraft itself pays nothing; the plate at its stand does.
        _game.Tap(guest.KeyObject!);
        Assert.Equal(coins, _game.Count("coins"));
        _game.Hands.Tap(_game.Plates(stand).Single());
        _game.Settle();
        int paid = _game.Count("coins");
        Assert.True(paid > coins);

        // The reward is already taken, so a second click on the stand only brings a message.
        _game.Do(() => _game.Get<IClickInstructionSystem>().ClickByMapObject(stand));
        _game.Settle();
        Assert.Equal(paid, _game.Count("coins"));
        Assert.True(_game.Sees("text_departured"));

        _game.WaitUntil(() => _game.Guest(0) != guest, atMostSeconds: 120);
        _game.Settle();
        Assert.Null(guest.KeyObject!.MapObject);
        Assert.All(Cards(), card => Assert.True(card.IsOnOffer));

        _game = _game.RestartAfterCrash();
        Assert.False(Guests.IsFirstGuestAircraft);
    }

    [Fact]
    public void AGuestBringsMoreAtALaterLevelAndItsCardPromisesTheWholeSum()
    {
        int paid = 0;
        // Counts coins from guest flights alone, so that coins from other sources, such as new
        // levels, can't blur the comparison with the card.
        _game.Get<IInventoryEventsDispatcher>().OnItemChanged += (item, count, reason) =>
            paid += reason is ClaimDropGuestFlights && item == _game.Entity("coins") ? count : 0;
        int atFirst = Serve();
        _game.AtLevel(20);
        Assert.True(Serve() > 5 * atFirst);

        int Serve()
        {
            _game.Tap("radar");
            _game.Settle();
            List<RewardElementView> rewards = [];
            Cards()[0].Rewards.RewardItems.FindAll(rewards);
            string promised = Assert.Single(rewards, reward => reward.IsOn && reward.Icon.Picture == _game.Entity("coins").GetPicture()).Count.PlainText;
            _game.CloseWindows();

            // Reset after the card was read and before the guest is accepted, so the sum covers
            // this one visit.
            paid = 0;
            var guest = _game.AcceptGuest(0);
            _game.Do(() => _game.Get<IClickInstructionSystem>().ClickByMapObject(StandOf(guest)));
            Assert.Equal(paid.Grouped(), promised);
            // The next call uses slot 0 again and needs a new guest there.
            _game.WaitUntil(() => _game.Guest(0) != guest, atMostSeconds: 120);
            return paid;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGuestWhoWaitsForATapPaysWhenTheGameEnds(bool isCrash)
    {
        _game.AcceptGuest(0);
        int coins = _game.Count("coins");
        _game = isCrash ? _game.RestartAfterCrash() : _game.Restart();
        Assert.True(_game.Count("coins") > coins);
    }

    [Fact]
    public void ASecondAcceptIsIgnoredAndADeclinedGuestIsReplaced()
    {
        _game.Settle();
        var declined = _game.Guest(1);

        _game.Do(() => Guests.Accept(_game.Guest(0), null));
        // The callback fails the test if the second acceptance goes through.
        _game.Do(() => Guests.Accept(_game.Guest(0), _ => Assert.Fail("Accepted twice.")));
        _game.Do(() => Guests.Decline(declined));
        _game.Wait(62);

        Assert.Single(Guests.AcceptedAircrafts);
        Assert.NotSame(declined, _game.Guest(1));
        Assert.Null(declined.KeyObject);
    }

    /// <summary>Each day ends at another moment of the guests' visits, so that the night cuts every step of them short.</summary>
    [Fact]
    public void GuestsComeAreServedAndLeaveForAMonth()
    {
        int served = 0;
        Guests.OnAircraftDropCollected += _ => served++;
        for (int day = 0; day < 30; day++)
        {
            // The day grows from 20 rounds at first to 20 + 3 * 29 = 107 on the last, which moves
            // the point where the night falls.
            for (int second = 0; second < 20 + 3 * day; second++)
            {
                _game.Settle();
                for (int slot = 0; slot < Guests.GuestAircrafts.Count; slot++) Serve(_game.Guest(slot));
            }

            _game.Leave(TimeSpan.FromDays(1));
            _game.Settle();
            _game.CloseWindows();
        }

        Assert.InRange(served, 40, 200);
        // A copy, because the service's own list shrinks while the guests leave.
        var last = Guests.AcceptedAircrafts.ToList();
        _game.WaitUntil(() =>
        {
            last.ForEach(guest => guest.DropReceived = true);
            return Guests.AcceptedAircrafts.Count == 0;
        });
    }

    /// <summary>
    /// Guests that can neither be accepted nor pay yet, such as those still on their way, are left
    /// alone until a later round.
    /// </summary>
    void Serve(GuestAircraft guest) => _game.Do(() =>
    {
        if (Guests.CanAccept(guest)) Guests.Accept(guest, null);
        else if (guest.HasDrop) _game.Get<IClickInstructionSystem>().ClickByMapObject(StandOf(guest));
    });

    /// <summary>
    /// Works only while the guest is parked, since otherwise no stand is found.
    /// </summary>
    KeyObject StandOf(GuestAircraft guest) => _game.Get<IParkingSystem>().FindParkingWithTransport(guest.KeyObject!)!.KeyObject;

    List<GuestCardView> Cards()
    {
        List<GuestCardView> cards = [];
        _game.View<GuestPlanesWindow>().FindAll(cards);
        return cards;
    }
}
