namespace Ostrevia.Game;

public enum FlightCardState { InProgress, Complete, Disable }

/// <summary>A progress bar and the text on it.</summary>
public sealed record FlightProgress(string Text, float Part);

/// <summary>Everything that the card of a destination shows at a certain moment. A value that is empty or null is not shown.</summary>
public sealed record FlightCardContent(FlightInfo Flight, FlightCardState State, string Name)
{
    public string Duration { get; init; } = "";
    public bool IsShortened { get; init; }
    public int Stars { get; init; }
    public FlightProgress? Mastering { get; init; }
    public IReadOnlyList<TicketFigure> Passengers { get; init; } = [];
    public IReadOnlyList<TicketFigure> Costs { get; init; } = [];
    public IReadOnlyList<TicketFigure> Rewards { get; init; } = [];

    public string RequiredLevelText { get; init; } = "";
    public TicketFigure? RequiredBuilding { get; init; }
    public string ButtonText { get; init; } = "";

    /// <summary>What the button does. Null hides the button.</summary>
    public Action? OnButton { get; init; }
}
