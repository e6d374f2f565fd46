using Ostrevia.LocalServer;

namespace Ostrevia.ContentBuilder;

/// <summary>Checks the times at which offers and events run.</summary>
public sealed class CalendarRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    // The shortest pause between two runs of the same offer or event, in seconds. The first run needs this time to pay its prizes, because the
    // second one takes over its saved state.
    const int LeastRest = 3600;
    const int DaysChecked = 2 * 365;

    readonly Content _content = content;

    List<(CalendarSlot Slot, Place Place)> Slots => _content.Calendar.Slots;

    public override void Check()
    {
        foreach (var same in Slots.GroupBy(line => line.Slot.Number).Where(same => same.Count() > 1))
            _content.Problems.Add(same.Last().Place, $"the slot {same.Key} is taken: line {same.First().Place.Line} uses it already");
        foreach (var (slot, place) in Slots)
            foreach (var entity in slot.Entities.Select(id => World[id]))
                if (!entity.HasTag(GAME_EVENT_TAG_ID) && !entity.HasTag(TARGET_ACTION_TAG_ID))
                    _content.Problems.Add(place, $"{Key(entity)} is neither an event nor an offer");

        var runs = new Calendar(Slots.Select(line => line.Slot)).Runs(0, DaysChecked).ToList();
        foreach (var ofOne in runs.GroupBy(run => run.Entity))
            KeepApart([.. ofOne], LeastRest, $"less than an hour lies between two runs of {Key(World[ofOne.Key])}");
        KeepApart(runs.FindAll(run => World[run.Entity]?.Get<RatingTokenMetaBeh>() is not null), 0, "two races run at once");
        KeepApart(runs.FindAll(run => World[run.Entity]?.Get<EventCampMetaBeh>() is not null), 0, "two festivals run at once");
    }

    void KeepApart(List<CalendarRun> runs, int rest, string reason)
    {
        if (runs.Zip(runs.Skip(1)).FirstOrDefault(pair => pair.Second.Start < pair.First.Finish + rest).Second is not { } early) return;
        _content.Problems.Add(Slots.Find(line => line.Slot.Number == early.Id % Calendar.MostSlots).Place, reason);
    }
}
