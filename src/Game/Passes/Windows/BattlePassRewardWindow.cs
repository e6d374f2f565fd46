namespace Ostrevia.Game;

/// <summary>Shows what a pass has just paid.</summary>
/// <param name="EventId">the id of the pass's entity</param>
/// <param name="PremiumDrop">the rewards of the premium track; a player who can still buy that track sees here what it would pay</param>
public sealed record BattlePassRewardWindowMessage(
    int EventId,
    bool IsPremium,
    IReadOnlyList<DropItem> RegularDrop,
    IReadOnlyList<DropItem> PremiumDrop,
    BankProduct? BattlePassPrice,
    Action BuyBattlePassAction)
{
    /// <summary>Whether the player lacks the premium track and can no longer buy it.</summary>
    public bool BuyingLock { get; init; }

    /// <summary>Whether the event has ended.</summary>
    public bool FinalReward { get; init; }

    public bool ShowWindowOverTop { get; init; } = true;
}

public sealed class BattlePassRewardWindowModel : WindowModel
{
    public BattlePassRewardWindowModel(
        BattlePassRewardWindowMessage message,
        IDropViewService drops,
        IVisitServiceProvider visits,
        IDb db,
        ILocalizationService texts,
        IMessageService messages)
    {
        var icons = BattlePassIcons.Of(message.EventId);
        Icon = Assets.Picture(message.IsPremium ? icons.Premium : icons.Regular);
        IsFinal = message.FinalReward;
        HeaderText = texts.Localize(message.FinalReward ? "text_event_completed" : "text_reward_bp_new_reward");
        EventName = message.FinalReward ? db.GetEntitiesById(message.EventId)?.LocalizeName(texts) : null;
        IsPremium = message.IsPremium;
        BuyStateVisibility = !message.IsPremium && !message.BuyingLock;
        ToWarehouseButtonVisibility = !visits.IsVisiting;
        Fill(RegularRewardCollection, message.RegularDrop);
        if (!message.BuyingLock) Fill(PremiumRewardCollection, message.PremiumDrop);

        var received = message.RegularDrop.Concat(message.IsPremium ? message.PremiumDrop : []).GetAccumulatedDrop();
        BuyButton = PremiumButton.WithPrice(message.BattlePassPrice, message.BuyBattlePassAction, texts);
        GetButton.Setup(() =>
        {
            drops.WindowDrop(received.ConvertToListDropInfo());
            CloseWindow();
        });
        ToWarehouseButton.NameStorageOf(received.Select(item => item.GameItem), texts);
        ToWarehouseButton.Setup(() =>
        {
            Close();
            messages.OpenStorageOf(received.Select(item => item.GameItem));
        });

        // Many levels pay the same thing, so equal items are added up and shown in one cell.
        void Fill(ObservableCollection<ItemModel> cells, IReadOnlyList<DropItem> items)
        {
            foreach (var item in items.GetAccumulatedDrop()) cells.Add(new ItemModel().Setup(item.GameItem, item.Count, texts, messages));
        }
    }

    /// <summary>Whether the window shows what the end of an event has paid.</summary>
    public bool IsFinal { get; }

    public Picture? Icon { get; }
    public string HeaderText { get; }

    /// <summary>
    /// The name of the event whose last rewards the window shows, since several events may end together. Null for all other rewards.
    /// </summary>
    public string? EventName { get; }

    public bool IsPremium { get; }
    public bool BuyStateVisibility { get; }
    public bool ToWarehouseButtonVisibility { get; }
    public ObservableCollection<ItemModel> RegularRewardCollection { get; } = new();
    public ObservableCollection<ItemModel> PremiumRewardCollection { get; } = new();
    public UiViewTextButtonModel BuyButton { get; }
    public UIViewButtonReceiver GetButton { get; } = new();
    public UiViewTextButtonModel ToWarehouseButton { get; } = new();
}

public sealed class BattlePassRewardWindow : WindowView
{
    public readonly TextButton GetButton = Buttons.Orange("btn_collect");
    public readonly TextButton BuyButton = Buttons.Green();
    public readonly TextButton ToWarehouseButton = Buttons.White("btn_to_warehouse");

    readonly Block _regular = new("text_reward_bp_regular", Backgrounds.Well(24));
    readonly Block _premium = new("text_reward_bp_elite", Backgrounds.Amber(24));
    readonly Row _buyBlock;
    readonly Label _eventName = Labels.Heading(align: TextAlign.Centre);

    public BattlePassRewardWindow() : base(Frames.Popup(width: 960))
    {
        var promise = Labels.Body("text_reward_bp_pass_desc");
        promise.Grow = 1;
        _buyBlock = new Row(new Image(Assets.Picture("thing_lock")) { Size = new(52) }, promise, BuyButton) { Spacing = 16, Padding = new(24, 0) };
        GetButton.MinSize = new(280, 72);
        Body.Add(_eventName, _regular, _premium, _buyBlock, new Row(ToWarehouseButton, GetButton) { Spacing = 20, Align = Corner.Middle });
    }

    public PoolViewProvider<ItemCell> RegularRewardPool => _regular.Cells;
    public PoolViewProvider<ItemCell> PremiumRewardPool => _premium.Cells;

    public void Show(BattlePassRewardWindowModel rewards)
    {
        Title.Text = rewards.HeaderText;
        Icon.ShowOrHide(rewards.Icon);
        _eventName.ShowOrHide(rewards.EventName);
        _regular.Show(rewards.RegularRewardCollection, isOwned: true);
        _premium.Show(rewards.PremiumRewardCollection, rewards.IsPremium);
        _buyBlock.Active = rewards.BuyStateVisibility;
        ToWarehouseButton.Active = rewards.ToWarehouseButtonVisibility;
    }

    /// <summary>Shows the rewards of one track. When there are too many for the window, they can be scrolled.</summary>
    sealed class Block : Column
    {
        const float CellsInView = 5, PaleOpacity = 0.65f;

        readonly Row _row = new() { Spacing = 14, Padding = 6 };
        readonly ScrollView _scroll;
        readonly ListScrollBar _bar;

        public Block(string captionKey, Picture surface)
        {
            Surface = surface;
            Padding = new(24, 16, 24, 18);
            Spacing = 8;
            Cells = new(_row, () => new());
            _scroll = new(_row) { MaxSize = new(832, float.PositiveInfinity), Overhang = 22 }; // leaves room for the shadows of the cells
            _bar = new(_scroll) { Size = new(400, 12) };
            Add(Labels.Heading(captionKey, TextAlign.Centre), _scroll, _bar);
        }

        public PoolViewProvider<ItemCell> Cells { get; }

        public void Show(ObservableCollection<ItemModel> items, bool isOwned)
        {
            Active = items.CollectionElements.Count > 0;
            _bar.Active = items.CollectionElements.Count > CellsInView;
            _row.Opacity = isOwned ? 1 : PaleOpacity;
            _scroll.Offset = default;
        }
    }
}

public sealed class BattlePassRewardWindowViewModel : ZCViewBinder<BattlePassRewardWindowModel, BattlePassRewardWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.RegularRewardCollection, View.RegularRewardPool),
            new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.PremiumRewardCollection, View.PremiumRewardPool),
            new UiViewButtonBinder().Setup(Model.BuyButton, View.BuyButton),
            new ButtonBinder(View.GetButton, Model.GetButton),
            new UiViewButtonBinder().Setup(Model.ToWarehouseButton, View.ToWarehouseButton),
        ];
    }
}

public static class BattlePassRewardWindowControllerRegister
{
    /// <summary>
    /// Adds the window. A new reward replaces the window of an older reward, which the player already has in his inventory. The last rewards of
    /// an event replace no window and are not replaced, since the player may not have seen them yet. When several events end together, their
    /// windows follow each other.
    /// </summary>
    public static void AddBattlePassRewardWindowController(this ServicesSystem services)
    {
        var queue = services.Get<IWindowQueueController>();
        services.Get<IMessageService>().AddListener<BattlePassRewardWindowMessage>(message =>
        {
            if (!message.FinalReward) queue.GetWindowModel<BattlePassRewardWindowModel>(open => !open.IsFinal)?.Close();
            bool waits = !message.ShowWindowOverTop || queue.TopWindow?.GetView() is WelcomeBackWindow;
            queue.Show<BattlePassRewardWindow, BattlePassRewardWindowModel, BattlePassRewardWindowViewModel>(
                services.New<BattlePassRewardWindowModel>(message),
                waits ? WindowPlace.InTurn : WindowPlace.OverTop,
                uid: message.FinalReward ? message.EventId : 0);
        });
    }
}
