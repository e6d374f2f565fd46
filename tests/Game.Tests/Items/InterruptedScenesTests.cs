/*
 * Compares what a player owns before a reward scene, during it and after the game has been started
 * again, either normally or after a crash. Scenes maps a name to the action that starts the scene,
 * and the test prepares beforehand whatever those actions need, such as letters, a trunk and a
 * boost. Owned turns the possessions into one sorted string, so that two games can be compared.
 */
namespace Ostrevia.Game.Tests;

/// <summary>The game ends while something is celebrated: the player has it already.</summary>
public sealed class InterruptedScenesTests
{
    static readonly Dictionary<string, Action<PlayedGame>> Scenes = new()
    {
        ["chest"] = game => game.Send(new ChestOpenWindow(game.Entity("travel-trunk"), 1)),
        ["level"] = game => game.Give("experience", game.Get<IPlayerLevelController>().CurrentLevelTargetExperience),
        ["letter"] = game => game.Do(() => game.Get<MailClaims>().Claim(game.Get<ITechnicalMessagesController>().GetFilteredMessages()[0], new())),
        ["warehouse"] = game =>
        {
            game.Send(new OpenWarehouseWindowByEntityMessage(game.Entity("city-boost")));
            game.Settle();
            game.Press("btn_use");
        },
    };

    [Theory]
    [InlineData("chest", false)]
    [InlineData("chest", true)]
    [InlineData("level", false)]
    [InlineData("level", true)]
    [InlineData("letter", false)]
    [InlineData("letter", true)]
    [InlineData("warehouse", false)]
    [InlineData("warehouse", true)]
    public void WhatIsShownIsNotLost(string scene, bool isCrash)
    {
        using var game = PlayedGame.Start().WithFriends(level: 8);
        foreach (var shop in game.Buildings("diner")) game.Store(shop);
        game.FetchLetters();
        game.Give("travel-trunk");
        game.Give("city-boost");
        // The preparations must be saved before the scene starts, so that a difference after a
        // crash can come just from the scene itself.
        game.WaitForAutosave();
        game.CloseWindows();
        var before = Owned(game);
        Scenes[scene](game);
        // Saving is finished before the scene plays on. A reward granted as late as Settle would
        // be in "after" but could be missing once the game restarts from a crash.
        game.FinishSaving();
        game.Settle();
        var after = Owned(game);
        // Guards against a scene that gave nothing, for which the comparison below would hold
        // trivially.
        Assert.NotEqual(before, after);

        using var later = isCrash ? game.RestartAfterCrash() : game.Restart();
        Assert.Equal(after, Owned(later));
    }

    /// <summary>Without the citizens, who come and go.</summary>
    static string Owned(PlayedGame game)
    {
        var items = game.Get<IInventoryService>().Items.Values
            .Where(line => line.Count > 0 && !line.Entity.HasTag(GameConst.PASSENGERS_TAG_ID))
            .OrderBy(line => line.Entity.Id)
            .Select(line => $"{line.Count} {line.Entity.Name}");
        // A used boost leaves the inventory and lives on in the buff system, so its count belongs
        // to the possessions too.
        return string.Join(", ", [.. items, $"{game.Get<IBuffSystem>().GetBuffs().Count()} boosts"]);
    }
}
