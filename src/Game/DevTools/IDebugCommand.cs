namespace Ostrevia.Game;

/// <summary>The pages of the developers' menu. The commands for quests stand beside the chosen page.</summary>
public enum CategoryType { General = 0, Developer = 1, Camera = 2, Quests = 4 }

/// <summary>A command that a developer types into the console, or chooses in the menu.</summary>
public interface IDebugCommand
{
    string ID { get; }
    string Description { get; }

    /// <summary>The words that follow the name, such as "ID COUNT".</summary>
    string Format { get; }

    /// <summary>Runs the command with the words that follow its name. Returns a text for the log, or null.</summary>
    string? Execute(string[] argv);

    CategoryType CategoryType { get; }
}

// A command that is one of the following has its own controls in the menu. Any other command is a button there.

/// <summary>A command with a number that the menu shows as a slider.</summary>
public interface ISliderCommand
{
    float Max { get; }
    float Min { get; }
    float Value { get; }
}

/// <summary>A command with a button for each of these words.</summary>
public interface IMultipleConsoleButtons
{
    IEnumerable<string> Buttons { get; }
}

/// <summary>A command with a button for each of these words, beside a label that explains the word.</summary>
public interface IMultipleConsoleButtonsWithName
{
    IEnumerable<(string Argument, string Label)> Buttons { get; }
}

/// <summary>A command with two input fields, which have these labels.</summary>
public interface IConsoleInputFields
{
    string Value1 { get; set; }
    string Value2 { get; set; }
}

/// <summary>A command with any number of input fields.</summary>
public interface IMultipleConsoleInputs
{
    /// <summary>What is typed in each field, by the field's name.</summary>
    IDictionary<string, string> InputFields { get; }
}
