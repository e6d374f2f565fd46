namespace Ostrevia.Game;

/// <summary>
/// Opens a window for each new star. A star for flights first starts the tutorial about mastery if the player has not finished it. The tutorial
/// then opens the window.
/// </summary>
public sealed class MasteringStarWindowController(
    IWindowQueueController queue,
    ITutorialSystem tutorials,
    Func<MasteringStarWindowMessage, MasteringStarKind, MasteringStarWindowModel> makeModel,
    ProfileIdV1 profile) : IListener<MasteringStarWindowMessage>
{
    /// <summary>A number that is higher than any id of an entity. It gives each star of each entity a window of its own.</summary>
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
