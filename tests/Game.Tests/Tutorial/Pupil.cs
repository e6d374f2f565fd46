namespace Ostrevia.Game.Tests;

/// <summary>A new player who does only what arrow and dialog say.</summary>
sealed class Pupil
{
    const float Glance = 0.3f;
    const int MostGlances = 1500;

    public Pupil(PlayedGame game)
    {
        Game = game;
        if (Step is { } first) Steps.Add(first);
        game.Get<ITutorialSystemEventDispatcher>().OnActiveTutorialStep += Steps.Add;
    }

    public PlayedGame Game { get; }

    /// <summary>The names of the steps that have begun.</summary>
    public List<string> Steps { get; } = [];

    public string? Step => Game.Get<TutorialRunner>().CurrentTutorial?.CurrentStep.StepName;

    /// <summary>The button that the player is asked to tap; null while the game plays by itself.</summary>
    public Button? Target =>
        Game.Get<RootCanvas>().Find<ArrowController>()!.Buttons.Target is { IsOn: true } target ? target
        : Game.TopWindow is DialogView { Overlay.IsOn: true, Paper: var paper } && Game.Hands.CanTap(paper) ? paper
        : null;

    /// <param name="step">the step at whose beginning to stop; null for the end of the tutorial</param>
    /// <param name="meanwhile">what else the player does before each look at the screen</param>
    public void FollowUntil(string? step, Action? meanwhile = null)
    {
        for (int glances = 0; Step != step; Game.Wait(Glance))
        {
            if (Step is null || ++glances > MostGlances) throw new TimeoutException($"The tutorial does not get past {Steps[^1]}.");
            meanwhile?.Invoke();
            if (Game.Get<GameState>().TutorialWaitsForWindows) Game.Do(Game.Get<IWindowQueueController>().CloseTopWindow);
            if (Step != step && Target is { } target && Game.Hands.CanTap(target)) Game.Hands.Tap(target);
        }
    }
}
