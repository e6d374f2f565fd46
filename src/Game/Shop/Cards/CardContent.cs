namespace Ostrevia.Game;

/// <summary>Everything that a card shows at a certain moment. A value that is null or empty takes no room on the card.</summary>
public sealed record CardContent(string Caption, Picture? Icon, SkyColour Background)
{
    /// <summary>The size of the icon as a share of the picture. A drawn icon needs more sky around it than the picture of a model.</summary>
    public float IconShare { get; init; } = 0.66f;

    /// <summary>A line below the name.</summary>
    public string Subtitle { get; init; } = "";

    /// <summary>A description in whole sentences. It is shown only if the list of properties leaves room.</summary>
    public string Description { get; init; } = "";

    /// <summary>The rarity. Null where it does not matter, as for buildings.</summary>
    public RarityType? Rarity { get; init; }

    /// <summary>How many stars a vehicle can have. A new vehicle has one star.</summary>
    public int Stars { get; init; }

    /// <summary>How many pieces of the thing are in the warehouse. The picture shows no number for a single piece.</summary>
    public int Count { get; init; }

    public BuildingLimits? Limits { get; init; }

    /// <summary>Whether the card names the limits even if the city can have only one such building.</summary>
    public bool NamesLimitOfOne { get; init; }

    public IReadOnlyList<ParametersData> Parameters { get; init; } = [];

    /// <summary>Whether the picture lies in shadow, behind a padlock.</summary>
    public bool IsLocked { get; init; }

    /// <summary>Why the player cannot have the thing now, or cannot make use of it yet.</summary>
    public string LockedText { get; init; } = "";

    public CardButton? BuyButton { get; init; }

    /// <summary>Whether the card shows a video button in the place of a price.</summary>
    public bool OffersVideo { get; init; }

    public Action<Button>? OnInfo { get; init; }
    public Action? OnSell { get; init; }
}

public sealed record CardButton(ButtonColour Colour, string Text, Action<Button> OnClick, Picture? Icon = null)
{
    public Picture? RightIcon { get; init; }
}

/// <summary>Describes the parts of a card that are the same in the shop and in the warehouse.</summary>
public sealed class CardContents(
    ILocalizationService texts,
    IGameConditionsService conditions,
    ICityParamsConsumptionLimit consumption,
    IBuffSystem buffs,
    ITimeService time,
    IDb db,
    IMapObjectSystem map,
    IMessageService messages)
{
    const float ModelShare = 0.96f;

    public CardContent OfItem(Entity item) => new(item.LocalizeName(texts), item.GetPicture(), SkyColour.Gold)
    {
        Rarity = item.GetRarity(),
        OnInfo = button => messages.SendMessage(new ItemHintPopupMessage(item, button.ScreenBounds)),
    };

    /// <param name="isUpgrade">whether the building is an upgrade, so the city has to supply only the difference to the level below</param>
    public CardContent OfBuilding(Entity building, BuildingLimits? limits, bool isUpgrade)
    {
        CanConsumeParam canConsume = isUpgrade ? consumption.CanConsumeParam : (type, value, _) => consumption.CanConsumeParam(type, value);
        return OfItem(building) with
        {
            Background = building.GetSky(),
            IconShare = ModelShare,
            Rarity = null,
            Subtitle = building.LocalizeLevel(texts),
            Limits = limits,
            LockedText =
                limits is { IsReached: true } ? texts.Localize(building.GetUpgrade() is null ? "text_max_building" : "text_max_building_level")
                : map.NeedsBetterBureau(building, db) ? texts.Localize("text_orders_need_better_bureau")
                : "",
            Parameters = building.GetBuildingParameters(texts, canConsume, replaced: isUpgrade ? building.GetReplacedLevel() : null),
        };
    }

    public CardContent OfVehicle(Entity vehicle) => OfItem(vehicle) with
    {
        Background = vehicle.HasTag(GameConst.TRUCK_TAG_ID) ? SkyColour.Teal : SkyColour.Blue,
        IconShare = ModelShare,
        Stars = vehicle.Get<Behavior.Transport>()!.Stars,
        Parameters = vehicle.GetTransportParameters(texts),
    };

    /// <summary>
    /// Describes a boost. While a boost with the same effect is running, the button cannot start this one: it only opens a message that says
    /// so.
    /// </summary>
    /// <param name="offer">adds the button that starts the boost, if that is possible</param>
    public CardContent OfBuff(Entity buff, Func<CardContent, CardContent> offer)
    {
        var card = WithLock(Describe(), buff);
        if (buffs.GetSameEffectBuff(buff) is null) return card.IsLocked ? card : offer(card);
        return card with
        {
            BuyButton = new(
                ButtonColour.Blue,
                texts.Localize("btn_info"),
                _ => messages.SendMessage(new OkPopupKeyMessage("text_buff_already_used", "buff_already_used"))),
        };

        CardContent Describe() => OfItem(buff) with
        {
            Background = SkyColour.Violet,
            Description = buff.LocalizeDescriptionEmptyIfNotExist(texts),
            Parameters = [.. EffectsOf(buff), .. TimesOf(buff)],
        };
    }

    /// <summary>Locks the card if a condition of the entity does not hold, and names the first such condition.</summary>
    /// <param name="show">leads to a building that the condition demands</param>
    public CardContent WithLock(CardContent card, Entity entity, Action<Entity>? show = null)
    {
        if (conditions.GetUnreachedAccessibilityConditions(entity) is not [var unmet, ..]) return card;
        var locked = card with { IsLocked = true, LockedText = unmet.LocalizeLock(db, texts), Limits = null };
        return show is not null && unmet.GetRequiredBuilding(db) is { } required ? locked with { BuyButton = ShowMe(() => show(required)) } : locked;
    }

    public CardButton ShowMe(Action show) =>
        new(ButtonColour.Orange, texts.Localize(GameConst.BTN_SHOW_ME), _ => show()) { RightIcon = Assets.Picture(GameConst.FORWARD_ARROW_ICON) };

    public ParametersData Line(string key, string value, string icon) =>
        new(texts.Localize(key), value, icon, GameConst.MainDarkColor, GameConst.MainDarkColor);

    IEnumerable<ParametersData> EffectsOf(Entity buff) =>
        from effect in buff.Get<BuffMetaBeh>()!.Effects
        let shown = BuffHelper.GetData(effect.EffectType)
        where shown is not null
        select Line(shown.Name, shown.Format(effect.Value), shown.Icon) with { Color = GameConst.MainGreenColor };

    IEnumerable<ParametersData> TimesOf(Entity buff)
    {
        const string Clock = "IconsClean/Ico_Timer";
        if (buff.Get<LifeTimeMetaBeh>() is { } life) yield return Line("text_duration", texts.LocalizeTimeWithoutZeros(life.Interval).Trim(), Clock);
        if (!buffs.TryGetBuff(buff, out var running) || running.EndTime is not { } end) yield break;
        string left = texts.LocalizeTime(Math.Max(0, end - time.NowUtcUnixTime)).Trim();
        yield return Line("text_buff_time_left", left, Clock) with { Color = GameConst.MainBlueColor };
    }
}
