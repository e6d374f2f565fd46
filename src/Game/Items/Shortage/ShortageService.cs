namespace Ostrevia.Game;

/// <summary>Sent when the player cannot pay a price. The price may be money or any other item.</summary>
public sealed record NotEnoughCurrencyMessage(Entity Entity, Action? OnOkButtonClicked = null);

/// <summary>Sent when the city lacks something for a building. At present this is always electricity.</summary>
public sealed record LimitedConsumptionMessage(BuildingConsumptionTypes ConsumptionType, Action? OnPopupShowed = null, Action? OnCancelButtonClick = null);

/// <summary>Leads the player from something that is missing to where he gets more of it.</summary>
public sealed class ShortageService
{
    const int PowerPlantID = 86, CityHallID = 1;

    readonly IOfferTriggerService _offers;
    readonly IInventoryService _inventory;
    readonly IDb _db;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;

    public ShortageService(IOfferTriggerService offers, IInventoryService inventory, IDb db, IMessageService messages, ILocalizationService texts)
    {
        _offers = offers;
        _inventory = inventory;
        _db = db;
        _messages = messages;
        _texts = texts;
        messages.AddListener<NotEnoughCurrencyMessage>(OpenBank);
        messages.AddListener<LimitedConsumptionMessage>(Explain);
    }

    /// <summary>Leads the player to an offer with what he lacks, or else to the bank.</summary>
    void OpenBank(NotEnoughCurrencyMessage message)
    {
        if (_offers.ItemShortageTrigger(message.Entity)) return;
        message.OnOkButtonClicked?.Invoke();
        _messages.SendMessage(new OpenBankWindowMessage(OpenBankWindowMessage.PageOf(message.Entity)));
    }

    void Explain(LimitedConsumptionMessage message)
    {
        message.OnPopupShowed?.Invoke();
        var (iconId, name, showMe) = message.ConsumptionType switch
        {
            BuildingConsumptionTypes.CitizensConsumption => (CityHallID, "population", ShowCityHall),
            BuildingConsumptionTypes.ElectricityConsumption => (PowerPlantID, "electricity", (Action)ShowPowerPlants),
            _ => (0, "other", () => { }),
        };
        _messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            _texts.GetLimitedBuildingConsumptionParamKey(message.ConsumptionType),
            AttentionPopupButtonContent.ShowMe(_texts, showMe),
            new(OnButtonClicked: message.OnCancelButtonClick),
            $"not_enough_{name}",
            _db.GetEntitiesById(iconId)?.GetSpriteResourceName() ?? ""));
    }

    void ShowCityHall() => _messages.SendMessage(new ShowShopEntityByTagMessage(GameConst.CITY_HALL_TAG_ID));

    void ShowPowerPlants()
    {
        if (_inventory.GetEntityByTagId(GameConst.POWER_PLANTS_TAG_ID).Any(item => item.Count > 0))
            _messages.SendMessage(new OpenWarehouseWindowMessage(WarehousePageType.PowerPlants));
        else
            _messages.SendMessage(new ShowShopEntityByTagMessage(GameConst.POWER_PLANTS_TAG_ID));
    }
}

public static class ShortageServiceRegister
{
    public static void AddShortageService(this ServicesSystem services) => services.Add(services.New<ShortageService>());
}
