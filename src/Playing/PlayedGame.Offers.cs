using Ostrevia.LocalServer;

namespace Ostrevia.Playing;

// This part of the class puts offers and events into the local server's calendar.
public sealed partial class PlayedGame
{
    const int DaysBetweenOwnRuns = 1000;

    /// <summary>
    /// Puts a run of an offer or event into the calendar, where it also stays after a restart. The run begins now, unless a condition forbids
    /// it, such as the player's level.
    /// </summary>
    /// <param name="top">
    /// the tokens that the best neighbour has at the end, or all team mates together; null takes them from the shipped calendar
    /// </param>
    public void Schedule(Thing thing, float hours = 24, int? top = null)
    {
        var (today, second) = Math.DivRem((int)Now.ToUnixTimeSeconds(), Calendar.DayInSeconds);
        int number = Calendar.MostSlots - 1 - _setup.OwnRuns.Count;
        var tops = top is { } tokens ? new() { [thing.Id] = tokens } : Calendar.ShippedSlots().Find(shipped => shipped.Entities.Contains(thing.Id))?.Tops;
        var slot = new CalendarSlot(number, today, DaysBetweenOwnRuns, second - 1, (int)(hours * 3600), [thing.Id], tops);
        _setup = _setup with { OwnRuns = [.. _setup.OwnRuns, slot] };

        // A pause makes the game ask for the timetable.
        Leave(TimeSpan.FromSeconds(1));
        Wait(1);
    }

    /// <summary>Finds the offer of this entity. Returns null before its run and after its end.</summary>
    public Offer? Offer(Thing thing) => (Offer?)Get<IOfferService>().GetOfferById(thing.Id);

    /// <summary>
    /// Schedules a live event, and returns it when it has started. The window of the event pops up only if <paramref name="announcesItself"/>
    /// is true.
    /// </summary>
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

    /// <summary>Finds the event of this entity. Returns null before its run and after its end.</summary>
    public GameEvent? Event(Thing thing) => (GameEvent?)Get<IEventsService>().GetGameEvent(Entity(thing));

    /// <summary>
    /// Lists the slots of the calendar. They are read anew at each request, so that runs which are scheduled later are among them.
    /// </summary>
    IEnumerable<CalendarSlot> CalendarSlots()
    {
        var shipped = Calendar.ShippedSlots().Where(slot => slot.Number < CalendarSlot.FirstOfOffers ? _setup.Events : _setup.Offers);
        foreach (var slot in _setup.OwnRuns.Concat(shipped)) yield return slot;
    }
}
