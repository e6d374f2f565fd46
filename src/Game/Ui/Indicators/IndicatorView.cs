namespace Ostrevia.Game;

/// <summary>The model of one badge, for all views that show it. Its observers hear of each change.</summary>
public sealed class IndicatorModel : ObservableAnnoyingValue<IReadOnlyIndicatorState>
{
    readonly IndicatorID _id;
    readonly IIndicatorSystem _system;

    public IndicatorModel(IndicatorID id, IIndicatorSystem system) : base(system.Get(id))
    {
        _id = id;
        _system = system;
        system.Changed += changed =>
        {
            if (changed == id) Value = system.Get(id);
        };
    }

    public void Acknowledge() => _system.Acknowledge(_id, IndicatorType.DefaultIndicator);

    // Nothing in the game uses the methods below.
    public void AcknowledgeGift() => _system.Acknowledge(_id, IndicatorType.GiftIndicator);
    public void Raise(IndicatorType indicatorType) => _system.Raise(_id, indicatorType);
    public void Drop(IndicatorType indicatorType) => _system.Drop(_id, indicatorType);
}

/// <summary>Shows the red dot or the gift at the top right corner of the view to which it is added. The gift covers the dot.</summary>
public sealed class IndicatorView : View, IZCContentReceiver<IReadOnlyIndicatorState>
{
    readonly Badge _dot = new() { At = Corner.Middle };
    readonly Image _gift = new(Assets.Picture("Ico_Gift")) { At = Corner.Middle, Size = new(44), Active = false };

    public IndicatorView()
    {
        At = Corner.TopRight;
        Pivot = Corner.Middle;
        Size = new(44);
        TakesTaps = false;
        Add(_dot, _gift);
    }

    public void SetContent(IReadOnlyIndicatorState state)
    {
        _dot.Text = state.IsShown(IndicatorType.DefaultIndicator) ? "" : null;
        _gift.Active = state.IsShown(IndicatorType.GiftIndicator);
    }
}

public sealed class IndicatorViewBinder(IndicatorModel? model, IndicatorView? view) : MaybeValueBinder<IReadOnlyIndicatorState>(model, view);
