namespace Ostrevia.Game;

/// <summary>
/// Shows the sign for orders over a restaurant or shop. The sign has a check mark when the player has the goods for the present order.
/// </summary>
public sealed class BureauShieldComponent(
    KeyObject building, IClickInstructionSystem clicks, IGameConditionsService conditions, IBureauSystem bureau, CityChanges changes)
    : ShieldModelComponent
{
    readonly Action _tap = () => clicks.ClickByMapObject(building);
    readonly Func<bool> _isOpen = changes.Keep(() => building.Entity.IsAppropriateByPlayerLevel(conditions));
    readonly Func<bool> _canCollect = changes.Keep(() => bureau.CanCompleteOrder(bureau.GetSlot(building)));

    public override ShieldDescriptionData? Describe() =>
        _isOpen() ? new(_canCollect() ? ShieldIconKeys.OrderReady : ShieldIconKeys.Order, ShieldBackground.City, _tap) : null;
}

/// <summary>Shows whether a factory stands still, works, or has finished.</summary>
public sealed class ManufacturingShieldComponent(ManufacturingComponent factory, ILocalizationService texts) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate = new(ShieldIconKeys.FactoryEmpty, ShieldBackground.City, factory.OpenWindow);
    readonly ShieldTimer _timer = new(texts);

    public override ShieldDescriptionData? Describe() => factory switch
    {
        { Active: false } => null,
        { Contract: null } => _plate,
        { Contract: { State.Value: ContractState.InProgress } run } => _timer.Add(_plate with { Icon = ShieldIconKeys.FactoryWorking }, run),
        _ => new(ShieldIconKeys.FactoryDone, ShieldBackground.White, factory.OpenWindow) { FillBackground = ShieldBackground.CheckGreen, IsDone = true },
    };
}

/// <summary>
/// Shows the finished goods of a building. Without finished goods, the plate shows dots when the building stands still, and there is no plate
/// while the building works.
/// </summary>
public abstract class GoodsShieldComponent(Action tap) : ShieldModelComponent
{
    Entity? _goods;
    string _goodsIcon = "";

    /// <param name="goods">null when there are no finished goods</param>
    protected ShieldDescriptionData? Describe(Entity? goods, bool isStopped)
    {
        if (goods is null) return isStopped ? new(ShieldIconKeys.Stopped, ShieldBackground.Profitability, tap) : null;
        if (goods != _goods) _goodsIcon = goods.GetSpriteResourceName();
        _goods = goods;
        return new(_goodsIcon, ShieldBackground.Profitability, tap);
    }
}

public sealed class GenerationSlotsShieldComponent(GenerationSlotsComponent slots) : GoodsShieldComponent(slots.Click)
{
    public override ShieldDescriptionData? Describe() =>
        slots.KeyObject.MapObject is { Enabled: true } ? Describe(slots.ShieldItem, slots.EmptyContracts) : null;
}

/// <summary>Shows the finished goods of a building that produces by itself. A tap collects them.</summary>
public sealed class GenerationShieldComponent(GenerationComponent production) : GoodsShieldComponent(production.OnShieldClick)
{
    readonly Entity? _goods = production.KeyObject.Entity.Get<Drop>()?.Items.FirstOrDefault()?.GameItem;

    public override ShieldDescriptionData? Describe() => Describe(production.Contract.IsCompleted() ? _goods : null, isStopped: false);
}

public sealed class IdleGenerationShieldComponent(IdleGenerationComponent production) : GoodsShieldComponent(production.OpenWindow)
{
    public override ShieldDescriptionData? Describe() =>
        Describe(production.HaveCompletedContracts ? production.ShieldItem : null, isStopped: production.Contract is null);
}
