/*
 * Stands in for the clock, the network and the profile, so that tests decide when time passes and
 * what a server answers. TimedStage moves the system clock and the frames together, FakeNetwork
 * queues commands until Answer is called, and FakeProfile wraps given containers.
 */
using System.Text;
using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Game.Tests;

/// <summary>A stage whose system clock goes with its frames.</summary>
sealed class TimedStage
{
    public TimedStage()
    {
        // The property initialisers run before this body, so System is ready when the stage takes
        // it as its clock.
        Stage = new Stage(clock: System);
        Clock = new TimeService(Stage);
    }

    public static DateTimeOffset Start { get; } = new(2030, 1, 30, 20, 0, 0, TimeSpan.Zero);

    public FakeTimeProvider System { get; } = new(Start);
    public Stage Stage { get; }
    public TimeService Clock { get; }

    /// <summary>
    /// Plays whole frames only, and needs seconds above zero: 0.12 with frames of 0.05 rounds 2.4
    /// to two frames.
    /// </summary>
    public void Play(float seconds, float longestFrame = 0.05f)
    {
        float frame = Math.Min(seconds, longestFrame);
        for (int left = (int)MathF.Round(seconds / frame); left > 0; left--)
        {
            // The clock moves first, so the frame already sees the new time.
            System.Advance(TimeSpan.FromSeconds(frame));
            Stage.Frame(frame);
        }
    }

    public void Minimise(bool minimised)
    {
        Stage.Device.Minimised = minimised;
        // A frame of no length lets the stage notice the change without time passing.
        Stage.Frame(0);
    }
}

/// <summary>Keeps everything that is asked of the servers until a test answers.</summary>
sealed class FakeNetwork : INetworkSystem
{
    readonly MobileSession _session = new();

    public List<INetCommand> Commands { get; } = [];

    public ISession GetSession() => _session;

    public Task Finish() => Task.CompletedTask;

    public void Dispose() { }

    public void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type) => Commands.Add(command);

    /// <summary>
    /// Answers the oldest command and fails if none waits. It is removed before its result is
    /// handled, so commands scheduled by the handler line up behind the rest.
    /// </summary>
    public void Answer(string json)
    {
        var command = Commands[0];
        Commands.RemoveAt(0);
        command.HandleResult(NetResult.Read(Encoding.UTF8.GetBytes(json)));
    }
}

sealed class FakeProfile(params IDataContainer[] containers) : IProfileService
{
    readonly Profile _profile = new(new ProfileContainerLookupTable(null!, null!), containers);

    public SaveTrouble? Trouble => null;
    public Profile GetProfile() => _profile;
    /// <summary>
    /// Reports success without storing anything.
    /// </summary>
    public Task<bool> SaveProfile() => Task.FromResult(true);
    public Task<bool> ClearProfile() => Task.FromResult(true);
    public byte[]? ReadPublic() => null;
    public byte[]? ReadPrivate() => null;
}
