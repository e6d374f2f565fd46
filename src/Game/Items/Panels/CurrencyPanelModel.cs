namespace Ostrevia.Game;

/// <summary>
/// The model of a counter, which a <see cref="CurrencyPanelView"/> shows. <see cref="CurrencyPanels"/> creates most of the models. They listen
/// to the game only while they are bound.
/// </summary>
public abstract class CurrencyPanelModel : ISubscribing
{
    public ObservableSprite Icon { get; } = new();

    /// <summary>The amount as text.</summary>
    public ObservableString Text { get; } = new();

    /// <summary>The limit that is written after the amount, such as "/200". Empty when there is none.</summary>
    public ObservableString Limit { get; } = new();

    /// <summary>The amount as a share of the limit. Null shows no bar.</summary>
    public ObservableValue<float?> Progress { get; } = new(null);

    /// <summary>The time until the next unit comes. Empty while no unit is on its way.</summary>
    public ObservableString Timer { get; } = new();

    /// <summary>Leads the player to where he gets more. Null for a counter without a plus.</summary>
    public Action? OnPlus { get; init; }

    /// <summary>Whether the plus is shown, if the counter has one. Hide it while the player is already where it would lead him.</summary>
    public ObservableBool IsPlusShown { get; } = new(true);

    public abstract void Subscribe();
    public abstract void Unsubscribe();
}

/// <summary>The model of a counter that has nothing to show yet, but keeps its place. No window uses this model at present.</summary>
public sealed class BlankProgressPanelModel : CurrencyPanelModel
{
    public override void Subscribe() => Progress.Value = 0;

    public override void Unsubscribe() { }
}

public sealed class CurrencyPanelViewModel : ZCViewBinder<CurrencyPanelModel, CurrencyPanelView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new SpriteBinder(Model.Icon, View.Icon),
        new StringBinder(Model.Text, View.Amount),
        new StringBinder(Model.Limit, View.Limit),
        new ValueBinder<float?>(Model.Progress, part => View.Progress = part),
        new ValueBinder<string?>(Model.Timer, time => View.Timer = time),
        new ValueBinder<bool>(Model.IsPlusShown, isShown => View.HasPlus = isShown && Model.OnPlus is not null),
        new ButtonBinder(View.Plus, new Receiver<Button>(_ => Model.OnPlus?.Invoke())),
    ];
}

/// <summary>A row of counters, for <see cref="Frames.FullScreen"/> or any other place.</summary>
public sealed class CounterStrip : Row
{
    readonly PoolViewProvider<CurrencyPanelView> _counters;

    /// <param name="isOverCity">whether no header lies behind the row, so each counter gets a dark plate of its own</param>
    public CounterStrip(bool isOverCity = false)
    {
        Spacing = 32;
        _counters = new(this, () => new CurrencyPanelView { Surface = isOverCity ? Backgrounds.Plate(Backgrounds.Pill) : Backgrounds.SunkCounter });
    }

    /// <summary>The counters from left to right.</summary>
    public IReadOnlyList<CurrencyPanelView> Counters => _counters.Cards;

    public IZCBinder BinderOf(ObservableCollection<CurrencyPanelModel> panels) =>
        new ViewBinder<CurrencyPanelModel, CurrencyPanelView, CurrencyPanelViewModel>(panels, _counters);

    public IZCBinder BinderOf(params IReadOnlyList<CurrencyPanelModel> panels)
    {
        var collection = new ObservableCollection<CurrencyPanelModel>();
        foreach (var panel in panels) collection.Add(panel);
        return BinderOf(collection);
    }
}
