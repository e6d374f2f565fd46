/*
 * Empties the mailbox one deed at a time, gifts before letters, once friends are unlocked by
 * level. Each collector first checks the game's own data, so the window is opened only when
 * something waits there. Open brings up the mail window and selects the tab that the collector
 * needs.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Collects the friends' gifts, the letters, and the prizes of the weekly ratings.</summary>
public sealed class ReadingMail(Player player) : Habit(player)
{
    int Gifts => Game.Friends.GiftsData.GetFilteredGifts().Count;

    /// <summary>Counts the letters that hold something. The others are only read.</summary>
    List<IMessageInfo> Letters =>
        [.. Get<ITechnicalMessagesController>().GetFilteredMessages().Where(letter => letter.Items.Count > 0), .. Get<IRatingSystem>().GetActiveRewards()];

    public override bool TryAct() => Level >= FriendsConst.FIRST_LEVEL && (CollectGifts() || CollectLetter());

    bool CollectGifts()
    {
        if (Gifts == 0) return false;
        // Gifts is counted afresh at each check, so the wait ends when the last one is gone.
        Player.Press(Open(MailWindowTab.Gifts).ClaimAllButton, () => Gifts == 0);
        return Player.Did("gifts collected");
    }

    bool CollectLetter()
    {
        if (Letters.Count == 0) return false;
        var card = Open(MailWindowTab.Messages).Cards.Cards.First(card => card.CollectButton.IsOn);
        var entry = card.Entry!;
        Player.Press(card.CollectButton, () => !Letters.Contains(entry));
        // Letters mixes messages with rating rewards, and the entry's type tells which was taken.
        return Player.Did(entry is RatingRewardInfo ? "weekly prize" : "letter");
    }

    MailWindow Open(MailWindowTab tab)
    {
        var window = Player.Open<MailWindow>(Player.Hud.MenuWidget.MailButton);
        Player.Select(window.Tabs, Player.Model<MailWindowModel>().Tabs, (int)tab);
        return window;
    }
}
