namespace Ostrevia.Game;

/// <summary>One counter of a quest. Its progress stays between 0 and the target.</summary>
public interface IGameTask : IDisposable
{
    event Action<IGameTask> OnProgressChanged;

    /// <summary>The id of the item, or <see cref="GameConst.ANY_ID"/> without one.</summary>
    int Id { get; }

    /// <summary>What is counted.</summary>
    Entity? Item { get; }

    int CurrentProgress { get; }
    int TargetProgress { get; }

    void SetProgress(int progress);

    /// <summary>A negative amount lowers the progress.</summary>
    void AddProgress(int progress);

    /// <summary>Sets saved progress, unless the task has come further already.</summary>
    void LoadProgress(int progress);

    void Complete();
}
