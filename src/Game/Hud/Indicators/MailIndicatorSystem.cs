/*
 * Counts afresh at each signal what can be collected, and sets or drops the gift to match, so no
 * count is stored between signals.
 */
namespace Ostrevia.Game;

/// <summary>Marks each tab of the mail with the picture of a gift while something can be collected there.</summary>
public sealed class MailIndicatorSystem(
    IIndicatorSystem indicators, IFriendsSystem friends, ITechnicalMessagesController technicalMessages, IRatingSystem ratings, ITimeService time)
{
    public void Activate()
    {
        friends.OnGiftsDataChanged += CountGifts;
        technicalMessages.OnMessagesChanged += CountMessages;
        ratings.OnRatingRewardChanged += CountMessages;
        time.OnEndPause += _ => CountGifts();
        time.OnEndPause += _ => CountMessages();
        time.OnFirstSecondEvent += CountMessages;
    }

    void CountGifts() => Show(IndicatorID.Gifts, friends.GiftsData.GetFilteredGifts().Count > 0);

    /// <summary>
    /// Two sources share this badge, so both are checked whichever has changed: after the last
    /// letter with items is gone, one active rating reward still keeps it lit. Letters without
    /// items do not count.
    /// </summary>
    void CountMessages() => Show(
        IndicatorID.Messages,
        technicalMessages.GetFilteredMessages().Exists(letter => letter.Items.Count > 0) || ratings.GetActiveRewards().Count > 0);

    void Show(IndicatorID badge, bool isLit)
    {
        if (isLit) indicators.Raise(badge, IndicatorType.GiftIndicator);
        else indicators.Drop(badge, IndicatorType.GiftIndicator);
    }
}
