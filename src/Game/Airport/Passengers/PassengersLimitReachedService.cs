namespace Ostrevia.Game;

/// <summary>Tells the player why he cannot collect his passengers, and leads him to a building that makes room for more.</summary>
public sealed class PassengersLimitReachedService(
    IDb db,
    IRedirectSystem redirects,
    ITerminalSectionsSystem sections,
    IMapObjectSystem map,
    IGameConditionsService conditions,
    IWindowQueueController windows,
    ILocalizationService texts,
    IMessageService messages)
{
    /// <summary>
    /// The ways to get more room for passengers, in the order in which they are offered. The last value means that there is no way left.
    /// </summary>
    enum RedirectType { Terminal, TerminalSection, BusParking, TerminalWithoutAccessibilityConditions, AllBuildingsBuilt }

    public void Explain()
    {
        var type = Enum.GetValues<RedirectType>().FirstOrDefault(each => FindTarget(each) is not null, RedirectType.AllBuildingsBuilt);
        var buildingWindow = windows.TopWindow;
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            texts.Localize(GetLocalization(type)),
            AttentionPopupButtonContent.ShowMe(texts, () => DoRedirect(type, buildingWindow)),
            new(),
            "passengers_limit_reached"));
    }

    static string GetLocalization(RedirectType type) => type switch
    {
        RedirectType.TerminalSection => "text_passengers_limit_reached_section",
        RedirectType.BusParking => "text_passengers_limit_reached_parking",
        _ => "text_passengers_limit_reached",
    };

    /// <param name="buildingWindow">
    /// the window in which the player has tried to collect; it must close, since the shop would wait behind it
    /// </param>
    void DoRedirect(RedirectType type, IWindowViewData? buildingWindow)
    {
        if (type is RedirectType.AllBuildingsBuilt) messages.SendMessage(new OkPopupKeyMessage("text_all_buildings_built", "all_buildings_built"));
        if (FindTarget(type) is not { } target) return;

        buildingWindow?.GetModel().Close();
        redirects.BuildBuildingById(target);
    }

    Entity? FindTarget(RedirectType type) => type switch
    {
        RedirectType.Terminal => IfAccessible(FindNextTerminal()),
        RedirectType.TerminalSection => sections.TryGetNotBoughtSection(out var section) ? IfAccessible(section.SectionObject?.Entity.GetUpgrade()) : null,
        RedirectType.BusParking => db.GetEntitiesByTagId(GameConst.PARKING_TAG_ID).Find(MayBeBuilt),
        RedirectType.TerminalWithoutAccessibilityConditions => FindNextTerminal(),
        _ => null,
    };

    Entity? FindNextTerminal() => map.FindByTag(GameConst.TERMINAL_TAG_ID).FirstOrDefault()?.Entity.GetUpgrade();

    Entity? IfAccessible(Entity? building) => building is not null && conditions.CheckAccessibilityConditions(building) ? building : null;

    bool MayBeBuilt(Entity parking) =>
        !parking.HasTag(GameConst.LVL0) && !map.FindByEntityId(parking.Id).Any() && conditions.CheckAccessibilityConditions(parking);
}

public static class PassengersLimitReachedSystemRegistrator
{
    public static void AddPassengersLimitReachedSystem(this ServicesSystem services) =>
        services.Get<IComponentsService>().OnPassengersLimitReached += services.New<PassengersLimitReachedService>().Explain;
}
