namespace Ostrevia.Game;

/// <summary>Opens a window for each new star. The first star of a flight is left to a tutorial, which opens its window later.</summary>
public sealed class MasteringStarWindowController(
    IWindowQueueController queue,
    ITutorialSystem tutorials,
    Func<MasteringStarWindowMessage, MasteringStarKind, MasteringStarWindowModel> makeModel,
    ProfileIdV1 profile) : IListener<MasteringStarWindowMessage>
{
    /// <summary>Higher than any id of an entity, so that each star of each entity has its own window.</summary>
    const int UidsPerLevel = 10_000;

    public void ReceiveMessage(MasteringStarWindowMessage message)
    {
        if (profile.MasteringTutorialFinished || message.BattlePassId != GameConst.FLIGHTS_BATTLE_PASS) ShowWindow(message, isHighlighted: false);
        else tutorials.CreateMasteringTutorial(() => ShowWindow(message, isHighlighted: true));
    }

    void ShowWindow(MasteringStarWindowMessage star, bool isHighlighted)
    {
        if (MasteringStarKind.Of(star.BattlePassId) is not { } kind)
        {
            Log.Error("invalid BattlePassId in MasteringStarWindowController");
            return;
        }

        var model = makeModel(star, kind);
        if (isHighlighted) model.HighlightCongratulationButton();
        int uid = star.Entity.Id + star.MasteringLevel * UidsPerLevel;
        queue.Show<MasteringStarWindow, MasteringStarWindowModel, MasteringStarWindowViewModel>(model, uid: uid);
    }
}

public static class MasteringStarWindowControllerRegister
{
    public static void AddMasteringStarWindowController(this ServicesSystem services) =>
        services.Get<IMessageService>().AddListener(services.New<MasteringStarWindowController>());
}
