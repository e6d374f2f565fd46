namespace Ostrevia.Game;

/// <summary>
/// Opens the window that sells the premium track of a pass. Nothing opens when the pass has no such window, or when the player already has the
/// premium track.
/// </summary>
public sealed record OpenBattlePassAdWindow(int BattlePassId);

/// <summary>Opens the windows of the mastery passes, and the windows that sell the premium track of any pass.</summary>
public sealed class BattlePassWindowService(
    IBattlePassService passes,
    IWindowQueueController queue,
    Func<IBattlePass, MasteryPassLook, BattlePassWindowModel> makeWindow,
    Func<IBattlePass, BattlePassAdWindowModel> makeAd,
    Func<IBattlePass, BattlePassAdTripleWindowModel> makeTripleAd)
    : IListener<OpenBattlePassWindowMessage>, IListener<OpenBattlePassAdWindow>
{
    public void ReceiveMessage(OpenBattlePassWindowMessage message)
    {
        if (MasteryPassLook.Of(message.BattlePassId) is not { } look) return;
        queue.GetWindowModel<MasteringStarWindowModel>()?.Close();
        if (passes.GetBattlePass(message.BattlePassId) is not { } pass) return;
        var model = makeWindow(pass, look);
        queue.Show<BattlePassWindow, BattlePassWindowModel, BattlePassWindowViewModel>(model, uid: message.BattlePassId);
    }

    public void ReceiveMessage(OpenBattlePassAdWindow message)
    {
        if (passes.GetBattlePass(message.BattlePassId) is not { HavePremium.Value: false } pass) return;
        if (pass.AdType is BattlePassAdType.BattlePassAd)
            queue.Show<BattlePassAdWindow, BattlePassAdWindowModel, BattlePassAdWindowViewModel>(makeAd(pass));
        else if (pass.AdType is BattlePassAdType.BattlePassAdTriple)
            queue.Show<BattlePassAdTripleWindow, BattlePassAdTripleWindowModel, BattlePassAdTripleWindowViewModel>(makeTripleAd(pass));
    }
}

public static class BattlePassWindowServiceRegister
{
    public static void AddBattlePassWindowService(this ServicesSystem services)
    {
        var windows = services.New<BattlePassWindowService>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenBattlePassWindowMessage>(windows);
        messages.AddListener<OpenBattlePassAdWindow>(windows);
    }
}
