/*
 * Looks up each name of Parameters in documents/params.json and adds a problem, with its place in
 * the document, for a missing value or an unreadable version.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>Checks the parameters that the game fetches from the server.</summary>
public sealed class DocumentRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    /// <summary>
    /// A name that ends in "version" must also have a value that GameVersion can parse. The others
    /// need only be there.
    /// </summary>
    static readonly string[] Parameters = ["adv", "level_rate_window", "delay_rate_window", "min_version", "friend_min_version"];
    readonly Content _content = content;

    public override void Check()
    {
        if (_content.Read("documents/params.json") is { } parameters)
            foreach (string name in Parameters)
                if (parameters[name] is not { } value) Refuse(parameters, $"\"{name}\" is missing");
                else if (name.EndsWith("version") && !GameVersion.TryParse(value.Text, out _))
                    Refuse(value, $"\"{name}\" should be a version such as \"1.0.0\"");
    }

    void Refuse(Source source, string reason) => _content.Problems.Add(source.Place, reason);
}
