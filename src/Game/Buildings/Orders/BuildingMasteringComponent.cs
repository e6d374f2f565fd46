namespace Ostrevia.Game;

/// <summary>Each order that a building completes is a point. Points bring stars, and each star a currency item and better rewards.</summary>
public sealed class BuildingMasteringComponent(KeyObject keyObject, IPointsService points, IInventoryService inventory, IMessageService messages)
    : IDeactivatedComponent
{
    readonly MasteringMetaBeh _mastering = keyObject.Entity.Get<MasteringMetaBeh>()!;

    public bool Active => true;

    /// <summary>The number of stars.</summary>
    public int MasteringLevel => _mastering.Items.TakeWhile(star => star.Count <= points.GetPoints(keyObject)).Count();

    /// <summary>The points at which the bar begins. With all stars it stays at the last one, full.</summary>
    public int PointsToPreviousLevel => NextStar > 0 ? _mastering.Items[NextStar - 1].Count : 0;

    /// <summary>The length of the bar.</summary>
    public int PointsToNextLevel => _mastering.Items[NextStar].Count - PointsToPreviousLevel;

    /// <summary>How far the bar is filled.</summary>
    public int CurrentPoints => Math.Min(points.GetPoints(keyObject) - PointsToPreviousLevel, PointsToNextLevel);

    int NextStar => Math.Min(MasteringLevel, _mastering.Items.Count - 1);

    public void AddPoint()
    {
        int before = MasteringLevel;
        points.AddPoints(keyObject, 1);
        int stars = MasteringLevel - before;

        // A star that a sold or stored building had earned before is not celebrated again.
        if (stars > 0 && inventory.AddStabilizedItem(_mastering.CurrencyItem, stars, new MasteringContent()))
            messages.SendMessage(new MasteringStarWindowMessage(keyObject.Entity, GameConst.CARGO_BATTLE_PASS, MasteringLevel));
    }

    public void Deactivate()
    {
        inventory.TryTakeItem(_mastering.CurrencyItem, MasteringLevel, new MasteringContent());
        points.RemovePoints(keyObject);
    }
}
