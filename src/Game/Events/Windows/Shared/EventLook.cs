namespace Ostrevia.Game;

/// <summary>
/// Describes how the window of an event looks: its background, the colours of its tabs, and some texts and details of its pass.
/// </summary>
/// <param name="Sky">the picture behind the pages; it has round corners for a window that does not fill the screen</param>
public sealed record EventLook(Picture Sky)
{
    const float SheetRadius = 30;

    public static EventLook Generic { get; } = new(Backdrops.MakeSky("2F74D0", "74B9F2", "FFE6B0", "FFC978", SheetRadius)) { TitleKey = null };

    public static EventLook Plastic { get; } = new(Backdrops.MakeSky("2A9BB8", "62CFC9", "C5F2DC", "F1FBD0", SheetRadius))
    {
        TabColours = new("C8E7FF", "494885", "5E5D84", "C8E7FF"),
    };

    public static EventLook Lab { get; } = new(Backdrops.MakeSky("5B3F9E", "9A78D8", "E2C4EE", "FBE3C4"))
    {
        TabColours = new("F4D4A5", "413151", "352F3C", "C3AF92"),
    };

    public static EventLook Newbie { get; } = new(Backdrops.MakeSky("2E9FD8", "7FD3EE", "DDF5D8", "FFF0B8"))
    {
        Tracks = new(PremiumDescription: "text_event_pass_x2_reward"),
    };

    public static EventLook LogisticsRace { get; } = Race(
        Backdrops.MakeSky("E8833A", "FFB866", "FFE0AE", "FFF3D6", SheetRadius), selectedTab: "FFEEC2", otherTab: "C0674C", otherText: "FFC9B6");

    public static EventLook FlightRace { get; } = Race(
        Backdrops.MakeSky("3C8DE6", "86CBF8", "D4EEFC", "FFF0D2", SheetRadius), selectedTab: "BED5F9", otherTab: "3F62A5", otherText: "73C7FF");

    public static EventLook ContractRace { get; } = Race(
        Backdrops.MakeSky("4FA84A", "96D66C", "DDF2A8", "FBF8D2", SheetRadius), selectedTab: "F1FFB0", otherTab: "5E842C", otherText: "C8E65F");

    /// <summary>
    /// The key of the text beside the remaining time. It names the kind of event, such as "Weekly race". Null means that the event's own name
    /// stands there.
    /// </summary>
    public string? TitleKey { get; init; } = "caption_event";

    /// <summary>The colours of the tabs. Null means the usual ones.</summary>
    public TabColours? TabColours { get; init; }

    public BattlePassTracks Tracks { get; init; } = new();

    static EventLook Race(Picture sky, string selectedTab, string otherTab, string otherText) => new(sky)
    {
        TitleKey = "text_pvpevent_weekly_race",
        TabColours = new(selectedTab, otherTab, selectedText: "2F4361", otherText),
        Tracks = new("text_pvpevent_premium", "text_event_pass_lower_row", "text_pvpevent_basic", PassLayout.Race),
    };
}
