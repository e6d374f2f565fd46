namespace Ostrevia.Game;

/// <summary>Fills a timer and a button for a site: the time that is left, and the price of being done at once.</summary>
/// <param name="onClose">the work is over, or is being paid for</param>
public sealed class ConstructionStateBuildingWindowModel(
    SiteComponent site,
    BuildingInfoServices services,
    Action onClose,
    BuildingWindowConstructionTimerBlockModel timer,
    ButtonBlockModel finishButton)
{
    /// <summary>To be called each second.</summary>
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
