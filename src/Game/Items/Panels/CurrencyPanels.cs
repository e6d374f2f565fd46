namespace Ostrevia.Game;

/// <summary>
/// Creates the models of counters, such as those of money, fuel and passengers. Each call creates a new model. The model of a window keeps the
/// models of its counters, and its view model binds them with <see cref="CounterStrip.BinderOf(IReadOnlyList{CurrencyPanelModel})"/>.
/// </summary>
public sealed class CurrencyPanels(PanelSources sources, ICityParamsConsumption consumption, IFuelGenerationService fuel)
{
    ICityParams City => sources.City;

    public CurrencyPanelModel Hard() => Of(GameConst.HARD_ID, Bank(BankPageType.Banknotes));

    public CurrencyPanelModel Soft() => Of(GameConst.SOFT_ID, Bank(BankPageType.Coins));

    public CurrencyPanelModel Of(int itemId, Action? onPlus = null) => new AnyEntityCurrencyPanelModel(itemId, sources) { OnPlus = onPlus };

    public CurrencyPanelModel Passengers(bool hasPlus = false, bool hasBar = false) => new AnyEntityCurrencyPanelModel(GameConst.PASSENGERS_ID, sources)
    {
        Maximum = () => City.MaxPassengers,
        HasBar = hasBar,
        OnPlus = hasPlus ? () => FindPassengers(GameConst.PASSENGERS_ID) : null,
    };

    public CurrencyPanelModel Kerosene(bool isAnimated = false) =>
        Fuel(GameConst.AIRCRAFT_OIL_ID, () => City.AircraftFuelLimit, () => fuel.AircraftFuelDeltaTime, isAnimated);

    public CurrencyPanelModel Diesel(bool isAnimated = false) =>
        Fuel(GameConst.TRUCK_OIL_ID, () => City.DieselFuelLimit, () => fuel.TruckFuelDeltaTime, isAnimated);

    public CurrencyPanelModel Electricity() => new ConsumptionPanelModel(
        GameConst.ELECTRICITY_LIMIT_ICON, City, consumption, () => (consumption.ElectricityConsumption, City.Electricity));

    public CurrencyPanelModel Population() => new ConsumptionPanelModel(
        GameConst.Population_LIMIT_ICON, City, consumption, () => (consumption.BuildingPopulationConsumption, City.BuildingPopulationLimit));

    // The following counters count a reward only when its flying icons arrive. They suit all places to which rewards fly, such as the main
    // screen.
    public CurrencyPanelModel AnimatedHard() => Animated(GameConst.HARD_ID, Bank(BankPageType.Banknotes));

    public CurrencyPanelModel AnimatedSoft() => Animated(GameConst.SOFT_ID, Bank(BankPageType.Coins));

    public CurrencyPanelModel Animated(int itemId, Action? onPlus = null) => new AnyEntityCurrencyPanelWithAnimationModel(itemId, sources) { OnPlus = onPlus };

    public CurrencyPanelModel AnimatedPassengers(Action? leave) => Citizens(GameConst.PASSENGERS_ID, () => City.MaxPassengers, leave);

    public CurrencyPanelModel AnimatedEngineers(Action? leave) => Citizens(GameConst.ENGINEER_PASSENGER_ID, () => City.MaxEngineers, leave);

    public CurrencyPanelModel AnimatedMedics(Action? leave) => Citizens(GameConst.MEDIC_PASSENGER_ID, () => City.MaxMedics, leave);

    public CurrencyPanelModel AnimatedTourists(Action? leave) => Citizens(GameConst.TOURIST_PASSENGER_ID, () => City.MaxTourists, leave);

    /// <summary>Leads the player to where he gets passengers of this kind.</summary>
    public void FindPassengers(int kindId)
    {
        if (kindId is GameConst.TOURIST_PASSENGER_ID) FindBuilding(GameConst.TOURISTS_PRODUCTION_BUILDING_TAG_ID);
        else if (kindId is GameConst.ENGINEER_PASSENGER_ID) FindBuilding(GameConst.ENGINEERS_PRODUCTION_BUILDING_TAG_ID);
        else if (kindId is GameConst.MEDIC_PASSENGER_ID) FindBuilding(GameConst.MEDICS_PRODUCTION_BUILDING_TAG_ID);
        else sources.Messages.SendMessage(new GetPassengersRedirectMessage());
    }

    AnyEntityCurrencyPanelModel Fuel(int id, Func<int> limit, Func<long> secondsToNext, bool isAnimated)
    {
        var buy = Bank(BankPageType.Resources);
        return isAnimated
            ? new AnyEntityCurrencyPanelWithAnimationModel(id, sources) { Maximum = limit, HasBar = true, SecondsToNext = secondsToNext, OnPlus = buy }
            : new AnyEntityCurrencyPanelModel(id, sources) { Maximum = limit, HasBar = true, SecondsToNext = secondsToNext, OnPlus = buy };
    }

    /// <param name="leave">closes the windows before the plus leads the player elsewhere; null closes only the window on top</param>
    AnyEntityCurrencyPanelWithAnimationModel Citizens(int id, Func<int> limit, Action? leave) => new(id, sources)
    {
        Maximum = limit,
        OnPlus = () =>
        {
            (leave ?? sources.Windows.CloseTopWindow)();
            FindPassengers(id);
        },
    };

    Action Bank(BankPageType page) => () => sources.Messages.SendMessage(new OpenBankWindowMessage(page));

    void FindBuilding(int tag)
    {
        if (sources.Db.GetEntitiesByTagId(tag) is [var building, ..]) sources.Messages.SendMessage(new BuildBuildingRedirectMessage(building));
    }
}

/// <summary>A counter that shows the electricity or the citizens that the buildings use, together with the city's limit.</summary>
public sealed class ConsumptionPanelModel(string icon, ICityParams city, ICityParamsConsumption consumption, Func<(int Used, int Limit)> read)
    : CurrencyPanelModel
{
    public override void Subscribe()
    {
        Icon.Value = Assets.Picture(icon);
        city.LimitChanged += OnLimitChanged;
        consumption.ConsumptionChanged += OnConsumptionChanged;
        Show();
    }

    public override void Unsubscribe()
    {
        city.LimitChanged -= OnLimitChanged;
        consumption.ConsumptionChanged -= OnConsumptionChanged;
    }

    void OnLimitChanged(int parameter) => Show();

    void OnConsumptionChanged(BuildingConsumptionTypes kind, int sum) => Show();

    void Show()
    {
        var (used, limit) = read();
        Text.Value = used.Grouped();
        Limit.Value = $"/{limit.Grouped()}";
    }
}

public static class CurrencyPanelsRegister
{
    public static void AddCurrencyPanels(this ServicesSystem services) => services.Add(services.New<CurrencyPanels>(services.New<PanelSources>()));
}
