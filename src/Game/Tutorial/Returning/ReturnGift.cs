namespace Ostrevia.Game;

/// <summary>Asks the server to send the gift for returning players. The request is repeated at each start until the gift was sent.</summary>
public sealed class ReturnGift(SettingsStore settings, INetworkSystem network)
{
    /// <summary>
    /// The key of the setting that says whether the gift must still be requested. It is not in the profile, since the format of the profile
    /// must not change.
    /// </summary>
    public const string PendingKey = "return_gift_pending";

    /// <summary>The id of the gift on the server.</summary>
    const string REWARD_ID = "5d1c7a3e-92b4-4f60-8a1d-3e7c0b6f2a95";

    /// <summary>
    /// Part of the server's answer when the gift was already sent. This happens when the player has closed the game before the first answer
    /// came.
    /// </summary>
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
