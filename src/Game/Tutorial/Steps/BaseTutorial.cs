namespace Ostrevia.Game;

/// <summary>
/// The base of all tutorials: steps that follow one another. At most one step begins in a frame. Each tutorial object runs once.
/// </summary>
public abstract class BaseTutorial(TutorialType type, string name, IReadOnlyList<BaseTutorialStep> steps)
{
    int _stepNumber;

    /// <summary>Raised with the name of a step that has just begun.</summary>
    public event Action<string>? OnTutorialStep;

    public TutorialType TutorialType => type;
    public string TutorialName => name;
    public bool IsFinish { get; private set; }
    public BaseTutorialStep CurrentStep => steps[_stepNumber];

    /// <summary>Notes in the profile that the tutorial is finished, even if a step has ended it early.</summary>
    public abstract void SaveDataOnFinishTutorial(ProfileIdV1 profile);

    public void Exec() => Begin(0);

    public void Update(float seconds)
    {
        if (IsFinish) return;
        var step = CurrentStep;
        step.Update(seconds);
        if (step.CanContinueTutorial && !step.IsFinish) return;

        int next = _stepNumber + (step.GoesBack ? -1 : 1);
        if (step.CanContinueTutorial && next < steps.Count) Begin(next);
        else End();
    }

    /// <summary>Breaks the tutorial off.</summary>
    public void Skip() => End();

    void Begin(int stepNumber)
    {
        _stepNumber = stepNumber;
        CurrentStep.Begin();
        OnTutorialStep.CallEach(CurrentStep.StepName);
    }

    void End()
    {
        CurrentStep.Finish();
        IsFinish = true;
    }
}
