/*
 * Builds the console and the menu around one command registry and one log, then fills the registry
 * with the commands. The registry is added to the services first, since both consoles receive it
 * when they are constructed. Names must differ across all groups, because Fill throws on a
 * repeated one.
 */
namespace Ostrevia.Game;

public static class DeveloperTools
{
    /// <summary>Adds the tools for developers. Outside the developer mode, nothing is created.</summary>
    public static void AddDeveloperTools(this ServicesSystem services)
    {
        if (!services.Get<GameState>().IsDeveloper) return;

        var commands = services.Add(new DeveloperCommands());
        var log = new LogWindow();
        var screen = services.Get<RootCanvas>();
        var console = screen.Add(services.New<DeveloperConsole>(log));
        var menu = screen.Add(services.New<MobileDeveloperConsole>(log));
        services.Get<IHUDController>().OnClickDevConsoleButton += console.Toggle;

        // The help command holds the method and not its result, so it also lists the groups added
        // below.
        commands.Fill(
            new DebugActionCommand("help", "lists the commands", "", commands.ListAll, CategoryType.General),
            new EasyDebugAction("menu", menu.Toggle, CategoryType.General));
        commands.Fill(services.New<CityCommands>().All);
        commands.Fill(services.New<LessonCommands>(services.New<LessonsOnRequest>()).All);
        commands.Fill(services.New<CameraCommands>().All);
        commands.Fill(services.New<InspectionCommands>().All);
        commands.Fill(services.New<TrialCommands>(log).All);
        commands.Fill(services.New<WorkstationCommands>(log).All);
    }
}
