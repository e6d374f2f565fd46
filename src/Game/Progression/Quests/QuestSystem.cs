using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>The player's quests, cycle quests and friend quests. The quests of live events raise none of these events.</summary>
public interface IQuestSystem
{
    /// <summary>A quest is offered for the first time; not raised for a saved one.</summary>
    event Action<IGameQuest> OnQuestActivated;

    /// <summary>A quest has become active, new or saved.</summary>
    event Action<IGameQuest> OnQuestCreated;

    /// <summary>The player has asked to be shown the way.</summary>
    event Action<IGameQuest> OnQuestStarted;

    /// <summary>The reward was claimed.</summary>
    event Action<IGameQuest> OnQuestRemoved;

    event Action<IGameQuest> OnQuestProgressChanged;

    /// <summary>All tasks are done. The quest stays active until it is claimed.</summary>
    event Action<IGameQuest> OnQuestCompleted;

    /// <summary>Friend quests count.</summary>
    bool HasActiveQuests { get; }

    /// <summary>The live list, oldest first.</summary>
    IReadOnlyList<IGameQuest> GetAllActiveQuest();

    /// <summary>A new list, without the friend quests.</summary>
    List<IGameQuest> GetPlayerActiveQuests();

    List<IGameQuest> GetFriendsActiveQuests();
    bool IsActiveQuest(Entity entity);
    bool IsActiveQuest(IGameQuest quest);
    bool TryGetActiveQuest(Entity entity, [NotNullWhen(true)] out IGameQuest? quest);

    /// <summary>Puts each task of the entity's active quest at its target.</summary>
    void Complete(Entity entity);

    /// <summary>Pays the reward, whose icons fly from the button if there is one, and removes the quest.</summary>
    void ClaimDrop(IGameQuest quest, Button? button);

    /// <summary>Pays the reward, shows it in the reward window, and removes the quest.</summary>
    void ClaimDropWithRewardWindow(IGameQuest quest);

    /// <summary>Leads the player to where the quest is done.</summary>
    void Redirect(IGameQuest quest);

    /// <summary>True once the quest's reward was claimed.</summary>
    bool IsComplete(int questId);
}

/// <summary>Offers no quest.</summary>
public sealed class StandInQuests : IQuestSystem
{
    public event Action<IGameQuest> OnQuestActivated { add { } remove { } }
    public event Action<IGameQuest> OnQuestCreated { add { } remove { } }
    public event Action<IGameQuest> OnQuestStarted { add { } remove { } }
    public event Action<IGameQuest> OnQuestRemoved { add { } remove { } }
    public event Action<IGameQuest> OnQuestProgressChanged { add { } remove { } }
    public event Action<IGameQuest> OnQuestCompleted { add { } remove { } }

    public bool HasActiveQuests => false;

    public IReadOnlyList<IGameQuest> GetAllActiveQuest() => [];
    public List<IGameQuest> GetPlayerActiveQuests() => [];
    public List<IGameQuest> GetFriendsActiveQuests() => [];
    public bool IsActiveQuest(Entity entity) => false;
    public bool IsActiveQuest(IGameQuest quest) => false;

    public bool TryGetActiveQuest(Entity entity, [NotNullWhen(true)] out IGameQuest? quest)
    {
        quest = null;
        return false;
    }

    public void Complete(Entity entity) { }
    public void ClaimDrop(IGameQuest quest, Button? button) { }
    public void ClaimDropWithRewardWindow(IGameQuest quest) { }
    public void Redirect(IGameQuest quest) { }
    public bool IsComplete(int questId) => false;
}

public static class GameQuestsServiceRegister
{
    public static void AddGameQuestsService(this ServicesSystem services) => services.Add<IQuestSystem, StandInQuests>();
}
