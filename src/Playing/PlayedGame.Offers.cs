using Ostrevia.LocalServer;

namespace Ostrevia.Playing;

// Offers and events that a test puts into the local server's calendar.
public sealed partial class PlayedGame
{
    const int DaysBetweenOwnRuns = 1000;

    /// <summary>Puts a run into the calendar from now on, also for the starts that follow. It starts if the player's level allows.</summary>
    public void Schedule(Thing thing, float hours = 24)
    {
        var (today, second) = Math.DivRem((int)Now.ToUnixTimeSeconds(), Calendar.DayInSeconds);
        int number = Calendar.MostSlots - 1 - _setup.OwnRuns.Count;
        var slot = new CalendarSlot(number, today, DaysBetweenOwnRuns, second - 1, (int)(hours * 3600), [thing.Id]);
        _setup = _setup with { OwnRuns = [.. _setup.OwnRuns, slot] };

        // The game asks for the timetable after each pause.
        Leave(TimeSpan.FromSeconds(1));
        Wait(1);
    }

    /// <summary>None before its run, and none once it has finished.</summary>
    public Offer? Offer(Thing thing) => (Offer?)Get<IOfferService>().GetOfferById(thing.Id);

    IEnumerable<CalendarSlot> CalendarSlots()
    {
        foreach (var slot in _setup.OwnRuns) yield return slot;
        if (!_setup.Offers) yield break;
        foreach (var slot in Calendar.ShippedSlots()) yield return slot;
    }
}
