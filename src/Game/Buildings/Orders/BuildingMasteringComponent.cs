namespace Ostrevia.Game;

/// <summary>
/// Counts the orders that a building has completed. For enough orders the building gets stars, and each star brings better rewards and a token
/// for a pass.
/// </summary>
public sealed class BuildingMasteringComponent(KeyObject keyObject, IPointsService points, IInventoryService inventory, IMessageService messages)
    : IDeactivatedComponent
{
    readonly MasteringMetaBeh _mastering = keyObject.Entity.Get<MasteringMetaBeh>()!;

    public bool Active => true;

    /// <summary>The number of stars.</summary>
    public int MasteringLevel => _mastering.Items.TakeWhile(star => star.Count <= points.GetPoints(keyObject)).Count();

    /// <summary>
    /// The number of completed orders at which the progress bar begins: 0, or the number for which the building got its latest star. When the
    /// building has all stars, the bar shows the way to the last star, and is full.
    /// </summary>
    public int PointsToPreviousLevel => NextStar > 0 ? _mastering.Items[NextStar - 1].Count : 0;

    /// <summary>The number of orders from one star to the next. This is the whole length of the progress bar.</summary>
    public int PointsToNextLevel => _mastering.Items[NextStar].Count - PointsToPreviousLevel;

    /// <summary>How many of the orders on the progress bar are completed.</summary>
    public int CurrentPoints => Math.Min(points.GetPoints(keyObject) - PointsToPreviousLevel, PointsToNextLevel);

    int NextStar => Math.Min(MasteringLevel, _mastering.Items.Count - 1);

    public void AddPoint()
    {
        int before = MasteringLevel;
        points.AddPoints(keyObject, 1);
        int stars = MasteringLevel - before;

        // The window opens only when the player has more stars than ever before. So stars that were lost with a sold or stored building are not
        // celebrated again.
        if (stars > 0 && inventory.AddStabilizedItem(_mastering.CurrencyItem, stars, new MasteringContent()))
            messages.SendMessage(new MasteringStarWindowMessage(keyObject.Entity, GameConst.CARGO_BATTLE_PASS, MasteringLevel));
    }

    public void Deactivate()
    {
        inventory.TryTakeItem(_mastering.CurrencyItem, MasteringLevel, new MasteringContent());
        points.RemovePoints(keyObject);
    }
}
