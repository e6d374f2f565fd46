namespace Ostrevia.Game;

/// <summary>How long an offer, an event or a boost lasts.</summary>
public sealed class LifeTimeMetaBeh : Record
{
    /// <summary>The time in seconds.</summary>
    [Json("interval")] public int Interval { get; init; }
}

/// <summary>Decides in which order the windows of offers and events open by themselves, and how often they do.</summary>
public sealed class ShowPriorityMetaBeh : Record
{
    /// <summary>The place in the order in which the windows open. The lowest number comes first.</summary>
    [Json("priority")] public int Priority { get; init; }
    [Json("display_frequency_type")] public DisplayFrequencyTypes DisplayFrequencyType { get; init; }
}

public enum DisplayFrequencyTypes { Once, EveryDay, EverySession }

/// <summary>The shortage that makes an offer appear, and how often the offer may appear.</summary>
public sealed class TriggerMetaBeh : Record
{
    [Json("trigger_type")] public TriggerTypes TriggerType { get; init; }
    [Json("period_type")] public PeriodTypes PeriodType { get; init; }
}

public enum TriggerTypes
{
    None,
    NotEnoughKerosene,
    NotEnoughDiesel,
    NotEnoughCitizens,
    NotEnoughTourists,
    NotEnoughEngineers,
    NotEnoughMedics,
    NotEnoughConstructionItems,
    NotEnoughLandCertificates,
    NotEnoughCoins,
    NotEnoughBanknotes,
    NotEnoughFlightItems,
}

public enum PeriodTypes { None, EverySession, EveryDay, EveryTime }

/// <summary>Replaces the packs on one page of the bank with those of another page while the offer runs.</summary>
public sealed class OfferBankPageReplacementMetaBeh : Record
{
    [Json("bankPageId")] public Entity BankPage { get; init; } = null!;
    [Json("offerPageId")] public Entity OfferPage { get; init; } = null!;
    [Json("timerVisibility", JsonForm.Flag)] public bool TimerVisibility { get; init; }
    [Json("backgroundType")] public OfferCardBackgroundType CardBackgroundType { get; init; }
}

/// <summary>An offer whose reward can be claimed only after some time.</summary>
public sealed class OfferDelayedRewardMetaBeh : Record
{
    [Json("title", JsonForm.TextKey)] public string Title { get; init; } = "";
    [Json("offer_description")] public string OfferDescription { get; init; } = "";
    [Json("art")] public OfferRetentionArt Art { get; init; }

    /// <summary>The time from the start of the offer until its reward can be claimed, in seconds.</summary>
    [Json("delay_time")] public int DelayTime { get; init; }
    [Json("background_type")] public OfferCardBackgroundType CardBackgroundType { get; init; }
}

public enum OfferRetentionArt { None }

public sealed class OfferAutoPriceMetaBeh : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("id")] public Entity InApp { get; init; } = null!;
        [Json("count")] public int Count { get; init; }
    }
}

public sealed class OfferDiscountForExpansionMetaBeh : Record
{
    [Json("discount")] public float Discount { get; init; }
}
