namespace Ostrevia.Game;

/// <summary>
/// Opens a bubble that lists what the player gets or may get. The bubble stands beside the thing that he has tapped, such as a gift box.
/// </summary>
/// <param name="DropItems">everything that the bubble lists, whether it is certain or not</param>
/// <param name="Beside">the place of the tapped thing on the screen</param>
public sealed record PossibleRewardsMessage(IReadOnlyList<DropItem> DropItems, Rect Beside, Action? OnClosePopup = null)
{
    public bool ShowIcon { get; init; } = true;
}

/// <summary>Opens a bubble beside the box of a letter or a gift. The bubble lists what is in the box, or what may be in it.</summary>
public sealed record MailRewardsMessage(MailMessageType Type, IReadOnlyList<DropItem> DropItems, Rect Beside);

public sealed class PossibleRewardsModel(Rect beside, string analyticWindowName, Action? onClose = null) : WindowModel, IAnalyticWindowNameProvider
{
    public const string BoxIcon = "images/Ico_Item_Quest";

    public Rect Beside => beside;
    public string AnalyticWindowName => analyticWindowName;
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    public bool HasIcon { get; init; } = true;
    public ObservableCollection<ItemModel> Rewards { get; } = new();

    public override void CloseWindow()
    {
        base.CloseWindow();
        onClose?.Invoke();
    }
}

public sealed class PossibleRewardsView : BubbleWindow
{
    public readonly Image Box = new(Assets.Picture(PossibleRewardsModel.BoxIcon)) { Size = new(72) };
    public readonly Label Caption = new("", NameStyle);
    public readonly Label Description = new("", TextStyle);
    public readonly ScrollView Scroll;
    public readonly PoolViewProvider<ItemCell> Items;

    public PossibleRewardsView() : base(640, 16)
    {
        var cells = new Row { Spacing = 12, Padding = new(2, 6) };
        Items = new(cells, () => new ItemCell());
        Scroll = new ScrollView(cells);
        Body.Add(new Row(Box, new Column(Caption, Description) { Spacing = 4, Stretch = true, Grow = 1 }) { Spacing = 18 });
        Body.Add(Scroll, new ListScrollBar(Scroll) { Height = 12 });
    }
}

public sealed class PossibleRewardsPopupViewModel : ZCViewBinder<PossibleRewardsModel, PossibleRewardsView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Caption.Text = Model.Title;
        View.Box.Active = Model.HasIcon;
        View.Description.ShowOrHide(Model.Description);
        View.Beside = Model.Beside;
        View.Scroll.ScrollTo(0);
        return [new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Rewards, View.Items)];
    }
}

public static class PossibleRewardsRegister
{
    public static void AddPossibleRewards(this ServicesSystem services)
    {
        var windows = services.Get<IWindowServicesContainer>();
        var texts = windows.LocalizationService;

        windows.MessageService.AddListener<PossibleRewardsMessage>(message => Show(
            new(message.Beside, "possible_rewards", message.OnClosePopup) { HasIcon = message.ShowIcon },
            message.DropItems.GetAccumulatedDrop(),
            isByChance: message.DropItems.HasRandomDrop()));

        windows.MessageService.AddListener<MailRewardsMessage>(message => Show(
            new(message.Beside, "mail_rewards_popup"),
            message.DropItems,
            isByChance: message.Type is MailMessageType.Gift));

        services.AddWindow<IdleTruckPossibleRewardWindowMessage, PossibleRewardsWindowView, PossibleRewardsWindowModel, PossibleRewardsPopupViewWindowModel>();

        void Show(PossibleRewardsModel model, IEnumerable<DropItem> items, bool isByChance)
        {
            model.Title = texts.Localize(isByChance ? "title_possible_rewards" : GameConst.KEY_REWARD);
            model.Description = isByChance ? texts.Localize("text_possible_rewards_desc") : "";
            foreach (var item in items) model.Rewards.Add(new ItemModel().Setup(item.GameItem, item.Count, texts, windows.MessageService));
            windows.WindowQueueController.Show<PossibleRewardsView, PossibleRewardsModel, PossibleRewardsPopupViewModel>(model);
        }
    }
}
