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
        var stored = game.Get<IProfileService>().GetProfile().GetContainer<VisitStorageV1>().GuestClicks;
        stored["2001"] = new() { Clicks = [GuestDataPacker.Pack(type, id), GuestDataPacker.Pack(ClickType.Car, 999)] };
        stored["77"] = new() { Clicks = [GuestDataPacker.Pack(type, id), GuestDataPacker.Pack(type, id)] };
        game.Wait(21);

        var plate = game.Get<IShieldManager>().GetModel(clicks.GetKeyObject(type, id)!)!.Descriptions[0];
        game.LookAt(clicks.GetKeyObject(type, id)!.MapObject!.GetShieldPosition());
        game.Wait(1);
        Assert.True(plate.Active);
        Assert.Equal(EntityExtension.GetSpriteResourceNameById(GameConst.AVATAR_FEMALE), plate.Data.Icon);
        int coins = game.Count("coins");
        game.Do(plate.Data.Handler);
        game.Do(() => clicks.Click(type, id));
        Assert.Equal(coins + 2 * 50, game.Count("coins"));
        Assert.Empty(stored);
    }
}
