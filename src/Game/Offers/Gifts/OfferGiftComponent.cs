namespace Ostrevia.Game;

/// <summary>
/// The base of offers that give one or more gifts and cost nothing. Their card on the main screen shows the time until the next gift can be
/// claimed. An offer ends early when the player has claimed its last gift.
/// </summary>
public abstract class OfferGiftComponent(Offer offer, ITimeService time) : OfferComponent(offer), ICanFinishComponent
{
    /// <summary>How many seconds are left until the gift can be claimed.</summary>
    public ObservableInt TimeLeft { get; } = new();

    /// <summary>Whether the gift can be claimed.</summary>
    public ObservableBool CallsPlayer { get; } = new();

    public string IconPath => Entity.GetSpriteResourceName();

    protected Entity Entity => Offer.OfferEntity;

    public bool CanFinish() => Offer.IsPurchased;

    protected void CountDownTo(long unixTime)
    {
        TimeLeft.Value = (int)Math.Clamp(unixTime - time.NowUtcUnixTime, 0, int.MaxValue);
        CallsPlayer.Value = TimeLeft.Value == 0;
    }
}
