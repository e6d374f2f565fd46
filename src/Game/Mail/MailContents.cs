/*
 * Joins three services into one source for the mail window: one event for changes in any of them,
 * and one list per tab, built anew on each call.
 */
namespace Ostrevia.Game;

/// <summary>All that lies in the player's mail: gifts of friends, letters, and prizes for places in a rating.</summary>
public sealed class MailContents(IFriendsSystem friends, ITechnicalMessagesController technicalMessages, IRatingSystem ratings)
{
    public event Action Changed
    {
        // The handler is attached to four events, so remove must get the same handler to detach it
        // from all four.
        add
        {
            friends.OnFriendsDataChanged += value;
            friends.OnGiftsDataChanged += value;
            technicalMessages.OnMessagesChanged += value;
            ratings.OnRatingRewardChanged += value;
        }

        remove
        {
            friends.OnFriendsDataChanged -= value;
            friends.OnGiftsDataChanged -= value;
            technicalMessages.OnMessagesChanged -= value;
            ratings.OnRatingRewardChanged -= value;
        }
    }

    public List<IMessageInfo> GetEntries(MailWindowTab tab) => tab is MailWindowTab.Gifts
        ? [.. friends.GiftsData.GetFilteredGifts()]
        : [.. technicalMessages.GetFilteredMessages(), .. ratings.GetActiveRewards()];
}
