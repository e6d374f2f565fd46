using System.Globalization;

namespace Ostrevia.Game;

/// <summary>What a developer can type into the console.</summary>
/// <param name="Format">the words that follow the id, such as "ITEM COUNT"</param>
/// <param name="Execute">takes those words, and gives the text for the console's log, if any</param>
public sealed record DebugCommand(string ID, string Format, string Description, Func<string[], string?> Execute)
{
    /// <summary>Takes no arguments, and ignores any.</summary>
    public static DebugCommand Plain(string id, string description, Func<string?> action) => new(id.Replace(' ', '_'), "", description, _ => action());

    /// <summary>Takes one argument for each word of its format.</summary>
    public static DebugCommand OfWords(string id, string format, string description, Func<string[], string?> action) =>
        new(id, format, description, words => words.Length == format.Split(' ').Length ? action(words) : $"Command format does not match {format}");

    /// <summary>The same, where each argument is a number.</summary>
    public static DebugCommand OfNumbers<T>(string id, string format, string description, Func<T[], string?> action) where T : IParsable<T> =>
        OfWords(id, format, description, words => words.All(word => T.TryParse(word, CultureInfo.InvariantCulture, out _))
            ? action([.. words.Select(word => T.Parse(word, CultureInfo.InvariantCulture))])
            : "Could not parse integer value");
}

/// <summary>All commands by their ids, whatever the case of their letters.</summary>
public sealed class DeveloperCommands
{
    readonly OrderedDictionary<string, DebugCommand> _commands = [];

    /// <summary>Fails at an id that is taken.</summary>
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

    /// <summary>Those whose id contains the first word of a line that is being typed.</summary>
    public IEnumerable<DebugCommand> GetCommandList(string input) =>
        _commands.Values.Where(command => command.ID.Contains(input.Split(' ')[0].Trim(), StringComparison.OrdinalIgnoreCase));
}
