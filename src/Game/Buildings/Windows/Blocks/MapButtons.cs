namespace Ostrevia.Game;

/// <summary>The buttons to move, store and sell a building. Each button is shown only if the building allows its action.</summary>
public sealed class MapButtonsModel
{
    /// <param name="place">null hides the buttons</param>
    /// <param name="onComplete">is called when the building is about to move, or has left the map</param>
    public MapButtonsModel(IBuildingActions actions, MapObject? place, Action onComplete)
    {
        if (place is null) return;
        MoveButtonVisibility = actions.IsObjectMovable(place);
        StockButtonVisibility = actions.CanStore(place);
        SellButtonVisibility = actions.CanSell(place);
        MoveButton.Setup(() => actions.OnMoveButtonClick(place, onComplete));
        StockButton.Setup(() => actions.OnStockButtonClick(place, onComplete));
        SellButton.Setup(() => actions.OnSellButtonClick(place, onComplete));
    }

    public UIViewButtonReceiver MoveButton { get; } = new();
    public UIViewButtonReceiver StockButton { get; } = new();
    public UIViewButtonReceiver SellButton { get; } = new();
    public bool MoveButtonVisibility { get; }
    public bool StockButtonVisibility { get; }
    public bool SellButtonVisibility { get; }
}

/// <summary>The buttons are white, so that the large button of the window stands out.</summary>
public sealed class MapButtonsView : Row
{
    public readonly TextButton MoveButton = Make("btn_move", "symbol_move");
    public readonly TextButton StockButton = Make("btn_store", "symbol_store");
    public readonly TextButton SellButton = Make(GameConst.BTN_SELL, "symbol_delete");

    public MapButtonsView()
    {
        Spacing = 14;
        Add(MoveButton, StockButton, SellButton);
    }

    static TextButton Make(string key, string symbol) =>
        new(ButtonColour.White, key, 58) { LeftIcon = Assets.Picture(symbol), Grow = 1, Padding = new(12, 0, 12, 6) };
}

public sealed class MapButtonsViewModel : ZCViewBinder<MapButtonsModel, MapButtonsView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.MoveButton.Active = Model.MoveButtonVisibility;
        View.StockButton.Active = Model.StockButtonVisibility;
        View.SellButton.Active = Model.SellButtonVisibility;
        View.Active = Model.MoveButtonVisibility || Model.StockButtonVisibility || Model.SellButtonVisibility;
        return
        [
            new ButtonBinder(View.MoveButton, Model.MoveButton),
            new ButtonBinder(View.StockButton, Model.StockButton),
            new ButtonBinder(View.SellButton, Model.SellButton),
        ];
    }
}
