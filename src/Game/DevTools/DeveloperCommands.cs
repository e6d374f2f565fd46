namespace Ostrevia.Game;

/// <summary>All commands by their names. Capital and small letters count as equal.</summary>
public sealed class DeveloperCommands
{
    readonly OrderedDictionary<string, IDebugCommand> _commands = [];

    public IReadOnlyDictionary<string, IDebugCommand> Commands => _commands;

    /// <summary>Adds commands. Throws when a name is already used.</summary>
    public void Fill(params IEnumerable<IDebugCommand> commands)
    {
        foreach (var command in commands) _commands.Add(command.ID.ToLowerInvariant(), command);
    }

    public string? Execute(string commandId, string[] args)
    {
        string id = commandId.ToLowerInvariant();
        return _commands.TryGetValue(id, out var command) ? command.Execute(args) : $"Command {id} was not found";
    }

    public string ListAll() => string.Join('\n', _commands.Values.Select(command => $"{command.ID} {command.Format} [{command.Description}]"));

    /// <summary>Finds the commands whose name contains the first word that was typed.</summary>
    public IEnumerable<IDebugCommand> GetCommandList(string input) =>
        _commands.Values.Where(command => command.ID.Contains(input.Split(' ')[0].Trim(), StringComparison.OrdinalIgnoreCase));
}
