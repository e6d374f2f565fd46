namespace Ostrevia.Autoplayer;

/// <summary>One visit: the player goes through the habits in turn, and waits when none finds anything to do.</summary>
public sealed class Sitting
{
    /// <summary>Seconds in which a person sees what a deed has done, and thinks of the next one.</summary>
    const float Thought = 2;

    const float LookAround = 5;

    readonly PlayedGame _game;
    readonly Visit _visit;
    readonly Diary _diary;
    readonly Player _player;
    readonly Pupil _pupil;
    readonly Habit[] _habits;

    public Sitting(PlayedGame game, Visit visit, Diary diary)
    {
        _game = game;
        _visit = visit;
        _diary = diary;
        _player = new(game, visit, diary);
        _pupil = new(_player);
        _habits =
        [
            new Claiming(_player), new ServingOrders(_player), new Driving(_player), new Producing(_player), new KeepingFleet(_player),
            new BuyingLand(_player), new LayingRoads(_player), new Flying(_player), new Constructing(_player), new HostingGuests(_player),
            new Treating(_player), new TakingGifts(_player), new Banking(_player), new TakingPart(_player), new Recycling(_player),
            new Unpacking(_player), new Befriending(_player), new ReadingMail(_player), new Visiting(_player), new LookingAround(_player),
        ];
    }

    public void Play()
    {
        _diary.Watch(_game);
        try
        {
            GoThroughHabits();
        }
        catch (Exception exception)
        {
            _diary.NoteFault(exception is StuckException ? exception.Message : exception.ToString());
        }

        _diary.CloseVisit(_game, _visit, _player.SecondsIdle);
    }

    void GoThroughHabits()
    {
        int turn = 0, deeds = 0;
        while (_player.SecondsLeft > 0 || _pupil.IsInLesson)
        {
            if (!TryAct(ref turn))
            {
                _game.Wait(LookAround);
                continue;
            }

            if (deeds++ > 0) _diary.NoteWait(_player.SecondsIdle, _visit);
            _player.BeBusy();
            _game.Wait(Thought);
        }

        if (deeds == 0) throw _player.Stuck("A whole visit offered nothing to do");
    }

    /// <summary>Lets the habits act in turn, so that one which always finds work starves no other.</summary>
    bool TryAct(ref int turn)
    {
        try
        {
            if (_pupil.TryFollowLesson()) return true;
            _player.ReturnToCity();
            for (int tried = 0; tried < _habits.Length; tried++)
                if (_habits[turn++ % _habits.Length].TryAct()) return true;
            return false;
        }
        catch (InterruptedException)
        {
            return true;
        }
    }
}
