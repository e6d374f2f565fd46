namespace Ostrevia.Game;

/// <summary>A task of a quest: it counts from 0 to its target.</summary>
public interface IGameTask : IDisposable
{
    event Action<IGameTask> OnProgressChanged;

    /// <summary>The id of the item that is counted. For a task without an item it is <see cref="GameConst.ANY_ID"/>.</summary>
    int Id { get; }

    /// <summary>The item that is counted. Null for a task without an item.</summary>
    Entity? Item { get; }

    int CurrentProgress { get; }
    int TargetProgress { get; }

    void SetProgress(int progress);

    /// <summary>Adds progress. A negative number lowers it.</summary>
    void AddProgress(int progress);

    /// <summary>Restores saved progress, unless the task has come further already.</summary>
    void LoadProgress(int progress);

    void Complete();
}

public sealed class GameTask(Entity? item, int targetProgress) : IGameTask
{
    public event Action<IGameTask>? OnProgressChanged;

    public int Id => item?.Id ?? GameConst.ANY_ID;
    public Entity? Item => item;
    public int CurrentProgress { get; private set; }
    public int TargetProgress => targetProgress;

    public void SetProgress(int progress)
    {
        if (progress != CurrentProgress) Write(progress);
    }

    public void AddProgress(int progress)
    {
        if (progress != 0) Write((long)CurrentProgress + progress);
    }

    public void LoadProgress(int progress)
    {
        if (progress > CurrentProgress) Write(progress);
    }

    public void Complete() => SetProgress(targetProgress);

    public void Dispose() => OnProgressChanged = null;

    void Write(long progress)
    {
        CurrentProgress = (int)Math.Max(0, Math.Min(progress, targetProgress));
        OnProgressChanged.CallEach(this);
    }
}

public static class GameTaskExtensions
{
    /// <summary>Calculates how much of the task is done, from 0 to 1. A task that asks for nothing is done.</summary>
    public static float GetShareDone(this IGameTask task) => task.TargetProgress > 0 ? (float)task.CurrentProgress / task.TargetProgress : 1;
}
