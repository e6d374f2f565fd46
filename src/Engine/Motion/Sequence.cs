/*
 * Plays motions and calls from one list of steps, sorted by start time in seconds. Adding a step
 * lengthens the timeline if needed. Show turns the played part into a time and hands each motion
 * its own share through GoTo. The time shown before decides the direction, and calls are made only
 * on the way forwards.
 */
namespace Ostrevia.Engine;

/// <summary>Several motions and calls with one common timeline.</summary>
public sealed class Sequence : Motion
{
    readonly List<Step> _steps = [];
    float _duration;
    /// <summary>
    /// Starts below 0, so that a call at time 0 still counts as newly reached.
    /// </summary>
    float _shown = -1;
    float _lastStart;

    public Sequence() => Eased(Eases.Linear);

    public override float Duration => _duration;

    internal override bool MovesView => base.MovesView || (IsUnderWay && _steps.Exists(step => step.Motion is { MovesView: true }));

    /// <summary>Adds a motion that starts when everything so far has ended.</summary>
    public Sequence Append(Motion motion) => Insert(_duration, motion);

    /// <summary>Adds a motion that starts together with the motion or call that was added last.</summary>
    public Sequence Join(Motion motion) => Insert(_lastStart, motion);

    public Sequence Insert(float at, Motion motion)
    {
        // Tweens drops inner motions from its running list, so this one is not advanced twice.
        motion.IsInner = true;
        return Add(new Step(at, motion, null), motion.TotalDuration);
    }

    public Sequence Pause(float seconds)
    {
        _duration += Math.Max(0, seconds);
        return this;
    }

    public Sequence Then(Action call) => InsertCall(_duration, call);

    public Sequence InsertCall(float at, Action call) => Add(new Step(at, null, call), 0);

    protected override void Begin() { }

    protected override void Show(float part, bool silently)
    {
        float now = Math.Clamp(part, 0, 1) * _duration;
        if (now >= _shown)
        {
            for (int i = 0; i < _steps.Count; i++)
            {
                var step = _steps[i];
                if (step.At > now) continue;
                step.Motion?.GoTo(now - step.At, silently);
                // With 0.5 shown before and 1.2 now, a call at 1 is made, but one at 0.5 is not
                // repeated.
                if (step.At > _shown && !silently) step.Call.CallEach();
            }
        }
        else
        {
            // Later motions go back first, so where two write the same value, the earlier one
            // prevails.
            for (int i = _steps.Count - 1; i >= 0; i--)
                if (_steps[i].Motion is { } motion) motion.GoTo(now - _steps[i].At, silently);
        }

        _shown = now;
    }

    protected override void Restart() => _shown = -1;

    protected override void KillInner()
    {
        foreach (var step in _steps) step.Motion?.Kill();
    }

    Sequence Add(Step step, float length)
    {
        // Steps with equal times keep the order in which they were added.
        int place = _steps.FindIndex(other => other.At > step.At);
        _steps.Insert(place < 0 ? _steps.Count : place, step);
        _lastStart = step.At;
        _duration = Math.Max(_duration, step.At + length);
        return this;
    }

    readonly record struct Step(float At, Motion? Motion, Action? Call);
}
