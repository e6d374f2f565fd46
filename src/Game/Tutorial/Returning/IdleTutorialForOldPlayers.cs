using static Ostrevia.Game.DialogService.DialogCharacterPosition;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Shows a returning player the buildings that work by themselves, and ends with a gift in the mailbox.</summary>
public sealed class IdleTutorialForOldPlayers(ServiceContainer service, TutorialStart start, ReturnGift gift)
    : BaseTutorial(TutorialType.IdleTutorialForOldPlayers, "idle_tutorial_for_old_players",
    [
        new WaitForCityStep(service, "idle_update_tutorial_wait_close_all_windows", start),
        new DialogStep(service, "idle_update_tutorial_1", "idle_update_tutorial_1"),
        new SightStep(service, "idle_update_tutorial_2", BUS_STATION_TAG_ID, "idle_update_tutorial_2", Right),
        new SightStep(service, "idle_update_tutorial_3", TAX_OFFICE_TAG_ID, "idle_update_tutorial_3", Left),
        new SightStep(service, "idle_update_tutorial_4", COMMERCIAL_TAG_ID, "idle_update_tutorial_4", Right) { HasArrow = false },
    ])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile)
    {
        profile.IdleTutorialForOldPlayersFinished = true;
        gift.Claim();
    }
}

/// <summary>Asks the profile server for the gift that it holds ready for a returning player, at each start until it has said yes.</summary>
public sealed class ReturnGift(SettingsStore settings, INetworkSystem network)
{
    /// <summary>Among the settings, since the form of the profile is fixed.</summary>
    public const string PendingKey = "return_gift_pending";

    /// <summary>The key by which the server knows the gift.</summary>
    const string REWARD_ID = "5d1c7a3e-92b4-4f60-8a1d-3e7c0b6f2a95";

    public void Claim()
    {
        SetPending(true);
        AskIfPending();
    }

    public void AskIfPending()
    {
        if (settings.GetNumber(PendingKey) == 0) return;
        var handler = new NetResultHandler(_ => SetPending(false), error => Log.Warning($"Send gift failed {error}"));
        network.Schedule(CmdPreparedReward.Command(handler, REWARD_ID));
    }

    void SetPending(bool isPending)
    {
        settings.Set(PendingKey, isPending ? 1 : 0);
        settings.Save();
    }
}
