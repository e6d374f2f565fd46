namespace Ostrevia.Game;

/// <summary>
/// Creates the quest of an entity. The quest counts nothing before <see cref="GameQuestExtensions.Begin"/>. Null for an entity without tasks,
/// or for an unknown type of quest.
/// </summary>
public interface IGameQuestFactory
{
    IGameQuest? CreateQuest(Entity entity);
    IGameQuest? CreateQuestByType(QuestType questType, Entity entity);
}

/// <summary>
/// The constructor of each kind of quest asks for the services that tell the quest what the player does. All of these services exist when the
/// game begins to load, so quests can be created from then on.
/// </summary>
public sealed class GameQuestFactory(ServicesSystem services) : IGameQuestFactory
{
    public IGameQuest? CreateQuest(Entity entity) => entity.Get<Quest>() is { } quest ? CreateQuestByType(quest.QuestType, entity) : null;

    public IGameQuest? CreateQuestByType(QuestType questType, Entity entity)
    {
        if (entity.Get<Quest>() is not { Items.Count: > 0 })
        {
            Log.Error($"{entity.Id} is incorrect");
            return null;
        }

        return questType switch
        {
            QuestType.Build => services.New<BuildGameQuest>(entity),
            QuestType.Collect => services.New<CollectGameQuest>(entity),
            QuestType.AcceptGuestPlane => services.New<AcceptGuestPlaneGameQuest>(entity),
            QuestType.StartFlight => services.New<StartFlightGameQuest>(entity),
            QuestType.CompleteFlight => services.New<CompleteFlightGameQuest>(entity),
            QuestType.CompleteOrder => services.New<CompleteOrderQuest>(entity),
            QuestType.CollectionComplete => services.New<CollectionCompleteQuest>(entity),
            QuestType.BuyPlane => services.New<BuyPlaneQuest>(entity),
            QuestType.CollectWithStorage => services.New<CollectGameQuestWithStorage>(entity),
            QuestType.FriendTransportClick => services.New<FriendTransportClickQuest>(entity),
            QuestType.CountOfAircraft => services.New<CountOfTransportQuest>(entity, TransportType.Aircraft),
            QuestType.CountOfTruck => services.New<CountOfTransportQuest>(entity, TransportType.Truck),
            QuestType.BuildingContractClicked => services.New<BuildingClickQuest>(entity),
            QuestType.BuffUse => services.New<BuffUseQuest>(entity),
            QuestType.UpgradeTransport => services.New<TransportUpgradesQuest>(entity),
            QuestType.SendGift => services.New<SendGiftQuest>(entity),
            QuestType.LevelUp => services.New<LevelUpQuest>(entity),
            _ => null,
        };
    }
}
