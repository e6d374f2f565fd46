/*
 * Demands a poster text for each tagged flight and an icon for things that windows list. Check
 * goes through the entities, Shown collects what each one puts before the player, and CheckIcon
 * tests the raw source of the content for the picture.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>What windows show needs a picture. Buildings and vehicles are drawn from their models, flights from their posters.</summary>
public sealed class PictureRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    readonly Content _content = content;

    public override void Check()
    {
        foreach (var flight in World.Tagged(FLIGHT_TAG_ID))
            Require(_content.Database.Find(flight.Id)!.Source["poster"] is not null, flight, "needs a \"poster\": a few words for its painter");
        foreach (var entity in World.Entities)
            foreach (var thing in Shown(entity)) CheckIcon(thing, entity);
    }

    /// <summary>
    /// A missing behaviour adds nothing. For the two stores it goes two groups deep, taking the
    /// categories and their members. A thing can come up more than once.
    /// </summary>
    static IEnumerable<Entity> Shown(Entity entity) =>
    [
        .. entity.Get<Drop>()?.Items.Select(line => line.GameItem) ?? [],
        .. entity.Get<RequirementItems>()?.Items.Select(line => line.GameItem) ?? [],
        .. entity.Get<ConstructionRequirements>()?.Items.Select(line => line.GameItem) ?? [],
        .. entity.Get<Quest>()?.Items.Select(task => task.GameItem) ?? [],
        .. entity.Get<StorePage>()?.Items.SelectMany(line => (Entity[])[line.GoodsGameItem, line.CurrencyGameItem]) ?? [],
        .. entity.Id is MAIN_STORE_ID or WAREHOUSE_ID ? World.Group(entity).SelectMany(category => World.Group(category).Append(category)) : [],
    ];

    void CheckIcon(Entity thing, Entity shownBy)
    {
        bool painted = thing.IsBuilding() || thing.HasBehaviour<Behavior.Transport>() || thing.HasTagFromList(FLIGHT_TAG_ID, GUEST_AIRCRAFT_TAG_ID);
        // A thing without an icon is refused anew each time it is shown.
        if (!painted) Require(_content.Database.Find(thing.Id)!.Source["icon"] is not null, thing, $"needs an \"icon\": {Key(shownBy)} shows it");
    }
}
