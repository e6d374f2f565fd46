namespace Ostrevia.Game;

/// <summary>Makes the quest of an entity, neither activated nor subscribed. Null for an entity without tasks, or of a type that nothing counts.</summary>
public interface IGameQuestFactory
{
    IGameQuest? CreateQuest(Entity entity);
    IGameQuest? CreateQuestByType(QuestType questType, Entity entity);
}
