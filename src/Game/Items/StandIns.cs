namespace Ostrevia.Game;

// What the items need of areas that are still to be built, under the names that they will have. Each type here goes when
// the real one comes.

/// <summary>What all buildings of the city have room for.</summary>
public interface ICityParams
{
    event Action<int> LimitChanged;

    int CargoStorageCapacity { get; }
    int AircraftFuelLimit { get; }
    int DieselFuelLimit { get; }
    int MaxPassengers { get; }
    int MaxEngineers { get; }
    int MaxMedics { get; }
    int MaxTourists { get; }
}

/// <summary>Room for everything.</summary>
public sealed class StandInCityParams : ICityParams
{
    public event Action<int> LimitChanged { add { } remove { } }

    public int CargoStorageCapacity => int.MaxValue;
    public int AircraftFuelLimit => int.MaxValue;
    public int DieselFuelLimit => int.MaxValue;
    public int MaxPassengers => int.MaxValue;
    public int MaxEngineers => int.MaxValue;
    public int MaxMedics => int.MaxValue;
    public int MaxTourists => int.MaxValue;
}

public interface IBuffSystem
{
    bool IsBuff(Entity entity);
    void AddBuff(Entity entity);

    /// <summary>How much the player's buffs add to something: 0.2 for a fifth.</summary>
    float GetModifier(EffectType effectType);
}

public sealed class NullBuffSystem : IBuffSystem
{
    public bool IsBuff(Entity entity) => false;
    public void AddBuff(Entity entity) { }
    public float GetModifier(EffectType effectType) => 0;
}

public interface IPlayerLevelLimiter
{
    /// <summary>False at the highest level.</summary>
    bool CanAddMoreExperience(int count, out int expCount);
}

public interface IPlayerLoyaltyLimiter
{
    bool CanAddMoreLoyalty(int amount, out int loyaltyAmount);
}

public sealed class StandInLimiters : IPlayerLevelLimiter, IPlayerLoyaltyLimiter
{
    public bool CanAddMoreExperience(int count, out int expCount)
    {
        expCount = count;
        return true;
    }

    public bool CanAddMoreLoyalty(int amount, out int loyaltyAmount)
    {
        loyaltyAmount = amount;
        return true;
    }
}

/// <summary>Timed work: an order, a flight, a trip.</summary>
public interface IContract
{
    T? GetContractComponent<T>() where T : class;
}

/// <summary>What a contract pays.</summary>
public interface IRewardComponent
{
    /// <summary>New items, no more than the city has room for.</summary>
    List<DropItem> GetDrop();

    List<DropItem> GetDropWithoutLimitConstrain();
}

public interface IRedirectSystem
{
    /// <summary>Leads the player to where such a chest can be found; false when there is no such place.</summary>
    bool FindChest(Entity chest);
}

/// <summary>Tells the way instead of leading.</summary>
public sealed class StandInRedirects(IMessageService messages, ILocalizationService texts) : IRedirectSystem
{
    public bool FindChest(Entity chest)
    {
        messages.SendMessage(new ToastMessage(texts.Localize("text_chest_found")));
        return true;
    }
}

public static class ItemStandInsRegister
{
    public static void AddItemStandIns(this ServicesSystem services)
    {
        Log.Info("The items use stand-ins: the city has room for everything, the player is at level 1 and has no buffs.");
        services.Get<GameConditionsService>().SetChecker(GameConditionType.PlayerLevel, ConditionCheckers.PlayerLevel(() => 1));
        services.Add<ICityParams>(new StandInCityParams());
        services.Add<IBuffSystem>(new NullBuffSystem());
        var limiters = new StandInLimiters();
        services.Add<IPlayerLevelLimiter>(limiters);
        services.Add<IPlayerLoyaltyLimiter>(limiters);
    }

    /// <summary>Until there are a bank and a window that leads to items, a popup and a hint tell what is missing.</summary>
    public static void AddItemWindowStandIns(this ServicesSystem services)
    {
        services.Add<IRedirectSystem, StandInRedirects>();
        var messages = services.Get<IMessageService>();
        var texts = services.Get<ILocalizationService>();
        var pointer = services.Get<IMainScene>().Interface.Pointer;
        messages.AddListener<NotEnoughCurrencyMessage>(message => messages.SendMessage(
            new OkPopupMessage(texts.GetNotEnoughCurrencyKey(message.Entity), "not_enough_currency", message.Entity.GetSpriteResourceName())));
        messages.AddListener<ItemInfoMessage>(message => messages.SendMessage(new ItemHintPopupMessage(message.Item, new(pointer.Position, default))));
    }
}
