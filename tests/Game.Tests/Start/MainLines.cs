using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Ostrevia.Game.Tests;

/// <summary>One line of Main.cs, and how to run it.</summary>
public sealed record MainLine(string Text, Action<ServicesSystem> Run);

/// <summary>The lines of Main.cs as the source has them, and for each the lines that it needs.</summary>
public sealed partial class MainLines
{
    readonly Dictionary<MainLine, HashSet<MainLine>> _needs = [];

    public List<MainLine> All { get; } = [.. Call().Matches(ReadSource()).Select(match => new MainLine(match.Value.Trim(), Find(match)))];

    /// <summary>
    /// Runs the lines as they stand, and notes what each asks for and adds. It fails with a hint when a line stands too early.
    /// </summary>
    public void Learn(ServicesSystem services)
    {
        var adders = new Dictionary<Type, MainLine>();
        var current = All[0];
        Type? asked = null;
        services.Added += key => adders.TryAdd(key, current);
        services.Asked += key =>
        {
            asked = key;
            if (adders.TryGetValue(key, out var adder) && adder != current) _needs[current].Add(adder);
        };

        foreach (var line in All)
        {
            current = line;
            _needs[line] = [];
            try
            {
                line.Run(services);
            }
            catch (Exception error) when (asked is { } missing && ((IServiceProvider)services).GetService(missing) is null)
            {
                throw new InvalidOperationException(Advise(services, line, missing, adders), error);
            }
        }
    }

    /// <summary>Makes a random order in which each line still comes after all lines that it needs.</summary>
    public List<MainLine> Shuffle(int seed)
    {
        var chance = new Random(seed);
        var order = new List<MainLine>();
        for (var waiting = All.ToList(); waiting.Count > 0; waiting.Remove(order[^1]))
        {
            var free = waiting.FindAll(line => !_needs[line].Overlaps(waiting));
            order.Add(free[chance.Next(free.Count)]);
        }

        return order;
    }

    /// <summary>Tells who has written the line what to do.</summary>
    string Advise(ServicesSystem services, MainLine line, Type missing, IReadOnlyDictionary<Type, MainLine> adders)
    {
        if (FindLaterAdder(services, missing, line) is { } adder)
            return $"{line.Text} stands too early in Main.cs. It asks for {missing.Name}: move it below {adder.Text}";
        if (missing.GetInterfaces().FirstOrDefault(adders.ContainsKey) is { } known)
            return $"{line.Text} asks for {missing.Name}, which the others know as {known.Name}.";
        return $"{line.Text} asks for {missing.Name}, and no line of Main.cs adds that. Or only one that needs this line first: then one of the two "
            + "gets the other in a line of its own, see \"A service\" in docs/adding.md.";
    }

    /// <summary>Tries the lines below an early one, of which some will fail, too, for one that adds what it lacks.</summary>
    MainLine? FindLaterAdder(ServicesSystem services, Type key, MainLine early)
    {
        bool isAdded = false;
        services.Added += added => isAdded |= added == key;
        return All.SkipWhile(line => line != early).Skip(1).FirstOrDefault(line =>
        {
            try
            {
                line.Run(services);
            }
            catch (Exception)
            {
                return isAdded;
            }

            return isAdded;
        });
    }

    /// <summary>Finds the registrar of a line, an extension method of one of the game's static classes.</summary>
    static Action<ServicesSystem> Find(Match call)
    {
        var game = typeof(Main).Assembly;
        string name = call.Groups[1].Value;
        var registrar = game.GetTypes()
            .Select(type => type.GetMethod(name, BindingFlags.Static | BindingFlags.Public, [typeof(ServicesSystem)]))
            .FirstOrDefault(method => method is not null)
            ?? throw new InvalidOperationException($"Give {name} no other parameter than the services: Main.cs only says in which order they come.");
        if (call.Groups[2].Success) registrar = registrar.MakeGenericMethod(game.GetType($"Ostrevia.Game.{call.Groups[2].Value}")!);
        return registrar.CreateDelegate<Action<ServicesSystem>>();
    }

    static string ReadSource([CallerFilePath] string here = "") =>
        File.ReadAllText(Path.Combine(Path.GetDirectoryName(here)!, "..", "..", "..", "src", "Game", "Start", "Main.cs"));

    [GeneratedRegex(@"^ {8}services\.(\w+)(?:<(\w+)>)?\(\);", RegexOptions.Multiline)]
    private static partial Regex Call();
}
