namespace Ostrevia.Game;

/// <summary>
/// Creates the cards that say how many flights, orders and friends the player has. Each card leads to where he can increase its number.
/// </summary>
public sealed class ProfileStatistics(
    IAircraftFlightService flights,
    IBureauSystem bureau,
    IFriendsSystem friends,
    IRedirectSystem redirects,
    ILocalizationService texts,
    IMessageService messages)
{
    /// <param name="close">closes the window before a card leads away from it</param>
    public StatElementModel[] CreateCards(Action close)
    {
        int friendCount = friends.FriendsData.Friends.Count;
        return
        [
            Card("IconsClean/Ico_Flights_Dept", "text_profile_flights", flights.TotalFlightCount(), () => messages.SendMessage(new OpenFlightWindowMessage())),
            Card("IconsClean/Ico_Contract_Check", "text_profile_orders", bureau.TotalOrdersCompleted, () => redirects.CompleteAnyOrder()),
            Card("IconsClean/Ico_Friends", "text_profile_friends", friendCount, () => messages.SendMessage(new OpenFriendWindowMessage())),
        ];

        StatElementModel Card(string icon, string captionKey, int count, Action redirect) =>
            new(icon, texts.Localize(captionKey), texts.LocalizeCount(count), close + redirect);
    }
}
