/*
 * Shows what the player can win, lacks or may look up: reward windows, hints, lists of possible
 * drops, counters and flying items. Prize and TrunkContents supply the goods for most samples, and
 * two fixed squares stand in for the element a hint points at. Counters differs from the rest, as
 * it builds its views by hand and binds them to models without a window message.
 */
namespace Ostrevia.Gallery;

static class RewardSamples
{
    const int IdleTruckTag = 6501;

    static readonly Rect LowerLeft = new(new(0, 0), new(80));
    /// <summary>
    /// The square is 80 wide and high, so it ends at 1840 + 80 = 1920 and 1000 + 80 = 1080, flush
    /// with the corner of a 1920 x 1080 screen.
    /// </summary>
    static readonly Rect UpperRight = new(new(1840, 1000), new(80));

    [Sample<ItemShortageWindow>]
    static void Shortage(PlayedGame game) => game.Send(new ItemShortageMessage(
        [new InventoryItem(game.Entity("bricks"), 12), new InventoryItem(game.Entity(GameConst.PASSENGERS_ID), 40)]));

    [Sample<ItemInfoWindow>]
    static void Item(PlayedGame game) => game.Send(new ItemInfoRequest(new(game.Entity("bricks")), RequiredAmount: 3));

    /// <summary>
    /// Prize runs once and its list is repeated, which gives nine entries made of three shared
    /// DropItem objects.
    /// </summary>
    [Sample<AnimatedRewardWindow>(Seconds = 16)]
    static void Many(PlayedGame game) => game.Send(new RewardMessage([.. Enumerable.Repeat(Prize(game), 3).SelectMany(prize => prize)]));

    [Sample]
    static void Counters(PlayedGame game)
    {
        game.Get<IInventoryService>().TryTakeItem(game.Entity(GameConst.AIRCRAFT_OIL_ID), 30, new CheatContext());
        var panels = game.Get<CurrencyPanels>();
        var strip = new CounterStrip();
        var frame = Frames.FullScreen("", null, strip);
        game.Get<IOverlayController>().WindowsParent.Add(frame);
        strip.BinderOf(panels.Electricity(), panels.Population(), panels.Kerosene(), panels.Passengers(), panels.Hard(), panels.Soft()).Bind();
        frame.Body.Add(new CounterStrip(isOverCity: true))
            .BinderOf(panels.Passengers(hasPlus: true, hasBar: true), panels.Kerosene(isAnimated: true), new BlankProgressPanelModel())
            .Bind();

        // One collection feeds both rows below, so a change to a model concerns the two of them.
        var rewards = new ObservableCollection<RewardElementModel>();
        foreach (var item in Prize(game))
            rewards.Add(new RewardElementModel().Setup(item.GameItem, item.Count, game.Get<ILocalizationService>(), game.Get<IMessageService>()));
        // Marks the last reward, the chest, which is why the order in Prize matters here.
        rewards.CollectionElements[^1].InfoButtonVisibility.Value = true;
        frame.Body.Add(new RewardRow()).BinderOf(rewards).Bind();
        frame.Body.Add(new RewardRow(40, isLine: true)).BinderOf(rewards).Bind();
    }

    [Sample<AnimatedRewardWindow>(Seconds = 8)]
    static void Granted(PlayedGame game) => game.Send(new RewardMessage(Prize(game)));

    [Sample<AnimatedLevelWindow>(Seconds = 8)]
    static void LevelUp(PlayedGame game) => game.Get<IMessageService>().SendMessage(new LevelUpWindowMessage(12, Prize(game)));

    [Sample<AnimatedLevelWindow>(Seconds = 8)]
    static void Rank(PlayedGame game) => game.Send(new RankRewardWindowMessage(Prize(game)));

    [Sample<ItemHintPopup>]
    static void HintAbove(PlayedGame game) => game.Send(new ItemHintPopupMessage(game.Entity("bricks"), LowerLeft));

    [Sample<ItemHintPopup>]
    static void HintBelow(PlayedGame game) => game.Send(new ItemHintPopupMessage(game.Entity("bricks"), UpperRight));

    [Sample<PossibleRewardsView>]
    static void PossibleAbove(PlayedGame game) => game.Send(new PossibleRewardsMessage(TrunkContents(game), LowerLeft));

    [Sample<PossibleRewardsView>]
    static void PossibleBelow(PlayedGame game) => game.Send(new PossibleRewardsMessage(TrunkContents(game), UpperRight));

    [Sample<PossibleRewardsWindowView>]
    static void IdleTruck(PlayedGame game)
    {
        var coins = new DropItem { GameItem = game.Entity(GameConst.SOFT_ID), Count = 120, Chance = 1 };
        var experience = new DropItem { GameItem = game.Entity(GameConst.EXPERIENCE_ID), Count = 4, Chance = 1 };
        // Takes the first entity with the tag and fails if there is none.
        var truck = new KeyObject(1, 0, game.Get<IDb>().GetEntitiesByTagId(IdleTruckTag)[0], null);
        // The two certain drops, with a chance of 1, go ahead of the trunk's contents.
        game.Send(new IdleTruckPossibleRewardWindowMessage([coins, experience, .. TrunkContents(game)], truck));
    }

    [Sample]
    static void Flying(PlayedGame game) =>
        game.Get<IDropViewService>().WorldDrop(
            new(-18, 4, 24), [new DropBlank(game.Entity(GameConst.SOFT_ID), 1234), new DropBlank(game.Entity("bricks"), 3)]);

    /// <summary>
    /// Builds new objects on each call, so samples don't share them.
    /// </summary>
    static List<DropItem> Prize(PlayedGame game) =>
    [
        new() { GameItem = game.Entity(GameConst.SOFT_ID), Count = 2400 },
        new() { GameItem = game.Entity("bricks"), Count = 6 },
        new() { GameItem = game.Entity("captains-chest"), Count = 1 },
    ];

    /// <summary>
    /// Asks the drop service for the preview, so the list follows the game data instead of being
    /// fixed here.
    /// </summary>
    static List<DropItem> TrunkContents(PlayedGame game) => game.Get<IDropProviderService>().GetPreviewDropItems(game.Entity("travel-trunk"));
}
