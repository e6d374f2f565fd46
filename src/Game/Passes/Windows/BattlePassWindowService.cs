namespace Ostrevia.Game;

/// <summary>Opens the window in which a pass offers its premium track, if it has one.</summary>
public sealed record OpenBattlePassAdWindow(int BattlePassId);

/// <summary>Opens the windows of the mastery passes, and the offers of any pass.</summary>
public sealed class BattlePassWindowService(IBattlePassService passes, IWindowQueueController queue, ServicesSystem services)
    : IListener<OpenBattlePassWindowMessage>, IListener<OpenBattlePassAdWindow>
{
    public void ReceiveMessage(OpenBattlePassWindowMessage message)
    {
        if (MasteryPassLook.Of(message.BattlePassId) is not { } look) return;
        queue.GetWindowModel<MasteringStarWindowModel>()?.Close();
        if (passes.GetBattlePass(message.BattlePassId) is not { } pass) return;
        var model = services.New<BattlePassWindowModel>(pass, look);
        queue.Show<BattlePassWindow, BattlePassWindowModel, BattlePassWindowViewModel>(model, uid: message.BattlePassId);
    }

    public void ReceiveMessage(OpenBattlePassAdWindow message)
    {
        if (passes.GetBattlePass(message.BattlePassId) is not { HavePremium.Value: false } pass) return;
        if (pass.AdType is BattlePassAdType.BattlePassAd)
            queue.Show<BattlePassAdWindow, BattlePassAdWindowModel, BattlePassAdWindowViewModel>(services.New<BattlePassAdWindowModel>(pass));
        else if (pass.AdType is BattlePassAdType.BattlePassAdTriple)
            queue.Show<BattlePassAdTripleWindow, BattlePassAdTripleWindowModel, BattlePassAdTripleWindowViewModel>(
                services.New<BattlePassAdTripleWindowModel>(pass));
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
