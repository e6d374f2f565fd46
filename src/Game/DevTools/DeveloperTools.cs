namespace Ostrevia.Game;

public static class DeveloperTools
{
    /// <summary>Adds the tools for developers. Outside the developer mode, nothing is created.</summary>
    public static void AddDeveloperTools(this ServicesSystem services)
    {
        if (!services.Get<GameState>().IsDeveloper) return;

        var commands = services.Add(new DeveloperCommands());
        var console = services.Get<RootCanvas>().Add(services.New<DeveloperConsole>());
        services.Get<IHUDController>().OnClickDevConsoleButton += console.Toggle;

        commands.Fill(new DebugActionCommand("help", "lists the commands", "", commands.ListAll, CategoryType.General));
        commands.Fill(services.New<CityCommands>().All);
        commands.Fill(services.New<LessonCommands>(console, services.New<LessonsOnRequest>()).All);
        commands.Fill(services.New<InspectionCommands>().All);
        commands.Fill(services.New<TrialCommands>(console).All);
        commands.Fill(services.New<WorkstationCommands>(console).All);
    }
}
