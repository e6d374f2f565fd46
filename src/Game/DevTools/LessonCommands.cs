/*
 * Starts a lesson or an assistant's hint when the state of the game allows it. Each command checks
 * its conditions first, and answers with the reason when one fails. Otherwise it calls Close on
 * the debug control, then starts the lesson or sends the hint's message, and answers nothing.
 */
namespace Ostrevia.Game;

/// <summary>The commands that start a lesson, or ask the assistant for a hint.</summary>
public sealed class LessonCommands(
    IDebugControl control,
    LessonsOnRequest lessons,
    TutorialRunner tutorials,
    IGameAssistantSystem assistant,
    IVisitServiceProvider visits,
    IMessageService messages)
{
    public IEnumerable<IDebugCommand> All =>
    [
        new DebugWordActionCommand(
            "lesson", $"starts one of: {string.Join(", ", lessons.All.Keys)}", "NAME", StartLesson, lessons.All.Keys, CategoryType.General),
        new DebugActionCommand("hint", "lets the assistant point at something that helps", "", AskAssistant, CategoryType.General),
    ];

    string? AskAssistant()
    {
        if (!assistant.HasChain) return "The assistant has no hint now.";
        control.Close();
        messages.SendMessage(new GameAssistantExecute());
        return null;
    }

    string? StartLesson(string name)
    {
        if (lessons.All.GetValueOrDefault(name) is not { } script) return $"There is no lesson \"{name}\".";
        if (tutorials.CurrentTutorial is not null) return "Another lesson is running.";
        if (visits.IsVisiting) return "Lessons are given at home.";
        if (name is "recycling" && lessons.RecyclingFestival is null) return "The recycling festival is not running.";
        control.Close();
        // The script runs only here, after all checks, because calling it can already change the
        // game: the collections lesson gives the player items. The event is null for other lessons
        // when no festival is running.
        tutorials.StartTutorial(script(new() { Event = lessons.RecyclingFestival }));
        return null;
    }
}
