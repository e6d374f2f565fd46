using static Ostrevia.Game.CommonFields;

namespace Ostrevia.Game;

/// <summary>The tables of the analytics server. The number is part of the address to which an event is sent.</summary>
public enum PortTable
{
    purchaseCancelled = 81, friends, battlepass = 84, fps, profile_login, gui_events, quests, banknotes, resources, ads, purchase, economics,
    flyout, items, collections, building, bureau, experience,
}

/// <summary>The fields that <see cref="Analytic"/> knows itself, and adds to an event.</summary>
public enum CommonFields { SessionId, Platform, AppVersion, Revenue, Uid, VideoSettings, Currencies, Supplies }

public static class AnalyticTables
{
    /// <summary>Returns the common fields of a table, in the order in which they stand in the event.</summary>
    public static CommonFields[] GetCommonFields(this PortTable table) => table switch
    {
        PortTable.flyout or PortTable.quests => [],
        PortTable.purchaseCancelled => [Uid],
        PortTable.profile_login => [Platform, SessionId, AppVersion, Revenue, Currencies, Supplies, VideoSettings],
        PortTable.banknotes => [Revenue, Currencies, AppVersion],
        PortTable.resources => [Revenue, Currencies, Supplies, AppVersion],
        PortTable.purchase => [AppVersion, Platform, Revenue],
        PortTable.economics => [AppVersion, Platform, Revenue, Currencies],
        _ => [AppVersion],
    };

    /// <summary>Whether the events of a table end with the time, the number of the event, and the ids and the level of the player.</summary>
    public static bool HasDefaultFields(this PortTable table) => table is not PortTable.purchaseCancelled;
}
