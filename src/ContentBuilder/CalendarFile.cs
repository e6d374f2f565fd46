/*
 * Reads the lines of the calendar into slots and writes these as JSON. The constructor does all
 * the reading: Read checks one line from top to bottom and stops at its first mistake, which
 * Refuse reports. Write then saves the slots that passed, without their places in the source.
 */
using System.Globalization;
using System.Text.Json;
using Ostrevia.LocalServer;
using Calendar = Ostrevia.LocalServer.Calendar;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Turns the calendar of offers and events into the form that the local server reads: authors write names and times, the server needs numbers.
/// </summary>
public sealed class CalendarFile
{
    /// <summary>
    /// Day counts seconds but Week counts days, so a week in seconds is Week * Day.
    /// </summary>
    const int Day = Calendar.DayInSeconds, Week = 7;
    const DayOfWeek FirstDayOf1970 = DayOfWeek.Thursday;

    readonly Library _library;
    readonly Problems _problems;

    public CalendarFile(Source? file, Library library, Problems problems)
    {
        _library = library;
        _problems = problems;
        // A missing file gives no slots, and a refused line is left out while the others are still
        // read.
        foreach (var line in file?.Items ?? [])
            if (Read(line) is { } slot) Slots.Add((slot, line.Place));
    }

    public List<(CalendarSlot Slot, Place Place)> Slots { get; } = [];

    public void Write(string assets) => File.WriteAllText(Path.Combine(assets, Calendar.Asset), JsonSerializer.Serialize(Slots.Select(line => line.Slot)));

    CalendarSlot? Read(Source line)
    {
        if (line["slot"]?.TryWhole(out long number) is not true || number is < 0 or >= Calendar.MostSlots)
            return Refuse(line, $"\"slot\" should be a whole number below {Calendar.MostSlots}");
        // An endless slot needs no times, so the other keys of its line are not read.
        if (line["always"] is { } endless) return CalendarSlot.Always((int)number, IdOf(endless));
        // Seconds returns 0 for a time that is missing, unreadable or too long, so the test for >
        // 0 catches all of these.
        if (Seconds(line["every"]) is not (> 0 and var every) || every % Day != 0) return Refuse(line, "\"every\" should be whole days, such as \"7d\"");
        if (Seconds(line["lasts"]) is not (> 0 and var length)) return Refuse(line, "\"lasts\" should be a time, such as \"1d 23h\"");
        if (!TimeOnly.TryParseExact(line["at"]?.Text, "HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.None, out var start))
            return Refuse(line, "\"at\" should be a time of day, such as \"06:00\"");

        var weekday = FirstDayOf1970;
        // A weekday only makes sense in whole weeks: a slot of every five days would start on a
        // different weekday each time. Without "on" the count starts on the first day of 1970.
        if (line["on"] is { } on && (!Enum.TryParse(on.Text, out weekday) || every % (Week * Day) != 0))
            return Refuse(line, "\"on\" should be a weekday, such as \"Monday\", in a slot of whole weeks");
        if (line["turns"]?.Items is not [_, ..] turns) return Refuse(line, "\"turns\" should list what runs");
        Dictionary<int, int> tops = [];
        foreach (var top in line["tops"]?.Items ?? [])
        {
            if (top.Items is not [var name, var best] || !best.TryWhole(out long tokens) || tokens is < 1 or > int.MaxValue)
                return Refuse(line, "\"tops\" should list pairs of an event and a number of tokens");
            // If an event is listed twice, the later number replaces the earlier one.
            tops[IdOf(name)] = (int)tokens;
        }

        // Days from 1 January 1970 to the first such weekday. Monday gives (1 - 4 + 7) % 7 = 4,
        // which is 5 January; adding Week keeps the result from being negative.
        int firstDay = (weekday - FirstDayOf1970 + Week) % Week;
        // The units differ: the period is in days, but the start and the length are in seconds, so
        // "06:00" becomes 21600.
        return new((int)number, firstDay, every / Day, (int)start.ToTimeSpan().TotalSeconds, length, [.. turns.Select(IdOf)], tops);
    }

    int IdOf(Source name) => _library.Find(name.Text, name.Place)?.Id ?? 0;

    static int Seconds(Source? time) => time is not null && Notation.TrySeconds(time, out long seconds) && seconds <= int.MaxValue ? (int)seconds : 0;

    /// <summary>
    /// The null result lets Read report a mistake and leave in one statement.
    /// </summary>
    CalendarSlot? Refuse(Source line, string reason)
    {
        _problems.Add(line.Place, reason);
        return null;
    }
}
