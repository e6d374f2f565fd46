using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

public static class BuildingGains
{
    /// <summary>
    /// Says what the player can do now that a building is finished. Null when the congratulations list the improvements of the building
    /// instead.
    /// </summary>
    public static string? DescribeGain(this Entity building, ILocalizationService texts)
    {
        if (building.HasTagFromList(AIRCRAFT_PARKING_TAG_ID, TRUCK_PARKING_TAG_ID)) return texts.Localize("text_reserve_stand_for_sale_desc");
        if (building.FindNewAircraft() is { Count: > 0 } aircraft)
            return texts.LocalizeFormat("text_new_aircraft_types", string.Join(", ", aircraft.Select(type => type.LocalizeName(texts))));
        return building.GetBuildingImprovements(texts).Count > 0 ? null : texts.Localize("text_new_infra_building");
    }

    /// <summary>
    /// Finds the kinds of aircraft that can use the runway at this level, but not at the level below. Aircraft of guests are left out, since
    /// the player does not choose them.
    /// </summary>
    static List<Entity> FindNewAircraft(this Entity runway) => !runway.HasTag(RUNWAY_TAG_ID) ? [] :
        [.. runway.GetGroup().Except(runway.GetPrevUpgrade()?.GetGroup() ?? []).Where(aircraft => !aircraft.HasTag(GUEST_AIRCRAFT_TAG_ID))];
}
