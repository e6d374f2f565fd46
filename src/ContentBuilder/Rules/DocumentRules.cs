namespace Ostrevia.ContentBuilder;

/// <summary>The documents that the game fetches: its parameters and the timetable of events and offers.</summary>
public sealed class DocumentRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    static readonly string[] Parameters = ["adv", "level_rate_window", "delay_rate_window", "min_version", "friend_min_version"];
    static readonly string[] Times = ["id", "timestart", "timefinish", "entity_type", "entity_id"];
    readonly Content _content = content;

    public override void Check()
    {
        if (_content.Read("documents/params.json") is { } parameters)
            foreach (string name in Parameters)
                if (parameters[name] is not { } value) Refuse(parameters, $"\"{name}\" is missing");
                else if (name.EndsWith("version") && !GameVersion.TryParse(value.Text, out _))
                    Refuse(value, $"\"{name}\" should be a version such as \"1.0.0\"");

        var runs = _content.Read("documents/timetable.json")?["timetable"]?.Items ?? [];
        foreach (var run in runs) CheckRun(run);
        foreach (var (index, run) in runs.Index())
        {
            foreach (var other in runs.Take(index))
            {
                if (Number(run, "id") == Number(other, "id")) Refuse(run, $"has the same id as the run in line {other.Place.Line}");
                bool together = Number(run, "timestart") < Number(other, "timefinish") && Number(other, "timestart") < Number(run, "timefinish");
                if (together && Number(run, "entity_id") == Number(other, "entity_id")) Refuse(run, $"runs at the same time as in line {other.Place.Line}");
                if (together && IsRace(run) && IsRace(other)) Refuse(run, $"two races run at once; the other stands in line {other.Place.Line}");
            }
        }
    }

    void CheckRun(Source run)
    {
        foreach (string name in Times)
        {
            bool fits = run[name]?.TryWhole(out long value) is true && value is >= 0 and <= int.MaxValue;
            if (!fits) Refuse(run, $"\"{name}\" should be a whole number below 2,147,483,648");
        }

        if (Number(run, "timestart") >= Number(run, "timefinish")) Refuse(run, "ends before it begins");
        var entity = World[(int)Number(run, "entity_id")];
        if (!entity.HasTag(GAME_EVENT_TAG_ID) && !entity.HasTag(TARGET_ACTION_TAG_ID)) Refuse(run, "\"entity_id\" names neither an event nor an offer");
    }

    bool IsRace(Source run) => World[(int)Number(run, "entity_id")]?.Get<RatingTokenMetaBeh>() is not null;

    static long Number(Source run, string name) => run[name]?.TryWhole(out long value) is true ? value : 0;

    void Refuse(Source source, string reason) => _content.Problems.Add(source.Place, reason);
}
