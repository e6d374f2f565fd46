/*
 * Works through the active events and does the first thing that one of them allows: claiming a
 * quest, a collection or a level, handing in finds, or buying the premium track. Each method first
 * decides from the game's data whether there is anything to do, and only then calls Open, which
 * turns the carousel and selects the tab. PassOf supplies the event's battle pass to the steps
 * that deal with tokens or levels. The methods return true after a deed, which ends the search.
 */
using System.Numerics;

namespace Ostrevia.Autoplayer;

/// <summary>Goes to the window of each event that has something to claim or to hand in. A rich player buys its premium track.</summary>
public sealed class TakingPart(Player player) : Habit(player)
{
    /// <summary>The banknotes that a premium track must leave.</summary>
    const int Savings = 60;

    /// <summary>How long finds are gathered before they are handed in, in seconds.</summary>
    const float BetweenFairs = 240;

    const int MostSwipes = 8;

    /// <summary>
    /// The drag goes to the left, twice the length that the carousel counts as a swipe.
    /// </summary>
    static readonly Vector2 Swipe = new(-2 * OfferSlideAnimation.SwipeLength, 0);

    /// <summary>
    /// Stage time from which finds may be handed in again. It is shared by the events, so a fair in
    /// one also delays the others.
    /// </summary>
    double _nextFair;

    public override bool TryAct() => Get<IEventsService>().ActiveEvents.Exists(running =>
        ClaimQuest(running) || ClaimCollection(running) || HandInFinds(running) || ClaimLevel(running) || BuyPremium(running));

    bool ClaimQuest(IGameEvent running)
    {
        if (!QuestsOf(running).Any(quest => quest.IsCompleted())) return false;

        var window = Open(running, EventWindowTab.Quests);
        // The quests are read again, because opening the window takes game time in which more may
        // have been completed.
        var completed = QuestsOf(running).Where(quest => quest.IsCompleted()).ToList();
        var (claimed, button) = window is NewbieEventWindow school ? FindRow(school.ChallengesTab, completed[0]) : FindCard(window, completed);
        Player.PressAndConfirm(button, "btn_collect", () => !QuestsOf(running).Contains(claimed));
        return Player.Did("event quest", claimed.Entity);
    }

    (IGameQuest, View) FindRow(NewbieEventChallengesTabView day, IGameQuest quest) =>
        (quest, Player.ScrollTo(day.QuestList.Scroll, () => day.Quests.Cards.FirstOrDefault(row => row.Quest == quest.Entity)?.MainButton));

    (IGameQuest, View) FindCard(TabbedEventWindow window, List<IGameQuest> completed) =>
        window.Find<EventQuestsView>()!.Cards.FirstOrDefault(card => completed.Contains(card.Quest!)) is { Quest: { } quest } card
            ? (quest, card.MainButton)
            : throw Player.Stuck($"No card shows {completed[0].Entity.Name}");

    bool ClaimCollection(IGameEvent running)
    {
        if (Get<ICollectionsService>().GetEventCollection(running.EventEntity)?.ActiveCollection is not { Completed: true } complete) return false;

        // The cast holds only for events whose quests are shown in this kind of window; another
        // kind would throw here.
        var window = (EventWindow2)Open(running, EventWindowTab.Quests);
        Player.PressAndConfirm(window.Collection.Cards[0].MainButton, "btn_collect", Changes(PassOf(running)!.TokenEntity));
        return Player.Did("event collection", complete.Entity);
    }

    bool HandInFinds(IGameEvent running)
    {
        // An event without a currency exchange gives an empty list, so the check below turns it
        // away.
        var finds = running.EventEntity.Get<CurrencyExchangeMetaBeh>()?.Items ?? [];
        if (Game.Stage.Now < _nextFair || !finds.Exists(find => Game.Count(find.CurrencyEntity) > 0)) return false;

        var fair = ((LabEventWindow)Open(running, EventWindowTab.Fair)).FairTab;
        // Each press must change the pass's tokens before the next one, and a slot is pressed
        // until none of its goods are left.
        foreach (var slot in fair.Slots.Cards)
            while (Game.Count(slot.Goods!) > 0) Player.Press(slot.UseButton, Changes(PassOf(running)!.TokenEntity));
        _nextFair = Game.Stage.Now + BetweenFairs;
        return Player.Did("finds handed in");
    }

    bool ClaimLevel(IGameEvent running)
    {
        if (PassOf(running) is not { HaveNewRewards.Value: true }) return false;

        var tab = Open(running, EventWindowTab.BattlePass).BattlePassTab;
        // Rows of the track come first, then the final reward, and the endless reward is what
        // remains. Only a row has to be scrolled to.
        var claim = tab.Rows.Cards.FirstOrDefault(row => row.GetButton.Active) is { } waiting
            ? Player.ScrollTo(tab.Levels.Scroll, () => waiting.GetButton)
            : tab.FinalReward.Active ? tab.FinalReward.GetButton : tab.EndlessReward.ClaimButton;
        Player.Open<BattlePassRewardWindow>(claim);
        return Player.Did(claim == tab.EndlessReward.ClaimButton ? "endless reward" : "event level", running.EventEntity);
    }

    /// <summary>Buys the premium track, but only when half of the pass is climbed, because then the player knows that it pays.</summary>
    bool BuyPremium(IGameEvent running)
    {
        if (PassOf(running) is not { HavePremium.Value: false, BattlePassPrice.Price: var price } pass) return false;
        // For a price of 200 the player needs 260 banknotes. If the last reward group stands at
        // 1000 tokens, 500 must have been earned.
        if (Banknotes < price + Savings || pass.TokenCount.Value < pass.RewardGroups[^1].Price / 2) return false;

        var buy = Open(running, EventWindowTab.BattlePass).BattlePassTab.LeftPanel.BuyPremiumButton;
        // For this type the first button only leads to a window of its own, whose button makes the
        // purchase.
        if (pass.AdType is BattlePassAdType.BattlePassAd) buy = Player.Open<BattlePassAdWindow>(buy).Button;
        Player.Press(buy, () => pass.HavePremium.Value);
        return Player.Did("premium", running.EventEntity);
    }

    /// <summary>
    /// The result is null for an event without a pass, and then the patterns in ClaimLevel and
    /// BuyPremium do not match.
    /// </summary>
    IBattlePass? PassOf(IGameEvent running) => Get<IBattlePassService>().GetBattlePass(running.EventEntity.Id);

    /// <summary>Swipes the carousel to the event's card, taps that, and selects the tab.</summary>
    TabbedEventWindow Open(IGameEvent running, EventWindowTab tab)
    {
        var carousel = Player.Hud.EventWidget.OfferSlideAnimation;
        for (int swipes = 0; carousel.Front.Widget?.Name != running.EventEntity.NameKey(); swipes++)
        {
            // The count is checked before the drag, so swipes 0 to 8 are made and a count of 9
            // gives up.
            if (swipes > MostSwipes) throw Player.Stuck($"The carousel never shows {running.EventEntity.Name}");
            Player.Expect(() => Game.Hands.CanTap(carousel.Front.Button), "the carousel to be free");
            Game.Hands.Drag(carousel.Front.Button, Swipe);
            // The cards need time to slide before the front one is read again.
            Game.Wait(0.4f);
        }

        var window = Player.Open<TabbedEventWindow>(carousel);
        var shown = Player.Model<TabbedEventWindowModel>();

        // The carousel has turned just before the pointer came.
        if (shown.GameEvent != running) throw new InterruptedException();

        // The tab is found by its picture, not its number: BattlePass becomes
        // "event_tab_battlepass". A new tab therefore needs a picture named in this way.
        var icon = Assets.Picture($"event_tab_{tab}".ToLowerInvariant());
        int place = shown.TabButtons.CollectionElements.Index().First(button => button.Item.Icon.Value == icon).Index;
        if (shown.SelectedTab.Value != tab) Player.Press(window.TabButtons.Cards[place], () => shown.SelectedTab.Value == tab);
        return window;
    }
}
