using System.Reflection;

namespace Ostrevia.Gallery;

/// <summary>
/// Marks a static method that takes a <see cref="PlayedGame"/> and shows something in it that is not a window, such as a toast.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public class SampleAttribute : Attribute
{
    public virtual Type? Window => null;

    /// <summary>The time from the end of the method until everything can be seen, in seconds.</summary>
    public float Seconds { get; set; } = 1;
}

/// <summary>
/// Marks a static method that takes a <see cref="PlayedGame"/> and opens a window of the type TWindow in it, in one of the window's states.
/// </summary>
public sealed class SampleAttribute<TWindow> : SampleAttribute where TWindow : WindowView
{
    public override Type Window => typeof(TWindow);
}

/// <summary>
/// One state of a window, or something else that the game shows, such as a toast. The gallery photographs each sample. A test shows each
/// sample, too, and looks for faults in the windows. Each sample is shown in a new game of its own.
/// </summary>
public sealed class WindowSample(MethodInfo method, SampleAttribute mark)
{
    public static IReadOnlyList<WindowSample> All { get; } =
    [
        .. from type in typeof(WindowSample).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           let mark = method.GetCustomAttribute<SampleAttribute>()
           where mark is not null
           orderby type.Name, method.Name
           select new WindowSample(method, mark),
    ];

    /// <summary>The name of the sample: "Chest.Preview" for the method Preview of ChestSamples.</summary>
    public string Name { get; } = $"{method.DeclaringType!.Name.Replace("Samples", "")}.{method.Name}";

    public Type? Window => mark.Window;

    /// <summary>
    /// Finds the samples that have one of these words in their own name or in the name of their window. Returns all samples when there are no
    /// words.
    /// </summary>
    public static IEnumerable<WindowSample> Matching(IReadOnlyList<string> words) =>
        All.Where(sample => words.Count == 0 || words.Any(word => $"{sample.Name} {sample.Window?.Name}".Contains(word, StringComparison.OrdinalIgnoreCase)));

    public void Begin(PlayedGame game) => method.CreateDelegate<Action<PlayedGame>>()(game);

    /// <summary>Shows the sample, and returns its window, or the whole interface for a sample that has none.</summary>
    public View Show(PlayedGame game)
    {
        Begin(game);
        game.Wait(mark.Seconds);
        if (Window is null) return game.Get<IMainScene>().Interface;

        var top = game.TopWindow;
        if (top?.GetType() == Window) return top;
        throw new InvalidOperationException($"{Name} should show {Window.Name}, but on top is {top?.GetType().Name ?? "no window"}.");
    }
}
