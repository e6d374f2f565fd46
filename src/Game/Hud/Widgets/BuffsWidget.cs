/*
 * Mirrors the running boosts into a flag and a countdown, which the binders carry to the view. An
 * added or removed boost leads to UpdateBuffs, which reads the whole state again instead of
 * tracking the single change. The values follow the boosts only between Subscribe and Unsubscribe.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows the remaining time of the boost that ends first. A click opens the list of running boosts, or the boosts in the shop when no boost is
/// running.
/// </summary>
public sealed class BuffsWidgetModel : BaseWidgetModel, ISubscribing
{
    readonly IBuffSystem _buffs;

    public BuffsWidgetModel(ILocalizationService texts, ITimeService time, IMessageService messages, IBuffSystem buffs)
    {
        _buffs = buffs;
        Timer = new(time, texts);
        // HasBuffs is read at the moment of the click, so this handler needs no new setup when
        // boosts start or end.
        BuffsButton.Setup(() =>
        {
            if (HasBuffs.Value) messages.SendMessage(new BuffsWindowMessage());
            else messages.SendMessage(new OpenShopWindowMessage(StorePageType.Buff));
        });
    }

    public ObservableBool HasBuffs { get; } = new();
    public Countdown Timer { get; }
    public UIViewButtonReceiver BuffsButton { get; } = new();

    public void Subscribe()
    {
        _buffs.OnAddBuff += BuffChange;
        _buffs.OnRemoveBuff += BuffChange;
        // Boosts that started before the subscription raised no event here, so the state is read
        // once directly.
        UpdateBuffs();
    }

    public void Unsubscribe()
    {
        _buffs.OnAddBuff -= BuffChange;
        _buffs.OnRemoveBuff -= BuffChange;
    }

    void BuffChange(Entity buff) => UpdateBuffs();

    void UpdateBuffs()
    {
        HasBuffs.Value = _buffs.BuffsCount() > 0;
        // Boosts that end at 500 and 300 give 300. Without boosts Min gives null, and the
        // countdown is set up with 0.
        Timer.Setup(_buffs.GetBuffs().Min(buff => buff.EndTime) ?? 0);
    }
}

public sealed class BuffsWidgetView : BaseWidgetView
{
    public readonly Label Timer = new("", HudLook.Text(22));
    public readonly Button BuffsButton;

    /// <summary>The shine by which a lesson draws attention to the button.</summary>
    public readonly UIAnimationShine AnimationShine;

    readonly Image _icon = HudLook.Icon("menu_boosts", 38);

    public BuffsWidgetView()
    {
        BuffsButton = Add(HudLook.Pill(_icon, Timer));
        BuffsButton.Padding = new(10, 0);
        AnimationShine = new(BuffsButton);
    }

    /// <summary>
    /// A grey icon does not mean a disabled button: the click then leads to the shop.
    /// </summary>
    public void ShowRunning(bool hasBuffs) => _icon.Effect = hasBuffs ? Effect.None : Effect.Grey;
}

public sealed class BuffsWidgetViewModel : ZCViewBinder<BuffsWidgetModel, BuffsWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new ValueBinder<bool>(Model.HasBuffs, View.ShowRunning),
        new CountdownBinder().Setup(Model.Timer, View.Timer),
        new ButtonBinder(View.BuffsButton, Model.BuffsButton),
    ];
}
