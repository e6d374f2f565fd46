using System.Diagnostics;
using SDL;

namespace Ostrevia.Engine;

/// <summary>Spaces frames evenly: each stays on the screen for the same number of refreshes.</summary>
sealed class FramePace
{
    /// <summary>
    /// The processor waits until this share of a frame has passed. It leaves the rest to the screen, which keeps time better.
    /// </summary>
    const double WaitedShare = 0.98;

    long _lastFrame;

    /// <param name="screenRate">refreshes in a second</param>
    /// <param name="frameRate">how many frames in a second are wanted; 0 wants as many as possible</param>
    /// <returns>for how many refreshes each frame should stay on the screen; 0 when frames need not wait for any</returns>
    public static int RefreshesPerFrame(float screenRate, int frameRate) =>
        frameRate <= 0 ? 0 : Math.Max(1, (int)MathF.Round(screenRate / frameRate));

    /// <summary>
    /// Waits until the next frame is almost due. Returns at once when the last frame has already taken that long. Call this after a frame was
    /// shown.
    /// </summary>
    public void Wait(double secondsPerFrame)
    {
        double left = secondsPerFrame * WaitedShare - Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        if (left > 0) SDL3.SDL_DelayNS((ulong)(left * 1e9));
        _lastFrame = Stopwatch.GetTimestamp();
    }
}
