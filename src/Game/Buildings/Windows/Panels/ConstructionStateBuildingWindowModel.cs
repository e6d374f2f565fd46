namespace Ostrevia.Game;

/// <summary>Shows a construction site in a panel: how much time is left, and what it costs to finish at once.</summary>
/// <param name="onClose">is called when the work is over, or when the player pays to finish it at once</param>
public sealed class ConstructionStateBuildingWindowModel(
    SiteComponent site,
    BuildingInfoServices services,
    Action onClose,
    BuildingWindowConstructionTimerBlockModel timer,
    ButtonBlockModel finishButton)
{
    /// <summary>Brings the panel up to date. Call it each second.</summary>
    public void Refresh()
    {
        if (site.Contract is not { } contract)
        {
            onClose();
            return;
        }

        timer.Timer.Value = services.LocalizeTimeLeft(site.DeltaTime);
        timer.Progress.Value = contract.GetProgress();
        if (site.GetCurrentCostToAccelerate() is [var price, ..]) finishButton.ShowPrice("btn_speed_up", price, _ => Accelerate());
    }

    void Accelerate()
    {
        if (site.GetCurrentCostToAccelerate() is not [var first, ..]) onClose();
        else if (site.CanAccelerate()) services.Messages.SendMessage(new SpendConfirmationMessage($"{first.Count}", Finish));
        else site.Accelerate(); // tells the player what is missing
    }

    void Finish()
    {
        site.Accelerate();
        onClose();
    }
}
