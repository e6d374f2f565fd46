using System.Globalization;

namespace Ostrevia.Game;

/// <summary>The base of all kinds of command. An action that is null does nothing.</summary>
public abstract class DebugCommand(string id, string description, string format, CategoryType category) : IDebugCommand
{
    protected const string NotParsed = "Could not parse integer value";

    public string ID => id;
    public string Description => description;
    public string Format => format;
    public CategoryType CategoryType => category;

    public abstract string? Execute(string[] argv);

    /// <summary>Reads each word as a value of this type. When the words do not fit, the answer says so, and the action does not run.</summary>
    protected static string? Read<T>(string[] argv, int count, string format, Func<T[], string?> action) where T : IParsable<T>
    {
        if (argv.Length != count) return $"Command format does not match {format}";
        var values = new T[count];
        for (int i = 0; i < count; i++)
            if (!T.TryParse(argv[i], CultureInfo.InvariantCulture, out values[i]!)) return NotParsed;
        return action(values);
    }
}

/// <summary>A command without arguments. Whatever is typed after its name is ignored.</summary>
public sealed class DebugActionCommand(string id, string description, string format, Func<string?>? action, CategoryType category)
    : DebugCommand(id.Replace(' ', '_'), description, format, category)
{
    public override string? Execute(string[] argv) => action?.Invoke();
}

/// <summary>A command whose name says everything, and which answers nothing.</summary>
public sealed class EasyDebugAction(string id, Action? action, CategoryType category) : DebugCommand(id, "", "", category)
{
    public override string? Execute(string[] argv)
    {
        action?.Invoke();
        return null;
    }
}

/// <summary>A command with a whole number. The menu has a button for each of the usual numbers.</summary>
public sealed class DebugIntActionCommand(
    string id, string description, string format, Func<int, string?>? action, IEnumerable<string> buttons, CategoryType category)
    : DebugCommand(id, description, format, category), IMultipleConsoleButtons
{
    public IEnumerable<string> Buttons => buttons;

    public override string? Execute(string[] argv) => Read<int>(argv, 1, Format, numbers => action?.Invoke(numbers[0]));
}

/// <summary>A command with one word out of a few. The menu has a button for each of them.</summary>
public sealed class DebugWordActionCommand(
    string id, string description, string format, Func<string, string?>? action, IEnumerable<string> buttons, CategoryType category)
    : DebugCommand(id, description, format, category), IMultipleConsoleButtons
{
    public IEnumerable<string> Buttons => buttons;

    public override string? Execute(string[] argv) => Read<string>(argv, 1, Format, words => action?.Invoke(words[0]));
}

/// <summary>A command with the id of something. The menu lists the ids with their names.</summary>
/// <param name="buttons">the ids and names; the menu asks for them again after each command</param>
public sealed class DebugIntWithNameActionCommand(
    string id, string description, string format, Func<int, string?>? action, IEnumerable<(string Argument, string Label)> buttons, CategoryType category)
    : DebugCommand(id, description, format, category), IMultipleConsoleButtonsWithName
{
    public IEnumerable<(string Argument, string Label)> Buttons => buttons;

    public override string? Execute(string[] argv) => Read<int>(argv, 1, Format, numbers => action?.Invoke(numbers[0]));
}

/// <summary>A command with a number between two limits. A typed number may lie beyond them.</summary>
public sealed class DebugFloatActionCommand(
    string id, string description, string format, CategoryType category, Func<float, string?>? action, float min, float max, float value)
    : DebugCommand(id, description, format, category), ISliderCommand
{
    public float Max => max;
    public float Min => min;
    public float Value { get; set; } = value;

    public override string? Execute(string[] argv) => Read<float>(argv, 1, Format, numbers =>
    {
        if (float.IsNaN(numbers[0])) return NotParsed;
        string? answer = action?.Invoke(numbers[0]);
        Value = numbers[0];
        return answer;
    });
}

/// <summary>A command with two whole numbers.</summary>
public sealed class DebugStringIntActionCommand(
    string id, string description, string format, Func<int, int, string?>? action, string label1, string label2, CategoryType category)
    : DebugCommand(id, description, format, category), IConsoleInputFields
{
    public string Value1 { get; set; } = label1;
    public string Value2 { get; set; } = label2;

    public override string? Execute(string[] argv) => Read<int>(argv, 2, Format, numbers => action?.Invoke(numbers[0], numbers[1]));
}

/// <summary>A command with any words. The menu has a field for each name; several words may be typed into one field.</summary>
public sealed class DebugMultipleInputsCommand : DebugCommand, IMultipleConsoleInputs
{
    readonly Func<string[], string?>? _action;

    public DebugMultipleInputsCommand(
        string id, string description, string format, Func<string[], string?>? action, CategoryType category, params string[] fields)
        : base(id, description, format, category)
    {
        _action = action;
        foreach (string field in fields) InputFields.Add(field, "");
    }

    public IDictionary<string, string> InputFields { get; } = new OrderedDictionary<string, string>();

    /// <summary>Creates a command that needs one word for each field, and reads it as a value of this type.</summary>
    public static DebugMultipleInputsCommand Of<T>(
        string id, string description, Func<T[], string?> action, CategoryType category, params string[] fields) where T : IParsable<T>
    {
        string format = string.Join(' ', fields);
        return new(id, description, format, argv => Read(argv, fields.Length, format, action), category, fields);
    }

    public override string? Execute(string[] argv) => _action?.Invoke(argv);
}
