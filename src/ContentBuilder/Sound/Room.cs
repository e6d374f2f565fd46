using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// The echo of the room around the musicians. The sound first goes through a few diffusers on each side, and then through sixteen delays that
/// feed one another.
/// </summary>
sealed class Room
{
    const int Lines = 16, Longest = 4096;
    const double Input = 0.25, Output = 1.6;

    static readonly int[] Lengths = [1193, 1327, 1481, 1627, 1777, 1949, 2113, 2281, 2459, 2633, 2801, 2999, 3187, 3389, 3581, 3797];

    readonly float[] _delays = new float[Lines * Longest];
    readonly float[] _damped = new float[Lines], _taps = new float[Lines], _gains;
    readonly Diffuser[] _left = [new(142), new(379), new(107), new(277)];
    readonly Diffuser[] _right = [new(165), new(402), new(130), new(300)];
    readonly float _darkness;

    /// <param name="seconds">the seconds until an echo has become 60 decibels softer</param>
    /// <param name="darkness">
    /// a frequency in Hertz, above which echoes become softer; a low one sounds like a room with carpets and people
    /// </param>
    Room(double seconds, double darkness)
    {
        _gains = [.. Lengths.Select(length => (float)Pow(0.001, length / (seconds * Wave.Rate)))];
        _darkness = (float)(1 - Exp(-Tau * darkness / Wave.Rate));
    }

    /// <summary>Returns the echo of a sound in the room, without the sound itself.</summary>
    /// <param name="ring">whether the sound is played in a loop, so that its end still echoes when it begins again</param>
    public static Wave Answer(Wave sound, double seconds, double darkness, bool ring)
    {
        var room = new Room(seconds, darkness);
        var answer = new Wave(sound.Length);
        int late = (int)(0.012 * Wave.Rate), rounds = ring ? 2 : 1;
        for (int i = 0, time = 0; i < rounds * sound.Length; i++, time++)
        {
            int to = i % sound.Length, from = to - late;
            if (from < 0 && ring) from += sound.Length;
            (answer.Left[to], answer.Right[to]) = from < 0 ? room.Step(0, 0, time) : room.Step(sound.Left[from], sound.Right[from], time);
        }

        return answer;
    }

    (float Left, float Right) Step(float left, float right, int time)
    {
        foreach (var diffuser in _left) left = diffuser.Step(left);
        foreach (var diffuser in _right) right = diffuser.Step(right);

        float sum = 0;
        for (int line = 0; line < Lines; line++)
        {
            float heard = _delays[(time - Lengths[line] & Longest - 1) * Lines + line];
            _damped[line] += (heard - _damped[line]) * _darkness;
            sum += _taps[line] = _damped[line] * _gains[line];
        }

        var now = _delays.AsSpan((time & Longest - 1) * Lines, Lines);
        float back = sum * (2f / Lines), toLeft = 0, toRight = 0;
        for (int line = 0; line < Lines; line += 4)
        {
            toLeft += _taps[line] - _taps[line + 2];
            toRight += _taps[line + 1] - _taps[line + 3];
            now[line] = _taps[line] - back + left * (float)Input;
            now[line + 1] = _taps[line + 1] - back + right * (float)Input;
            now[line + 2] = _taps[line + 2] - back + left * (float)Input;
            now[line + 3] = _taps[line + 3] - back + right * (float)Input;
        }

        return (toLeft * (float)Output, toRight * (float)Output);
    }

    /// <summary>
    /// Delays each frequency by a slightly different time and makes none of them softer, so that an echo loses its sharp edge.
    /// </summary>
    sealed class Diffuser(int length)
    {
        const float Share = 0.6f;

        readonly float[] _line = new float[length];
        int _at;

        public float Step(float x)
        {
            float old = _line[_at], stored = x + old * Share;
            _line[_at] = stored;
            if (++_at == length) _at = 0;
            return old - stored * Share;
        }
    }
}
