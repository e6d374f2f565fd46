namespace Ostrevia.Game;

/// <summary>The progress of one quest. Its owner saves it and pays its reward.</summary>
public interface IGameQuest : IDisposable
{
    event Action<IGameTask> OnTaskChanged;
    event Action<IGameQuest> OnProgressChanged;

    /// <summary>A task has changed, and now all are at their targets.</summary>
    event Action<IGameQuest> OnCompleted;

    Entity Entity { get; }

    /// <summary>Cards show the icon and the progress of the first.</summary>
    IReadOnlyList<IGameTask> Tasks { get; }

    Quest QuestBehaviour { get; }

    bool IsCompleted();

    /// <summary>Adds to each task with this id. A completed quest takes no more progress.</summary>
    void TryAddProgress(int id, int count);

    /// <summary>Puts each task at its target.</summary>
    void Complete();

    QuestData Serialize();

    /// <summary>Called after <see cref="Activate"/> and <see cref="Subscribe"/>.</summary>
    void Deserialize(QuestData data);

    /// <summary>Counts what the city has already, which may complete the quest at once.</summary>
    void Activate();

    /// <summary>Starts to count what happens.</summary>
    void Subscribe();

    void Unsubscribe();
}
