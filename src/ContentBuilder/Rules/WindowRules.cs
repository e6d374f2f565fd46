/*
 * Goes through the entities of the world once and asks two things of each: whether it has its own
 * texts, and whether the things that its windows list have theirs. Shown collects those things,
 * and the private Require looks the words up in the source that the entity was built from. A thing
 * is checked again for each entity that shows it, so that the message can name the window.
 */
using Ostrevia.Art;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Checks that everything which windows show has texts and a picture. The picture of a thing with a model is taken from the model, and that of
/// a flight from its poster.
/// </summary>
public sealed class WindowRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    readonly Content _content = content;

    public override void Check()
    {
        // If the file or its "destinations" is missing, posters is null and each flight is
        // reported below.
        var posters = _content.Read("posters.json")?["destinations"];
        foreach (var entity in World.Entities)
        {
            bool painted = entity.IsBuilding() || entity.HasBehaviour<Behavior.Transport>() || entity.HasTagFromList(FLIGHT_TAG_ID, GUEST_AIRCRAFT_TAG_ID);
            if (painted) Require(entity, "the shop and its own window show it", "name", "about");
            if (entity.HasTag(FLIGHT_TAG_ID)) Require(posters?[Key(entity)] is not null, entity, "needs a poster in content/posters.json");
            // Buildings, transports and flights are left out because the painted check above
            // covers them, and they need no icon.
            foreach (var thing in Shown(entity)
                .Where(thing => !thing.IsBuilding() && !thing.HasBehaviour<Behavior.Transport>() && !thing.HasTag(FLIGHT_TAG_ID)))
                Require(thing, $"{Key(entity)} shows it", Models.Has(thing.Id) ? ["name", "about"] : ["name", "about", "icon"]);
            if (entity.HasBehaviour<Quest>() || entity.HasTagFromList(ORDER_TAG_ID, FLIGHT_ORDER_TAG_ID)) Require(entity, "players read it", "name");
        }
    }

    /// <summary>
    /// A missing behaviour adds nothing. The main store and the warehouse are groups of categories,
    /// so both the categories and their members are taken.
    /// </summary>
    static IEnumerable<Entity> Shown(Entity entity) =>
    [
        .. entity.GetDropLines().Select(line => line.GameItem),
        .. entity.Get<RequirementItems>()?.Items.Select(line => line.GameItem) ?? [],
        .. entity.Get<ConstructionRequirements>()?.Items.Select(line => line.GameItem) ?? [],
        .. entity.Get<Quest>()?.Items.Select(task => task.GameItem) ?? [],
        .. entity.Get<StorePage>()?.Items.SelectMany(line => (Entity[])[line.GoodsGameItem, line.CurrencyGameItem]) ?? [],
        .. entity.Id is MAIN_STORE_ID or WAREHOUSE_ID ? entity.GetGroup().SelectMany(category => category.GetGroup().Append(category)) : [],
    ];

    /// <summary>
    /// Calls that begin with an entity come here; those that begin with a condition go on to the
    /// Require of RuleSet. Each missing word is a problem of its own.
    /// </summary>
    void Require(Entity entity, string reason, params string[] words)
    {
        var source = _content.Database.Find(entity.Id)!.Source;
        foreach (string word in words) Require(source[word] is not null, entity, $"needs \"{word}\": {reason}");
    }
}
