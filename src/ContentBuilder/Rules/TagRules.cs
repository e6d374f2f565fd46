/*
 * Holds each thing against the rules of the tags it carries, and then each tag against the city at
 * the start. The rules are read from the source of the tag, and a rule that is not given there
 * demands nothing. Problems are placed at the "tags" line of the thing, or at the "standing" value
 * of the tag.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>Checks that things keep the rules of their tags, which are written in content/tags.json.</summary>
public sealed class TagRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    readonly Content _content = content;

    public override void Check()
    {
        foreach (var thing in _content.Library.Things)
            foreach (var tag in thing.Tags) Check(thing, tag);
        foreach (var tag in _content.Library.Tags) CheckStanding(tag);
    }

    void Check(Thing thing, Tag tag)
    {
        if (thing.Tags.Count(other => other == tag) > 1) Refuse($"carries the tag \"{tag.Name}\" twice");
        if (tag.Source["first"] is not null && thing.Tags[0] != tag) Refuse($"the tag \"{tag.Name}\" must stand first");
        string[] only = [.. tag.List("only").Select(key => key.Text)];
        if (only.Length > 0 && !only.Contains(thing.Key)) Refuse($"only {string.Join(", ", only)} may carry the tag \"{tag.Name}\"");
        foreach (var other in tag.List("beside"))
            if (!Carries(other.Text)) Refuse($"beside \"{tag.Name}\" the tag \"{other.Text}\" is missing");
        foreach (var other in tag.List("never"))
            if (Carries(other.Text)) Refuse($"cannot be \"{tag.Name}\" and \"{other.Text}\" at once");

        // A building of level 0 is excused from the needed records, though the other rules still
        // hold for it. A thing without an entity in World is not excused.
        bool site = World[thing.Id]?.Get<Building>() is { Level: 0 };
        foreach (var record in tag.List("needs"))
            if (!site && !thing.Records.Keys.Any(kind => kind.ToString() == record.Text))
                Refuse($"a thing with the tag \"{tag.Name}\" needs \"{record.Text}\"");

        bool Carries(string name) => thing.Tags.Exists(other => other.Name == name);
        void Refuse(string reason) => _content.Problems.Add(thing.Source["tags"]!.Place, $"{thing.Key}: {reason}");
    }

    void CheckStanding(Tag tag)
    {
        if (tag.Source["standing"] is not { } wanted || !wanted.TryWhole(out long count)) return;
        // StartCity maps a building to how many of it stand there, so two kinds with 2 and 1 give
        // 3. The number must match exactly; more is refused as well.
        int standing = World.StartCity.Where(building => building.Key.HasTag(tag.Id)).Sum(building => building.Value);
        if (standing != count)
            _content.Problems.Add(wanted.Place, $"{count} with the tag \"{tag.Name}\" must stand in the city at the start, but {standing} do");
    }
}
