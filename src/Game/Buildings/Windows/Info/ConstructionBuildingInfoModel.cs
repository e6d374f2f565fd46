namespace Ostrevia.Game;

/// <summary>A site: the time that is left, and the price of being done at once. The window closes when the work ends.</summary>
public sealed class ConstructionBuildingInfoModel : BuildingInfoModel
{
    readonly SiteComponent _site;

    public ConstructionBuildingInfoModel(ConstructionBuildingInfoWindowMessage request, BuildingInfoServices services) : base(services, request.Entity) =>
        _site = request.ContractComponent;

    protected override void Refresh()
    {
        if (_site.Contract is not { } contract)
        {
            Close();
            return;
        }

        TimerBlock.Timer.Value = LocalizeTimeLeft(_site.DeltaTime);
        TimerBlock.Progress.Value = contract.GetProgress();
        if (_site.GetCurrentCostToAccelerate() is [var price, ..]) ButtonBlock.ShowPrice("btn_speed_up", price, _ => Accelerate());
    }

    void Accelerate()
    {
        if (_site.GetCurrentCostToAccelerate() is not [var first, ..]) Close();
        else if (!_site.CanAccelerate()) Services.Messages.SendMessage(new NotEnoughCurrencyMessage(first.Entity));
        else Services.Messages.SendMessage(new SpendConfirmationMessage($"{first.Count}", Finish));
    }

    void Finish()
    {
        _site.Accelerate();
        Close();
    }
}
