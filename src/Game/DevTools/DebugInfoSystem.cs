/*
 * Puts two labels into the overlay's debug layer, both inactive at first, and switches them on and
 * off through the interface. Events from the tutorials keep the step's text current even while its
 * label is hidden, so showing it gives the latest reported step at once. Registration also adds
 * the system to the load sequence, where its loading completes immediately.
 */
namespace Ostrevia.Game;

/// <summary>Shows the version of the game and the present step of a lesson. Both are hidden until a developer asks for them.</summary>
public interface IDebugInfoSystem
{
    void SetVisibilityOfBuildVersion(bool visibility);
    void SetVisibilityOfTutorialStep(bool visibility);
}

public sealed class DebugInfoSystem : IDebugInfoSystem, IShouldInitializeOnGameLoad
{
    const string NO_STEP_NAME = "[null]";

    readonly Label _version = new(GameVersion.Text, DebugView.Outlined) { At = Corner.Top, Position = new(0, -110), Active = false };
    readonly Label _step = new("", DebugView.Outlined) { At = Corner.Top, Position = new(0, -145), Active = false };

    public DebugInfoSystem(IOverlayController overlay, ITutorialSystemEventDispatcher tutorials)
    {
        overlay.DebugInfoParent.Add(_version, _step);
        // A step with an empty name shows as [null], while an empty label means that a tutorial
        // has finished or none has reported a step.
        tutorials.OnActiveTutorialStep += step => _step.Text = step == "" ? NO_STEP_NAME : step;
        tutorials.OnFinishedTutorial += _ => _step.Text = "";
    }

    public void SetVisibilityOfBuildVersion(bool visibility) => _version.Active = visibility;

    public void SetVisibilityOfTutorialStep(bool visibility) => _step.Active = visibility;

    public Task<LoadingState> Load() => Task.FromResult(LoadingState.Loaded);
}

public static class DebugInfoSystemRegister
{
    public static void AddDebugInfoSystem(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<IDebugInfoSystem, DebugInfoSystem>());
}
