/*
 * Reads scenes as lines of text, one step to a line, and turns them into JSON. Check and Write
 * find the scenes through ScenesOf and share the pattern in Step. Check must come first and its
 * problems must stop the build, because Write does not test whether a step matches.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder;

/// <summary>Checks the short scenes that buildings play, such as a sign that turns, and writes each scene into a file of its own.</summary>
static partial class Scenes
{
    /// <summary>
    /// The position in this array is written as the step's type, from 0 for move to 3 for wait, so
    /// the order must not change.
    /// </summary>
    static readonly string[] Kinds = ["move", "turn", "grow", "wait"];

    public static void Check(IEnumerable<Thing> things, Problems problems)
    {
        foreach (var step in things.SelectMany(ScenesOf).SelectMany(scene => scene.Items))
            if (!Step().IsMatch(step.Text)) problems.Add(step.Place, $"\"{step.Text}\" is no step of a scene: try \"move 0 1 0 in 0.5\" or \"wait 1\"");
    }

    public static void Write(IEnumerable<Thing> things, string assets)
    {
        foreach (var thing in things)
            foreach (var (i, scene) in ScenesOf(thing).Index())
                File.WriteAllText(Path.Combine(assets, $"p{thing.Id}_anim_{i + 1}.json"), new JsonArray([.. scene.Items.Select(Write)]).ToJsonString());
    }

    static IEnumerable<Source> ScenesOf(Thing thing) => thing.Source["scenes"]?.Items ?? [];

    /// <summary>
    /// "move 0 1 0 in 0.5" becomes type 0, duration "1" and vector3 "0;1;0"; "wait 1" becomes type
    /// 3 and duration "2", without a vector3.
    /// </summary>
    static JsonNode Write(Source source)
    {
        var step = Step().Match(source.Text);
        float seconds = float.Parse(step.Groups["seconds"].Value, CultureInfo.InvariantCulture);
        var written = new JsonObject
        {
            ["type"] = Array.IndexOf(Kinds, step.Groups["kind"].Value),
            ["duration"] = (2 * seconds).ToString(CultureInfo.InvariantCulture), // the game counts half seconds
        };
        if (step.Groups["goal"].Success) written["vector3"] = step.Groups["goal"].Value.Replace(' ', ';');
        return written;
    }

    [GeneratedRegex(@"^(?:(?<kind>move|turn|grow) (?<goal>-?[\d.]+ -?[\d.]+ -?[\d.]+) in |(?<kind>wait) )(?<seconds>\d+(?:\.\d+)?)$")]
    private static partial Regex Step();
}
