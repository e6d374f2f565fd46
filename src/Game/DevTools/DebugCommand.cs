using System.Globalization;

namespace Ostrevia.Game;

/// <summary>A command that a developer can type into the console.</summary>
/// <param name="Format">the words that follow the name, such as "ITEM COUNT"</param>
/// <param name="Execute">gets the words that follow the name, and returns a text for the console, or null</param>
public sealed record DebugCommand(string ID, string Format, string Description, Func<string[], string?> Execute)
{
    /// <summary>Creates a command without arguments. Whatever is typed after its name is ignored.</summary>
    public static DebugCommand Plain(string id, string description, Func<string?> action) => new(id.Replace(' ', '_'), "", description, _ => action());

    /// <summary>Creates a command with one argument for each word of its format.</summary>
    public static DebugCommand OfWords(string id, string format, string description, Func<string[], string?> action) =>
        new(id, format, description, words => words.Length == format.Split(' ').Length ? action(words) : $"Command format does not match {format}");

    /// <summary>Creates a command whose arguments are numbers, one for each word of its format.</summary>
    public static DebugCommand OfNumbers<T>(string id, string format, string description, Func<T[], string?> action) where T : IParsable<T> =>
        OfWords(id, format, description, words => words.All(word => T.TryParse(word, CultureInfo.InvariantCulture, out _))
            ? action([.. words.Select(word => T.Parse(word, CultureInfo.InvariantCulture))])
            : "Could not parse integer value");
}

/// <summary>All commands by their names. Capital and small letters count as equal.</summary>
public sealed class DeveloperCommands
{
    readonly OrderedDictionary<string, DebugCommand> _commands = [];

    /// <summary>Adds commands. Throws when a name is already used.</summary>
    public void Fill(params IEnumerable<DebugCommand> commands)
    {
        foreach (var command in commands) _commands.Add(command.ID.ToLowerInvariant(), command);
    }

    public string? Execute(string commandId, string[] words)
    {
        string id = commandId.ToLowerInvariant();
        return _commands.TryGetValue(id, out var command) ? command.Execute(words) : $"Command {id} was not found";
    }

    public string ListAll() => string.Join('\n', _commands.Values.Select(command => $"{command.ID} {command.Format} [{command.Description}]"));

    /// <summary>Finds the commands whose name contains the first word that was typed.</summary>
    public IEnumerable<DebugCommand> GetCommandList(string input) =>
        _commands.Values.Where(command => command.ID.Contains(input.Split(' ')[0].Trim(), StringComparison.OrdinalIgnoreCase));
}
