namespace Ostrevia.Game;

/// <summary>A building that produces by itself: what the run brings with all bonuses, and a button to hurry or collect it.</summary>
public sealed class GenerationBuildingInfoModel : BuildingInfoModel
{
    readonly GenerationComponent _component;

    public GenerationBuildingInfoModel(GenerationBuildingInfoWindowMessage request, BuildingInfoServices services, IInventoryLimitService limits)
        : base(services, request.Component.KeyObject.Entity, request.Component.KeyObject.MapObject)
    {
        _component = request.Component;
        var reward = new BuildingRewardComponent(_component.KeyObject, limits, services.Drops, services.Bonuses, services.Buffs);
        var drop = services.Drops.GetPreviewDropItems(BuildingEntity);
        RewardBlock.Show(drop, reward.GetExtra);
        if (drop is [{ GameItem: var product }, ..]) Work.Show(product, product, button => services.Messages.Explain(product, button));
    }

    protected override void Refresh()
    {
        base.Refresh();
        var contract = _component.Contract;
        RightPartVisibility.Value = contract is not null;
        if (contract is not null) ShowRun(contract);

        if (contract.IsCompleted()) ButtonBlock.Show("btn_collect", ButtonColour.Orange, _ => Claim());
        else if (_component.GetFinishPrice() is { } price) ButtonBlock.ShowPrice("btn_speed_up", price, _ => Accelerate());
        else ButtonBlock.Hide();
    }

    void Accelerate()
    {
        _component.Accelerate();
        Refresh();
    }

    void Claim()
    {
        Close();
        _component.TryStore();
    }
}
