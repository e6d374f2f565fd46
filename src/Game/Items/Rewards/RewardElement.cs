namespace Ostrevia.Game;

/// <summary>
/// A small picture of an item with its count, mostly a reward on a card. An <see cref="ItemCell"/> shows an item in a frame, and can also show
/// its name and its stars.
/// </summary>
public sealed class RewardElementModel
{
    public ObservableSprite Icon { get; } = new();
    public ObservableString Count { get; } = new();
    public ObservableBool CountVisibility { get; } = new(true);

    /// <summary>A name below the count, for pictures that do not explain themselves. Usually there is none.</summary>
    public ObservableString Name { get; } = new();

    /// <summary>The colour of the count. White keeps the usual colour.</summary>
    public ObservableColor CounterColor { get; } = new(Colour.White);

    /// <summary>Handles a tap anywhere on the reward, even while its info sign is hidden.</summary>
    public UIViewButtonReceiver InfoButton { get; } = new();

    public ObservableBool InfoButtonVisibility { get; } = new();

    /// <summary>Shows an item and its count. A tap explains the item.</summary>
    public RewardElementModel Setup(Entity item, int count, ILocalizationService texts, IMessageService messages)
    {
        Icon.Value = item.GetPicture();
        Count.Value = texts.LocalizeCount(count);
        InfoButton.Setup(button => messages.Explain(item, button));
        return this;
    }
}

public sealed class RewardElementView : Button
{
    public readonly Image Icon;
    public readonly Label Count = Labels.Value();
    public readonly Label Caption = Labels.Small(align: TextAlign.Centre);

    /// <summary>A sign that there is something to read. It takes no taps itself, since the whole element is a button.</summary>
    public readonly Image Info = new(Marks.Info) { At = Corner.TopRight, Position = new(8, 8), Size = new(26), TakesTaps = false };

    /// <param name="isLine">whether the count stands beside the picture instead of below it</param>
    public RewardElementView(float iconSize = 60, bool isLine = false)
    {
        Icon = new Image { Size = new(iconSize), TakesTaps = false };
        Icon.Add(Info);
        Add<View>(isLine ? new Row(Icon, Count) { Spacing = 8 } : new Column(Icon, Count, Caption) { Align = Corner.Top });
    }
}

public sealed class RewardElementViewModel : ZCViewBinder<RewardElementModel, RewardElementView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new SpriteBinder(Model.Icon, View.Icon),
        new StringBinder(Model.Count, View.Count),
        new BoolBinder(Model.CountVisibility, View.Count),
        new ValueBinder<string?>(Model.Name, View.Caption.ShowOrHide),
        new ValueBinder<Colour>(Model.CounterColor, colour => View.Count.Tint = colour == Colour.White ? null : colour),
        new BoolBinder(Model.InfoButtonVisibility, View.Info),
        new ButtonBinder(View, Model.InfoButton),
    ];
}

/// <summary>Shows small pictures of items side by side, for example the rewards on the stub of a ticket.</summary>
public sealed class RewardRow : Row
{
    readonly PoolViewProvider<RewardElementView> _elements;

    public RewardRow(float iconSize = 60, bool isLine = false)
    {
        Spacing = 28;
        Align = Corner.Middle;
        _elements = new(this, () => new RewardElementView(iconSize, isLine));
    }

    public IZCBinder BinderOf(ObservableCollection<RewardElementModel> rewards) =>
        new ViewBinder<RewardElementModel, RewardElementView, RewardElementViewModel>(rewards, _elements);
}
