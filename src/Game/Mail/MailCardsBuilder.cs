/*
 * Turns each mail entry into the model of one card: a method for its kind sets texts, colour,
 * countdown and collect button, and WithBox adds the button that previews the contents. Collecting
 * is handed to MailClaims, so no card pays anything itself. When a countdown ends,
 * updateMailWindow makes the window read the mail again, so that expired entries can drop out.
 */
namespace Ostrevia.Game;

public enum MailWindowTab { Gifts, Messages }

/// <summary>Creates a card for each thing in the mail.</summary>
/// <param name="updateMailWindow">is called when the time of a visible card is over</param>
public sealed class MailCardsBuilder(
    Action updateMailWindow,
    MailClaims claims,
    IFriendsSystem friends,
    IPlayerLoyaltyController loyalty,
    IRoadmapServiceData ranks,
    IDb db,
    ITimeService time,
    IMessageService messages,
    ILocalizationService texts)
{
    static readonly Colour MessageColour = new("62384D");

    /// <summary>
    /// A new kind of IMessageInfo needs its own arm here; without one, opening a page that contains
    /// it throws.
    /// </summary>
    public MailMessageModel CreateCard(IMessageInfo entry) => entry switch
    {
        GiftInfo gift => GiftCard(gift),
        TechnicalMessageInfo message => MessageCard(message),
        RatingRewardInfo reward => RatingCard(reward),
        _ => throw new ArgumentOutOfRangeException(nameof(entry), entry.Type, "The mail has no card for this."),
    };

    MailMessageModel GiftCard(GiftInfo gift)
    {
        // The level is fixed in this text. When it changes, LooksLike finds another description,
        // so the new card counts as different.
        string level = texts.LocalizeFormat("text_gift_level_info", loyalty.CurrentLoyaltyLevel);
        var card = new MailMessageModel(gift, GameConst.MainGreenColor, "IconsClean/Ico_Logo_Present", texts.Localize("text_sent_gift"), level)
        {
            Sender = PersonModel.Of(gift.ProfileData, ranks, texts),
            HasBox = true,
            Timer = friends.GiftsData.GetSpoilTime(gift) is { } lastSecond ? CountdownTo(lastSecond + 1) : null,
        };
        card.CollectButton.Setup(button => claims.Claim(gift, card.IsCollecting, button.ScreenBounds.Centre));
        return WithBox(card, () => loyalty.GetAllDropByLoyaltyLevel(loyalty.CurrentLoyaltyLevel) ?? []);
    }

    MailMessageModel MessageCard(TechnicalMessageInfo message)
    {
        string title = texts.Localize("text_message_technical_name");
        // The countdown ends at SpoilTime itself, without an added second, because
        // GetFilteredMessages already leaves the letter out at that moment.
        var card = new MailMessageModel(message, MessageColour, "IconsClean/Ico_Suppert_Message", title, texts.Localize(message.Description))
        {
            HasBox = message.Items.Count > 0,
            Timer = CountdownTo(message.SpoilTime),
        };
        card.CollectButton.Setup(() => claims.Claim(message, card.IsCollecting));
        return WithBox(card, () => message.Items);
    }

    MailMessageModel RatingCard(RatingRewardInfo reward)
    {
        // An id that the database does not know gives null; the card is still made, but without a
        // picture.
        var subject = db.GetEntitiesById(reward.FlightId);
        var colour = GameConst.RatingPlacesColorDict.GetValueOrDefault(reward.Place, GameConst.MainBlueColor);
        string description = texts.LocalizeFormat("text_mailbox_ranking_desc", $"{reward.Place}".Highlight(), subject?.LocalizeName(texts).Highlight());
        var card = new MailMessageModel(reward, colour, "IconsClean/Ico_Rating", texts.Localize("text_mailbox_ranking_name"), description)
        {
            Subject = subject?.GetPicture(),
            Place = texts.LocalizeFormat("text_mailbox_ranking_place", reward.Place),
            HasBox = reward.Items.Count > 0,
            Timer = CountdownTo(reward.Ts + IRatingSystem.RATING_MESSAGE_SPOIL_TIME + 1),
        };
        // No IsCollecting is passed, so this button shows no wheel while the prize is being
        // accepted.
        card.CollectButton.Setup(() => claims.Claim(reward));
        return WithBox(card, () => reward.Items.ConvertToListDropItem());
    }

    /// <summary>
    /// Takes a function, not a list, so that the contents are worked out when the box is pressed.
    /// For a gift, that means the loyalty level at that moment.
    /// </summary>
    MailMessageModel WithBox(MailMessageModel card, Func<IReadOnlyList<DropItem>> contents)
    {
        card.Box.Setup(box => messages.SendMessage(new MailRewardsMessage(card.Entry.Type, contents(), box.ScreenBounds)));
        return card;
    }

    Countdown CountdownTo(long end)
    {
        var countdown = new Countdown(time, texts);
        countdown.Setup(end, updateMailWindow);
        return countdown;
    }
}
