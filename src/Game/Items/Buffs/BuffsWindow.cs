/*
 * Shows the running boosts in a window, or sends the player to the shop when there are none. The
 * registered listener makes this choice when the message arrives and creates a new model for each
 * opening. While subscribed, the model rebuilds its rows whenever the boost system adds, prolongs
 * or removes a boost.
 */
namespace Ostrevia.Game;

/// <summary>Opens the list of running boosts. When no boost is running, the page of the shop that sells boosts opens instead.</summary>
public sealed record BuffsWindowMessage;

/// <summary>Lists the running boosts. The boost that ends first is on top. The window closes when the last boost has ended.</summary>
public sealed class BuffsWindowModel : WindowModel, ISubscribing
{
    readonly IBuffSystem _buffs;
    readonly ITimeService _timeService;
    readonly ILocalizationService _texts;

    public BuffsWindowModel(IBuffSystem buffs, ITimeService timeService, ILocalizationService texts, IMessageService messages)
    {
        _buffs = buffs;
        _timeService = timeService;
        _texts = texts;
        GetButton.Setup(() =>
        {
            // The window closes before the shop is requested, so the request does not meet this
            // window still open.
            CloseWindow();
            messages.SendMessage(new OpenShopWindowMessage(StorePageType.Buff));
        });
    }

    public ObservableCollection<BuffModel> Buffs { get; } = new();
    public UIViewButtonReceiver GetButton { get; } = new();

    /// <summary>Whether the button that leads to the shop should catch the player's eye.</summary>
    public ObservableBool GetButtonAnimation { get; } = new();

    public void Subscribe()
    {
        _buffs.OnAddBuff += OnBuffChange;
        _buffs.OnRemoveBuff += OnBuffChange;
        // Fills the list after the handlers are attached, so that a later change is not missed.
        FillBuffs();
    }

    public void Unsubscribe()
    {
        _buffs.OnAddBuff -= OnBuffChange;
        _buffs.OnRemoveBuff -= OnBuffChange;
    }

    /// <summary>
    /// The boost system also reports a boost that only gets more time. A BuffModel keeps the end
    /// time it read at first, so new rows are needed to correct the countdown and the order.
    /// </summary>
    void OnBuffChange(Entity buff) => FillBuffs();

    void FillBuffs()
    {
        // The boost system drops a boost before it raises OnRemoveBuff, so the count is already 0
        // when the last one ends. The return leaves the old rows in place while the window closes.
        if (_buffs.BuffsCount() == 0)
        {
            CloseWindow();
            return;
        }

        Buffs.Clear();
        // A boost without an end counts as the latest possible time. End times of 500, none and
        // 200 are listed as 200, 500, none.
        foreach (var buff in _buffs.GetBuffs().OrderBy(buff => buff.EndTime ?? long.MaxValue)) Buffs.Add(new(buff, _timeService, _texts));
    }
}

public sealed class BuffsWindow : WindowView
{
    public readonly PoolViewProvider<BuffView> Buffs;
    public readonly RowList List;
    public readonly TextButton Back = Buttons.White("btn_close");
    public readonly TextButton GetButton = Buttons.Blue("btn_activate_more");
    public readonly UIAnimationShine GetButtonAnimation;

    public BuffsWindow() : base(Frames.Popup("text_buff_active", width: 960))
    {
        var rows = new Column { Spacing = 10, Stretch = true };
        Buffs = new(rows, () => new BuffView());
        List = new(rows, mostHeight: 600);
        GetButtonAnimation = new(GetButton);
        Body.Add(Labels.Body("text_buff_desc", TextAlign.Centre), List, new Row(Back, GetButton) { Spacing = 20, Align = Corner.Middle });
    }
}

public sealed class BuffsWindowViewModel : ZCViewBinder<BuffsWindowModel, BuffsWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Puts the list back to its top whenever the window is bound to a model.
        View.List.Scroll.Offset = default;
        return
        [
            new ViewBinder<BuffModel, BuffView, BuffViewModel>(Model.Buffs, View.Buffs),
            new ButtonBinder(View.Back, Model.CloseReceiver),
            new ButtonBinder(View.GetButton, Model.GetButton),
            new AnimatedWhileBinder(Model.GetButtonAnimation, View.GetButtonAnimation),
        ];
    }
}

public static class BuffsWindowRegister
{
    public static void AddBuffsWindow(this ServicesSystem services)
    {
        // The services are fetched once, at registration, so the boost system, the window queue
        // and the messages must be registered before this call.
        var buffs = services.Get<IBuffSystem>();
        var queue = services.Get<IWindowQueueController>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<BuffsWindowMessage>(_ =>
        {
            if (buffs.BuffsCount() > 0) queue.Show<BuffsWindow, BuffsWindowModel, BuffsWindowViewModel>(services.New<BuffsWindowModel>());
            else messages.SendMessage(new OpenShopWindowMessage(StorePageType.Buff));
        });
    }
}
