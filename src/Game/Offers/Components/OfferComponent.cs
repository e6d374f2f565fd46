namespace Ostrevia.Game;

/// <summary>One aspect of an offer.</summary>
public abstract class OfferComponent(Offer offer) : RunComponent(offer)
{
    public Offer Offer { get; } = offer;
}

/// <summary>Is registered with some service while its offer runs, also after the game has been started again.</summary>
public abstract class RegisteredOfferComponent(Offer offer) : OfferComponent(offer), IStartComponent, IReStartComponent, IFinishComponent
{
    public abstract void Start();

    public void ReStart() => Start();

    public abstract void Finish();
}
