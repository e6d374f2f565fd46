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

string[] faults = [.. diary.Faults(judgesPace: options.Visits == MeantPace.VisitsADay)];
Console.WriteLine(faults.Length == 0 ? "\nAll good." : $"\nTo mend:\n- {string.Join("\n- ", faults)}");
return faults.Length == 0 ? 0 : 1;
