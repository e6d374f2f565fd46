using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>An offer that appears when the player runs short of a certain kind of thing.</summary>
public interface ITriggerReactionProvider
{
    /// <summary>The id of the offer's entity.</summary>
    int TriggerId { get; }

    TriggerTypes TriggerTypes { get; }
    PeriodTypes PeriodTypes { get; }

    /// <summary>
    /// Shows the offer if it helps the player. False when the offer was not shown. Such an offer may still appear at the next shortage, even on
    /// the same day or in the same session.
    /// </summary>
    bool React(Entity missing);
}

/// <summary>
/// Shows offers when the player runs short of something. The methods for a shortage return true when they have shown an offer.
/// </summary>
public interface IOfferTriggerService
{
    /// <summary>Adds an offer. A second offer with the same id is ignored.</summary>
    void AddReaction(ITriggerReactionProvider provider);

    /// <summary>Removes an offer, and forgets when it was last shown.</summary>
    void RemoveReaction(ITriggerReactionProvider provider);

    bool ItemShortageTrigger(Entity item);

    /// <param name="items">everything that is needed, with the counts</param>
    bool ItemShortageTrigger(IReadOnlyList<IInventoryItem> items);
}

public sealed class OfferTriggerService(IInventoryService inventory, ITimeService time, OfferTriggerStorageV1 storage) : IOfferTriggerService
{
    /// <summary>
    /// The kinds of shortage. When several things are missing, only the first kind in this list that matches one of them counts.
    /// </summary>
    static readonly (TriggerTypes Type, Func<Entity, bool> Matches)[] Kinds =
    [
        (TriggerTypes.NotEnoughLandCertificates, item => item.Id == LAND_CERTIFICATE_ID),
        (TriggerTypes.NotEnoughKerosene, item => item.HasTag(FUEL_A_TAG_ID)),
        (TriggerTypes.NotEnoughDiesel, item => item.HasTag(FUEL_T_TAG_ID)),
        (TriggerTypes.NotEnoughCitizens, item => item.HasTag(PASSENGERS_TAG_ID)),
        (TriggerTypes.NotEnoughTourists, item => item.Id == TOURIST_PASSENGER_ID),
        (TriggerTypes.NotEnoughEngineers, item => item.Id == ENGINEER_PASSENGER_ID),
        (TriggerTypes.NotEnoughMedics, item => item.Id == MEDIC_PASSENGER_ID),
        (TriggerTypes.NotEnoughCoins, item => item.Id == SOFT_ID),
        (TriggerTypes.NotEnoughBanknotes, item => item.Id == HARD_ID),
        (TriggerTypes.NotEnoughFlightItems, item => item.HasTag(COMMON_ITEM_TAG_ID) && item.HasTag(FLIGHT_ITEM_TAG_ID)),
        (TriggerTypes.NotEnoughConstructionItems, item => item.HasTag(COMMON_ITEM_TAG_ID) && !item.HasTag(FLIGHT_ITEM_TAG_ID)),
    ];

    readonly List<TriggerReaction> _reactions = [];

    public void AddReaction(ITriggerReactionProvider provider)
    {
        if (_reactions.Exists(reaction => reaction.Provider.TriggerId == provider.TriggerId)) return;
        var saved = storage.TriggerSaveData.Find(record => record.Id == provider.TriggerId);
        if (saved is null)
        {
            saved = new TriggerSaveData { Id = provider.TriggerId };
            storage.TriggerSaveData.Add(saved);
            storage.SetDirty();
        }

        _reactions.Add(new(provider, saved));
    }

    public void RemoveReaction(ITriggerReactionProvider provider)
    {
        _reactions.RemoveAll(reaction => reaction.Provider.TriggerId == provider.TriggerId);
        if (storage.TriggerSaveData.RemoveAll(record => record.Id == provider.TriggerId) > 0) storage.SetDirty();
    }

    public bool ItemShortageTrigger(Entity item) => Answer([item]);

    public bool ItemShortageTrigger(IReadOnlyList<IInventoryItem> items) =>
        Answer([.. inventory.GetMissingItems(items).Select(item => item.Entity)]);

    bool Answer(List<Entity> missing)
    {
        foreach (var (type, matches) in Kinds)
            if (missing.FirstOrDefault(matches) is { } item) return React(type, item);
        return false;
    }

    bool React(TriggerTypes type, Entity item)
    {
        bool hasFired = false;
        foreach (var (provider, saved) in _reactions.FindAll(reaction => reaction.Provider.TriggerTypes == type && IsDue(reaction)))
        {
            if (!provider.React(item)) continue;
            saved.Day = time.GetDay();
            saved.Session = time.SessionNum;
            storage.SetDirty();
            hasFired = true;
        }

        return hasFired;
    }

    bool IsDue(TriggerReaction reaction) => reaction.Provider.PeriodTypes switch
    {
        PeriodTypes.EverySession => reaction.SaveData.Session != time.SessionNum,
        PeriodTypes.EveryDay => reaction.SaveData.Day != time.GetDay(),
        PeriodTypes.EveryTime => true,
        _ => false,
    };

    sealed record TriggerReaction(ITriggerReactionProvider Provider, TriggerSaveData SaveData);
}

public static class OfferTriggerServiceRegister
{
    public static void AddOfferTriggerService(this ServicesSystem services) => services.Add<IOfferTriggerService, OfferTriggerService>();
}
