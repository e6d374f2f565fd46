using static Ostrevia.Game.CommonFields;

namespace Ostrevia.Game;

/// <summary>The tables of the analytics server. The number is part of the address that an event is sent to.</summary>
public enum PortTable
{
    purchaseCancelled = 81, friends, battlepass = 84, fps, profile_login, gui_events, quests, banknotes, resources, ads, purchase, economics,
    flyout, items, collections, building, bureau, experience,
}

/// <summary>What <see cref="Analytic"/> knows itself, and puts behind the fields of an event.</summary>
public enum CommonFields { SessionId, Platform, AppVersion, Revenue, Uid, VideoSettings, Currencies, Supplies }

public static class AnalyticTables
{
    /// <summary>In the order of their keys in the event.</summary>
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

    /// <summary>Whether its events end with time, number and player.</summary>
    public static bool HasDefaultFields(this PortTable table) => table is not PortTable.purchaseCancelled;
}
