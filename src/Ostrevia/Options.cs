/*
 * Turns the command line into one Options record and hands it to the game. Read lets the library
 * parse the words, then ObjectionTo checks the values and their combinations, and only then does
 * play run. Refusals of both kinds go through Refuse, which gives the exit code.
 */
using System.CommandLine;
using System.CommandLine.Parsing;

/// <summary>The options of the command line.</summary>
sealed record Options(string? Folder, bool IsHeadless, int? WanderSeconds, int Seed, string? Picture, bool IsDeveloper)
{
    /// <summary>
    /// Differs from the 1 that Session.Play returns for a failed game.
    /// </summary>
    const int WrongUsage = 2;

    /// <summary>
    /// Reads the options and calls <paramref name="play"/>. Nothing is played when an option is wrong, or when the player only asks for help or
    /// for the version. Returns the exit code.
    /// </summary>
    public static int Read(string[] args, Func<Options, int> play)
    {
        var folder = new Option<string>("--folder") { HelpName = "path", Description = "Keeps the city in this folder." };
        var headless = new Option<bool>("--headless") { Description = "Plays without a window." };
        var wander = new Option<int?>("--wander")
        {
            HelpName = "seconds",
            CustomParser = WholeNumber,
            Description = "Lets chance play, in a temporary city unless a folder is named. Fails on any error, or when the city is not reached.",
        };
        // Nullable, so that ObjectionTo can tell a missing seed from a given one; OptionsOf fills
        // in 1 only afterwards.
        var seed = new Option<int?>("--seed") { HelpName = "number", CustomParser = WholeNumber, Description = "Chooses the chance of --wander." };
        var picture = new Option<string>("--picture") { HelpName = "file", Description = "Writes what the window shows at the end of --wander." };
        var developer = new Option<bool>("--developer") { Description = "Brings keys and windows for developers, and the whole log." };
        var command = new RootCommand("Grow a city around an airport.") { folder, headless, wander, seed, picture, developer };
        command.Directives.Clear();
        // The library runs this action only when neither help nor the version is asked for.
        command.SetAction(given => ObjectionTo(given) is { } objection ? Refuse(objection) : play(OptionsOf(given)));

        var parsed = command.Parse(args, new() { ResponseFileTokenReplacer = null });
        // Only the first parse error is shown. Exceptions from the game pass through to the
        // caller, because the library's own handler is off.
        return parsed.Errors is [var error, ..] ? Refuse(error.Message) : parsed.Invoke(new() { EnableDefaultExceptionHandler = false });

        Options OptionsOf(ParseResult given) => new(
            given.GetValue(folder),
            given.GetValue(headless),
            given.GetValue(wander),
            given.GetValue(seed) ?? 1,
            given.GetValue(picture),
            given.GetValue(developer));

        // The first match wins. A folder that begins with a dash is refused, since it is probably
        // a mistyped option: "--folder --headles" would otherwise name a folder. A missing option
        // is null and passes the first two cases.
        string? ObjectionTo(ParseResult given) => OptionsOf(given) switch
        {
            { Folder: "" or ['-', ..] } => "--folder needs a path.",
            { WanderSeconds: <= 0 } => "--wander needs at least one second.",
            { WanderSeconds: null } when given.GetValue(seed) is not null => "--seed needs --wander.",
            { WanderSeconds: null, Picture: not null } => "--picture needs --wander.",
            { IsHeadless: true, Picture: not null } => "--picture needs a window.",
            _ => null,
        };
    }

    static int? WholeNumber(ArgumentResult argument)
    {
        string word = argument.Tokens.Single().Value;
        // Also fails for numbers beyond the range of int, such as 3000000000. The added error then
        // stops Read before the action runs.
        if (int.TryParse(word, out int number)) return number;
        argument.AddError($"'{word}' is not a whole number.");
        return null;
    }

    static int Refuse(string reason)
    {
        // Line breaks become spaces, so the reason and the hint stay on one line.
        Console.Error.WriteLine($"{reason.ReplaceLineEndings(" ")} See --help.");
        return WrongUsage;
    }
}
