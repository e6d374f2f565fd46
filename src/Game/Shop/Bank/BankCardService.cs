namespace Ostrevia.Game;

/// <summary>Collects the pages of the bank and their cards from several providers, at most once in a frame.</summary>
public interface IBankCardService
{
    /// <summary>Raised when the cards were collected anew.</summary>
    event Action OnCardsChange;

    /// <summary>Returns the pages of the bank. The same list is filled anew whenever the cards are collected.</summary>
    IReadOnlyList<BankPage> GetPages();

    void AddCardProvider(ICardProvider provider);
    void RemoveCardProvider(ICardProvider provider);
    void RequestUpdatePages();
}

public interface ICardProvider
{
    /// <summary>Adds pages, or adds and removes cards on the pages of earlier providers.</summary>
    void UpdatePages(List<BankPage> pages);
}

public sealed class BankCardService : IBankCardService, IShouldInitializeOnGameLoad
{
    readonly IDb _db;
    readonly List<BankPage> _pages = [];
    readonly List<ICardProvider> _cardProviders = [];
    bool _needUpdatePages;

    public BankCardService(IDb db, ITimeService time)
    {
        _db = db;
        time.OnLateUpdate += Rebuild;
    }

    public event Action? OnCardsChange;

    public Task<LoadingState> Load()
    {
        // The bank's own providers must come first, since later providers put cards on their pages.
        _cardProviders.InsertRange(0, [new DefaultBankCardProvider(_db), new AdsCardProvider(_db)]);
        RequestUpdatePages();
        return Task.FromResult(LoadingState.Loaded);
    }

    public IReadOnlyList<BankPage> GetPages() => _pages;

    public void AddCardProvider(ICardProvider provider)
    {
        if (_cardProviders.Contains(provider)) return;
        _cardProviders.Add(provider);
        RequestUpdatePages();
    }

    public void RemoveCardProvider(ICardProvider provider)
    {
        if (_cardProviders.Remove(provider)) RequestUpdatePages();
    }

    public void RequestUpdatePages() => _needUpdatePages = true;

    void Rebuild()
    {
        if (!_needUpdatePages) return;
        _pages.Clear();
        foreach (var provider in _cardProviders) provider.UpdatePages(_pages);
        _needUpdatePages = false;
        OnCardsChange.CallEach();
    }
}

/// <summary>Provides the pages of the bank with their packs.</summary>
sealed class DefaultBankCardProvider(IDb db) : ICardProvider
{
    public void UpdatePages(List<BankPage> pages)
    {
        foreach (var page in db.GetEntitiesById(GameConst.BANK_STORE_ID).GetGroup())
        {
            var packs = page.Get<BankStorePageMetaBeh>()?.Items ?? [];
            pages.Add(new(page, [.. packs.Select(pack => new BankStorePageItemCard(pack))]));
        }
    }
}

/// <summary>Provides the gifts for watching a video.</summary>
sealed class AdsCardProvider(IDb db) : ICardProvider
{
    public void UpdatePages(List<BankPage> pages)
    {
        foreach (var entity in db.GetEntitiesByTagId(GameConst.ADS_OFFER_TAG_ID))
            if (entity.Get<AdsCardMetaBeh>() is { } record && GetPlace(entity) is { } place)
                pages.FindPage(record.BankPage)?.Cards.Add(new AdsCard(place, record));
    }

    static AdvPlace? GetPlace(Entity entity) => entity.Id switch
    {
        GameConst.ADS_OFFER_SOFT_ID => AdvPlace.BankSoft,
        GameConst.ADS_OFFER_HARD_ID => AdvPlace.BankHard,
        GameConst.ADS_OFFER_AIRCRAFT_OIL_ID => AdvPlace.BankAircraftOil,
        GameConst.ADS_OFFER_TRUCK_OIL_ID => AdvPlace.BankTruckOil,
        _ => null,
    };
}

public static class BankCardServiceRegister
{
    public static void AddBankCardService(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IBankCardService, BankCardService>());
}
