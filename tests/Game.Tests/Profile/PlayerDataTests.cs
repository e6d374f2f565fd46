/*
 * Tests how PlayerData names a nameless player and reports changes, using a settings store from a
 * temporary SavedGame that is disposed after each case.
 */
namespace Ostrevia.Game.Tests;

public sealed class PlayerDataTests : IDisposable
{
    readonly SavedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Without a name, "Mayor" is joined by four characters of the id: "3f2a9" gives "Mayor 3f2a".
    /// A name that is just "Mayor" gives way to the id, and 17 characters are cut to 14 plus "..",
    /// 16 in all.
    /// </summary>
    [Theory]
    [InlineData(null, "", "Mayor")]
    [InlineData("", "3f2a9", "Mayor 3f2a")]
    [InlineData("Mayor", "12345678", "12345678")]
    [InlineData("Mayor", "12345678901234567", "12345678901234..")]
    [InlineData("Zoë", "3f2a9", "Zoë")]
    public void APlayerWithoutANameGetsOne(string? name, string id, string expected) =>
        Assert.Equal(expected, Create(new() { UserName = name, ExtID = id, GUID = "3f2a9" }).UserName);

    [Fact]
    public void ChangesAreAnnouncedAndSaved()
    {
        var storage = new ProfileIdV1 { UserName = "Zoë", UserIcon = 1 };
        var player = Create(storage);
        int changes = 0;
        player.OnChange += () => changes++;
        // The population is already 0, so this must neither announce a change nor mark the storage
        // dirty.
        player.SetPopulation(0);
        Assert.Equal((0, false, GameConst.AVATAR_FEMALE), (changes, storage.IsDirty(), player.UserIconId));

        player.SetPopulation(5);
        player.SetUserId("77");
        Assert.Equal((2, true, "77"), (changes, storage.IsDirty(), _game.Services.Get<SettingsStore>().GetText("user_id")));
    }

    PlayerData Create(ProfileIdV1 storage) => new(storage, _game.Services.Get<SettingsStore>(), new PlayerLevelDispatcher());
}
