using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Checks everything that the game's code finds by a number, a name or a level: the content must have it where the code looks.
/// </summary>
public sealed partial class CodeRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    /// <summary>
    /// Ids that no thing may take. Some belong to models that are no things of the content, such as scaffolds and the ship. Others belong to
    /// things in old saves.
    /// </summary>
    static readonly int[] Reserved = [218, 411, 412, 413, 414, 415, 416, 465, 937, 1374, CONSTRUCTION, 2227];

    /// <summary>The pages of the shop to which other windows lead.</summary>
    static readonly int[] KnownPages = [89, 90, 103, 112, 237, 238, 250, 251, 252, 255, 256, BUFF_STORE_ID];

    /// <summary>
    /// Kinds of buildings that the game recommends when the player needs more bus stops or special passengers. It always shows him the first
    /// building of the kind, which the shop must sell.
    /// </summary>
    static readonly int[] Recommended =
        [BUS_STOP_TAG_ID, TOURISTS_PRODUCTION_BUILDING_TAG_ID, ENGINEERS_PRODUCTION_BUILDING_TAG_ID, MEDICS_PRODUCTION_BUILDING_TAG_ID];

    /// <summary>
    /// The kinds of room for special passengers, each with the player level from which on the game asks for such passengers. By then some
    /// building must give this room.
    /// </summary>
    static readonly (GameParamsModifiersTypes Room, int Level)[] Guests =
        [(GameParamsModifiersTypes.MaxTourists, 7), (GameParamsModifiersTypes.MaxEngineers, 14), (GameParamsModifiersTypes.MaxMedics, 22)];

    public override void Check()
    {
        foreach (var entity in Reserved.Select(id => World[id]).OfType<Entity>()) Refuse(entity, $"the game keeps the id {entity.Id} for itself");
        foreach (var chain in World.Tagged(REWARD_CHAIN_TAG_ID))
            Refuse(chain, "its gifts would be announced, but only an offer has a window that hands them out: take the tag \"reward-chain\" away");
        foreach (int id in KnownPages.Except(World.Pages(MAIN_STORE_ID).Select(page => page.Id)))
            Complain($"the shop must lead to {(World[id] is { } page ? Key(page) : $"the page {id}")}, for other windows do");
        foreach (int tag in Recommended)
            if (World.Tagged(tag) is [var first, ..])
                Require(first.GetPrevUpgrade() is null && World.Pages(MAIN_STORE_ID).Any(page => World.Sells(page, first)), first,
                    "has the smallest id of its kind, so players are sent to it: it must be a first level that the shop sells");

        foreach (var (room, level) in Guests)
            if (!World.Entities.Exists(building => Reach[building] <= level && Gives(building, room))) Complain($"by level {level}, no building gives {room}");

        CheckTerminal();
        var zones = new BuildingTypeResolver();
        foreach (var building in World.StartCity.Keys.Where(building => zones.GetBuildingType(building) is DispatchType.LogisticCenter))
            Require(World.OpensAt(building) == TRUCK_APPROPRITE_LEVEL, building, $"trucks come at level {TRUCK_APPROPRITE_LEVEL}; it must open then");
    }

    static bool Gives(Entity building, GameParamsModifiersTypes room) =>
        building.Get<GameParamsModifiers>()?.Parameters.Exists(parameter => parameter.ParameterId == room && parameter.Value > 0) is true;

    /// <summary>
    /// Checks how many levels the terminal has, and what the database calls the terminal and its sections. The game itself finds nothing by
    /// these names.
    /// </summary>
    void CheckTerminal()
    {
        var terminal = World.Tagged(TERMINAL_TAG_ID);
        if (terminal.Count > 4) Refuse(terminal[4], "the terminal has at most four levels");
        foreach (var level in terminal) Require(level.Name.Contains("Terminal lvl"), level, "needs a \"database name\" such as \"Terminal lvl 2\"");
        foreach (var section in World.Tagged(TERMINAL_SECTION_TAG_ID))
            Require(SectionName().IsMatch(section.Name), section, "needs a \"database name\" such as \"Terminal Section 3 lvl1\"");
    }

    [GeneratedRegex(@"^Terminal Section \d lvl\d$")]
    private static partial Regex SectionName();
}
