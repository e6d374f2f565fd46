/*
 * Looks for a waiting reward in a fixed order and ends the turn at the first source that reports
 * success, so the others wait for a later turn. Each method checks the game's state before it
 * opens a window, and returns false if there is nothing to take. Otherwise it finds the button,
 * presses it until the state shows the effect, and notes the deed.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Takes the rewards that wait: of quests, collections, ranks, mastery passes and chests.</summary>
public sealed class Claiming(Player player) : Habit(player)
{
    public override bool TryAct() => ClaimQuest() || ClaimCollection() || ClaimRank() || ClaimMastery() || OpenChest();

    bool ClaimQuest()
    {
        var quests = Get<IQuestSystem>();
        if (!quests.GetPlayerActiveQuests().Any(quest => quest.IsCompleted())) return false;

        // Completed quests come first. Another quest may become the first before the player presses.
        var card = Player.Open<QuestsWindow>(Player.Hud.QuestsWidget.OpenQuestBook).Quests.Cards[0];
        // A copy from before the press, which FindClaimed compares with the quests that are active
        // afterwards.
        var active = quests.GetPlayerActiveQuests().ToList();
        int completed = CountCompleted();
        // Ends when a quest has left the list or when one more is completed. If the count goes
        // from 1 to 2 with nothing claimed, the method still returns true, but notes no deed.
        Player.PressAndConfirm(card.MainButton, "btn_collect", () => FindClaimed() is not null || CountCompleted() > completed);

        // If another quest is completed during the press, the cards change their places, and the game ignores the press. So he presses again later.
        return FindClaimed() is not { } claimed || Player.Did("quest", claimed.Entity);

        int CountCompleted() => quests.GetPlayerActiveQuests().Count(quest => quest.IsCompleted());

        IGameQuest? FindClaimed() => active.Find(quest => !quests.GetPlayerActiveQuests().Contains(quest));
    }

    bool ClaimCollection()
    {
        if (Get<ICollectionsService>().Collections.FirstOrDefault(collection => collection.Completed) is not { } complete) return false;
        var button = Player.Hud.OrdersWidget.OrdersButton;
        // Without a visible button the collection stays unclaimed, and the turn passes to the next
        // source.
        if (!Game.Hands.Sees(button)) return false;

        var window = Player.Open<CollectionsWindow>(button);
        // The number of cards before the wanted one is its index: two cards before it give 2. The
        // pool below must have the same order as the model.
        int place = Player.Model<CollectionsWindowModel>().Cards.CollectionElements.TakeWhile(card => card.Collection != complete).Count();
        var claim = Player.ScrollTo(window.Cards.Scroll, () => window.CollectionCardPool.Cards[place].MainButton);
        Player.PressAndConfirm(claim, "btn_collect", Changes(complete.Entity));
        return Player.Did("collection", complete.Entity);
    }

    bool ClaimRank()
    {
        var roadmap = Get<IRoadmapService>();
        // Only the current target can be claimed. The press below is done when the target is no
        // longer this rank.
        if (roadmap.TargetAchievement is not { IsCompleted: true } rank) return false;

        var track = Player.Open<ProfileWindow>(Player.Hud.PlayerLevelWidget.PlayerLevelWidgetButton).Track;
        // Null until a card with a lit claim button is found.
        var claim = Player.ScrollTo(track.Find<ScrollView>()!, () => All<RoadmapAchievementCardView>(track).Find(card => card.ClaimButton.IsOn)?.ClaimButton);
        Player.PressAndConfirm(claim, "btn_collect", () => roadmap.TargetAchievement != rank);
        return Player.Did("rank", rank.Entity);
    }

    /// <summary>
    /// Cargo gets its turn only when the flights pass yields nothing.
    /// </summary>
    bool ClaimMastery() =>
        ClaimLevel(FLIGHTS_BATTLE_PASS, Player.Hud.MasteringWidget) || ClaimLevel(CARGO_BATTLE_PASS, Player.Hud.MasteringCargoWidget);

    bool ClaimLevel(int passId, MasteringWidgetView widget)
    {
        // Needs both a new reward and a visible button, as the window is reached through the
        // widget.
        if (Get<IBattlePassService>().GetBattlePass(passId) is not { HaveNewRewards.Value: true } pass || !Game.Hands.Sees(widget.Button)) return false;

        var window = Player.Open<BattlePassWindow>(widget.Button);
        var claim = Player.ScrollTo(window.Levels.Scroll, () => window.Rewards.Cards.FirstOrDefault(card => card.GetButton.Active)?.GetButton);
        Player.Open<BattlePassRewardWindow>(claim);
        return Player.Did("mastery level", pass.BattlePassEntity);
    }

    bool OpenChest()
    {
        // A line with a count of 0 is no chest to open.
        if (!Inventory.GetEntityByTagId(CHEST_TAG_ID).Any(line => line.Count > 0)) return false;

        Player.Open<ChestHudWindow>(Player.Hud.MenuWidget.ChestHudButton);
        var slot = Player.Model<ChestHudWindowModel>().ChestSlots.Value[0][0];
        // The slot comes from the model and may not have its view yet, and the press below needs
        // that view.
        Player.Expect(() => slot.ButtonRectTransform.View is not null, "the card of a chest");
        Player.Press(slot.ButtonRectTransform.View!, Changes(slot.Chest));
        return Player.Did("chest", slot.Chest);
    }
}
