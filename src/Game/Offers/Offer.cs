/*
 * Adds buying and claiming to a timed run of an offer. The offer asks its components whether an
 * action is possible, lets them carry it out, and then records it in the save data.
 */
namespace Ostrevia.Game;

public interface IOfferAnalytic
{
    // Nothing in the game uses the members below.
    bool HasInnap(string productId);
    Entity? GetInnap(string productId);
    Entity? GetFirstDropItem();
}

/// <summary>One run of an offer.</summary>
public sealed class Offer(Entity entity, OfferSaveData saveData, OffersStorageV1 storage, ITimeService time)
    : TimetableRun(entity, saveData, storage.SetDirty, time), IOffer, IOfferAnalytic
{
    public Entity OfferEntity => Entity;
    public BackgroundTypeContainer BackgroundTypeContainer { get; } = new(entity);
    public OfferSaveData SaveData { get; } = saveData;

    /// <summary>
    /// This is also true after a claim, since Claim and Buy both end in MarkPurchased.
    /// </summary>
    public bool IsPurchased => SaveData.IsPurchased;

    /// <summary>
    /// One component that agrees is enough; with none, the answer is false.
    /// </summary>
    public bool CanBuy(Entity? product) => IsRunning && product is not null && All<ICanBuyComponent>().Any(component => component.CanBuy(product));

    public void Buy(Entity product)
    {
        foreach (var component in All<IOfferBuyComponent>()) component.Buy(product);
        // Each id is kept once. Buying product 7 twice runs the components twice but stores a
        // single 7.
        if (!SaveData.PurchasedProducts.Contains(product.Id)) SaveData.PurchasedProducts.Add(product.Id);
        MarkPurchased();
    }

    public bool CanClaim() => IsRunning && All<ICanClaimComponent>().Any(component => component.CanClaim());

    public void Claim()
    {
        foreach (var component in All<IClaimComponent>()) component.Claim();
        MarkPurchased();
    }

    public bool HasInnap(string productId) => All<IOfferWithInnapComponent>().Any(component => component.HasInnap(productId));

    public Entity? GetInnap(string productId) =>
        All<IOfferWithInnapComponent>().FirstOrDefault(component => component.HasInnap(productId))?.GetInnap(productId);

    public Entity? GetFirstDropItem() => GetComponent<IOfferWithDropComponent>()?.GetFirstDropItem();

    protected override void Reset()
    {
        // A new run must not inherit purchases, so the flag and the list are cleared along with
        // the base state.
        base.Reset();
        SaveData.IsPurchased = false;
        SaveData.PurchasedProducts.Clear();
    }

    void MarkPurchased()
    {
        SaveData.IsPurchased = true;
        // The storage has to be told about the change; this also covers the id that Buy has just
        // added.
        SetDirty();
    }
}
