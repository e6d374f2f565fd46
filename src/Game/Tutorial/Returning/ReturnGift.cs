namespace Ostrevia.Game;

/// <summary>Asks the profile server for the gift that it holds ready for a returning player, at each start until it has been sent.</summary>
public sealed class ReturnGift(SettingsStore settings, INetworkSystem network)
{
    /// <summary>Among the settings, since the form of the profile is fixed.</summary>
    public const string PendingKey = "return_gift_pending";

    /// <summary>The key by which the server knows the gift.</summary>
    const string REWARD_ID = "5d1c7a3e-92b4-4f60-8a1d-3e7c0b6f2a95";

    /// <summary>In the refusal of a gift that has been sent before, as when the game was closed before the answer came.</summary>
    const string AlreadySent = "\"code\":409";

    public void Claim()
    {
        SetPending(true);
        AskIfPending();
    }

    public void AskIfPending()
    {
        if (settings.GetNumber(PendingKey) == 0) return;
        network.Schedule(CmdPreparedReward.Command(new NetResultHandler(_ => SetPending(false), OnFailed), REWARD_ID));
    }

    void OnFailed(string? error)
    {
        if (error?.Contains(AlreadySent) is true) SetPending(false);
        else Log.Warning($"Send gift failed {error}");
    }

    void SetPending(bool isPending)
    {
        settings.Set(PendingKey, isPending ? 1 : 0);
        settings.Save();
    }
}
