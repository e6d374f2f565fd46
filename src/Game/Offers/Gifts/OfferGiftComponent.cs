namespace Ostrevia.Game;

/// <summary>An offer that costs nothing: its card on the main screen counts down to a gift, and the offer ends when it has been claimed.</summary>
public abstract class OfferGiftComponent(Offer offer, ITimeService time) : OfferComponent(offer), ICanFinishComponent
{
    /// <summary>Seconds until the gift can be claimed.</summary>
    public ObservableInt TimeLeft { get; } = new();

    public ObservableBool ShowAnimation { get; } = new();

    public string IconPath => Entity.GetSpriteResourceName();

    protected Entity Entity => Offer.OfferEntity;

    public bool CanFinish() => Offer.IsPurchased;

    protected void CountDownTo(long unixTime)
    {
        TimeLeft.Value = (int)Math.Clamp(unixTime - time.NowUtcUnixTime, 0, int.MaxValue);
        ShowAnimation.Value = TimeLeft.Value == 0;
    }
}
