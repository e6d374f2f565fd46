/*
 * Drives the order window for the building in _building, which comes from the request and changes
 * with the arrows. Subscribe connects the buttons and starts a refresh per second, and Unsubscribe
 * has to end it. Refresh reads the slot anew and writes the observables to which the view is
 * bound, or closes the window if the slot is empty. The camera waits until the window is visible,
 * since its offset depends on places on the screen.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows the order of one building. Arrows lead to the orders of other buildings, and the camera moves to these buildings.</summary>
public sealed class CommercialBuildingWithOrderWindowModel(
    OpenCommercialContractBuildingWindowMessage request,
    FlightCardRatingStateModel rating,
    IBureauSystem bureau,
    BuildingServices services,
    ILocalizationService texts,
    IRedirectSystem redirects,
    IRaycastSystem raycast,
    IMoveCameraToFocus camera,
    IMarkerSystem markers,
    INetworkSystem network) : WindowModel, ISubscribing
{
    KeyObject _building = request.BuildingObject;
    /// <summary>
    /// What the reward block shows now, kept so that the refresh of each second can tell whether
    /// the reward has changed.
    /// </summary>
    List<(Entity Item, int Count, float Chance)> _shownReward = [];

    /// <summary>The offset from the building to the point at which the camera looks. Null until the window is visible.</summary>
    Vector3? _cameraOffset;

    public override bool HideHUDElements => true;

    public ObservableString Title { get; } = new();
    public ObservableInt StarsOn { get; } = new();
    public ObservableValue<(int Done, int All)> Progress { get; } = new(default);
    public ObservableString Timer { get; } = new();
    public ObservableBool CanComplete { get; } = new();
    public ObservableBool ArrowsVisibility { get; } = new();
    /// <summary>
    /// Created on first use, because its callback needs this instance, which a property initialiser
    /// cannot reach.
    /// </summary>
    public UIViewRequiredElementModelCollection RequiredElementsPool => field ??= new(services.Inventory, (item, _) => ShowInfo(item));
    public BuildingWindowRewardBlockModel RewardBlock { get; } = new(texts, services.Messages);
    public CommercialBuildingBonusPanelModel BonusPanel { get; } = new(bureau);
    public FlightCardRatingStateModel RatingStateModel => rating;

    public UIViewButtonReceiver StartsButton { get; } = new();
    public UIViewButtonReceiver RatingButton { get; } = new();
    public UIViewButtonReceiver LeftButton { get; } = new();
    public UIViewButtonReceiver RightButton { get; } = new();
    public UIViewButtonReceiver CompleteButton { get; } = new();
    public UIViewButtonReceiver GetItemsButton { get; } = new();
    public ObservableBool GetItemsButtonAnimation { get; } = new();

    /// <summary>The place on the screen where the building should stand.</summary>
    public UiViewRectTransformProvider CenterRect { get; } = new();

    /// <summary>The place on the screen at which the camera looks.</summary>
    public UiViewRectTransformProvider BottomRect { get; } = new();

    public UiViewRectTransformProvider ButtonRectTransformProvider { get; } = new();

    /// <summary>
    /// Read from the bureau at each use, so buildings whose order has gone drop out at once.
    /// </summary>
    List<KeyObject> BuildingsWithOrders => [.. bureau.GetAllSlots().Where(slot => slot.Value is not null).Select(slot => slot.Key)];

    public void Subscribe()
    {
        StartsButton.Setup(() => services.Messages.SendMessage(new OpenBattlePassWindowMessage(GameConst.CARGO_BATTLE_PASS)));
        RatingButton.Setup(ToggleRating);
        LeftButton.Setup(() => Step(1));
        RightButton.Setup(() => Step(-1));
        CompleteButton.Setup(Complete);
        GetItemsButton.Setup(FindMissingItem);
        WindowVisibleReceiver.Setup(OnVisible);
        services.Time.OnPerSecondUpdate += Refresh;
        Refresh();
        if (request.UseArrow) services.Messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Right, ButtonRectTransformProvider, this));
    }

    /// <summary>
    /// Without this, the clock would keep the closed model alive and go on refreshing it.
    /// </summary>
    public void Unsubscribe() => services.Time.OnPerSecondUpdate -= Refresh;

    void OnVisible(bool isVisible)
    {
        // The offset is worked out once. If the window is hidden and shown again, the camera stays
        // where it is.
        if (!isVisible || _cameraOffset is not null) return;
        bool hasCenter = raycast.TryGetPlanePosition(CenterRect.Position, out var center);
        bool hasBottom = raycast.TryGetPlanePosition(BottomRect.Position, out var bottom);
        // Looking at the building plus this offset puts the building at the upper mark. If the
        // upper mark meets the ground at z = 10 and the middle at z = 4, the offset is -6 in z. If
        // either ray misses the ground, the offset is zero and the camera looks straight at the
        // building.
        _cameraOffset = hasCenter && hasBottom ? bottom - center : Vector3.Zero;
        ShowBuilding();
    }

    void ShowBuilding()
    {
        // A building that is not on the map gets neither a mark nor a camera move, but its order
        // is still shown.
        if (_building.MapObject is not { } place) return;
        markers.MarkKeyObject(_building);
        camera.MoveTo(place.GetVisualCenter() + _cameraOffset.GetValueOrDefault());
    }

    void Refresh()
    {
        if (bureau.GetSlot(_building) is not { } slot)
        {
            // This also ends the window after Complete, if the bureau has put no new order into
            // the slot.
            CloseWindow();
            return;
        }

        var mastering = services.Components.GetComponent<BuildingMasteringComponent>(_building);
        Title.Value = _building.Entity.LocalizeName(texts);
        StarsOn.Value = mastering?.MasteringLevel ?? 0;
        Progress.Value = mastering is null ? default : (mastering.CurrentPoints, mastering.PointsToNextLevel);
        BonusPanel.Show(_building, StarsOn.Value);
        // An order that ended 3 seconds ago shows zero instead of -3.
        Timer.Value = texts.LocalizeTime(Math.Max(0, slot.EndTime - services.Time.NowUtcUnixTime));
        RequiredElementsPool.Show(slot.Order.RequiredItems);
        CanComplete.Value = bureau.CanCompleteOrder(slot);
        ArrowsVisibility.Value = BuildingsWithOrders.Count > 1;
        ShowReward(slot);
    }

    /// <summary>Shows the reward. Counts that stars or boosts have raised are green, the others are blue.</summary>
    void ShowReward(BureauOrderSlot slot)
    {
        var reward = bureau.GetReward(slot);
        var lines = reward.ConvertAll(item => (item.GameItem, item.Count, item.Chance));
        // The tuples compare by value, so the block is rebuilt only when an item, a count or a
        // chance differs, not every second.
        if (!lines.SequenceEqual(_shownReward)) RewardBlock.Show(reward);
        _shownReward = lines;
        RewardBlock.BlockVisibility.Value = true;

        // Pairs each reward with its unraised preview by position, so both lists must have the
        // same order. Grouping keeps the order of first appearance, which has to match the
        // elements of the block. With 12 coins against a preview of 10, the coins turn green,
        // while 5 against 5 stays blue. If an item occurs twice, one raised count is enough.
        var certain = reward.Zip(services.DropProviders.GetPreviewDropItems(slot.Order.Entity))
            .Where(pair => pair.First.IsCertain).GroupBy(pair => pair.First.GameItem);
        foreach (var (element, same) in RewardBlock.RewardItemCollection.CollectionElements.Zip(certain))
            element.CounterColor.Value = same.Any(pair => pair.First.Count > pair.Second.Count) ? Palette.Good : Palette.Blue;
    }

    void Complete()
    {
        bureau.CompleteOrder(_building);
        Refresh();
    }

    void FindMissingItem()
    {
        // The stock may have changed since the last tick, so the shortage is checked afresh. If
        // nothing is missing any more, the window stays open with its new state.
        Refresh();
        if (RequiredElementsPool.CollectionElements.FirstOrDefault(element => element.NotEnough) is { } missing) ShowInfo(missing.Item);
    }

    void ShowInfo(Entity item)
    {
        // The window closes first, so that it does not cover the place to which the redirect
        // leads.
        CloseWindow();
        redirects.FindItem(item);
    }

    void Step(int direction)
    {
        var buildings = BuildingsWithOrders;
        if (buildings.Count == 0) return;
        // The rating was opened for the previous building, so it closes before the building
        // changes.
        rating.Close();
        // Adding the count keeps the remainder from being negative, so the steps wrap round. With
        // 4 buildings, a step of -1 from index 0 gives (0 - 1 + 4) % 4 = 3, and +1 from index 3
        // gives 0. A building that has lost its order is not found and counts as index 0.
        _building = buildings[(Math.Max(0, buildings.IndexOf(_building)) + direction + buildings.Count) % buildings.Count];
        Refresh();
        ShowBuilding();
    }

    void ToggleRating()
    {
        // The order of the checks matters: the notice comes before any look at the session, and
        // without an active session the rating can be neither opened nor closed here.
        if (GameConst.TechLaunch) services.Messages.SendMessage(new OkPopupKeyMessage(GameConst.KEY_COMING_SOON));
        else if (!network.GetSession().IsActive) services.Messages.AskToSignIn(texts, CloseWindow);
        else if (rating.IsShown.Value) rating.Close();
        else rating.Show(_building.Entity);
    }
}
