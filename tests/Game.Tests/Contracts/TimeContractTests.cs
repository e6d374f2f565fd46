/*
 * Steps a one-minute contract through given times, without a game, to check that it completes once
 * and that frozen time is left out, also after saving and loading.
 */
namespace Ostrevia.Game.Tests;

public sealed class TimeContractTests
{
    const long Start = 1000;

    static TimeContract OneMinute() => new(new KeyObject(1, 0, new Entity(), null), 60);

    [Fact]
    public void CompletesOnceAtItsFinishTime()
    {
        var contract = OneMinute();
        List<bool> accelerations = [];
        contract.OnCompleted += (_, acceleration) => accelerations.Add(acceleration);
        contract.Start(Start);

        contract.UpdateTime(Start + 59);
        // Progress counts what is left, not what is done: 1 / 60 after 59 seconds.
        Assert.Equal((ContractState.InProgress, 1L, 1f / 60), (contract.State.Value, contract.TimeLeft.Value, contract.Progress));

        contract.UpdateTime(Start + 60);
        // A later update must not report completion again.
        contract.UpdateTime(Start + 61);
        Assert.Equal([false], accelerations);
    }

    [Fact]
    public void FrozenTimeDoesNotCountEvenAcrossASave()
    {
        var contract = OneMinute();
        contract.Start(Start);
        contract.UpdateTime(Start + 20);
        contract.Freeze();

        var loaded = OneMinute();
        loaded.Deserialize(contract.Serialize());
        loaded.UpdateTime(Start + 3600);
        loaded.Unfreeze();
        loaded.StartAfterUnfreezing(Start + 3600);

        // Twenty seconds had passed before the freeze, so 40 remain after it: 3600 + 40 = 3640.
        Assert.Equal((ContractState.InProgress, Start + 3640), (loaded.State.Value, loaded.FinishUtcUnixTime));
    }
}
