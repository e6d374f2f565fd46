/*
 * Offers the developer's commands for dumps, tutorial skeletons and Bezier paths, and leaves the
 * work on their content to JsonDiff, TutorialStepGenerator and PathCombine. Each command returns
 * its answer as text, except for the dump, which loads asynchronously and prints its answer to the
 * log later. Try turns expected failures into such answers, and WriteNew refuses to replace a
 * file. The results of "diff" do not pass through WriteNew: they have fixed names beside the first
 * file, and each run overwrites them.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ostrevia.Game;

/// <summary>Commands that work with files of the developer, and do not touch the game. The game stands still while they run.</summary>
public sealed class WorkstationCommands(LogWindow log, IResourceSystem resources)
{
    public IEnumerable<IDebugCommand> All =>
    [
        DebugMultipleInputsCommand.Of<string>(
            "dump", "writes the game data as JSON into a new file", words => Dump(words[0]), CategoryType.Developer, "FILE"),
        DebugMultipleInputsCommand.Of<string>(
            "diff", "compares two dumps", words => Try(() => $"See {JsonDiff.Diff(words[0], words[1])}"), CategoryType.Developer, "FILE1", "FILE2"),
        DebugMultipleInputsCommand.Of<string>(
            "analyse", "writes what differs between two dumps as JSON into a new file", words => Try(() => Analyse(words[0], words[1], words[2])),
            CategoryType.Developer, "FILE1", "FILE2", "NEWFILE"),
        new DebugMultipleInputsCommand(
            "steps", "writes the skeleton of a lesson; - is no version", "FOLDER NAME VERSION STEP...", Generate, CategoryType.Developer,
            "FOLDER", "NAME", "VERSION", "STEP..."),
        DebugMultipleInputsCommand.Of<string>(
            "join", "joins the Bezier paths of one file into a new file", words => Try(() => Join(words[0], words[1])), CategoryType.Developer,
            "FILE", "NEWFILE"),
        DebugMultipleInputsCommand.Of<string>(
            "shorten", "writes a Bezier path without its second point into a new file", words => Try(() => Shorten(words[0], words[1])),
            CategoryType.Developer, "FILE", "NEWFILE"),
    ];

    /// <summary>
    /// Needs at least one step after the version. Trim turns "-" into the empty text that the
    /// generator takes as no version: "out Intro - Open" writes TS_Open.cs and Intro.cs into the
    /// folder "out".
    /// </summary>
    static string Generate(string[] words) => words is [var folder, var name, var version, _, ..]
        ? Try(() => string.Join('\n', new TutorialStepGenerator(folder, name, version.Trim('-'), words[3..]).Generate()))
        : "Command format does not match FOLDER NAME VERSION STEP...";

    static string Analyse(string first, string second, string newFile)
    {
        var reports = JsonDiff.Analise(JsonNode.Parse(File.ReadAllText(first)), JsonNode.Parse(File.ReadAllText(second)));
        return WriteNew(newFile, Encoding.UTF8.GetBytes(MiniJsonHelper.Serialize(reports)));
    }

    static string Join(string pathsFile, string newFile) => WriteNew(newFile, PathCombine.CreatePath(File.ReadAllText(pathsFile)));

    static string Shorten(string pathFile, string newFile) => WriteNew(newFile, PathCombine.RemovePoint(File.ReadAllText(pathFile)));

    /// <summary>
    /// Catches only what bad paths, bad JSON or unsuitable content cause; other exceptions pass
    /// through to the caller. InvalidDataException has its own place in the list because it is no
    /// IOException, and JsonDiff and PathCombine throw it.
    /// </summary>
    static string Try(Func<string> work)
    {
        try
        {
            return work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException or JsonException or InvalidDataException)
        {
            return exception.Message;
        }
    }

    /// <summary>
    /// Does not create folders: a missing one raises an IOException, so callers run this inside
    /// Try.
    /// </summary>
    static string WriteNew(string file, byte[] content)
    {
        if (File.Exists(file)) return $"{file} is kept as it is.";
        File.WriteAllBytes(file, content);
        return $"{Path.GetFullPath(file)} is written.";
    }

    string? Dump(string file)
    {
        // The loading may outlast this call, so null is returned here and Write prints the outcome
        // itself.
        Write().Forget();
        return null;

        async Task Write()
        {
            var cipher = await CryptoSystem.Load(resources);
            byte[] data = cipher.DecodeUtf8FromBase64(await resources.LoadStringAsync("db_entity"));
            log.Print(Try(() => WriteNew(file, data)));
        }
    }
}
