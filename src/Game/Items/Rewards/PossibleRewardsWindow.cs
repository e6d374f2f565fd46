/*
 * Shows what a truck brings, split into a few certain items in cells and a gift box for the rest.
 * The model makes this split once in its constructor, and the binder copies the title and the
 * visibility of the box, then binds the cells and buttons. A tap on the box sends a
 * PossibleRewardsMessage, which opens a bubble with the remaining items beside it.
 */
namespace Ostrevia.Game;

/// <summary>
/// Opens a window that shows up to two things that a delivery truck certainly brings. A gift box beside them stands for everything else.
/// </summary>
public readonly record struct IdleTruckPossibleRewardWindowMessage(IReadOnlyList<DropItem> DropItems, KeyObject KeyObject);

public sealed class PossibleRewardsWindowModel : WindowModel, IAnalyticWindowNameProvider
{
    const int Shown = 2;

    public PossibleRewardsWindowModel(IdleTruckPossibleRewardWindowMessage message, IWindowServicesContainer services)
    {
        var sums = message.DropItems.GetSums();
        // With three certain sums and one random, two certain ones get cells, and the third goes
        // into the box with the random one. Except compares by equality and yields equal entries
        // just once.
        var certain = sums.Where(item => item.IsCertain).Take(Shown).ToList();
        var rest = sums.Except(certain).ToList();
        Title = message.KeyObject.Entity.LocalizeName(services.LocalizationService);
        foreach (var item in certain) Items.Add(new ItemModel().Setup(item.GameItem, item.Count, services.LocalizationService, services.MessageService));
        HasBox = rest.Count > 0;
        // The handler keeps the list made above, and reads the bounds of the box when it is
        // tapped, so the bubble stands where the box is then.
        Box.Setup(box => services.MessageService.SendMessage(new PossibleRewardsMessage(rest, box.ScreenBounds)));
    }

    public string AnalyticWindowName => "possible_reward_window";
    public string Title { get; }
    public ObservableCollection<ItemModel> Items { get; } = new();
    public bool HasBox { get; }
    public UIViewButtonReceiver Box { get; } = new();
}

public sealed class PossibleRewardsWindowView : WindowView
{
    public readonly PoolViewProvider<ItemCell> Items;
    public readonly Button Box = new(new Image(Assets.Picture(PossibleRewardsModel.BoxIcon)) { Size = new(96) })
    {
        Surface = Backgrounds.Well(22),
        Size = new(132, 168),
    };
    public readonly TextButton CloseTitle = Buttons.White("btn_close");

    public PossibleRewardsWindowView() : base(Frames.Popup(width: 680))
    {
        // The pool fills this inner row with cells. The box sits beside it in an outer row, so it
        // stays behind the last cell, however many there are.
        var cells = new Row { Spacing = 16 };
        Items = new(cells, () => new ItemCell());
        Body.Add(Labels.Body("text_commercial_truck_drop", TextAlign.Centre));
        Body.Add(new Box(new Row(cells, Box) { Spacing = 16 }));
        Body.Add(new Box(CloseTitle));
    }
}

public sealed class PossibleRewardsPopupViewWindowModel : ZCViewBinder<PossibleRewardsWindowModel, PossibleRewardsWindowView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Title;
        View.Box.Active = Model.HasBox;
        return
        [
            new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Items, View.Items),
            new ButtonBinder(View.Box, Model.Box),
            new ButtonBinder(View.CloseTitle, Model.CloseReceiver),
        ];
    }
}
