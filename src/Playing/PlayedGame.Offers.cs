using Ostrevia.LocalServer;

namespace Ostrevia.Playing;

// Offers and events that a test puts into the local server's calendar.
public sealed partial class PlayedGame
{
    const int DaysBetweenOwnRuns = 1000;

    /// <summary>Puts a run into the calendar from now on, also for the starts that follow. It starts if the player's level allows.</summary>
    /// <param name="top">the tokens with which the best neighbour ends; by default as in the shipped calendar</param>
    public void Schedule(Thing thing, float hours = 24, int? top = null)
    {
        var (today, second) = Math.DivRem((int)Now.ToUnixTimeSeconds(), Calendar.DayInSeconds);
        int number = Calendar.MostSlots - 1 - _setup.OwnRuns.Count;
        var tops = top is { } tokens ? new() { [thing.Id] = tokens } : Calendar.ShippedSlots().Find(shipped => shipped.Entities.Contains(thing.Id))?.Tops;
        var slot = new CalendarSlot(number, today, DaysBetweenOwnRuns, second - 1, (int)(hours * 3600), [thing.Id], tops);
        _setup = _setup with { OwnRuns = [.. _setup.OwnRuns, slot] };

        // The game asks for the timetable after each pause.
        Leave(TimeSpan.FromSeconds(1));
        Wait(1);
    }

    /// <summary>None before its run, and none once it has finished.</summary>
    public Offer? Offer(Thing thing) => (Offer?)Get<IOfferService>().GetOfferById(thing.Id);

    /// <summary>Schedules a live event and gives it when it has started. Unless it <paramref name="announcesItself"/>, no window pops up for it.</summary>
    public GameEvent RunEvent(Thing thing, float hours = 24, bool announcesItself = false, int? top = null)
    {
        var ads = Get<IInGameAdService>();
        if (!announcesItself) ads.OnInGameAdProviderAdded += Withdraw;
        Schedule(thing, hours, top);
        ads.OnInGameAdProviderAdded -= Withdraw;
        if (Event(thing) is { IsRunning: true } started) return started;
        throw new InvalidOperationException($"The event {thing.Id} has not started. Is the level too low?");

        void Withdraw(IInGameAdProvider ad)
        {
            if (ad.AdID == thing.Id) ads.RemoveAd(ad);
        }
    }

    /// <summary>None before its run, and none once it has finished.</summary>
    public GameEvent? Event(Thing thing) => (GameEvent?)Get<IEventsService>().GetGameEvent(Entity(thing));

    /// <summary>Read anew at each request, so that runs which are scheduled later are in it.</summary>
    IEnumerable<CalendarSlot> CalendarSlots()
    {
        var shipped = Calendar.ShippedSlots().Where(slot => slot.Number < CalendarSlot.FirstOfOffers ? _setup.Events : _setup.Offers);
        foreach (var slot in _setup.OwnRuns.Concat(shipped)) yield return slot;
    }
}
