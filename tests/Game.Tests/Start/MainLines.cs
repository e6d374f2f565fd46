using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Ostrevia.Game.Tests;

/// <summary>A line of Main.cs, and how to run it.</summary>
public sealed record MainLine(string Text, Action<ServicesSystem> Run);

/// <summary>The lines of Main.cs as the source has them, and which of them need which others.</summary>
public sealed partial class MainLines
{
    readonly Dictionary<MainLine, HashSet<MainLine>> _needs = [];

    public List<MainLine> All { get; } = [.. Call().Matches(ReadSource()).Select(match => new MainLine(match.Value.Trim(), Find(match)))];

    /// <summary>Runs the lines as they stand, and notes what each asks for and adds. Fails with a hint when one stands too early.</summary>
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
            catch (Exception error) when (!adders.ContainsKey(asked!))
            {
                var missing = asked!;
                string place = FindLaterAdder(services, missing, line) is { } adder ? $"move it below {adder.Text}" : "no line adds that";
                throw new InvalidOperationException($"{line.Text} stands too early in Main.cs. It asks for {missing.Name}: {place}", error);
            }
        }
    }

    /// <summary>An order of chance in which each line still comes after all that it needs.</summary>
    public Action<ServicesSystem> Shuffle(int seed)
    {
        var chance = new Random(seed);
        var order = new List<MainLine>();
        for (var waiting = All.ToList(); waiting.Count > 0; waiting.Remove(order[^1]))
        {
            var free = waiting.FindAll(line => !_needs[line].Overlaps(waiting));
            order.Add(free[chance.Next(free.Count)]);
        }

        return services => order.ForEach(line => line.Run(services));
    }

    /// <summary>Tries the lines below, of which some will fail, too.</summary>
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

    /// <summary>Finds the registrar, an extension method of one of the game's static classes.</summary>
    static Action<ServicesSystem> Find(Match call)
    {
        var game = typeof(Main).Assembly;
        var registrar = game.GetTypes()
            .Select(type => type.GetMethod(call.Groups[1].Value, BindingFlags.Static | BindingFlags.Public, [typeof(ServicesSystem)]))
            .Single(method => method is not null)!;
        if (call.Groups[2].Success) registrar = registrar.MakeGenericMethod(game.GetType($"Ostrevia.Game.{call.Groups[2].Value}")!);
        return registrar.CreateDelegate<Action<ServicesSystem>>();
    }

    static string ReadSource([CallerFilePath] string here = "") =>
        File.ReadAllText(Path.Combine(Path.GetDirectoryName(here)!, "..", "..", "..", "src", "Game", "Start", "Main.cs"));

    [GeneratedRegex(@"^ {8}services\.(\w+)(?:<(\w+)>)?\(\);", RegexOptions.Multiline)]
    private static partial Regex Call();
}
