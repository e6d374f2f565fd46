namespace Ostrevia.Game;

/// <summary>What a <see cref="Counter"/> in a header shows. Make its heirs with <see cref="ServicesSystem.New{T}"/>; they listen only while bound.</summary>
public abstract class CurrencyPanelModel : ISubscribing
{
    public ObservableSprite Icon { get; } = new();

    /// <summary>The amount.</summary>
    public ObservableString Text { get; } = new();

    /// <summary>"/200" behind the amount; empty without a limit.</summary>
    public ObservableString Limit { get; } = new();

    /// <summary>Leads to where there is more.</summary>
    public UIViewButtonReceiver PlusButton { get; } = new();

    public abstract void Subscribe();
    public abstract void Unsubscribe();
}

/// <summary>A panel for something that fills up by itself.</summary>
public abstract class CurrencyProgressPanelModel : CurrencyPanelModel
{
    /// <summary>The amount as a share of the limit.</summary>
    public ObservableFloat Progress { get; } = new();

    /// <summary>The time until the next unit comes.</summary>
    public ObservableString Timer { get; } = new();

    /// <summary>False at the limit.</summary>
    public ObservableBool TimerVisibility { get; } = new();
}

public sealed class CurrencyPanelViewModel : ZCViewBinder<CurrencyPanelModel, Counter>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new SpriteBinder(Model.Icon, View.Icon),
        new StringBinder(Model.Text, View.Amount),
        new StringBinder(Model.Limit, View.Limit),
        new ButtonBinder(View.Plus, Model.PlusButton),
    ];
}
