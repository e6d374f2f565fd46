/*
 * Checks that taps left by guests on the player's vehicles and stands are paid once and survive
 * restarts and visits. Taps are put into the stored GuestClicks or come in by themselves after a
 * skip of hours; a wait of 21 seconds covers a poll, after which IGuestClicksSystem offers them as
 * active clicks with plates on the map.
 */
namespace Ostrevia.Game.Tests;

public sealed class GuestClickTests
{
    const int FirstAircraftStand = 46, FirstTruckStand = 29;

    [Theory]
    [InlineData(ClickType.Parking, FirstAircraftStand)]
    [InlineData(ClickType.Parking, FirstTruckStand)]
    [InlineData(ClickType.Car, 49)]
    [InlineData(ClickType.Train, 0)]
    public void ThePortraitOnAThingPaysOnceForEachFriendWhoTappedIt(ClickType type, int id)
    {
        using var game = PlayedGame.Start().WithFriends();
        game.Do(() => game.Get<ICityTrafficSystem>().Load());
        var clicks = game.Get<IGuestClicksSystem>();
        var stored = game.Storage<VisitStorageV1>().GuestClicks;
        // Guest 2001 also tapped a car 999, and guest 77 tapped the same thing twice. The reward
        // is still two waves, one for each guest, the second Click adds nothing, and no entry
        // stays behind.
        stored["2001"] = new() { Clicks = [GuestDataPacker.Pack(type, id), GuestDataPacker.Pack(ClickType.Car, 999)] };
        stored["77"] = new() { Clicks = [GuestDataPacker.Pack(type, id), GuestDataPacker.Pack(type, id)] };
        game.Wait(21);

        var plate = game.Get<IShieldManager>().GetModel(clicks.GetKeyObject(type, id)!)!.Descriptions[0];
        game.LookAt(clicks.GetKeyObject(type, id)!.MapObject!.GetShieldPosition());
        game.Settle();
        Assert.True(plate.Active);
        Assert.Equal(EntityExtension.GetSpriteResourceNameById(game.Entity("neighbour-woman-1").Id), plate.Data.Icon);
        int coins = game.Count("coins");
        game.Do(plate.Data.Handler);
        game.Do(() => clicks.Click(type, id));
        Assert.Equal(coins + 2 * game.CoinsFrom("friendly-wave"), game.Count("coins"));
        Assert.Empty(stored);
    }

    [Fact]
    public void APowerCutRightAfterTheServerHasForgottenClicksCostsNone()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.Skip(hours: 8);
        game.WaitUntil(() => game.Get<IGuestClicksSystem>().GetActiveClicks().Any(), atMostSeconds: 30);
        game.Wait(0.2f);
        var left = game.Get<IGuestClicksSystem>().GetActiveClicks().ToList();

        using var later = game.RestartAfterPowerCut();
        // Compared without waiting for a poll, so the clicks have to come from what was saved
        // before the power went.
        Assert.Equal(left, later.Get<IGuestClicksSystem>().GetActiveClicks());
    }

    [Fact]
    public void ClicksOutlastAVisitAndACrashAndTheirPlatesComeBack()
    {
        using var game = PlayedGame.Start(new() { Scenery = true }).WithFriends();
        var clicks = game.Get<IGuestClicksSystem>();
        game.Skip(hours: 8);
        game.WaitUntil(() => clicks.GetActiveClicks().Any(), atMostSeconds: 30);
        var left = clicks.GetActiveClicks().ToList();

        game.Visit(2001);
        // Long enough for a poll to fall into the visit, when the player's own objects are hidden.
        game.Wait(21);
        game.GoHome();
        game.Settle();
        Assert.Equal(left, clicks.GetActiveClicks());
        Assert.All(left, click => Assert.NotNull(game.Get<IShieldManager>().GetModel(clicks.GetKeyObject(click.Type, click.Id)!)));

        using var later = game.RestartAfterCrash();
        later.Wait(21);
        Assert.Equal(left, later.Get<IGuestClicksSystem>().GetActiveClicks());
    }
}
