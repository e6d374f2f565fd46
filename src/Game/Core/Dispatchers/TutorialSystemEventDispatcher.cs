/*
 * Relays the start, the steps and the end of a tutorial from the code that runs it to whoever
 * listens. Each dispatch method only raises its matching event and stores nothing, so a listener
 * that subscribes later misses what was already announced. The order of the calls is not checked.
 */
namespace Ostrevia.Game;

/// <summary>Tells other areas how far a tutorial has come.</summary>
public interface ITutorialSystemEventDispatcher
{
    event Action<TutorialType> OnStartTutorial;
    /// <summary>
    /// Carries only the name of the step, so a listener that needs the tutorial must remember it
    /// from OnStartTutorial.
    /// </summary>
    event Action<string> OnActiveTutorialStep;
    event Action<TutorialType> OnFinishedTutorial;

    void DispatchTutorialStarted(TutorialType tutorial);
    void DispatchActiveTutorialStep(string stepName);
    void DispatchTutorialFinished(TutorialType tutorial);
}

public sealed class TutorialSystemEventDispatcher : ITutorialSystemEventDispatcher
{
    public event Action<TutorialType>? OnStartTutorial;
    public event Action<string>? OnActiveTutorialStep;
    public event Action<TutorialType>? OnFinishedTutorial;

    public void DispatchTutorialStarted(TutorialType tutorial) => OnStartTutorial.CallEach(tutorial);
    public void DispatchActiveTutorialStep(string stepName) => OnActiveTutorialStep.CallEach(stepName);
    public void DispatchTutorialFinished(TutorialType tutorial) => OnFinishedTutorial.CallEach(tutorial);
}

public static class TutorialSystemEventDispatcherRegistrator
{
    public static void AddTutorialSystemEventDispatcher(this ServicesSystem services) =>
        services.Add<ITutorialSystemEventDispatcher, TutorialSystemEventDispatcher>();
}
