using Ostrevia.LocalServer;

namespace Ostrevia.Playing;

/// <summary>How a played game differs from the game of a new player.</summary>
public sealed record GameSetup
{
    /// <summary>The date and time that the computer's clock shows at the start.</summary>
    public DateTimeOffset Now { get; init; } = new(2030, 1, 15, 12, 0, 0, TimeSpan.Zero);

    public int Seed { get; init; } = 1;
    public bool IsDeveloper { get; init; }

    /// <summary>The language that the player has chosen in the settings; null for a new player, who reads English.</summary>
    public Locale? Language { get; init; }

    /// <summary>Whether lessons start. Without them a new player is past the first lesson, but has nothing of what that lesson gives.</summary>
    public bool Tutorials { get; init; }

    /// <summary>
    /// Whether the offers of the shipped calendar come. Without them the calendar has only the offers that <see cref="PlayedGame.Schedule"/>
    /// puts there, so no other offer pops up in a test.
    /// </summary>
    public bool Offers { get; init; }

    /// <summary>Whether the festivals, the races and the school of the shipped calendar come.</summary>
    public bool Events { get; init; }

    internal IReadOnlyList<CalendarSlot> OwnRuns { get; init; } = [];

    /// <summary>
    /// Whether the world has its landscape, its forests and the border of the land, and starts with ambient cars and trains. Pictures and
    /// measurements need all this, but it takes most of the time of a start.
    /// </summary>
    public bool Scenery { get; init; }

    /// <summary>
    /// Whether time away earns something. Without it no welcome-back window gets in the way of a test that only skips a timer.
    /// </summary>
    public bool EarnsWhileAway { get; init; }

    /// <summary>
    /// Whether the portraits of friends may appear by chance over stands, trains and cars. <see cref="PlayedGame.WithFriends"/> switches this
    /// on.
    /// </summary>
    public bool ShowsTapsOfFriends { get; init; }

    /// <summary>Whether even short waits play only ten frames in a second. This is for runs of many hours.</summary>
    public bool HasLongFrames { get; init; }

    /// <summary>The player's folder to start from; the game plays on a copy of it. Null for a new player.</summary>
    public string? City { get; init; }

    /// <summary>Called before each start, to <see cref="ServicesSystem.Substitute{T}"/> services.</summary>
    public Action<ServicesSystem>? Prepare { get; init; }

    /// <summary>Creates the services. Only the test of their order replaces this.</summary>
    public Action<ServicesSystem> AddSystems { get; init; } = Main.AddSystems;
}
