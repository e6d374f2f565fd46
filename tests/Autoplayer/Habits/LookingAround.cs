/*
 * Opens one window per call that the player has not seen yet, and returns false once none is left
 * or can be reached now. The steps are tried in a fixed order, and the first that opens something
 * ends the call. The record of seen windows is kept by the player and goes by window type, so this
 * class holds no progress of its own. A step whose condition does not hold yet is passed over and
 * tried again on a later call.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Opens the windows to which no work leads, each once in a run.</summary>
public sealed class LookingAround(Player player) : Habit(player)
{
    /// <summary>The player has enough to wonder at before this level.</summary>
    const int FirstLevel = 8;

    MenuWidgetView Menu => Player.Hud.MenuWidget;
    bool HasReserve => Get<ITransportReserveSystem>().IsReserveHangarBuild(TransportType.Aircraft);

    /// <summary>
    /// The reserve hangar is looked up only after HasReserve, because First throws when nothing
    /// carries the tag.
    /// </summary>
    public override bool TryAct() => Level >= FirstLevel && (
        See<SettingsWindow>(() => Menu.ButtonSettings)
        || See<RatingsWindow>(() => Menu.RatingButton)
        || See<LoyaltyWindow>(() => Player.Open<FriendsWindow>(Menu.ButtonFriends).LoyaltyBlock.InfoButton)
        || See<ChestInfoWindow>(() => Player.Open<ChestPreviewBigWindow>(FindChestCard()).Info)
        || See<ItemHintPopup>(() => FindFigure(figures => figures[0]))
        || See<PossibleRewardsView>(() => FindFigure(figures => figures[^1]))
        || (Get<IBuffSystem>().BuffsCount() > 0 && See<BuffsWindow>(() => Player.Hud.BuffsWidget.BuffsButton))
        || See<BattlePassAdWindow>(() => FindPremiumButton(Player.Hud.MasteringWidget))
        || See<BattlePassAdTripleWindow>(() => FindPremiumButton(Player.Hud.MasteringCargoWidget))
        || See<ItemInfoWindow>(FindMissingSouvenir)
        || SeeAt<OilRefineryWindow>(Map.FindByTag(OIL_REFINERY_TAG_ID).First())
        || (HasReserve && SeeAt<ReserveWindow>(Map.FindByTag(RESERVE_HANGAR_TAG_ID).First()))
        || SeeAt<PossibleRewardsWindowView>(Get<IIdleTruckSystem>().Trucks.FirstOrDefault(truck => truck.State is IdleTruckState.Unloading)?.KeyObject));

    /// <summary>
    /// The button comes as a function because finding it may open other windows on the way; that
    /// must not happen for a window already seen.
    /// </summary>
    bool See<T>(Func<View> findButton) where T : WindowView
    {
        if (Player.HasSeen<T>()) return false;
        Player.Open<T>(findButton());
        return Player.Did("look around");
    }

    /// <summary>
    /// A null thing, such as when no truck is unloading, or a building that is still a site only
    /// postpones the window.
    /// </summary>
    bool SeeAt<T>(KeyObject? thing) where T : WindowView
    {
        if (thing is null || Player.HasSeen<T>() || Components.IsSite(thing)) return false;
        Player.Open<T>(thing);
        return Player.Did("look around");
    }

    /// <summary>Finds a figure among the rewards of the first flight.</summary>
    View FindFigure(Func<List<TicketFigureView>, View> choose)
    {
        // Takes the last row of figures on the first card and keeps those that are on. At least
        // one must remain, since the callers pick the first or the last by index.
        var window = Player.Open<SelectFlightWindow2>(Map.FindByTag(TERMINAL_TAG_ID).First());
        var rewards = All<TicketFigureView>(All<TicketFigureRow>(window.Cards.Cards[0])[^1]).FindAll(figure => figure.IsOn);
        return Player.ScrollTo(window.FlightCardsScroll.Scroll, () => choose(rewards));
    }

    View FindChestCard()
    {
        var window = Player.Open<ChestHudWindow>(Menu.ChestHudButton);

        // The row glides to its first card, and others leave the screen.
        Game.Wait(1);
        return All<ChestSlotView>(window).First(Game.Hands.CanTap);
    }

    View FindPremiumButton(MasteringWidgetView widget) => Player.Open<BattlePassWindow>(widget.Button).LeftPanel.BuyPremiumButton;

    View FindMissingSouvenir()
    {
        var window = Player.Open<CollectionsWindow>(Player.Hud.OrdersWidget.OrdersButton);
        // Takes the first item within reach of a tap, so no scrolling is needed; First throws if
        // there is none.
        return All<CollectionItemView>(window).First(Game.Hands.CanTap);
    }
}
