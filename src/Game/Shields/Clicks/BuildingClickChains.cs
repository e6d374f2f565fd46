using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Answers taps on buildings by opening the building's window, or by offering its next level.</summary>
public sealed class BuildingClickChains(
    IMessageService messages,
    IComponentsService components,
    IEventBuildingService eventBuildings,
    IShopCardsConditionsCheckSystem shopConditions,
    IUpgradeBuildingWindowService upgradeWindow,
    ITerminalSectionsSystem sections)
{
    /// <summary>
    /// Opens the window of a building's construction, production or event, or else the description of the building. The result is always true,
    /// so no further answer to the tap is tried.
    /// </summary>
    public bool ShowBuildingInfo(KeyObject building)
    {
        if (ShowAccelerateWindow(building)) return true;

        var entity = building.Entity;
        components.TryGetActiveComponent<GenerationSlotsComponent>(building, out var slots);
        if (slots is not null && building.MapObject is { Enabled: false }) slots.OpenWindow();
        else if (components.HasActiveComponent<FreezeOnRoadMissingComponent>(building)) ShowPlainInfo(building);
        else if (entity.HasTag(EVENT_BUILDING_TAG) && entity.GetUpgrade() is not null) eventBuildings.ShowWindow(building);
        else if (slots is not null) slots.OpenWindow();
        else if (components.TryGetActiveComponent<GenerationComponent>(building, out var generation)) generation.OpenWindow();
        else if (entity.HasTag(FESTIVAL_CAMP_TAG)) ShowFestival(building);
        else ShowPlainInfo(building);
        return true;
    }

    /// <summary>Opens the window of a construction site. False for any other building: another answer to the tap is then tried.</summary>
    public bool ShowAccelerateWindow(KeyObject building) => components.OpenSite(building);

    /// <summary>
    /// Offers the next level of a building. If this level cannot be bought yet, shows what the player needs. False when there is no next level,
    /// or when the building is under construction: another answer to the tap is then tried.
    /// </summary>
    public bool Upgrade(KeyObject building) =>
        building.Entity.GetUpgrade() is { } next && !components.IsSite(building) && Offer(building, next, customEntity: null);

    /// <summary>Offers to buy a section of the terminal. The new section begins at the level that the terminal has.</summary>
    public bool OfferSection(KeyObject section) => sections.TryGetUpgradeCandidate(section.Entity, out var candidate) && Offer(section, candidate, candidate);

    /// <summary>
    /// Offers the next level of a building, even if its conditions are not met yet. While that level is being built, opens the window of the
    /// construction site.
    /// </summary>
    public bool OfferNextLevel(KeyObject building) =>
        ShowAccelerateWindow(building) || (building.Entity.GetUpgrade() is not null && messages.Answer(new BuildingInfoWindowMapUpgradeMessage(building)));

    public bool OfferSecondRunway(KeyObject runway) => runway.Entity.Id is RIGHT_CONSTRUCTION_RUNWAY_ID && OfferNextLevel(runway);

    /// <summary>
    /// Offers to buy a section of the terminal, even if its conditions are not met yet. False for a section that the player has bought, since it
    /// always has the level of the terminal, and for one that is under construction: another answer to the tap is then tried.
    /// </summary>
    public bool UpgradeSection(KeyObject section) =>
        !components.IsSite(section)
        && sections.TryGetUpgradeCandidate(section.Entity, out var candidate)
        && candidate != section.Entity
        && messages.Answer(new BuildingInfoWindowMapUpgradeMessage(section, candidate));

    bool Offer(KeyObject building, Entity next, Entity? customEntity)
    {
        if (shopConditions.CheckConditions(next)) messages.SendMessage(new BuildingInfoWindowMapUpgradeMessage(building, customEntity));
        else if (!upgradeWindow.ShowUpgradeWindow(building.Entity, next)) ShowPlainInfo(building);
        return true;
    }

    void ShowPlainInfo(KeyObject building) => messages.SendMessage(new BuildingInfoWindowMessage(building.Entity, building.MapObject));

    void ShowFestival(KeyObject camp)
    {
        if (camp.Entity.Id is not DEFAULT_FESTIVAL_CAMP_ID) eventBuildings.ShowEventWindow(camp);
        else messages.SendMessage(new OkPopupKeyMessage("text_event_fest_empty", "fest_empty"));
    }
}
