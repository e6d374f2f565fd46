namespace Ostrevia.Game;

/// <summary>
/// The base of classes that keep the badges of one area up to date. These classes begin their work when the game data and the inventory have
/// loaded.
/// </summary>
public abstract class IndicatorRaiser : IShouldInitializeOnGameLoad
{
    public int GetPriority() => LoadOrder.Buildings;

    public Task<LoadingState> Load()
    {
        Activate();
        return Task.FromResult(LoadingState.Loaded);
    }

    protected abstract void Activate();
}

public static partial class IndicatorsInstaller
{
    public static void AddIndicatorRaisers(this ServicesSystem services)
    {
        services.AddToLoadSequence(services.New<CollectionIndicatorSystem>());
        services.AddToLoadSequence(services.New<WarehouseIndicatorsSystem>());
        services.AddToLoadSequence(services.New<ChestsIndicatorSystem>());
        services.AddToLoadSequence(services.New<BankIndicatorSystem>());
        services.AddToLoadSequence(services.New<OfferIndicatorSystem>());

        // These classes are activated early, since they must hear what quests, ranks and gifts announce while they load.
        services.New<EventIndicatorSystem>().Activate();
        services.New<FriendIndicatorSystem>().Activate();
        services.New<MailIndicatorSystem>().Activate();
        services.New<QuestBookIndicatorSystem>().Activate();
        services.New<RoadMapQuestIndicatorSystem>().Activate();
    }
}
