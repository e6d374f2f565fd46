namespace Ostrevia.Benchmarks;

/// <summary>A line in the table of the game benchmark: a value that is measured, and its limit.</summary>
/// <param name="Word">the word that chooses this line on the command line; lines that are measured together have the same word</param>
sealed record Figure(string Word, string Name, double Limit, string Unit)
{
    public static readonly Figure MeanWork = new("work", "own work in a frame, camera moving: mean", 2, "ms");
    public static readonly Figure MostWork = new("work", "the same, 99 of 100", 4, "ms");
    public static readonly Figure Growth = new("work", "the mean, late city to new city", 4, "x");

    /// <summary>
    /// The late city takes 4 MB, of which six autosaves take 1.5 MB. When a car or walker of a new kind comes by, its model takes up to 4 MB more.
    /// </summary>
    public static readonly Figure Allocated = new("steady", "memory taken in a steady minute", 10, "MB");

    public static readonly Figure FullCollections = new("steady", "full collections in it", 0, "");
    public static readonly Figure Autosave = new("autosave", "an autosave's share of its frame", 2, "ms");

    /// <summary>With a software driver, the slowest window takes 75 to 145 ms.</summary>
    public static readonly Figure FirstOpening = new("windows", "opening the slowest window: first time", 200, "ms");

    public static readonly Figure NextOpening = new("windows", "the same, again", 16, "ms");
    public static readonly Figure DrawCalls = new("load", "draw calls", 150, "");
    public static readonly Figure Triangles = new("load", "triangles", 400_000, "");
    public static readonly Figure FrameRate = new("fps", "frames a second, low quality, camera moving", 20, "") { IsLowerLimit = true };
    public static readonly Figure Start = new("start", "second start until the city is seen", 6, "s");
    public static readonly Figure Resident = new("resident", "resident memory after ten minutes", 600, "MB");
    public static readonly Figure Minimised = new("minimised", "processor time while minimised", 1, "%");

    public static readonly Figure[] All =
    [
        MeanWork, MostWork, Growth, Allocated, FullCollections, Autosave, FirstOpening, NextOpening, DrawCalls, Triangles, FrameRate, Start,
        Resident, Minimised,
    ];

    public bool IsLowerLimit { get; init; }

    public bool IsMetBy(double value) => IsLowerLimit ? value >= Limit : value <= Limit;

    public string Show(double value) => $"{value.ToString(value < 10 ? "0.##" : "N0")} {Unit,-2}";
}

/// <summary>A value that was measured. The process that measures prints it as a line, which the process with the table reads.</summary>
sealed record Reading(Figure Figure, double Value, string Remark = "")
{
    public string Line => $"{Figure.Name}\t{Value}\t{Remark}";

    /// <summary>Reads a line of output. Null when the line contains no measured value.</summary>
    public static Reading? Of(string line) =>
        line.Split('\t') is [var name, var value, var remark] && Array.Find(Figure.All, figure => figure.Name == name) is { } figure
            ? new(figure, double.Parse(value), remark)
            : null;
}
