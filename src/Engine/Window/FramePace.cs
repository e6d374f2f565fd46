using System.Diagnostics;
using SDL;

namespace Ostrevia.Engine;

/// <summary>Spaces frames evenly: each stays on the screen for the same number of refreshes.</summary>
sealed class FramePace
{
    /// <summary>The screen keeps time better than the processor. If it has waited for this share of a frame, nobody else waits.</summary>
    const double WaitedShare = 0.98;

    long _lastFrame;

    /// <param name="screenRate">refreshes in a second</param>
    /// <param name="frameRate">how many frames in a second are wanted; 0 wants as many as possible</param>
    /// <returns>the number that comes nearest; 0 waits for no refresh</returns>
    public static int RefreshesPerFrame(float screenRate, int frameRate) =>
        frameRate <= 0 ? 0 : Math.Max(1, (int)MathF.Round(screenRate / frameRate));

    /// <summary>Called after a frame was shown. Waits until the next one is due, where the screen has not done so.</summary>
    public void Wait(double secondsPerFrame)
    {
        double left = secondsPerFrame * WaitedShare - Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        if (left > 0) SDL3.SDL_DelayNS((ulong)(left * 1e9));
        _lastFrame = Stopwatch.GetTimestamp();
    }
}
