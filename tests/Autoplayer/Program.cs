using Ostrevia.Autoplayer;

// Plays the real game without a window, from a new player on: does it hold together, and at the pace that it was made for?
if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

Log.PrintsInfo = false;
var diary = new Career(options).Play();
foreach (string line in diary.Report()) Console.WriteLine(line);
if (options.Visits == MeantPace.VisitsADay) PrintList("Off the pace", [.. diary.OffThePace()]);
PrintList("To mend", diary.Faults);
return diary.Faults.Count == 0 ? 0 : 1;

static void PrintList(string heading, IReadOnlyList<string> lines) =>
    Console.WriteLine(lines.Count == 0 ? $"{heading}: nothing." : $"{heading}:\n- {string.Join("\n- ", lines)}");
