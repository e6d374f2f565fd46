namespace Ostrevia.Game;

/// <summary>The base of an offer's components.</summary>
public abstract class OfferComponent(Offer offer) : RunComponent(offer)
{
    public Offer Offer { get; } = offer;
}

/// <summary>The base of components that are registered with a service while their offer runs, also after a restart of the game.</summary>
public abstract class RegisteredOfferComponent(Offer offer) : OfferComponent(offer), IStartComponent, IReStartComponent, IFinishComponent
{
    public abstract void Start();

    public void ReStart() => Start();

    public abstract void Finish();
}
